/*
 * Stubs `fetch` to note the last path segment of each request, then compares the notes with the
 * calls made: the second balance comes from the kept reply, the one after the audit is requested
 * anew.
 */
import { expect, test, vi } from 'vitest';
import { gateway } from '@/utils/gateway';
import { fiCashierAudit } from './fi';
import { getFinanceCount } from './reports';

test('the balance of all accounts is asked for again once an entry is audited', async () => {
  const sent: string[] = [];
  vi.stubGlobal('fetch', async (url: string) => {
    sent.push(url.split('/').pop()!);
    return new Response('{"code":1}');
  });
  gateway.setToken('T1');
  const answer = (call: (fields: object, ok: () => void) => void) => new Promise<void>(answered => call({}, answered));
  // Each call waits for its reply, so the second finds the first one's answer kept.
  for (const call of [getFinanceCount, getFinanceCount, fiCashierAudit, getFinanceCount]) await answer(call);
  expect(sent).toEqual(['getFinanceCount', 'ajaxAudit', 'getFinanceCount']);
  vi.unstubAllGlobals();
});
