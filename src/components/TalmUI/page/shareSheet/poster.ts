/** Draws what is shared. Fetched when it is first needed. */
import QRCode from 'qrcode';
import { drawPicture } from '@/platform/files';
import { downloadFile } from '@/platform/http';
import { fileAddress, noPicture } from '@/utils/files';
import { posterLayout } from './posterLayout';
import { codeLink, PictureError, type SharedRecord } from './sharedRecord';

/** A poster has three dots where the screen has one: its code is read from other screens and from paper. */
const SCALE = 3;
const LONGEST = 1280;

/** Also of another server, if it lets the app read its pictures. */
export async function getImageInfo(address: string) {
  try {
    return await drawPicture(await downloadFile(address), LONGEST);
  } catch (cause) {
    throw new PictureError('picture not read', { cause });
  }
}

export const compressImage = (picture: HTMLCanvasElement) => picture.toDataURL('image/jpeg', 0.8);

/** The poster of a record, as wide as the screen. */
export async function generatePoster(record: SharedRecord, width: number): Promise<HTMLCanvasElement> {
  const code = document.createElement('canvas');
  const [picture] = await Promise.all([
    getImageInfo(record.picture ? fileAddress(record.picture) : noPicture),
    QRCode.toCanvas(code, codeLink(record), { width: width * 0.2 * SCALE, margin: 3 }),
  ]);

  const poster = document.createElement('canvas');
  const pen = poster.getContext('2d')!;
  const setFont = (size: number) => (pen.font = `${size}px sans-serif`);
  const titleSize = (32 * width) / 750;
  setFont(titleSize);
  const layout = posterLayout(width, picture, record.title, text => pen.measureText(text).width);

  poster.width = width * SCALE;
  poster.height = layout.height * SCALE;
  pen.scale(SCALE, SCALE);
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, width, layout.height);
  drawInto(pen, picture, layout.picture);
  for (const { text, x, y, size, color } of [
    ...layout.title.map(line => ({ ...line, size: titleSize, color: '#333333' })),
    ...layout.notes,
  ]) {
    setFont(size);
    pen.fillStyle = color;
    pen.fillText(text, x, y);
  }
  pen.imageSmoothingEnabled = false;
  drawInto(pen, code, layout.code);
  return poster;
}

type Box = ReturnType<typeof posterLayout>['picture'];

/** Fills the box and keeps the proportions: what stands over is cut at both sides. */
function drawInto(pen: CanvasRenderingContext2D, picture: HTMLCanvasElement, { x, y, width, height }: Box) {
  const scale = Math.min(picture.width / width, picture.height / height);
  const [cutWidth, cutHeight] = [width * scale, height * scale];
  const [left, top] = [(picture.width - cutWidth) / 2, (picture.height - cutHeight) / 2];
  pen.drawImage(picture, left, top, cutWidth, cutHeight, x, y, width, height);
}
