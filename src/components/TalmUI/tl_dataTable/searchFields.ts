/** The search fields of a list: the usual ones, and the query that they make. */
import type { Fields } from '@/platform/http';
import type { SearchField } from './declaration';

/** Carries the chosen status tab: its own values by position, else nothing for the first tab, then "0", "1" and so on. */
export const tabField = (name: string, value?: string[]): SearchField => ({ name, tag: 'hidden', type: 'tab', value });

/** Carries the chosen header tab. */
export const headerTabField = (name: string): SearchField => ({ name, tag: 'hidden', type: 'headerTab' });

/** Narrows every query of the list, whatever the user searches for. */
export const fixedField = (name: string, value: unknown): SearchField => ({ name, tag: 'hidden', value });

/** Options whose codes are their positions. */
export const optionsOf = (texts: string[]) => texts.map((text, i) => ({ text, value: String(i) }));

interface RangeOptions {
  labels?: [string, string];
  required?: boolean;
  /** The server compares points in time: the days travel with their first and last second. */
  withTime?: boolean;
}

/** Two days, of which the first must not be the later one. */
export function dateRange(
  [begin, end]: [string, string],
  { startTime = '', endTime = '' } = {},
  { labels = ['开始日期', '结束日期'], required, withTime }: RangeOptions = {},
): SearchField[] {
  const day = { tag: 'datetime' as const, type: 2, required };
  return [
    { ...day, name: begin, label: labels[0], value: startTime, notAfter: end, suffix: withTime ? ' 00:00:00' : '' },
    { ...day, name: end, label: labels[1], value: endTime, suffix: withTime ? ' 23:59:59' : '' },
  ];
}

/** The fields together with those that their picks fill in. */
export const withCompanions = (structure: SearchField[]): SearchField[] => {
  const named = new Set(structure.map(({ name }) => name));
  return structure.flatMap(field => [
    field,
    ...Object.keys(field.picked ?? {})
      .filter(name => !named.has(name))
      .map(name => ({ name, tag: 'hidden' as const })),
  ]);
};

export interface Search {
  /** Positions of the chosen tabs. */
  tab: number;
  headerTab: number | '';
  /** The last answer of the search page. */
  queryObj?: Fields;
}

const tabValues = ['', '0', '1', '2', '3', '4', '5', '6'];

/** What the list asks the server for. A value that was searched for counts even when it is empty. */
export function searchQuery(structure: SearchField[], { tab, headerTab, queryObj = {} }: Search): Fields {
  const valueOf = ({ name, tag, type, value, suffix = '' }: SearchField) => {
    if (tag === 'hidden' && type === 'headerTab') return headerTab;
    if (tag === 'hidden' && type === 'tab') return ((value as string[]) ?? tabValues)[tab] ?? '';
    const wanted = Object.hasOwn(queryObj, name) ? queryObj[name] : value || '';
    return suffix ? `${wanted}${suffix}` : wanted;
  };
  return Object.fromEntries(withCompanions(structure).map(field => [field.name, valueOf(field)]));
}
