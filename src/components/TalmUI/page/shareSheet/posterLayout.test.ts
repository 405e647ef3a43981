/*
 * Checks the layout of a poster by plain numbers, without a canvas: the width of a character is a
 * function that each test supplies.
 */
import { expect, test } from 'vitest';
import { posterLayout, titleLines } from './posterLayout';

test('on a screen of 375 everything stands in its place', () => {
  const layout = posterLayout(375, { width: 800, height: 600 }, '遥控车', () => 16);
  // On 375 one unit of the design is half a pixel: 30 becomes a margin of 15, and the picture's
  // side is 375 - 30 = 345.
  expect(layout).toMatchObject({
    height: 548,
    picture: { x: 15, y: 15, width: 345, height: 345 },
    title: [{ text: '遥控车', x: 15, y: 385 }],
    code: { x: 285, y: 420, width: 75, height: 75 },
    notes: [{ y: 438.75 }, { y: 458.75 }],
  });
  // A picture as wide as its place keeps its height, and all below it follows.
  expect(posterLayout(375, { width: 345, height: 200 }, '车', () => 16)).toMatchObject({
    height: 403,
    code: { y: 275 },
  });
});

test.each([
  ['a title that fits exactly', '0123456789', ['0123456789']],
  ['one character more', '0123456789a', ['0123456789', 'a']],
  ['three lines', '0123456789abcdefghijk', ['0123456789', 'ab...']],
])('%s', (_, title, lines) => {
  expect(titleLines(title, 100, () => 10)).toEqual(lines);
});
