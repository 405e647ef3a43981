/** Reads printer bytes back into what stands on the paper and where. Anything but the commands we print with throws. */

export interface PrintedPage {
  offset: number;
  width: number;
  height: number;
  copies: number;
  rotation: number;
  texts: { x: number; y: number; font: string; size: string; text: string; centred?: true; enlarged?: true }[];
  lines: { x0: number; y0: number; x1: number; y1: number; width: number }[];
  barcodes: { x: number; y: number; height: number; bar: number; ratio: number; data: string }[];
  qrCodes: { x: number; y: number; data: string }[];
}

/**
 * One capture group per number; the decimals sit in a group that does not capture, so the parts of
 * a match line up with the `#` signs of the form.
 */
const NUMBER = '(-?\\d+(?:\\.\\d+)?)';
/** As many as the longest command has; a shorter one is read by its first ones. */
type Values<Of> = [Of, Of, Of, Of, Of, Of];
const command = (form: string) => new RegExp(`^${form.replaceAll('#', NUMBER)}$`);

export function readCpcl(bytes: Uint8Array): PrintedPage[] {
  // Bytes that are no valid GBK throw here. A lone line feed is not split off, and as `.` does not
  // match it, a text that holds one is refused.
  const lines = new TextDecoder('gbk', { fatal: true }).decode(bytes).split('\r\n');
  if (lines.pop() !== '') throw new Error('the last line has no end');

  const pages: PrintedPage[] = [];
  let page: PrintedPage | undefined;
  let style: { centred?: true; enlarged?: true } = {};
  // Takes the front line off and throws unless it has the given form. The loop below only peeks at
  // `lines[0]`, so each branch has to call this to move on.
  const next = (form: string) => {
    const line = lines.shift() ?? '';
    const parts = command(form).exec(line);
    if (!parts) throw new Error(`not the expected command: ${JSON.stringify(line)}`);
    return parts.slice(1) as Values<string>;
  };
  const nextNumbers = (form: string) => next(form).map(Number) as Values<number>;

  while (lines.length) {
    // Outside a page only the three header lines are accepted, in this order. The style starts
    // anew, so centring can't pass to the next page.
    if (!page) {
      const [offset, height, copies] = nextNumbers('! # 200 200 # #');
      const [width] = nextNumbers('PAGE-WIDTH #');
      const [rotation] = nextNumbers('ZPROTATE#');
      page = { offset, width, height, copies, rotation, texts: [], lines: [], barcodes: [], qrCodes: [] };
      pages.push(page);
      style = {};
      continue;
    }
    const line = lines[0]!;
    const word = line.split(' ')[0]!;
    if (word === 'T') {
      const [font, size, x, y, text] = next('T (\\d) (\\d+) # # (.*)');
      // A text that fills its last line has an empty one behind it, which leaves nothing on the
      // paper and is not recorded.
      if (text) page.texts.push({ x: Number(x), y: Number(y), font, size, text, ...style });
    } else if (word === 'L') {
      const [x0, y0, x1, y1, width] = nextNumbers('L # # # # #');
      page.lines.push({ x0, y0, x1, y1, width });
    } else if (word === 'B' && line.startsWith('B QR ')) {
      // A QR code takes three lines. Its branch must stand before the one for plain `B`, whose
      // form these lines don't have.
      const [x, y] = nextNumbers('B QR # # M 8 U 8');
      page.qrCodes.push({ x, y, data: next('QA,(.+)')[0] });
      next('ENDQR');
    } else if (word === 'B') {
      const [bar, ratio, height, x, y, data] = next('B 128 # # # # # (.*)');
      const numbers = { bar: Number(bar), ratio: Number(ratio), height: Number(height), x: Number(x), y: Number(y) };
      page.barcodes.push({ ...numbers, data });
    } else if (word === 'SETMAG') {
      const [size] = nextNumbers('SETMAG # #');
      // Normal size is undefined, not false, as the type allows: `SETMAG 0 0` clears what `SETMAG
      // 2 2` set.
      style = { ...style, enlarged: size > 1 || undefined };
    } else if (word === 'CENTER' || word === 'LEFT') {
      next(word);
      style = { ...style, centred: word === 'CENTER' || undefined };
    } else if (word === 'SETBOLD') {
      next('SETBOLD #');
    } else {
      next('PRINT');
      page = undefined;
    }
  }
  if (page) throw new Error('the last page is not printed');
  return pages;
}
