/** Servers write the same thing in several ways. Where replies enter the app, they become what the records here say. */
import { readQuantity } from './decimals';
import { isCodeName, isNumberName, isTextName, isTypedName } from './fieldNames';

/**
 * A reply, changed in place: codes, flags and ids become texts, a day loses its 00:00:00, and what is null is left out, so
 * that defaults serve. Quantities stay numbers or texts, as they come, and null in a list keeps its place. What is shown
 * `asWritten` keeps the zeros of "12.50", too.
 */
export function asRecorded<Of>(value: Of, name?: string, asWritten?: boolean): Of;
export function asRecorded(value: any, name = '', asWritten = false): unknown {
  if ((value === 'true' || value === 'false') && isCodeName(name) && !isTypedName(name))
    return asRecorded(value === 'true', name);
  if (typeof value === 'string' && isNumberName(name) && (!asWritten || /e/i.test(value))) return readQuantity(value);
  if (typeof value === 'string') return value.replace(/^(\d{4}-\d\d-\d\d) 00:00:00$/, '$1');
  if (typeof value === 'number') return isTextName(name) ? String(value) : value;
  if (typeof value === 'boolean') return isTextName(name) ? (value ? '1' : '0') : value;
  if (Array.isArray(value)) value.forEach((item, i) => (value[i] = asRecorded(item, name, asWritten)));
  else
    for (const key in value) {
      if (value[key] === null) delete value[key];
      else value[key] = asRecorded(value[key], key, asWritten);
    }
  return value;
}
