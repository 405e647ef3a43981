/*
 * Checks that names made for upload differ, survive the comma-divided picture text, and turn back
 * into readable ones.
 */
import { expect, test } from 'vitest';
import { getImgArrByImgsString, givenName, timedName } from './files';

test('files that are picked at once have names of their own', () => {
  // Ten calls can fall within one millisecond; each then takes the last time plus 1.
  expect(new Set(Array.from({ length: 10 }, () => timedName('image.jpg'))).size).toBe(10);
});

test.each([
  ['报价,含税.xlsx', '报价_含税.xlsx'],
  ['图纸.dwg', '图纸.dwg'],
  ['README', 'README'],
])('an attachment "%s" is stored whole, and is called "%s" after reopening', (picked, shown) => {
  const stored = timedName(picked);
  expect(stored).not.toBe(shown);
  // The joined text is split at commas again, so one left in the name would cut it short.
  const [file] = getImgArrByImgsString([stored, 12, 'x', `/upload/${stored}`].join());
  expect(file).toMatchObject({ name: stored, url: `/upload/${stored}` });
  expect(givenName(file!.name)).toBe(shown);
});
