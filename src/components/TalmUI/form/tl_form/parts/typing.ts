/** What the typed controls share. */
export type inputType = 'number' | 'digit' | 'text';

/** The phone's keyboard for a kind of input. */
export const keyboard = (type?: inputType) => (type === 'number' ? 'numeric' : type === 'digit' ? 'decimal' : 'text');

/** A pasted "1,200" or "１２" as a number is written. */
export const plainDigits = (text: string) => text.normalize('NFKC').replace(/,(?=\d{3}(?!\d))/g, '');

/** An amount holds "1.2.3", "1,000" or "5元". Whole numbers have a keyboard that also types phone numbers. */
export const notANumber = ({ inputType, value }: { inputType?: inputType; value?: unknown }) =>
  inputType === 'digit' && Number.isNaN(Number(value ?? 0)) ? '只能填数字' : '';

/** A change as pages read it. */
export const changeEvent = (value: unknown) => ({ detail: { value } });
