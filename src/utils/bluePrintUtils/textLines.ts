/** Texts as lines of the printer, in its own fonts. They end after so many characters; a label measures its own. */
import { addCPCLText } from './bluetoolth';
import type { PrintElement } from './template';

const MM_PER_POINT = 0.3527;
export const DOTS_PER_MM = 8;

export const pointsToMm = (points: number) => MM_PER_POINT * points;
export const pointsToDots = (points: number) => Math.ceil(MM_PER_POINT * points * DOTS_PER_MM);

/** The printer's own fonts, by the codes that it knows them by. */
export const FONTS = { plain: '7', bold: '4', small: '5' } as const;

export interface TextStyle {
  fontName: string;
  fontSize: number | string;
  /** Characters in one line, and dots from one line to the next. */
  perLine: number;
  step: number;
}

/** The printer's own font nearest to an element's. */
export function getFontNameAndSize({ fontSize, fontWeight }: Pick<PrintElement, 'fontSize' | 'fontWeight'>) {
  const isBold = fontWeight !== undefined && !(Number(fontWeight) < 600);
  return {
    fontName: isBold ? FONTS.bold : FONTS.plain,
    fontSize: fontSize === undefined ? '2' : Math.max(0, Math.floor((8 * (fontSize - 6)) / 15)),
  };
}

export const LINE_BREAK = /\r\n|[\n\v\f\r\u0085\u2028\u2029]/;

/** A text without line breaks, cut after so many characters. One that fills its last line has an empty one behind it. */
const linesOf = (text: string, perLine: number) =>
  Array.from({ length: Math.floor(text.length / perLine) + 1 }, (_, i) => text.slice(i * perLine, (i + 1) * perLine));

/**
 * A text as printer lines from y down, and the y below it. A line break in the text starts the next line. An empty line
 * takes no height, unless it parts two paragraphs.
 */
export function cutLine(x: number, y: number, text: string, { fontName, fontSize, perLine, step }: TextStyle) {
  let strCmd = '';
  const paragraphs = text.split(LINE_BREAK);
  paragraphs.forEach((paragraph, i) => {
    const lines = linesOf(paragraph, perLine);
    strCmd += lines.map((line, k) => addCPCLText(x, y + step * k, fontName, fontSize, 0, line)).join('');
    const isBlankBetween = !paragraph && i < paragraphs.length - 1;
    y += step * (isBlankBetween ? 1 : lines.filter(Boolean).length);
  });
  return { strCmd, printItemY: y };
}

interface Position {
  x: number;
  y: number;
}

/** Texts below each other in small print, each cut into lines of its own. */
export function printAndCutLineList({ x, y }: Position, texts: string[], step: number) {
  const style: TextStyle = { fontName: FONTS.small, fontSize: '0', perLine: 32, step };
  return texts.reduce((strCmd, text) => {
    const lines = cutLine(x, y, text, style);
    y = Math.max(lines.printItemY, y + step * linesOf(text, style.perLine).length);
    return strCmd + lines.strCmd;
  }, '');
}

/** Texts below each other, one line each. */
export const printLineList = ({ x, y }: Position, texts: string[]) =>
  texts.map((text, i) => addCPCLText(x, y + 40 * i, FONTS.bold, '0', 0, text)).join('');
