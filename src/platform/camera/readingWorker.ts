/** Reads the codes in a picture, beside the thread that draws the screen. */
import { prepareZXingModule, readBarcodes, type ReadResult } from 'zxing-wasm/reader';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url';
import type { ReadRequest } from './codeReader';

prepareZXingModule({ overrides: { locateFile: () => wasm } });

self.onmessage = async ({ data: { picture, formats, answer } }: MessageEvent<ReadRequest>) => {
  // Twice the distance from the centre, which sorts the same: in a picture 100 wide, corners at x
  // 40 and 60 add up to 100, so 0.
  const distance = ({ position: { topLeft, bottomRight } }: ReadResult) =>
    Math.hypot(topLeft.x + bottomRight.x - picture.width, topLeft.y + bottomRight.y - picture.height);
  try {
    const codes = await readBarcodes(picture, { formats, textMode: 'Plain' });
    answer.postMessage(codes.sort((a, b) => distance(a) - distance(b)).map(code => code.text));
  } catch {
    // Tells `readCodes` to give up this worker; a picture without codes answers with an empty
    // array instead.
    answer.postMessage(undefined);
  }
};
