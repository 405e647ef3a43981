/** Money and quantities: arithmetic on decimal digits, free of binary rounding errors. */
import { isBlank } from './records';

export type Operand = number | string | null | undefined | boolean;

/** A number's decimal text without an exponent; servers send some, too, as in "0E-8". */
function decimalText(value: Operand) {
  const text = String(value);
  const match = /^(-?)(\d)\.?(\d*)e([+-]?\d+)$/i.exec(text);
  if (!match) return text;
  const [, sign, first, rest, power] = match;
  const digits = first! + rest!;
  const point = 1 + Number(power);
  if (point <= 0) return `${sign}0.${'0'.repeat(-point)}${digits}`;
  const fraction = digits.slice(point);
  return sign + digits.slice(0, point).padEnd(point, '0') + (fraction && `.${fraction}`);
}

const places = (value: Operand) => decimalText(value).split('.')[1]?.length ?? 0;
const whole = (value: Operand) => Number(decimalText(value).replace('.', ''));
const read = (value: Operand) => (value ? parseFloat(String(value)) : 0);

export function numAdd(a: Operand, b: Operand) {
  const [x, y] = [read(a), read(b)];
  const scale = 10 ** Math.max(places(x), places(y));
  return Math.round(x * scale + y * scale) / scale;
}

export function numSub(a: Operand, b: Operand) {
  const [x, y] = [read(a), read(b)];
  const digits = Math.max(places(x), places(y));
  const scale = 10 ** digits;
  return Number(((x * scale - y * scale) / scale).toFixed(digits));
}

const orZero = (value: Operand) => (value || Number.isNaN(value) ? value : 0);

export function numMul(a: Operand, b: Operand) {
  const [x, y] = [orZero(a), orZero(b)];
  return (whole(x) * whole(y)) / 10 ** (places(x) + places(y));
}

/** Dividing by 0 gives 0. */
export function numDiv(a: Operand, b: Operand) {
  if (Number(orZero(a)) === 0 || Number(orZero(b)) === 0) return 0;
  // Not with **: its 10 to the power of -4 is a little less than 0.0001.
  return numMul(whole(a) / whole(b), `1e${places(b) - places(a)}`);
}

const foldRight = (list: unknown, join: (a: Operand, b: Operand) => number, neutral: number): number => {
  if (!Array.isArray(list) || !list.length) return 0;
  const [first, ...rest] = list as Operand[];
  if (!rest.length) return first ? join(first, neutral) : 0;
  return join(first, foldRight(rest, join, neutral));
};

export const numArrAdd = (list: unknown) => foldRight(list, numAdd, 0);
export const numArrMul = (list: unknown) => foldRight(list, numMul, 1);

/** Rounds half away from zero at the given place of the decimal text; gives a number. */
export function toFixed(value: Operand, digits?: number | string | null) {
  if (value == null) return 0;
  const kept = isBlank(digits) ? 2 : Number(digits);
  const text = decimalText(value).trim();
  const number = Number(text);
  const [integer, fraction = ''] = text.split('.');
  if (Number.isNaN(number) || fraction.length <= kept) return number;
  const cut = Number(`${integer}.${fraction.slice(0, kept + 1)}1`);
  return Number(cut.toFixed(kept)) + 0; // never -0
}

const GRAMS: Record<string, number> = {
  磅: 453.59237,
  两: 50,
  斤: 500,
  公斤: 1000,
  ...{ mg: 0.001, MG: 0.001, 毫克: 0.001 },
  ...{ g: 1, G: 1, 克: 1 },
  ...{ kg: 1000, KG: 1000, 千克: 1000 },
  ...{ t: 1e6, T: 1e6, 吨: 1e6 },
};

/** The grams of a weight unit; false for every other unit. */
export const isWeightUnit = (unit?: string | null) => (unit && Object.hasOwn(GRAMS, unit) ? GRAMS[unit]! : false);
