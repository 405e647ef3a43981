/*
 * Checks decimal arithmetic against exact results, mostly by tables whose rows carry the input and
 * the expected value. Numbers, texts and blanks are mixed because the functions do not all read
 * their operands alike.
 */
import { expect, test } from 'vitest';
import { exactAmount, isWeightUnit, numAdd, numArrAdd, numArrMul, numDiv, numMul, numSub, toFixed } from './numbers';

// `numAdd` reads with parseFloat, so '12abc' counts as 12, while `numMul` converts the whole text
// and '1a' gives NaN.
test.each([
  [numAdd, [0.1, 0.2], 0.3],
  [numAdd, ['1.50', '2.255'], 3.755],
  [numAdd, ['', null], 0],
  [numAdd, ['12abc', 1], 13],
  [numAdd, ['abc', 1], NaN],
  [numAdd, [1e-7, 2], 2.0000001],
  [numSub, [0.3, 0.1], 0.2],
  [numSub, ['', 2.5], -2.5],
  [numMul, [0.1, 3], 0.3],
  [numMul, ['1.10', '2'], 2.2],
  [numMul, ['1a', 2], NaN],
  [numMul, [1234.56, 0.0001], 0.123456],
  [numDiv, [0.3, 0.1], 3],
  [numDiv, [1, 3], 0.3333333333333333],
  [numDiv, [7.5, '0.25'], 30],
  [numDiv, [81665.8992, 82], 995.9256],
  [numDiv, [5, '0.00'], 0],
  [numDiv, ['', 4], 0],
] as const)('%o of %j is %d', (operation, [a, b], result) => {
  expect(operation(a, b)).toBe(result);
});

test('lists are summed and multiplied, an empty element of a product gives 0', () => {
  expect(numArrAdd([0.1, 0.2, '0.3'])).toBe(0.6);
  expect(numArrMul([0.001, 500, 3])).toBe(1.5);
  expect(numArrMul([5, ''])).toBe(0);
  expect([numArrAdd([]), numArrAdd(undefined), numArrMul([null])]).toEqual([0, 0, 0]);
});

// For 1.005 the text is cut one digit after the two that are kept and a 1 is added: 1.0051, which
// rounds up to 1.01.
test.each([
  [1.005, undefined, 1.01],
  [-1.005, 2, -1.01],
  [2.675, 2, 2.68],
  [1.004, 2, 1],
  [0.12345, 4, 0.1235],
  [7.5, 0, 8],
  ['2.50', '', 2.5],
  [0.0000000000000568, 2, 0],
  [-0.001, 2, 0],
  ['', 2, 0],
  [null, 2, 0],
  ['x', 2, NaN],
  ['1.234x', 2, NaN],
  ['1.23456E+2', 2, 123.46],
  ['5E-8', 2, 0],
])('%j rounded to %j places is %d', (value, digits, result) => {
  // `toBe` tells -0 from 0, so the row with -0.001 also needs the 0 that `toFixed` adds at the
  // end.
  expect(toFixed(value, digits)).toBe(result);
});

test.each([
  ['1200.555', '1200.555'],
  [-88.5, '-88.50'],
  [0.12345, '0.1235'],
])('%j is booked as %s', (amount, text) => {
  expect(exactAmount(amount)).toBe(text);
});

test('weight units know their grams', () => {
  expect([isWeightUnit('斤'), isWeightUnit('KG'), isWeightUnit('箱'), isWeightUnit('constructor')]).toEqual([
    500,
    1000,
    false,
    false,
  ]);
});
