/** What a card shows of its row, and the usual tags and lines. */
import { getTargetDictTypeName } from '@/utils/dictionary';
import { getFieldValue, isBlank } from '@/utils/records';
import type { CardLine, CardLines, CardText, Row, StatusTag } from './declaration';

/** A nested zero shows as nothing, one of the row itself as 0. */
export function fieldText(row: Row, name: string): string {
  const value = getFieldValue(row, name);
  return isBlank(value) || (name.includes('.') && !value) ? '' : String(value);
}

const textOf = (row: Row, text: CardText) =>
  typeof text === 'string' ? fieldText(row, text) : String(text(row) ?? '');

/** The lines that the row has something to say in. */
export const linesOf = (row: Row, lines: CardLines) =>
  Object.entries(lines).flatMap(([label, line]) => {
    const { text, visible, isAmount, isLongText }: CardLine = typeof line === 'object' ? line : { text: line };
    return visible && !visible(row) ? [] : [{ label, text: textOf(row, text), isAmount, isLongText }];
  });

/** A line that only rows with a value have. */
export const present = (name: string): CardLine => ({ text: name, visible: row => getFieldValue(row, name) });

/** The dictionary's text for the code in a field. */
export const dictText = (dictionary: string, name: string) => (row: Row) =>
  getTargetDictTypeName(dictionary, getFieldValue(row, name));

/** The text at the position that the field gives; the last one for every other value. */
export const stepTag =
  (name: string, texts: string[]): StatusTag =>
  row => {
    const value = getFieldValue(row, name);
    const known = texts.indexOf(value);
    const at = known < 0 ? Number(value) : known;
    const step = at in texts ? at : texts.length - 1;
    return { text: texts[step]!, step: step as 0 | 1 | 2 };
  };

/** Whether a document is audited, and where documents come to an end, whether an audited one has ended. */
export const auditTag = (name: string, isEnded?: (row: Row) => boolean): StatusTag => {
  const audited = stepTag(name, ['未审核', '已审核']);
  return row => {
    const tag = audited(row);
    return tag.step && isEnded?.(row) ? { text: '已结束', step: 2 } : tag;
  };
};
