/*
 * Checks that a window includes counts made exactly at its first or last moment, and drops them a
 * minute later.
 */
import { expect, test } from 'vitest';
import { countsWithin } from './sampleCounts';

test.each([
  ['今日', '2023-03-29T12:00', 1],
  ['今日', '2023-03-29T16:00', 2],
  ['昨日', '2023-03-30T00:00', 2],
  ['近7天', '2023-03-31T13:24', 3],
  ['近30天', '2023-04-28T16:00', 1],
  ['近30天', '2023-04-28T16:01', 0],
])('%s at %s shows %i counts', (preset, now, count) => {
  expect(countsWithin(preset, new Date(now))).toHaveLength(count);
});
