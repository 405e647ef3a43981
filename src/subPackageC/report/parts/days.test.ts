/*
 * Checks which days a search sends when one or both are left blank, with the clock held still so
 * that today is known.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { searchQuery } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { dayFields } from './days';

beforeAll(() => void vi.useFakeTimers({ now: new Date(2027, 0, 5, 12) }));
afterAll(() => void vi.useRealTimers());

/**
 * Must be the day the clock is set to above, where month 0 is January.
 */
const today = '2027-01-05';
// The fourth row starts after today, so its end moves up to the start.
test.each([
  ['', '', today, today],
  ['2027-01-02', '', '2027-01-02', today],
  ['', '2026-12-31', '2026-12-31', '2026-12-31'],
  ['2027-01-09', '', '2027-01-09', '2027-01-09'],
  ['2026-12-01', '2026-12-31', '2026-12-01', '2026-12-31'],
])('a report from "%s" to "%s" covers %s to %s', (begin, end, first, last) => {
  expect(searchQuery(dayFields(['begin', 'end']), { begin, end })).toEqual({ begin: first, end: last });
});

// Once either day is given, the other is filled in as usual.
test('one with other days of its own leaves blank days to them', () => {
  const fields = dayFields(['begin', 'end'], true);
  expect(searchQuery(fields)).toEqual({ begin: '', end: '' });
  expect(searchQuery(fields, { begin: '', end: today })).toEqual({ begin: today, end: today });
});
