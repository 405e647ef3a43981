/*
 * Runs `readWebLogin` on a whole address, a bare key, whose closing `=` must survive, and a text
 * without `k=`.
 */
import { expect, test } from 'vitest';
import { readWebLogin } from './webLogin';

test.each([
  ['https://erp/login?a=1&k=XY&b=2', { key: 'XY', query: 'a=1&k=XY&b=2' }],
  ['k=bWFyaWk=', { key: 'bWFyaWk=', query: '' }],
  ['6901234567892', undefined],
])('the code %s carries %j', (text, login) => {
  expect(readWebLogin(text)).toEqual(login);
});
