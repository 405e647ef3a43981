/*
 * Fills the dictionary cache against a stubbed `fetch` and checks what is asked for, in which
 * order, and what is kept. Each request leaves its type in `sent`, which also picks its answer
 * from `replies`. Since `sent` is shared, every test empties it before it starts a request.
 */
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { forgetUser } from '@/store/lastUser';
import { cache, removeTargetKeyItems } from '@/utils/cache';
import { getDictData } from './dictionaries';
import { getTargetDictTypeName } from '@/utils/dictionary';
import type { Said } from '@/utils/calls';
import { change } from './endpoint';
import { gateway } from '@/utils/gateway';

vi.mock('@/platform/feedback', () => ({ toast: vi.fn(), hideToast: vi.fn() }));

/**
 * Laid over the common answer of the stub. Code 0 is a failure; `list: undefined` vanishes in the
 * JSON, so that answer succeeds without a list; an empty list is a valid dictionary.
 */
const replies: Record<string, object> = {
  product_purchase_way: { list: [{ label: '最近采购价', value: '2', customDevId: 'w' }] },
  currency: { list: [] },
  invoice_type: { code: 0, msg: '稍后再试' },
  printed_version: { code: 0, msg: '没有版本' },
  sources: { list: undefined },
  '0': { data: [{ name: '遥控车', id: 't1' }] },
};
const sent: string[] = [];

async function show(count: number) {
  sent.length = 0;
  getDictData();
  // Waits for exactly this count: with fewer or more requests it times out.
  await vi.waitUntil(() => sent.length === count);
  // One more turn of the event loop lets the last answers be stored.
  await new Promise(setImmediate);
  return sent;
}

beforeEach(() => {
  localStorage.clear();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    const fields = new URLSearchParams(body ? String(body) : url.split('?')[1]);
    // Lists of people have no `type` and are noted by their `moduleType`.
    sent.push(fields.get('type') ?? fields.get('moduleType')!);
    // One row serves both kinds: label and value for dictionaries, name and id for people.
    const list = [{ label: '款到发货', value: '1', name: '陈红', id: 'p1' }];
    return new Response(JSON.stringify({ code: 1, list, ...replies[sent.at(-1)!] }));
  });
  gateway.setToken('T1');
});
afterEach(() => vi.unstubAllGlobals());

test('every dictionary is fetched once, and what failed is fetched again', async () => {
  expect((await show(58)).slice(0, 3)).toEqual(['outstock_type', '0', 'printed_version']);
  expect([
    cache.get('product_type'),
    cache.get('purchaserList'),
    cache.get('action_type'),
    cache.get('currency'),
  ]).toEqual([
    [
      { text: '', value: '' },
      { text: '遥控车', value: 't1' },
    ],
    [
      { text: '', value: '' },
      { text: '陈红', value: 'p1' },
    ],
    [{ text: '款到发货', value: '1' }],
    [],
  ]);
  expect(cache.get('product_purchase_way')).toEqual([
    { text: '', value: '', customDevId: '' },
    { text: '最近采购价', value: '2', customDevId: 'w' },
  ]);
  // Nobody has asked for them.
  expect(toast).not.toHaveBeenCalled();

  // `weight` had been stored and must be removed to be fetched again. The other three had failed
  // or brought no list; the empty `currency` is not asked for again.
  removeTargetKeyItems('/app|^weight$');
  expect(await show(4)).toEqual(['printed_version', 'sources', 'weight', 'invoice_type']);
});

test('a dictionary that arrives after its user has signed out is not kept', async () => {
  setActivePinia(createPinia());
  sent.length = 0;
  getDictData();
  // Runs before any answer has arrived. Two requests are out by then, and no further one follows.
  forgetUser();
  await new Promise(setImmediate);
  expect(sent).toHaveLength(2);
  expect(cache.getAllKeys()).toEqual([]);
});

test('the dictionary of product types follows a type that was saved', async () => {
  sent.length = 0;
  // The save alone has to bring about the second request, for type "0".
  change<Said, 'type'>('/app/wms/wmsProductType/save')({ type: 'saved' });
  await vi.waitUntil(() => cache.get('product_type'));
  expect(sent).toEqual(['saved', '0']);
});

test('a dictionary that a page wants to read is fetched; one that can not be had is not asked for with every card', async () => {
  sent.length = 0;
  // The first reading finds nothing and gives empty texts, but starts the fetch. Keys read twice
  // are still requested once.
  const read = () => (['weight', 'sources', 'weight', 'sources'] as const).map(key => getTargetDictTypeName(key, '1'));
  expect(read()).toEqual(['', '', '', '']);
  await vi.waitUntil(() => cache.get('weight'));
  expect(read()).toEqual(['款到发货', '', '款到发货', '']);
  await new Promise(setImmediate);
  expect(sent).toEqual(['weight', 'sources']);
});
