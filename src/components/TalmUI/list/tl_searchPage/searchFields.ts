/** The fields that a list is searched by: the usual ones, and the query that they make. */
import { toValue } from 'vue';
import type { Fields } from '@/platform/http';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import type { ByName, PickedName } from '@/records/fields';

/** A field of the search page; hidden ones only travel in the query. */
export type SearchField<Name extends string = string> = fieldObj & {
  name: Name;
  /** What the search starts with. What depends on the day is a function: a list may stay open over night. */
  value?: any;
  /** What a picked record fills in: fields by name, each with the record's member. They need no line of their own. */
  picked?: ByName<Name, PickedName>;
  /** The field whose date must not be earlier. */
  notAfter?: Name;
  /** Stands behind the value in the query, such as the time of day behind a date; an empty day stays empty. */
  suffix?: string;
  /** The start value is only offered: it doesn't narrow the list before the search page has answered. */
  isOffered?: boolean;
  /** Stands for an empty value in the query, by what else was asked for, such as the day of a report. */
  whenBlank?: (asked: Fields) => unknown;
};

/** Narrows every query of the list, whatever the user searches for. */
export const fixedField = <Name extends string>(name: Name, value: unknown): SearchField<Name> => ({
  name,
  tag: 'hidden',
  value,
});

/** Options whose codes are their positions. */
export const optionsOf = (texts: string[]) => texts.map((text, i) => ({ text, value: String(i) }));

interface RangeOptions {
  labels?: [string, string];
  required?: boolean;
  /** The server compares points in time: the days travel with their first and last second. */
  withTime?: boolean;
  isOffered?: boolean;
}

/** Two days, of which the first must not be the later one. */
export function dateRange<Name extends string>(
  [begin, end]: [Name, Name],
  days: () => { startTime?: string; endTime?: string } = () => ({}),
  { labels = ['开始日期', '结束日期'], withTime, ...more }: RangeOptions = {},
): [SearchField<Name>, SearchField<Name>] {
  const day = { tag: 'datetime' as const, type: 2, ...more };
  return [
    {
      ...day,
      name: begin,
      label: labels[0],
      value: () => days().startTime ?? '',
      notAfter: end,
      suffix: withTime ? ' 00:00:00' : '',
    },
    { ...day, name: end, label: labels[1], value: () => days().endTime ?? '', suffix: withTime ? ' 23:59:59' : '' },
  ];
}

/** The fields together with those that their picks fill in. */
export function withCompanions(structure: SearchField[]): SearchField[] {
  const named = new Set(structure.map(({ name }) => name));
  const filled = new Set(structure.flatMap(({ picked = {} }) => Object.keys(picked)));
  const companions = [...filled].filter(name => !named.has(name));
  return [...structure, ...companions.map(name => ({ name, tag: 'hidden' as const }))];
}

/**
 * What the search page asked for, and before it has answered, the start values. A text that was typed is looked for at
 * any time: its user doesn't see the days that the search page would start with.
 */
export function soughtValue(
  { name, tag, value, isOffered, whenBlank }: SearchField,
  queryObj: Fields = {},
  isTyped = false,
) {
  const isUnseen = isOffered || (isTyped && tag === 'datetime');
  const start = isUnseen ? '' : (toValue(value) ?? '');
  const sought = Object.hasOwn(queryObj, name) ? queryObj[name] : start;
  return sought || !whenBlank ? sought : whenBlank(queryObj);
}

export function searchQuery(structure: SearchField[], queryObj?: Fields, isTyped?: boolean): Fields {
  const valueOf = (field: SearchField) => {
    const sought = soughtValue(field, queryObj, isTyped);
    return sought && field.suffix ? `${sought}${field.suffix}` : sought;
  };
  return Object.fromEntries(withCompanions(structure).map(field => [field.name, valueOf(field)]));
}
