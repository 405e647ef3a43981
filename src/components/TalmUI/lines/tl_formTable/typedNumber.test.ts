import { expect, test } from 'vitest';
import { typedNumber } from './typedNumber';

test.each([
  ['12.50', '12.50'],
  ['1,200 元', '1200'],
  ['１２。５', '12.5'],
  ['.5', '0.5'],
  ['-3', '-3'],
  ['1-2.3.4', '12.34'],
  ['007', '7'],
  ['0.', '0.'],
  ['箱', ''],
])('of "%s" a number input keeps "%s"', (typed, kept) => {
  expect(typedNumber(typed)).toBe(kept);
});
