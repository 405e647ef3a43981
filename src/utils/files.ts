/** The text form of picture lists, and file kinds by the ending of their name. */
import { PICSERVER_ADDRESS } from '@/config';
import { previewImages } from '@/platform/feedback';

/** One picture of a form page. */
export interface imgObj {
  name: string;
  size: number | string;
  type: string;
  url: string;
  path?: string;
}

export const getImgStringByImgArr = (list: imgObj[]) =>
  list.map(({ name, size, type, url }) => [name, size, type, url].join(',')).join(';');

/** Reads the text of one picture. */
export function getImgArrByImgString(text?: string | null): imgObj[] {
  if (!text) return [];
  const fields = text.split(',');
  const url = fields.at(-1)!;
  return [{ name: fields[0]!, size: fields.at(-3) || 0, type: fields.at(-2) || '', url, path: url }];
}

export const getImgArrByImgsString = (text?: string | null): imgObj[] =>
  (text ?? '')
    .split(';')
    .filter(part => part.trim())
    .flatMap(getImgArrByImgString);

/** Where a stored file is shown or opened. Its name may hold marks that mean something in an address. */
export const fileAddress = (path: string) =>
  path.startsWith('blob:')
    ? path
    : PICSERVER_ADDRESS + path.replace(/[#?]|%(?![\da-f]{2})/gi, mark => encodeURIComponent(mark));

/** Shown where a picture is missing. */
export const noPicture = fileAddress('/static/images/app/pic_null.png');

/** Full-screen pictures, from the one whose whole address is given. */
export function preViewImg(current: string, list?: (string | { url: string })[]) {
  const paths = (list ?? []).map(item => (typeof item === 'string' ? item : item?.url)).filter(Boolean);
  const urls = paths.length ? paths.map(fileAddress) : [current];
  void previewImages(urls, Math.max(urls.indexOf(current), 0));
}

const endsIn =
  (...endings: string[]) =>
  (name: string) =>
    endings.includes(name.split('.').at(-1)!.toLowerCase());

export const isImgType = endsIn('png', 'jpg', 'jpeg', 'gif', 'webp');
export const isVideoType = endsIn('mp4');
export const isWordType = endsIn('doc', 'docx');
export const isPdfType = endsIn('pdf');
export const isExcelType = endsIn('xls', 'xlsx');
export const isTxtType = endsIn('txt');

/** Records keep names in lists that these marks divide. */
export const storableName = (name: string) => name.replace(/[|;,\\/]+/g, '_');

let lastTime = 0;
/**
 * The server keeps the names of attachments, and phones call every new photo the same: each is uploaded with a time of its
 * own.
 */
export function timedName(name: string) {
  lastTime = Math.max(Date.now(), lastTime + 1);
  return storableName(name).replace(/(\.\w+)?$/, `-${lastTime}$1`);
}
/** The name that the user gave it. */
export const givenName = (name: string) => name.replace(/-\d{13}(?=(\.\w+)?$)/, '');
