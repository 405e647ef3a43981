/** What the typed controls share. */
export type inputType = 'number' | 'digit' | 'phone' | 'text';

/** The phone's keyboard for a kind of input. */
const keyboards = { number: 'numeric', digit: 'decimal', phone: 'tel', text: 'text' } as const;
export const keyboard = (type: inputType = 'text') => keyboards[type];

/** What is wrong with a number, such as "1.2.3", "1,000" or "5元". Few may be below 0. */
export function numberFlaw({ inputType, value, canBeNegative }: NumberInput) {
  if (inputType !== 'digit' && inputType !== 'number') return '';
  const number = Number(value ?? 0);
  if (Number.isNaN(number)) return '只能填数字';
  return number < 0 && !canBeNegative ? '不能小于0' : '';
}

interface NumberInput {
  inputType?: inputType;
  value?: unknown;
  canBeNegative?: boolean;
}

/** A change as pages read it. */
export const changeEvent = (value: unknown) => ({ detail: { value } });
