/** Pictures and QR codes for printers that take ESC/POS bytes in place of CPCL lines. */
import { luminanceAt, type Picture } from './bluetoolth';
import { sendDataToDevice, type SendRequest } from './sendDataToDevice';

type Target = Omit<SendRequest, 'value'>;

/** Eight pixels to a byte, dark ones as 1; the width is a multiple of eight. */
export function overwriteImageData({ width, height, imageData, threshold = 180 }: Picture) {
  const array = Array.from({ length: (width * height) / 8 }, (_, byte) => {
    let bits = 0;
    for (let pixel = byte * 8; pixel < byte * 8 + 8; pixel++)
      bits = (bits << 1) | Number(luminanceAt(imageData, pixel * 4) <= threshold);
    return bits;
  });
  return { array, width: width / 8, height };
}

/** Sends a packed picture row by row, `width` bytes each. */
export async function printImage(target: Target, { array, width }: { array: number[]; width: number }) {
  for (let at = 0; at < array.length; at += width) {
    const head = [29, 118, 48, 0, width % 256, Math.floor(width / 256), 1, 0];
    await sendDataToDevice({ ...target, value: Uint8Array.from([...head, ...array.slice(at, at + width)]) });
  }
  await sendDataToDevice({ ...target, value: Uint8Array.of(13, 10) });
}

export async function printQR(request: SendRequest) {
  await sendDataToDevice({ ...request, value: Uint8Array.of(29, 107, 97, 7, 4, request.value.length, 0) });
  await sendDataToDevice(request);
}

export const charToArray = (text: string) => Array.from({ length: text.length }, (_, i) => text.charCodeAt(i));
export const charToArrayBuffer = (text: string) => Uint8Array.from(charToArray(text));
