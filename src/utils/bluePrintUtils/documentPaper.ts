/*
 * Turns the blocks of a page into one CPCL command string. The blocks are laid out downwards along
 * a running y: each printed text is cut into lines and hands back the y where the next block
 * starts. A QR code may close the page. The header is built last, though it stands first in the
 * result, because the page height is known only when y is final.
 */
import QRCode from 'qrcode';
import * as cpcl from './bluetoolth';
import type { PageBlock } from './documentPage';
import { cutLine, DOTS_PER_MM, FONTS, getFontNameAndSize, pointsToDots, type TextStyle } from './textLines';

export interface PaperOptions {
  /** Paper width in millimetres. */
  width: number;
  copies: number;
  /** Horizontal offset in millimetres. */
  offset?: number;
  /** Height of a label in millimetres. */
  height?: number;
  /** The text of a QR code under the document, and what stands below the code. */
  qrText?: string;
  qrDescription?: string;
}

const PAGE_STEP = 1040;
const TITLE: TextStyle = { fontName: FONTS.plain, fontSize: '2', perLine: 12, step: 80 };
const FIXED_TEXT: TextStyle = { fontName: FONTS.bold, fontSize: '2', perLine: 16, step: 60 };
const TABLE_HEAD: TextStyle = { fontName: FONTS.bold, fontSize: '2', perLine: 20, step: 50 };
const TABLE_ROW: TextStyle = { fontName: FONTS.plain, fontSize: '2', perLine: 34, step: 40 };
const DESCRIPTION: TextStyle = { fontName: FONTS.plain, fontSize: '2', perLine: 20, step: 40 };
const DOTS_PER_MODULE = 8;
const CODE_MARGIN = 20;

const enlarge = () => cpcl.addCPCLLocation(2) + cpcl.addCPCLSETMAG(2, 2) + cpcl.addCPCLSETBOLD(4);
const backToNormal = () => cpcl.addCPCLSETMAG(0, 0) + cpcl.addCPCLSETBOLD(0) + cpcl.addCPCLLocation(0);

/** The code that ends a page, from y down, and the y below it. It isn't parted between two sheets. */
function endWithCode(y: number, text: string, description: string) {
  // The correction level has to match the one given to the QR command below, or the measured size
  // is wrong. "123456" makes 21 modules, so 168 dots.
  const size = DOTS_PER_MODULE * QRCode.create(text, { errorCorrectionLevel: 'Q' }).modules.size;
  // Laid out from y 0 just to measure its height; the commands of this call are dropped.
  const below = cutLine(0, 0, description, DESCRIPTION).printItemY;
  const height = size + 2 * CODE_MARGIN + below;
  const sheetEnd = PAGE_STEP * Math.ceil(y / PAGE_STEP);
  // From y 1000 a code of 168 dots doesn't fit above 1040, so it moves to the next sheet and
  // starts at 1060.
  const top = (y + height > sheetEnd ? sheetEnd : y) + CODE_MARGIN;
  const code = cpcl.addCPCLQRCode(64, top, 'Q', 8, DOTS_PER_MODULE, text);
  const caption = description && cutLine(0, top + size + CODE_MARGIN, description, DESCRIPTION).strCmd;
  return {
    strCmd: cpcl.addCPCLLocation(2) + code + caption + cpcl.addCPCLLocation(0),
    printItemY: top - CODE_MARGIN + height,
  };
}

/** The printer text of a page. */
export function splicPrintInstructions(
  page: PageBlock[],
  { width, copies, offset = 0, qrText, qrDescription = '' }: PaperOptions,
) {
  let strCmd = '';
  let y = 10;
  // Appends to strCmd and moves y on, so the order of calls is the order on paper.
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
      // Prints nothing and leaves y alone, so the next block closes the gap.
      continue;
    } else if (type === 'fieldText') {
      print(x, caption + value, { ...font, perLine: 32, step: 40 });
    } else if (type === 'fixedText') {
      print(x, caption, FIXED_TEXT);
    } else {
      const isLarge = font.fontName === FONTS.bold;
      // The printer keeps these settings until they are changed, so they must be taken back before
      // the next block.
      if (isLarge) strCmd += enlarge();
      print(0, caption, TITLE);
      if (isLarge) strCmd += backToNormal();
    }
  }

  if (qrText) {
    const end = endWithCode(y, qrText, qrDescription);
    strCmd += end.strCmd;
    y = end.printItemY;
  }
  // Whole sheets only: a y of 380 gives 1040 dots, a y of 1050 gives 2080.
  const height = PAGE_STEP * Math.ceil(y / PAGE_STEP);
  const header = cpcl.CreatCPCLPage(width * DOTS_PER_MM, height, copies, 1, Math.round(offset * DOTS_PER_MM));
  return header + strCmd + cpcl.addCPCLPrint();
}
