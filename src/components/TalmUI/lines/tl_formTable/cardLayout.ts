/** What the cards of a section show. Sorted once for all of them: there are hundreds. */
import { money, toFixed } from '@/utils/numbers';
import { isBlank, isZero } from '@/utils/records';
import type { CardText } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { Line, LineValues, NumberValue } from '../tl_formTable_comb/declaration';

type Value = Exclude<LineValues[string], string>;

/** Reads a field of a line; the dotted path is taken apart only once. A nested zero shows as nothing. */
export function reader(text: CardText<Line>): (line: Line) => any {
  if (typeof text === 'function') return text;
  const [first, ...rest] = text.split('.') as [string, ...string[]];
  if (!rest.length) return line => line[first] ?? '';
  return line => rest.reduce((value, part) => value?.[part], line[first]) || '';
}

export const isNumber = (value: Value): value is NumberValue => value.tag === 'number' || value.tag === 'numberBox';

/** Whether it is turned on the card itself. */
const isToggle = (value: Value) => value.tag === 'switch' && value.only === 'card';

export const isBatch = (value: Value) =>
  isNumber(value) ? !value.disabled && value.isBatch !== false : !!value.tag && !!value.isBatch;

export interface NamedValue {
  name: string;
  value: Value;
  /** What a record says to it. */
  read(record: Line): any;
}

/** The values that show in a place, or all. */
export const valuesOf = (values: LineValues, place?: 'card' | 'popup'): NamedValue[] =>
  Object.entries(values)
    .map(([name, given]) => ({ name, value: typeof given === 'string' ? { label: given } : given }))
    .filter(({ value: { only } }) => !place || !only || only === place)
    .map(({ name, value }) => ({ name, value, read: reader(value.text ?? name) }));

/** Where the numbers of a line stand side by side, its quantity is the last of them, wherever the pop-up has it. */
export const quantityLast = (values: NamedValue[]) =>
  values.toSorted((a, b) => Number(a.value.tag === 'numberBox') - Number(b.value.tag === 'numberBox'));

export interface ToldValue {
  label: string;
  text: any;
  isLongText?: boolean;
  /** In place of a text stands what opens the pop-up, to enter it. */
  isMissing?: boolean;
}

/**
 * What the card of a line, or the title of a group, tells of it. A value that is missing has no caption either, unless the
 * document can't be saved without it.
 */
export function tellerOf(values: LineValues) {
  const told = valuesOf(values, 'card').filter(({ value }) => !isNumber(value) && !isToggle(value) && !value.isAmount);
  return (line: Line): ToldValue[] =>
    told
      .filter(({ value: { visible } }) => !visible || visible(line))
      .flatMap(({ value, read }) => {
        const { tag, label, isLongText, visible } = value;
        const text = read(line);
        // Of what is entered in the pop-up, a zero is nothing either.
        if (!(tag ? isZero(text) : isBlank(text))) return { label, text, isLongText };
        if ('required' in value && value.required) return { label, text: '请选择', isMissing: true };
        // Its user has asked to see this one: he may want to write there.
        return tag === 'textarea' && visible ? { label, text: '请输入', isLongText, isMissing: true } : [];
      });
}

export function cardLayout(values: LineValues) {
  const shown = valuesOf(values, 'card');
  const amounts = shown.filter(({ value }) => value.isAmount);
  return {
    amounts: (line: Line) => amounts.map(({ read }) => money(toFixed(read(line)) || 0)),
    numbers: quantityLast(shown).flatMap(({ name, value, read }) =>
      isNumber(value) ? { ...value, name, read, hintOf: reader(value.hint ?? '') } : [],
    ),
    toggles: shown.filter(({ value }) => isToggle(value)).map(({ name, value }) => ({ name, label: value.label })),
    texts: tellerOf(values),
  };
}

export type CardLayout = ReturnType<typeof cardLayout>;
