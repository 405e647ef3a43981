/*
 * Saves a shortcut set and reads it back, then does the same with damaged sets, which must read as
 * undefined.
 */
import { expect, test } from 'vitest';
import { createShortcuts } from '@/utils/shortcuts';
import { readCommonUseData, setCommonUseDataToStorage } from './shortcutStorage';

test('a saved set comes back as it was, and one that no page could draw counts as none', () => {
  const set = createShortcuts();
  setCommonUseDataToStorage(set);
  expect(readCommonUseData()).toEqual(set);
  // Each spoils one list: null for a list, null for a tile, a tile without `url` and `src`.
  const damages: object[] = [
    { salesUsedData: null },
    { baseUsedData: [null] },
    { indexUsedData: [{ name: '报价单' }] },
  ];
  for (const damage of damages) {
    setCommonUseDataToStorage({ ...set, ...damage });
    expect(readCommonUseData()).toBeUndefined();
  }
});
