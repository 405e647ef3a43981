import { addCPCLText } from './bluetoolth';
import type { PrintElement } from './template';

const MM_PER_POINT = 0.3527;
export const DOTS_PER_MM = 8;

export const pointsToMm = (points: number) => MM_PER_POINT * points;
export const pointsToDots = (points: number) => Math.ceil(MM_PER_POINT * points * DOTS_PER_MM);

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
    fontName: isBold ? '4' : '7',
    fontSize: fontSize === undefined ? '2' : Math.max(0, Math.floor((8 * (fontSize - 6)) / 15)),
  };
}

const LINE_BREAK = /\r\n|[\n\v\f\r\u0085\u2028\u2029]/;

/**
 * A text as printer lines from y down, and the y below it. A line break in the text starts the next line.
 * A text that fills its last line ends with an empty one, which takes no height.
 */
export function cutLine(x: number, y: number, text: string, { fontName, fontSize, perLine, step }: TextStyle) {
  let strCmd = '';
  const paragraphs = text.split(LINE_BREAK);
  paragraphs.forEach((paragraph, i) => {
    for (let k = 0; k <= Math.floor(paragraph.length / perLine); k++)
      strCmd += addCPCLText(x, y + step * k, fontName, fontSize, 0, paragraph.slice(k * perLine, (k + 1) * perLine));
    const isBlankBetween = !paragraph && i < paragraphs.length - 1;
    y += step * (isBlankBetween ? 1 : Math.ceil(paragraph.length / perLine));
  });
  return { strCmd, printItemY: y };
}

/** The printer's Chinese characters are square; Latin letters and digits are half as wide. */
export const CHARACTER_DOTS = 24;
const dotsOf = (char: string) => (char <= '~' ? CHARACTER_DOTS / 2 : CHARACTER_DOTS);

/** A text as lines that are no wider than so many dots. Where no character fits, its paragraphs stay whole. */
export function linesWithin(width: number, text: string): string[] {
  return text
    .trimEnd()
    .split(LINE_BREAK)
    .flatMap(paragraph => {
      if (width < CHARACTER_DOTS) return paragraph;
      const lines = [''];
      let free = width;
      for (const char of paragraph) {
        free -= dotsOf(char);
        if (free < 0 && lines.at(-1)) {
          lines.push('');
          free = width - dotsOf(char);
        }
        lines[lines.length - 1] += char;
      }
      return lines;
    });
}

interface Position {
  x: number;
  y: number;
}

/** Texts below each other in small print, each cut into lines of its own. */
export function printAndCutLineList({ x, y }: Position, texts: string[], step: number) {
  const style: TextStyle = { fontName: '5', fontSize: '0', perLine: 32, step };
  return texts.reduce((strCmd, text) => {
    const lines = cutLine(x, y, text, style);
    y = Math.max(lines.printItemY, y + step * (Math.floor(text.length / style.perLine) + 1));
    return strCmd + lines.strCmd;
  }, '');
}

/** Texts below each other, one line each. */
export const printLineList = ({ x, y }: Position, texts: string[]) =>
  texts.map((text, i) => addCPCLText(x, y + 40 * i, '4', '0', 0, text)).join('');
