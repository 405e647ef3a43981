/*
 * Checks the text functions without any input: what stays during typing, what is left on leaving,
 * and how pasted phone numbers are read.
 */
import { expect, test } from 'vitest';
import { finishedNumber, plainPhone, typedNumber } from './typedText';

test.each([
  ['12.50', '12.50'],
  ['1,200 元', '1200'],
  ['-1,234,567.89', '-1234567.89'],
  ['1,5', '1.5'],
  ['0,125', '0.125'],
  ['7..5', '7.5'],
  ['7箱', '7'],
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

// While typing, "0." stays because digits may follow; once finished, it is empty, whereas a plain
// "0" counts.
test.each([
  ['0.', ''],
  ['12.', '12'],
  ['0', '0'],
  ['00.50', '0.50'],
])('%s is finished as "%s"', (text, finished) => {
  expect(finishedNumber(text)).toBe(finished);
});

// Only 11 digits that begin with 1 lose their blanks, dashes and 86; other numbers are merely
// trimmed.
test.each([
  ['+86 138 1234 5678', '13812345678'],
  ['\u202d138-1234-5678\u202c ', '13812345678'],
  ['(+86)１３８１２３４５６７８', '13812345678'],
  [' 0755-8612 3456', '0755-8612 3456'],
  ['+852 9123 4567', '+852 9123 4567'],
  ['138 1234 567', '138 1234 567'],
])('"%s" is the phone number %s', (pasted, number) => {
  expect(plainPhone(pasted)).toBe(number);
});
