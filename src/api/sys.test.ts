/*
 * Runs `printPreview` with one path at a time against a stubbed `fetch`: a path that prints gives
 * one request and no failure, a refused one the reverse.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { gateway } from '@/utils/gateway';
import { printPreview } from './sys';

vi.mock('@/platform/feedback', () => ({}));

afterEach(() => vi.unstubAllGlobals());

// Dots, `?`, `#`, `%` and line breaks aren't word characters, and the last segment has to begin
// with `print`.
test.each([
  ['/om/omOrder/printPreview', true],
  ['/wmsOutstock/printPreview', true],
  ['/wms/wmsBarcode/printBarcode', true],
  ['/om/omOrder/ajaxDelete', false],
  ['/om/omOrder/ajaxDelete?to=/printPreview', false],
  ['/om/omOrder/ajaxDelete#/printPreview', false],
  ['/om/omOrder/printPreview/../ajaxDelete', false],
  ['/om/omOrder/printPreview%2F..%2FajaxDelete', false],
  ['/om/omOrder/ajaxDelete\n/om/omOrder/printPreview', false],
  ['.example.com/om/printPreview', false],
  ['', false],
])('a link that prints from %j calls the server: %j', (path, isCalled) => {
  const sent = vi.fn(async () => new Response('{"code":1}'));
  vi.stubGlobal('fetch', sent);
  gateway.setToken('token');
  const fail = vi.fn();
  printPreview(path, { ids: 'omOrder1' }, vi.fn(), fail);
  // Both are counted without waiting, so request or refusal has to happen within the call itself.
  expect([sent.mock.calls.length, fail.mock.calls.length]).toEqual(isCalled ? [1, 0] : [0, 1]);
});
