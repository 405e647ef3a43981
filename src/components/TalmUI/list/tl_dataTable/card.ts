/** What a card shows of its row, and the usual tags and lines. */
import { auditStates } from '@/records/codes';
import { labelOrCode } from '@/utils/dictionary';
import { money } from '@/utils/numbers';
import { getFieldValue, isBlank, isZero } from '@/utils/records';
import type { Stamped } from '@/records/common';
import type { DictionaryName } from '@/records/dictionaries';
import type { AnyRecord, FieldName } from '@/records/fields';
import type { CardLine, CardLines, CardText, StatusTag } from './declaration';

/** A nested zero shows as nothing, one of the row itself as 0. */
export function fieldText<Of = AnyRecord>(row: Of, name: FieldName<NoInfer<Of>>): string {
  const value = getFieldValue(row, name);
  return isBlank(value) || (name.includes('.') && isZero(value)) ? '' : String(value);
}

export const textOf = <Of = AnyRecord>(row: Of, text: CardText<NoInfer<Of>>) =>
  typeof text === 'function' ? String(text(row) ?? '') : fieldText(row, text);

/** A caption and what the record says to it. */
export interface ShownLine extends Omit<CardLine<AnyRecord>, 'text' | 'visible'> {
  label: string;
  text: string;
}

/** The lines that the row has something to say in. */
export const shownLines = <Of>(row: Of, lines: CardLines<NoInfer<Of>>): ShownLine[] =>
  Object.entries(lines).flatMap(([label, line]) => {
    const { text, visible, isAmount, isLongText }: CardLine<any> = typeof line === 'object' ? line : { text: line };
    if (visible && !visible(row)) return [];
    const told = textOf<any>(row, text);
    return [{ label, text: isAmount && told ? money(told) : told, isAmount, isLongText }];
  });

const BRIEF = 100;

/** The same for a list, where a long text shows its beginning: the view has it whole. */
export const briefLinesOf = <Of>(row: Of, lines: CardLines<NoInfer<Of>>): ShownLine[] =>
  shownLines(row, lines).map(line =>
    line.text.length > BRIEF ? { ...line, text: `${line.text.slice(0, BRIEF)}…` } : line,
  );

/** A line that only rows with a value have: a zero is none. */
export const present = <Of = AnyRecord>(name: FieldName<NoInfer<Of>>): CardLine<Of> => ({
  text: name,
  visible: row => !isZero(getFieldValue(row, name)),
});

/** Such lines for fields by their captions. */
export const presentLines = <Of = AnyRecord>(names: Record<string, FieldName<NoInfer<Of>>>): CardLines<Of> =>
  Object.fromEntries(Object.entries(names).map(([label, name]) => [label, present<Of>(name as FieldName<Of>)]));

/** A value with what stands around it, as in "￥12"; nothing without a value. */
export const marked =
  <Of = AnyRecord>(before: string, name: FieldName<NoInfer<Of>>, after = '') =>
  (row: Of) => {
    const text = fieldText(row, name);
    return text && before + text + after;
  };

/** An amount of money with its cents; nothing without one. */
export const amountText =
  <Of = AnyRecord>(name: FieldName<NoInfer<Of>>) =>
  (row: Of) => {
    const text = fieldText(row, name);
    return text && money(text);
  };

/** The dictionary's text for the code in a field; a code that the dictionary lacks shows as it came. */
export const dictText =
  <Of = AnyRecord>(dictionary: DictionaryName, name: FieldName<NoInfer<Of>>) =>
  (row: Of) =>
    labelOrCode(dictionary, getFieldValue(row, name));

/** The same where some rows carry the text itself. */
export const codeText =
  <Of = AnyRecord>(dictionary: DictionaryName, name: FieldName<NoInfer<Of>>) =>
  (row: Of) =>
    dictText<any>(dictionary, name)(row) || getFieldValue(row, name);

/**
 * What a code stands for by its position. Some rows carry the text itself. Another code shows as it came, and is taken for
 * a late step: nobody should edit what he doesn't know the state of.
 */
function stepOf(texts: string[], code: unknown) {
  const at = texts.findIndex((text, i) => code === text || code === String(i));
  const step = at >= 0 ? at : isBlank(code) ? 0 : texts.length - 1;
  return { text: texts[at] ?? String(code ?? ''), step: step as 0 | 1 | 2 };
}

export const stepText = (texts: string[], code: unknown) => stepOf(texts, code).text;

export const stepTag =
  <Of = AnyRecord>(name: FieldName<NoInfer<Of>>, texts: string[]): StatusTag<Of> =>
  row =>
    stepOf(texts, getFieldValue(row, name));

/** Whether a document is audited, and where documents come to an end, whether an audited one has ended. */
export const auditTag =
  <Of = AnyRecord>(name: FieldName<NoInfer<Of>>, isEnded?: (row: NoInfer<Of>) => boolean): StatusTag<Of> =>
  row => {
    const tag = stepOf(auditStates, getFieldValue(row, name) || '0');
    return tag.step && isEnded?.(row) ? { text: '已结束', step: 2 } : tag;
  };

/** Lines whose captions begin with the same word, such as the kind of the goods. */
export const captioned = <Of>(word: string, lines: CardLines<Of>): CardLines<Of> =>
  Object.fromEntries(Object.entries(lines).map(([caption, line]) => [word + caption, line]));

/** Lines that every document can have, whatever else it holds. */
const stamps = <Of>(lines: CardLines<Stamped>) => lines as CardLines<any> as CardLines<Of>;

/** Who made a document, and who audited it. Some documents call the moment a day. */
export const madeBy = <Of = AnyRecord>(moment = '时间') =>
  stamps<Of>({ 制单人: 'createBy.name', [`制单${moment}`]: 'createDate' });
/** A revoked document may keep the day of its audit. */
export const auditedBy = <Of = AnyRecord>(moment = '时间') =>
  stamps<Of>({
    审核人: 'auditBy.name',
    [`审核${moment}`]: ({ auditBy, auditDate }) => (auditBy?.name && auditDate) || '',
  });
