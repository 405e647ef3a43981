/** Small things that declarations and sample data are made with. */
import type { Row } from './calls';

/** Value under a dotted name, as text. */
export function textAt(row: Row, name: string): string {
  const value = name.split('.').reduce<any>((holder, step) => holder?.[step], row);
  return value === undefined || value === null ? '' : String(value);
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

/** A sum of money without the traces of binary fractions. */
export const sum = (rows: Row[], amount: (row: Row) => number): number =>
  Math.round(rows.reduce((total, row) => total + amount(row) * 100, 0)) / 100;

/** Who did something, as documents name him. */
export const author = ({ id, name }: Row): Row => ({ id, name });
