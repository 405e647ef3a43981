/*
 * Turns the blocks of a page into flat display lines with text, class and style. Most blocks
 * become one line; a table becomes a heading and one line for each row. The blocks are the same
 * ones that the printer text is built from, but no text is cut to a paper width here.
 */
import type { PageBlock } from './documentPage';

/** One line of the preview sheet. */
export interface DocumentPreviewItem {
  type: 'title' | 'normalTitle' | 'normalText' | 'tableCustomTitle' | 'tableCustomText' | 'hline';
  value: string;
  class: string;
  style: string;
}

/** The preview of a page; with `captionsOnly` it shows the template's layout without the record's values. */
export function parsePrintDataStruct(page: PageBlock[], captionsOnly = false): DocumentPreviewItem[] {
  return page.flatMap(({ type, element, alignment, caption, value, rows }): DocumentPreviewItem[] => {
    // A size of 9 becomes 29; a missing or zero size becomes 26.
    const fontSize = element.fontSize ? Math.round(element.fontSize) + 20 : 26;
    const style = `font-size: calc(${fontSize} * var(--rpx))`;
    const heading = `printText${alignment}`;
    switch (type) {
      case 'title':
        return [{ type, value: caption, class: `textWeight900 ${heading}`, style }];
      case 'fixedText':
        return [{ type: 'normalTitle', value: caption, class: `textWeight500 ${heading}`, style }];
      case 'fieldText':
        // Only values are left out with captionsOnly, so the caption keeps its colon.
        return [{ type: 'normalText', value: captionsOnly ? caption : caption + value, class: 'normal', style }];
      case 'hline':
        return [{ type, value: '', class: 'hlineSty', style: '' }];
      case 'table':
        return [
          { type: 'tableCustomTitle', value: caption, class: 'textWeight500', style: '' },
          ...(captionsOnly ? [] : rows).map(cells => ({
            type: 'tableCustomText' as const,
            value: cells.map(cell => `${cell}   `).join(''),
            class: 'normal',
            style: '',
          })),
        ];
    }
  });
}
