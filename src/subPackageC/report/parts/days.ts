/** The days that a report covers. */
import type { Fields } from '@/platform/http';
import { dateRange, type SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { getDays, today } from '@/utils/dates';

export type Days = readonly [first: string, last: string];

/** Those that were asked for: without a start it is the last day alone, without an end they go on until today. */
function daysOf(first: string, last: string): Days {
  const now = today();
  return [first || last || now, last || (first > now ? first : now)];
}

/** With the first and the last second, as the server compares them. */
export const secondsOf = ([first, last]: Days): Days => [`${first} 00:00:00`, `${last} 23:59:59`];

/** Two days to search by. A report that has no others covers today while both are blank. */
export function dayFields<Name extends string>([begin, end]: [Name, Name], hasOthers = false): SearchField<Name>[] {
  const asked = (fields: Fields) => [fields[begin] ?? '', fields[end] ?? ''] as const;
  const isOpen = (fields: Fields) => hasOthers && !asked(fields).some(Boolean);
  const start = () => (hasOthers ? {} : { startTime: today(), endTime: today() });
  return dateRange([begin, end], start, { required: !hasOthers, isOffered: true }).map((field, i) => ({
    ...field,
    whenBlank: fields => (isOpen(fields) ? '' : daysOf(...asked(fields))[i]),
  }));
}

/** Today, yesterday, and the days up to today. */
export const presets: Record<string, () => Days> = {
  今日: () => [today(), today()],
  昨日: () => [getDays(1).DateTime, getDays(1).DateTime],
  近7天: () => [getDays(7).DateTime, today()],
  近30天: () => [getDays(30).DateTime, today()],
};
