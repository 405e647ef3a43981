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

export function readJson(text: string | undefined): Row {
  try {
    const value = JSON.parse(text || '{}');
    if (value && typeof value === 'object') return value;
  } catch {
    // Refused below.
  }
  throw new Refusal('提交的数据格式有误');
}
