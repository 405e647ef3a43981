/** The user's shortcut set on the phone, kept for 100 days after its last save. */
import { categoryList, type commonUseData, type commonUseItem } from '@/utils/shortcuts';
import { cache } from './cache';

const KEY = 'commonUseData';
const lists = ['indexUsedData', ...Object.values(categoryList)];

export const setCommonUseDataToStorage = (set: commonUseData) => cache.put(KEY, set, 8640000);

/** A tile is drawn from these texts. */
const isTile = (tile?: commonUseItem | null) =>
  [tile?.name, tile?.url, tile?.src].every(text => typeof text === 'string');

/** The saved set; nothing when none was saved or what was saved is damaged. */
export function readCommonUseData(): commonUseData | undefined {
  const set = cache.get(KEY);
  return set && lists.every(list => Array.isArray(set[list]) && set[list].every(isTile)) ? set : undefined;
}
