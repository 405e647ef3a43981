/** What the typed controls share. */
export type inputType = 'number' | 'digit' | 'text';

/** The phone's keyboard for a kind of input. */
export const keyboard = (type?: inputType) => (type === 'number' ? 'numeric' : type === 'digit' ? 'decimal' : 'text');

/** A change as pages read it. */
export const changeEvent = (value: unknown) => ({ detail: { value } });
