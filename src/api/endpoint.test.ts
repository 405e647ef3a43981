/*
 * Runs the real endpoint functions against a stubbed `fetch`, to hold two promises of
 * `endpoint.ts`: some lookups ask the server anew, and some amounts arrive as written. Each row
 * leaves only `ok` open, so `new Promise(ask)` hands its resolver in as the success handler.
 */
import { expect, test, vi } from 'vitest';
import type { Reply } from '@/utils/calls';
import { gateway } from '@/utils/gateway';
import { getFormalCustomerData, getLatentCustomerData } from './crm';
import { getProductList, getWmsSplittingForList } from './goods';
import { getPdmTechnology } from './mes';
import { findOrderOrReturnAmtReport } from './reports';
import { printPreview } from './sys';
import { searchWmsSuppliers } from './wms';

// Vitest lifts this above the imports, so the modules loaded there already get the empty module.
vi.mock('@/platform/feedback', () => ({}));

test.each<[string, (ok: Reply<object>) => void]>([
  ['the price of a product', ok => getProductList('', '', {}, 20, 1, ok)],
  ['what a mould costs a piece', ok => getWmsSplittingForList({}, ok)],
  ['what a technology pays a piece', ok => getPdmTechnology({}, ok)],
  ['a new customer', ok => getFormalCustomerData({}, ok)],
  ['a new lead', ok => getLatentCustomerData({}, ok)],
  ['a new supplier', ok => searchWmsSuppliers({}, ok)],
])('%s that a colleague has just entered is there when it is looked for again', async (_, ask) => {
  // These calls go out as a signed-in user; apart from those made with `openPost`, they may wait
  // for a login.
  gateway.setToken('T1');
  let entered = 0;
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ code: 1, entered: ++entered })));
  const found = () => new Promise(ask);
  await found();
  // The stub counts requests, so 2 proves that the second, identical question went out too. A
  // function made with `cachedPost` would answer 1 again from the kept reply.
  expect(await found()).toMatchObject({ entered: 2 });
});

test.each<[string, (ok: Reply<object>) => void]>([
  ['paper', ok => printPreview('/om/omOrder/printPreview', {}, ok)],
  ['home', ok => findOrderOrReturnAmtReport({}, ok)],
])('amounts on %s keep the cents that the server has written, and no exponent', async (_, ask) => {
  gateway.setToken('T1');
  // '0E-8' is a zero in exponent form and must come out as the number 0, while '12.50' and the
  // nested '85.00' stay strings with their last zeros.
  const reply = { code: 1, omOrderAmt: '12.50', omReturnAmt: '0E-8', data: { dataMapList: [{ totalAmt: '85.00' }] } };
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(reply)));
  expect(await new Promise(ask)).toEqual({ ...reply, omReturnAmt: 0 });
});
