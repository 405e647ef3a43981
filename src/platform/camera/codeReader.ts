/** Reads bar codes, QR codes, Data Matrix and PDF417. */
import type { ReadInputBarcodeFormat } from 'zxing-wasm/reader';

export type CodeFormat = ReadInputBarcodeFormat;

export interface ReadRequest {
  picture: ImageData;
  formats: CodeFormat[];
  answer: MessagePort;
}

const barCodes: CodeFormat[] = ['Code128', 'EAN13', 'EAN8', 'UPCA', 'Code39', 'Code93', 'ITF14'];
const allFormats: CodeFormat[] = ['QRCode', 'DataMatrix', 'PDF417', ...barCodes];

let worker: Worker | undefined;

/** The texts of the codes in a picture, the one nearest to its centre first. */
export function readCodes(picture: ImageData, formats = allFormats): Promise<string[]> {
  const reader = (worker ??= new Worker(new URL('./readingWorker.ts', import.meta.url), { type: 'module' }));
  const { port1, port2 } = new MessageChannel();
  return new Promise((resolve, reject) => {
    const failed = () => {
      worker = undefined;
      reader.terminate();
      reject(new Error('The code reader could not be loaded.'));
    };
    reader.onerror = failed;
    port1.onmessage = ({ data }) => {
      port1.close();
      if (data) resolve(data);
      else failed();
    };
    reader.postMessage({ picture, formats, answer: port2 } satisfies ReadRequest, [port2]);
  });
}
