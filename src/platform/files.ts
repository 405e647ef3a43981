/** Pictures and files that the user picks on the phone, and documents that the phone shows. */
import { chooseAction } from './feedback';
import { downloadFile } from './http';
import { getSystemInfo, isPhoneApp } from './system';

type PictureSource = 'album' | 'camera';

interface PickOptions {
  count: number;
  accept?: string;
  source?: PictureSource;
}

/** Empty when the user cancels. Some phones let the user choose more files than `count`. */
export function pickFiles({ count, accept = '', source }: PickOptions): Promise<File[]> {
  const input = document.createElement('input');
  Object.assign(input, { type: 'file', accept, multiple: count > 1, hidden: true });
  if (source === 'camera') input.setAttribute('capture', 'environment');
  document.body.append(input);
  return new Promise(resolve => {
    input.onchange = input.oncancel = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.click();
  });
}

/** Without a source the user chooses between camera and album. */
export async function pickImages({ count, source }: Omit<PickOptions, 'accept'>): Promise<File[]> {
  // Android's own picker offers the album alone.
  if (!source && getSystemInfo().platform === 'android') {
    const sources: PictureSource[] = ['camera', 'album'];
    source = sources[await chooseAction(['拍照', '从相册选择'])];
    if (!source) return [];
  }
  return pickFiles({ count, accept: 'image/*', source });
}

/** Draws a picture upright on a canvas, its longer side at most this long. */
export async function drawPicture(file: Blob, longest: number): Promise<HTMLCanvasElement> {
  const picture = new Image();
  picture.src = URL.createObjectURL(file);
  try {
    await picture.decode();
    const scale = Math.min(1, longest / Math.max(picture.naturalWidth, picture.naturalHeight));
    const canvas = document.createElement('canvas');
    canvas.width = Math.round(picture.naturalWidth * scale);
    canvas.height = Math.round(picture.naturalHeight * scale);
    const pen = canvas.getContext('2d')!;
    pen.fillStyle = '#fff';
    pen.fillRect(0, 0, canvas.width, canvas.height);
    pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
    return canvas;
  } finally {
    URL.revokeObjectURL(picture.src);
  }
}

/** A picture that is too large, made smaller. A file that the phone can't draw stays as it is. */
export async function shrinkPicture(file: File, { maxBytes }: { maxBytes: number }): Promise<File> {
  if (file.size <= maxBytes) return file;
  try {
    for (let longest = 2560; longest > 100;) {
      const canvas = await drawPicture(file, longest);
      const smaller = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.85));
      if (!smaller) break;
      if (smaller.size <= maxBytes)
        return new File([smaller], file.name.replace(/(\.\w+)?$/, '.jpg'), { type: 'image/jpeg' });
      longest *= 0.9 * Math.sqrt(maxBytes / smaller.size);
    }
  } catch (error) {
    console.log('files: the picture can not be drawn', (error as Error).name);
  }
  return file;
}

/** What a browser shows without running it. Anything else is saved: it would run with the rights of the app. */
const shown = new Map([
  ['pdf', 'application/pdf'],
  ['txt', 'text/plain'],
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['gif', 'image/gif'],
  ['webp', 'image/webp'],
]);

/** How a text is written: its bytes are no UTF-8 by chance. Where a mark at its start says UTF-16, browsers follow that. */
async function charsetOf(text: Blob) {
  try {
    new TextDecoder('utf-8', { fatal: true }).decode(await text.arrayBuffer());
    return 'utf-8';
  } catch {
    return 'gbk';
  }
}

/** Rejects when the document can't be downloaded. */
export async function openDocument(url: string, name: string) {
  if (isPhoneApp()) {
    open(url, '_blank'); // the phone's own browser downloads and shows it
    return;
  }
  const content = await downloadFile(url);
  let type = shown.get(name.split('.').at(-1)!.toLowerCase());
  if (type === shown.get('txt')) type += `;charset=${await charsetOf(content)}`;
  const file = new Blob([content], { type: type ?? 'application/octet-stream' });
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  // Without a viewer for it, a PDF would be lost in an empty tab, or saved under a name that says nothing.
  const isShown = type === shown.get('pdf') ? navigator.pdfViewerEnabled : !!type;
  // A browser opens tabs only shortly after a tap.
  if (isShown && navigator.userActivation?.isActive) Object.assign(link, { target: '_blank', rel: 'noopener' });
  else link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60000);
}
