/** A number for every descriptor and every line: one put in place of another gets a row of its own. */
import { toRaw } from 'vue';

const ids = new WeakMap<object, number>();
let last = 0;

export function rowId(field: object) {
  const own = toRaw(field);
  if (!ids.has(own)) ids.set(own, ++last);
  return `field-${ids.get(own)}`;
}
