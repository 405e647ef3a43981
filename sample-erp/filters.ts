/** Tests by which a list call narrows its rows: each compares one row with the value of one field. */
import type { Row } from './calls';
import { textAt } from './values';

export type Filter = (row: Row, value: string) => boolean;

export const is =
  (name: string): Filter =>
  (row, value) =>
    textAt(row, name) === value;

/** The value occurs in one of the named fields. */
export const has =
  (...names: string[]): Filter =>
  (row, value) =>
    names.some(name => textAt(row, name).toLowerCase().includes(value.trim().toLowerCase()));

/** Days are compared, so a time of day behind either date changes nothing. */
export const since =
  (name: string): Filter =>
  (row, value) =>
    textAt(row, name).slice(0, 10) >= value.slice(0, 10);

export const until =
  (name: string): Filter =>
  (row, value) =>
    textAt(row, name).slice(0, 10) <= value.slice(0, 10);

const archive = has('name', 'no', 'code', 'pinyinAbbreviation');

/** Fields that mean the same in every list. */
export const usual: Record<string, Filter> = {
  no: has('no'),
  searchNo: has('no'),
  searchCode: has('no', 'code'),
  name: archive,
  searchName: archive,
  keywords: archive,
  beginDealDate: since('dealDate'),
  endDealDate: until('dealDate'),
  excludeIds: (row, value) => !value.split(',').includes(row.id),
};
