/*
 * Checks the date texts against a clock that stands still. Each test sets the moment first and
 * then calls the functions, which read the current time themselves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getBeforeMonthDate, getCurrentYearAndMonth, getDays, getNextMonthDateFormatted, getNowDate } from './dates';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * A text with a time but no zone is read as local time, as `dates.ts` reads it back, so the
 * expected days don't hang on the machine's zone.
 */
const at = (text: string) => vi.setSystemTime(new Date(text));

test('the last days reach over the end of a month', () => {
  at('2027-03-03T08:05:09');
  // 3 March minus 6 is day -3 of March: day 0 is 28 February, so -3 is the 25th. Both ends count,
  // which makes seven days.
  expect(getDays(6)).toEqual({
    startTime: '2027-02-25',
    DateTime: '2027-02-25',
    endTime: '2027-03-03',
    nowClockTime: '08:05:09',
  });
  expect(getNowDate()).toBe('2027-03-03 08:05:09');
  expect(getCurrentYearAndMonth()).toBe('2027-3');
});

test.each([
  ['2028-02-10', 0, '2028-02-01', '2028-02-29'],
  ['2027-01-31', 2, '2026-11-01', '2026-12-31'],
  ['2027-03-31', 1, '2027-02-01', '2027-02-28'],
])('on %s the range %i months back is %s to %s', (today, n, startTime, endTime) => {
  at(`${today}T12:00:00`);
  expect(getBeforeMonthDate(n)).toEqual({ startTime, endTime });
});

// Only the month is raised, so a day that the next month lacks runs over: 31 February 2027 becomes
// 3 March, and 2 March in a leap year.
test.each([
  ['2026-12-31', '2027-01-31'],
  ['2027-01-31', '2027-03-03'],
  ['2028-01-31', '2028-03-02'],
])('a month after %s is %s', (today, next) => {
  at(`${today}T23:59:59`);
  expect(getNextMonthDateFormatted()).toBe(next);
});
