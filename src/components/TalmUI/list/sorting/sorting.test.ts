/*
 * Folds taps into an empty sort and compares the text for the server. Repeated taps take a column
 * from asc to desc, then out, then back in at the end.
 */
import { expect, test } from 'vitest';
import { sortText, tapped, type SortEntry } from './sorting';

test('columns sort in the order in which they were chosen; one switched off and on again sorts last', () => {
  const tap = (...keys: string[]) => sortText(keys.reduce<SortEntry[]>(tapped, []));
  expect(tap('productNo', 'num')).toBe('productNo=asc,num=asc');
  expect(tap('productNo', 'num', 'productNo')).toBe('productNo=desc,num=asc');
  expect(tap('productNo', 'num', 'productNo', 'productNo')).toBe('num=asc');
  expect(tap('productNo', 'num', 'productNo', 'productNo', 'productNo')).toBe('num=asc,productNo=asc');
});
