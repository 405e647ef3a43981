import * as cpcl from './bluetoolth';
import type { PageBlock } from './documentPage';
import { cutLine, DOTS_PER_MM, getFontNameAndSize, pointsToDots, type TextStyle } from './textLines';

export interface PaperOptions {
  /** Paper width in millimetres. */
  width: number;
  copies: number;
  /** Horizontal offset in millimetres. */
  offset?: number;
  /** The text of a QR code under the document. */
  qrText?: string;
}

const PAGE_STEP = 1040;
const TITLE: TextStyle = { fontName: '7', fontSize: '2', perLine: 12, step: 80 };
const FIXED_TEXT: TextStyle = { fontName: '4', fontSize: '2', perLine: 16, step: 60 };
const TABLE_HEAD: TextStyle = { fontName: '4', fontSize: '2', perLine: 20, step: 50 };
const TABLE_ROW: TextStyle = { fontName: '7', fontSize: '2', perLine: 34, step: 40 };

const enlarge = () => cpcl.addCPCLLocation(2) + cpcl.addCPCLSETMAG(2, 2) + cpcl.addCPCLSETBOLD(4);
const backToNormal = () => cpcl.addCPCLSETMAG(0, 0) + cpcl.addCPCLSETBOLD(0) + cpcl.addCPCLLocation(0);

/** The printer text of a page. */
export function splicPrintInstructions(page: PageBlock[], { width, copies, offset = 0, qrText }: PaperOptions) {
  let strCmd = '';
  let y = 10;
  const print = (x: number, text: string, style: TextStyle) => {
    const lines = cutLine(x, y, text, style);
    strCmd += lines.strCmd;
    y = lines.printItemY;
  };

  for (const { type, element, caption, value, rows } of page) {
    const x = pointsToDots(element.left);
    const font = getFontNameAndSize(element);
    if (type === 'hline') {
      strCmd += cpcl.addCPCLLine(x, y, x + pointsToDots(element.width), y, 1);
      y += 20;
    } else if (type === 'table') {
      print(x, caption, TABLE_HEAD);
      for (const cells of rows) print(x, cells.map(cell => `${cell}  `).join(''), TABLE_ROW);
    } else if (element.isBarcode) {
      continue;
    } else if (type === 'fieldText') {
      print(x, caption + value, { ...font, perLine: 32, step: 40 });
    } else if (type === 'fixedText') {
      print(x, caption, FIXED_TEXT);
    } else {
      const isLarge = font.fontName === '4';
      if (isLarge) strCmd += enlarge();
      print(0, caption, TITLE);
      if (isLarge) strCmd += backToNormal();
    }
  }

  if (qrText)
    strCmd += cpcl.addCPCLLocation(2) + cpcl.addCPCLQRCode(64, y + 20, 'Q', 8, 8, qrText) + cpcl.addCPCLLocation(0);
  const height = PAGE_STEP * Math.ceil(y / PAGE_STEP);
  const header = cpcl.CreatCPCLPage(width * DOTS_PER_MM, height, copies, 1, Math.round(offset * DOTS_PER_MM));
  return header + strCmd + cpcl.addCPCLPrint();
}
