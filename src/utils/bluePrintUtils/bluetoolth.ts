/** The lines of the CPCL printer language. */

type Part = string | number;

// A line break inside a value would start a printer command of its own; no line ever holds one.
const line = (...parts: Part[]) => `${parts.join(' ').replace(/(?!\t)\p{Cc}/gu, '')}\r\n`;
/**
 * Appends the degrees to the command: rotation 1 turns T into T90. With 0, or a number outside 0
 * to 3, the word stays as it is.
 */
const rotated = (word: string, rotation: number) => word + (['', '90', '180', '270'][rotation] ?? '');

/**
 * Gives the opening lines of a page. The rotation is an index as in rotated(), from 0 to 3, not a
 * number of degrees; an unknown one is written as 0.
 */
export const CreatCPCLPage = (pageWidth: Part, height: Part, copies: Part, rotation = 0, offset: Part = 0) =>
  line('!', offset, 200, 200, height, copies) +
  line('PAGE-WIDTH', pageWidth) +
  line(`ZPROTATE${[0, 90, 180, 270][rotation] ?? 0}`);

export const addCPCLText = (x: Part, y: Part, font: Part, size: Part, rotation: number, text: string) =>
  line(rotated('T', rotation), font, size, x, y, text);

export const addCPCLBKVText = (x: Part, y: Part, font: Part, size: Part, rotation: number, text: string) =>
  line(rotated('BKT', rotation), font, size, x, y, text);

/**
 * Any vertical other than 0 chooses VB. The printer gets the values in another order than the
 * parameters have: width and ratio come before height and position.
 */
export const addCPCLBarCode = (
  x: Part,
  y: Part,
  type: Part,
  height: Part,
  vertical: number,
  width: Part,
  ratio: Part,
  data: string,
) => line(vertical ? 'VB' : 'B', type, width, ratio, height, x, y, data);

/**
 * Three lines that belong together: the opening, the data and the end. Correction M with the text
 * X1 gives the data line "MA,X1".
 */
export const addCPCLQRCode = (x: Part, y: Part, correction: string, model: Part, unit: Part, text: string) =>
  line('B QR', x, y, 'M', model, 'U', unit) + line(`${correction}A,${text}`) + line('ENDQR');

export const addCPCLLine = (x0: Part, y0: Part, x1: Part, y1: Part, width: Part) => line('L', x0, y0, x1, y1, width);
export const addCPCLInverseLine = (x0: Part, y0: Part, x1: Part, y1: Part, width: Part) =>
  line('IL', x0, y0, x1, y1, width);
export const addCPCLBox = (x0: Part, y0: Part, x1: Part, y1: Part, width: Part) => line('BOX', x0, y0, x1, y1, width);

/**
 * Any number but 1 and 2 means left.
 */
export const addCPCLLocation = (where: number) => line(({ 1: 'RIGHT', 2: 'CENTER' } as const)[where] ?? 'LEFT');
export const addCPCLSETMAG = (width: Part, height: Part) => line('SETMAG', width, height);
export const addCPCLSETBOLD = (bold: Part) => line('SETBOLD', bold);
export const addCPCLUNDERLINE = (on: boolean) => line('UNDERLINE', on ? 'ON' : 'OFF');
export const addCONTRAST = (level: Part) => line('CONTRAST', level);
/**
 * A level outside 0 to 255 becomes 255 on both sides, so -1 gives 255 and not 0.
 */
export const addCPCLBACKGROUND = (level: number) => line('BACKGROUND', level < 0 || level > 255 ? 255 : level);
export const addCPCLGAP = () => line('GAP-SENSE') + line('FORM');
export const addCPCLSENSE = () => line('BAR-SENSE') + line('FORM');
export const addCPCLSENSELEFT = () => line('BAR-SENSE LEFT') + line('FORM');
export const addCPCLPrint = () => line('PRINT');

export interface Picture {
  width: number;
  height: number;
  /** Red, green, blue and opacity of each pixel. */
  imageData: ArrayLike<number>;
  /** Darker pixels are printed. */
  threshold?: number;
}

/** How bright the pixel is whose four values begin there. */
export const luminanceAt = (imageData: ArrayLike<number>, at: number) =>
  0.299 * imageData[at]! + 0.587 * imageData[at + 1]! + 0.114 * imageData[at + 2]!;

/**
 * Writes a picture as one EG command with a bit for each pixel. Each row begins with a new byte,
 * so a width of 10 takes 2 bytes, and the last 6 bits stay 0.
 */
export function addCPCLImageCmd(x: Part, y: Part, { width, height, imageData, threshold = 180 }: Picture) {
  const rowLength = Math.ceil(width / 8);
  const bitmap = new Uint8Array(rowLength * height);
  for (let row = 0; row < height; row++)
    for (let column = 0; column < width; column++) {
      const luminance = luminanceAt(imageData, 4 * (row * width + column));
      // The leftmost pixel is the highest bit. Column 10 lies in byte 1 of its row, at 0x80 >> 2,
      // which is 0x20. A pixel exactly at the threshold stays unprinted.
      if (luminance < threshold) bitmap[row * rowLength + (column >> 3)]! |= 0x80 >> (column & 7);
    }
  // Each byte needs two digits: 5 becomes "05". Without the zero all that follows would shift by a
  // digit.
  const hex = Array.from(bitmap, byte => byte.toString(16).padStart(2, '0')).join('');
  return line('EG', rowLength, height, x, y, hex);
}
