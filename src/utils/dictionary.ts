/** Looks codes up in the dictionaries that the storage cache keeps. */
import { ref, shallowReactive } from 'vue';
import { asRecorded } from '@/records/asRecorded';
import type { DictionaryName } from '@/records/dictionaries';
import { cache } from './cache';

/** When each dictionary came: a label that was drawn before that is drawn again. */
const arrivals = shallowReactive(new Map<string, number>());
/** Those that a page has looked for in vain. */
const missed = new Set<string>();
/** How many of them have come since: rows that are drawn once, with `v-memo`, are drawn again then. */
export const lateDictionaries = ref(0);

export interface dictItem {
  text: string;
  value: string;
  customDevId?: string;
}

export function keepDictionary(key: DictionaryName, items: dictItem[]) {
  cache.put(key, items, 86400);
  arrivals.set(key, Date.now());
  if (missed.delete(key)) lateDictionaries.value++;
}

let fetchMissing: (key: DictionaryName) => void = () => undefined;
/** Says how to get a dictionary that a page wants to read and the phone lacks, such as after a lost connection. */
export const whenMissing = (fetch: typeof fetchMissing) => void (fetchMissing = fetch);

/** All its codes, once it has come. */
export function findDictionary(key: DictionaryName): dictItem[] | undefined {
  arrivals.get(key);
  const list = asRecorded(cache.get(key));
  if (Array.isArray(list)) return list;
  missed.add(key);
  fetchMissing(key);
}

export const dictionaryItems = (key: DictionaryName) => findDictionary(key) ?? [];

/** The label of a stored code; the empty text when there is none. */
export function getTargetDictTypeName(key: DictionaryName, value: unknown): string {
  return value ? (dictionaryItems(key).find(item => item.value === value)?.text ?? '') : '';
}

/** The same, but a code that the dictionary lacks shows as it came. */
export const labelOrCode = (key: DictionaryName, code: unknown) =>
  getTargetDictTypeName(key, code) || (dictionaryItems(key).length && code ? String(code) : '');

/** The code behind a label; some replies name an entry by either. Without the dictionary, what they say is kept. */
export function getTargetDictCode(key: DictionaryName, named: unknown) {
  const items = dictionaryItems(key);
  if (!items.length) return named ?? '';
  return items.find(({ value, text }) => value === named || text === named)?.value ?? '';
}

/** The position of a code in a list of choices; the first one when the list lacks it, none for an empty code. */
export function findPickerValueIndex(list: { value?: unknown }[] | undefined, value: unknown): number | '' {
  if (!value) return value === 0 ? 0 : '';
  if (!list?.length) return '';
  return Math.max(
    list.findIndex(item => item.value === value),
    0,
  );
}
