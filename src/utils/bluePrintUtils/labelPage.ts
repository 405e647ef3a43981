import { getFieldValue } from '../records';
import * as cpcl from './bluetoolth';
import type { PaperOptions } from './documentPaper';
import type { PrintElement, PrintStruct } from './template';
import { DOTS_PER_MM, getFontNameAndSize, LINE_BREAK, pointsToDots } from './textLines';

/** What a label says. The preview and the printer text are both made of it. */
interface LabelPage {
  code: string;
  texts: { element: PrintElement; value: unknown; /** With its caption. */ text: string }[];
}

export interface LabelPreview {
  barCode: string;
  values: string[];
  /** How the barcode view draws the code; null when the template prints no barcode of it. */
  opations: { format: 'code128'; displayValue: false; text: string; width: '1' | '4' } | null;
}

/** Templates name a field as it is, or behind "Entity.". */
const fieldOf = ({ field }: PrintElement) => field.replace(/^Entity\./, '');
/** No scanner could read what can't be seen. */
const visible = (code: unknown) => `${code ?? ''}`.replace(/[\p{Cc}\p{Default_Ignorable_Code_Point}]/gu, '');
const isLong = (code: string) => code.length > 10;

/** The label of the record at the index; undefined when there is no such record. */
export function labelPage({ elements, records }: PrintStruct, index: number): LabelPage | undefined {
  const record = records[index];
  if (!record) return undefined;
  return {
    code: visible(record.code),
    texts: elements
      .filter(element => element.type === 'text')
      .map(element => {
        const found = getFieldValue(record, fieldOf(element)) ?? '';
        const value = element.isBarcode ? visible(found) : found;
        return { element, value, text: `${element.title}：${value}` };
      }),
  };
}

/** A label without code and values keeps its place, empty: the pages after it show what they print. */
export function parsePrintBarCodeDataStruct({ code, texts }: LabelPage): LabelPreview {
  const isCode = (element: PrintElement) => element.isBarcode && fieldOf(element) === 'code';
  return {
    barCode: code,
    values: texts.filter(({ element, value }) => !isCode(element) && value).map(({ text }) => text),
    opations: texts.some(({ element }) => isCode(element))
      ? { format: 'code128', displayValue: false, text: code, width: isLong(code) ? '1' : '4' }
      : null,
  };
}

/** In millimetres. */
type Paper = Pick<PaperOptions, 'width' | 'height'>;

const USUAL_HEIGHT = 20;
const LINE_STEP = 40;
/** The printer's Chinese characters are square; Latin letters and digits are half as wide. */
const CHARACTER_DOTS = 24;
/** Lines of a full label stand this close, and no closer. */
const CLOSEST_STEP = 28;

const dotsOf = (char: string) => (char <= '~' ? CHARACTER_DOTS / 2 : CHARACTER_DOTS);

/** A text as lines that are no wider than so many dots. Where no character fits, its paragraphs stay whole. */
function linesWithin(width: number, text: string): string[] {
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

/** What stands on a label, and the y below it. */
function fillLabel({ texts }: LabelPage, width: number, step: number) {
  let strCmd = '';
  let y = 5;
  for (const { element, value, text } of texts) {
    const x = pointsToDots(element.left);
    if (element.isBarcode) {
      const code = `${value}`;
      const bar = isLong(code) ? 1 : 2;
      strCmd += cpcl.addCPCLBarCode(x, y, 128, 3 * element.height, 0, bar, bar, code);
      y += 3 * element.height + 20;
    } else {
      const { fontName, fontSize } = getFontNameAndSize(element);
      for (const line of linesWithin(width - x, text)) {
        strCmd += cpcl.addCPCLText(x, y, fontName, fontSize, 0, line);
        y += step;
      }
    }
  }
  return { strCmd, y };
}

const bottomOf = ({ height }: Paper) => Math.round((height || USUAL_HEIGHT) * DOTS_PER_MM);

/** A label with what its paper has room for: of too many lines, the longest text loses its last one, and says so. */
export function fitted(label: LabelPage, paper: Paper): LabelPage {
  const { texts } = label;
  const widths = texts.map(({ element }) => paper.width * DOTS_PER_MM - pointsToDots(element.left));
  const lines = texts.map(({ element, text }, i) => (element.isBarcode ? [] : linesWithin(widths[i]!, text)));
  const free = bottomOf(paper) - fillLabel(label, 0, 0).y;
  const room = Math.max(0, Math.floor((free - CHARACTER_DOTS) / CLOSEST_STEP) + 1);
  const cut = new Set<string[]>();
  for (let excess = lines.flat().length - room; excess > 0; excess--) {
    // Of two as long, the first, which is mostly a name. Of texts in one line each, the last.
    const longest = lines.reduce((most, each) =>
      each.length > most.length || (each.length === 1 && most.length === 1) ? each : most,
    );
    longest.pop();
    cut.add(longest);
  }
  return {
    ...label,
    texts: texts.flatMap((text, i) => {
      const left = lines[i]!;
      if (!cut.has(left)) return text;
      const last = left.pop();
      if (last === undefined) return [];
      return { ...text, text: [...left, `${linesWithin(widths[i]! - CHARACTER_DOTS, last)[0]}…`].join('\n') };
    }),
  };
}

/** The printer text of a label. When it is full, its lines move together. */
export function splicPrintBarCode(page: LabelPage, paper: PaperOptions) {
  const { width, copies, offset = 0 } = paper;
  const bottom = bottomOf(paper);
  const across = width * DOTS_PER_MM;
  const label = fitted(page, paper);
  let filled = fillLabel(label, across, LINE_STEP);
  if (filled.y > bottom) {
    const codes = fillLabel(label, across, 0).y;
    const step = Math.floor((LINE_STEP * (bottom - codes)) / (filled.y - codes));
    filled = fillLabel(label, across, Math.max(step, CLOSEST_STEP));
  }
  const header = cpcl.CreatCPCLPage(across, bottom, copies, 0, Math.round(offset * DOTS_PER_MM));
  return header + filled.strCmd + cpcl.addCPCLPrint();
}
