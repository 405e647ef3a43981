/** The user's shortcut set on the phone, kept for 100 days after its last save. */
import type { commonUseData, commonUseItem } from '@/store/shortcuts';
import { cache } from './cache';

const KEY = 'commonUseData';

export const setCommonUseDataToStorage = (set: commonUseData) => cache.put(KEY, set, 8640000);

/** The saved set; nothing when none was saved or what was saved is damaged. */
export function readCommonUseData(): commonUseData | undefined {
  const set = cache.get(KEY);
  const home: (commonUseItem | null)[] | undefined = set?.indexUsedData;
  return Array.isArray(home) && home.every(tile => tile?.name) ? set : undefined;
}
