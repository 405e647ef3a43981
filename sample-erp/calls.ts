/** What one ERP call receives and answers. */
import type { Company } from './company';

export type Row = Record<string, any>;

/** The fields of a call: lists joined by commas, nested records under dotted names. */
export type Fields = Record<string, string>;

export interface Context {
  company: Company;
  /** The user who is signed in; an empty record in a call that needs no login. */
  user: Row;
  /** Address under which the caller reached this server. */
  origin: string;
}

/** Gives what the reply holds beside `code` and `msg`, or throws a Refusal. */
export type Call = (fields: Fields, context: Context) => Row | void;

/** Calls by their path below the base URL. */
export type Calls = Record<string, Call>;

/** The server understood the call and says no: `code` 0 with this message. */
export class Refusal extends Error {}

/** Value under a dotted name, as text. */
export function textAt(row: Row, name: string): string {
  const value = name.split('.').reduce<any>((holder, step) => holder?.[step], row);
  return value === undefined || value === null ? '' : String(value);
}

export function readJson(text: string | undefined): Row {
  try {
    const value = JSON.parse(text || '{}');
    if (value && typeof value === 'object') return value;
  } catch {
    // Refused below.
  }
  throw new Refusal('提交的数据格式有误');
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** The day so many days from today, as "YYYY-MM-DD". */
export function day(offset = 0): string {
  const date = new Date();
  date.setDate(date.getDate() + offset);
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
}

export function now(): string {
  const date = new Date();
  return `${day()} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')}`;
}
