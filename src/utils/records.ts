/** Reading and copying records. */
type Anything = any;

const isRecord = (value: unknown): value is Record<string, Anything> => typeof value === 'object' && value !== null;
/**
 * A record's own members only: a name from outside never reaches what every object inherits. The value is read in any
 * case, so that a screen follows a member that is added later.
 */
function member(record: Anything, name: string, otherwise?: unknown) {
  const value = record[name];
  return Object.hasOwn(record, name) ? value : otherwise;
}

/** The value under a field name, dotted for nested records, or at a place of a list; the empty text when there is none. */
export function getFieldValue(record: Anything, name: string | number): Anything {
  if (!isRecord(record)) return '';
  const path = String(name).split('.');
  if (path.length === 1) return member(record, path[0]!, '');
  let value: Anything = record;
  for (const part of path) value = isRecord(value) ? member(value, part) : undefined;
  return value ?? '';
}

/** The value under a dotted path, as the print layouts read it: a plain value on the way is the result. */
export function getObjValue(record: Anything, path: string): Anything {
  if (!path) return '';
  let value = record;
  for (const part of path.split('.')) {
    if (!isRecord(value)) break;
    value = member(value, part);
  }
  return value == null || Number.isNaN(value) ? '' : value;
}

/** A nested record. The server may send an empty one, without an id, for none. */
export const linked = (record: Anything): Record<string, Anything> => (record?.id ? record : {});

/** Page addresses carry an unset value as a word. */
export const isBlank = (value: unknown) => value == null || value === '' || value === 'null' || value === 'undefined';
export const isNotBlank = (value: unknown) => !isBlank(value);
/** No amount: an empty value, or a zero however it is written. */
export const isZero = (value: unknown) => isBlank(value) || Number(value) === 0;

export function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([name, inner]) => [name, deepCopy(inner)])) as T;
}

/** Runs the function once, some time after the last call of a burst, with that call's arguments. */
export function debounce<A extends unknown[]>(run: (...args: A) => void, ms: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return function (this: unknown, ...args: A) {
    clearTimeout(timer);
    timer = setTimeout(() => run.apply(this, args), ms);
  };
}
