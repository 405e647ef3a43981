/** The days that a report covers: the user's, of which a blank one is today. */
import type { Fields } from '@/platform/http';
import { dateRange } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { getDays } from '@/utils/dates';

const today = () => getDays(0).DateTime;

/** The search page offers today. */
export const dayFields = () =>
  dateRange(['startTime', 'endTime'], { startTime: today(), endTime: today() }, { required: true });

export type Days = readonly [first: string, last: string];

export const daysOf = ({ startTime, endTime }: Fields = {}): Days => [startTime || today(), endTime || today()];

/** With the first and the last second, as the server compares them. */
export const secondsOf = ([first, last]: Days): Days => [`${first} 00:00:00`, `${last} 23:59:59`];

export const daysText = ([first, last]: Days) => (first === last ? first : `${first} 至 ${last}`);

/** Today, yesterday, and the days up to today. */
export const presets: Record<string, () => Days> = {
  今日: () => [today(), today()],
  昨日: () => [getDays(1).DateTime, getDays(1).DateTime],
  近7天: () => [getDays(7).DateTime, today()],
  近30天: () => [getDays(30).DateTime, today()],
};
