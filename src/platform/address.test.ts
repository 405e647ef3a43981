/*
 * Checks that query values survive the way into an address and back, that hand-joined addresses
 * can be read, and that picture paths become relative.
 */
import { expect, test } from 'vitest';
import { ownPicture, withQuery, parseUrl } from './address';

test.each([
  ['/a/b', { name: 'A&B=50% #1?+ 客户', id: 7, none: undefined }],
  ['/a/b?', { id: '1' }],
  ['/a/b?type=2&', { id: '' }],
])('what is put into %s is read as it was', (address, values) => {
  const { path, query } = parseUrl(withQuery(address, values));
  expect(path).toBe('/a/b');
  // Everything returns as text: 7 as "7", undefined as "". Matching loosely leaves room for the
  // `type=2` that the third address already carries.
  expect(query).toMatchObject(Object.fromEntries(Object.entries(values).map(([k, v]) => [k, String(v ?? '')])));
});

test('an address joined by hand still gives every key', () => {
  expect(parseUrl('/a/b??id=12&formObjLabel=客户&rate=50%&type=')).toEqual({
    path: '/a/b',
    query: { id: '12', formObjLabel: '客户', rate: '50%', type: '' },
  });
});

test('pictures of the app lie beside it, whatever folder it is served from', () => {
  expect([ownPicture('/static/a.png'), ownPicture('../../static/a.png')]).toEqual(['static/a.png', 'static/a.png']);
});
