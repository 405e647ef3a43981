/** The date texts that lists, searches and reports start from, in the phone's own time zone. */
const two = (n: number) => String(n).padStart(2, '0');

export const dateText = (d: Date) => `${d.getFullYear()}-${two(d.getMonth() + 1)}-${two(d.getDate())}`;
export const clockText = (d: Date) => `${two(d.getHours())}:${two(d.getMinutes())}:${two(d.getSeconds())}`;

/** Asked for whenever it is needed: a day that was kept is wrong after midnight. */
export const today = () => dateText(new Date());

/** The day of a moment that a record tells; the empty text without one. */
export const dateOnly = (moment: unknown) => String(moment ?? '').split(' ')[0]!;

/** A calendar day counted from today; months and days may run over. */
function day(months: number, dayOfMonth?: number) {
  const now = new Date();
  return dateText(new Date(now.getFullYear(), now.getMonth() + months, dayOfMonth ?? now.getDate()));
}

export function getDays(n: number) {
  const now = new Date();
  const startTime = day(0, now.getDate() - n);
  return { startTime, DateTime: startTime, endTime: dateText(now), nowClockTime: clockText(now) };
}

/** The current month, or the n whole months before it. */
export const getBeforeMonthDate = (n: number) =>
  n > 0 ? { startTime: day(-n, 1), endTime: day(0, 0) } : { startTime: day(0, 1), endTime: day(1, 0) };

export function getNowDate() {
  const now = new Date();
  return `${dateText(now)} ${clockText(now)}`;
}

export const getNextMonthDateFormatted = () => day(1);

export function getCurrentYearAndMonth() {
  const now = new Date();
  return `${now.getFullYear()}-${now.getMonth() + 1}`;
}
