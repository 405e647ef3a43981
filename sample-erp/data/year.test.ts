// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Fields, Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';

const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/** The newest document of a list, as its view has it. */
async function newest(list: string, view: string, fields: Fields = {}): Promise<Row> {
  const { id } = (await call(`/app/${list}`, fields)).data[0];
  return (await call(`/app/${view}`, { ...fields, id })).data;
}

test('a planned stock-out names its warehouse, a count its prices, and a purchase return its purchaser', async () => {
  const plans = { queryType: '0' };
  const plan = await newest('wmsOutstock/findOutStockHistory', 'wmsOutstock/findOutStockHistoryView', plans);
  expect(plan.warehouse).toMatchObject({ wholeName: plan.warehouse.name });

  const counts = 'wms/wmsAdjustStock/findAdjustStockHistory';
  const [counted] = (await newest(counts, `${counts}View`)).wmsAdjustStockDetailList;
  const { oldGoodPrice: price, oldGoodCostPrice: cost } = counted;
  expect(counted).toMatchObject({ goodPrice: price, adjustPrice: price, goodCostPrice: cost, adjustCostPrice: cost });
  expect(price).toBeGreaterThan(0);

  const back = await newest('wms/wmsPurchaseCancel/listData', 'wms/wmsPurchaseCancel/view');
  expect(back).toMatchObject({ dealBy: { name: expect.any(String) }, contacter: back.wmsSupplier.contactName });
});
