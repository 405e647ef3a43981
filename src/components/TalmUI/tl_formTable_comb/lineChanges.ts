/** Notices every change of the lines, at the price of the line that changed: there are hundreds of them. */
import { computed, watch, type ComputedRef } from 'vue';
import type { Line } from './declaration';

function readAll(record: object, seen: Set<unknown>) {
  seen.add(record);
  for (const name of Reflect.ownKeys(record)) {
    const value = (record as Line)[name as string];
    if (typeof value === 'object' && value !== null && !seen.has(value)) readAll(value, seen);
  }
}

/**
 * Calls `changed` once after each handler that changed the list of records or any field in one of them. The lists under
 * `innerKey` are not looked into: their records stand in the list themselves.
 */
export function watchLines(records: () => Line[], innerKey: () => string | undefined, changed: () => void) {
  const states = new WeakMap<Line, ComputedRef<symbol>>();

  /** Another one after each change of the record. */
  function stateOf(record: Line) {
    let state = states.get(record);
    if (!state) {
      state = computed(() => {
        readAll(record, new Set([record[innerKey() ?? '']]));
        return Symbol();
      });
      states.set(record, state);
    }
    return state.value;
  }

  watch(() => records().map(stateOf), changed);
}
