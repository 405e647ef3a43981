/*
 * Checks `dateKind` from text to wheels and back, then which options its wheels offer and when a
 * choice lies ahead. Cases that depend on the present moment set the clock themselves.
 */
import { expect, test, vi } from 'vitest';
import { dateKind } from './dateKinds';

// Type 6 begins with minutes, so 06:07 fills minute and second. Type 7 adds day 1 and midnight;
// type 8 drops the 30 of 05:30 and writes 00.
test.each([
  [1, '2027-3-4 5:06', [2027, 3, 4, 5, 6], '2027-03-04 05:06'],
  [2, '2027-03-04', [2027, 3, 4], '2027-03-04'],
  [2, '2027-03-04 23:59:59', [2027, 3, 4], '2027-03-04'],
  [3, '2027-03', [2027, 3], '2027-03'],
  [4, '05:06', [5, 6], '05:06'],
  [5, '05:06:07', [5, 6, 7], '05:06:07'],
  [6, '06:07', [6, 7], '06:07'],
  [7, '2027-03', [2027, 3, 1, 0, 0, 0], '2027-03-01 00:00:00'],
  [8, '2027-03-04 05:30', [2027, 3, 4, 5], '2027-03-04 05:00'],
])('type %i reads %s and writes it its own way', (type, text, wheels, written) => {
  const kind = dateKind(type);
  expect(kind.read(text)).toEqual(wheels);
  expect(kind.write(wheels).result).toBe(written);
});

test('a text that is no date opens the wheels at the present moment', () => {
  vi.setSystemTime(new Date(2027, 0, 31, 8, 5));
  expect(dateKind(1).read('待定')).toEqual([2027, 1, 31, 8, 5]);
});

test('days follow year and month, unless the field bounds them', () => {
  const days = (chosen: number[], bounds = {}) => dateKind(2).columns(chosen, bounds)[2]!.length;
  expect([days([2028, 2, 1]), days([2027, 2, 1]), days([2027, 4, 1])]).toEqual([29, 28, 30]);
  // The bound goes before the month's own length: 9 options, not 28.
  expect(days([2027, 2, 1], { endDay: '9' })).toBe(9);
});

test('with a latest day the year before it stays whole', () => {
  const ends = (chosen: number[]) =>
    dateKind(2)
      .columns(chosen, { lastDay: () => '2027-01-02' })
      .map(column => column.at(-1)!.value);
  // 2026 is not the year of the latest day, so its months run to 12 and December to 31.
  expect([ends([2027, 1, 1]), ends([2026, 12, 31])]).toEqual([
    [2027, 1, 2],
    [2027, 12, 31],
  ]);
});

test('today is not later than now, tomorrow is, and a time alone never', () => {
  vi.setSystemTime(new Date(2027, 0, 31, 0, 5));
  // The day began at 00:00, five minutes before this clock.
  expect(dateKind(2).isLater([2027, 1, 31])).toBe(false);
  expect(dateKind(2).isLater([2027, 2, 1])).toBe(true);
  expect(dateKind(3).isLater([2027, 1])).toBe(false);
  expect(dateKind(4).isLater([23, 59])).toBe(false);
});
