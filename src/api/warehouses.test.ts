/*
 * Feeds `findShelf` canned replies and checks that only an exact `no` counts: `CW01` passes over
 * `CW010`, which comes first, and finds `s1`.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Shelf } from '@/records/stock';
import { gateway } from '@/utils/gateway';
import { findShelf } from './warehouses';

vi.mock('@/platform/feedback', () => ({}));

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['whose label it is', 'CW01', { list: [{ no: 'CW010' }, { no: 'CW01', id: 's1' }] }, 's1'],
  ['whose label only begins like it', 'CW02', { list: [{ no: 'CW020' }] }, undefined],
  ['of a server that leaves an empty list out', 'CW03', {}, undefined],
])('a code finds the shelf %s, or none', async (_, code, reply, expected) => {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ code: 1, ...reply })));
  gateway.setToken('token');
  // `lost` rejects the promise, so a call without an answer fails the test and doesn't pass for a
  // code without a shelf.
  const found = await new Promise<Shelf | undefined>((ok, fail) => findShelf(code, ok, fail));
  expect(found?.id).toBe(expected);
});
