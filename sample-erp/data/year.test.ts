// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Fields, Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';

const server = createServer({ isStrict: true });
/**
 * Set once in beforeAll, with one token for all tests. newest uses it too, so it can't be called
 * before that.
 */
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/** The newest document of a list, as its view has it. */
async function newest(list: string, view: string, fields: Fields = {}): Promise<Row> {
  // Relies on the list giving its newest document first; an empty list makes this throw. The same
  // fields go to both calls.
  const { id } = (await call(`/app/${list}`, fields)).data[0];
  return (await call(`/app/${view}`, { ...fields, id })).data;
}

test('a planned stock-out names its warehouse, a count its prices, and a purchase return its purchaser', async () => {
  const plans = { queryType: '0' };
  const plan = await newest('wmsOutstock/findOutStockHistory', 'wmsOutstock/findOutStockHistoryView', plans);
  expect(plan.warehouse).toMatchObject({ wholeName: plan.warehouse.name });

  const counts = 'wms/wmsAdjustStock/findAdjustStockHistory';
  const [counted] = (await newest(counts, `${counts}View`)).wmsAdjustStockDetailList;
  // The old prices are the expected values for the new and the adjusted ones, so this count must
  // change no price. The check above 0 further down keeps a missing oldGoodPrice from passing as
  // equal.
  const { oldGoodPrice: price, oldGoodCostPrice: cost } = counted;
  expect(counted).toMatchObject({ goodPrice: price, adjustPrice: price, goodCostPrice: cost, adjustCostPrice: cost });
  expect(price).toBeGreaterThan(0);

  const back = await newest('wms/wmsPurchaseCancel/listData', 'wms/wmsPurchaseCancel/view');
  expect(back).toMatchObject({ dealBy: { name: expect.any(String) }, contacter: back.wmsSupplier.contactName });
});

test('what nobody has paid is not begun in the statement of customers, and unpaid where an order is followed', async () => {
  const { list: debts } = await call('/app/fi/fiCost/listData', { receiptPayment: '0' });
  // Collects the distinct statuses of the debts with or without a paid amount. Unpaid ones must
  // all show "-1", and among the paid both "1" and "2" must occur.
  const states = (isPaid: boolean) =>
    new Set(debts.filter((debt: Row) => !!debt.actualAmtShow === isPaid).map((debt: Row) => debt.receiptStatus));
  expect([states(false), states(true)]).toEqual([new Set(['-1']), new Set(['1', '2'])]);

  // The amount above 0 leaves out returns, which are booked as negative debts.
  const { settleUnitId } = debts.find((debt: Row) => debt.receiptStatus === '-1' && debt.amount > 0);
  const track = async (targetType: string): Promise<Row[]> =>
    (await call('/app/crm/crmCustomer/getInfoByCustomer', { id: settleUnitId, targetType })).data;
  // An unpaid debt reads "0" in this list, not "-1"; toContain leaves room for other debts of the
  // same customer.
  expect((await track('receive')).map(({ inventoryStatus }) => inventoryStatus)).toContain('0');
  expect((await track('contract'))[0]).toMatchObject({ orderStatus: '0' });
});

test('a payable says who made it, and that it counts', async () => {
  const { data: received } = await call('/app/wms/wmsPurchaseIn/listData', { state: '1' });
  const { no, id: receipt } = received[0];
  const { wmsPurchaseInBatchList: batches } = (await call('/app/wms/wmsPurchaseIn/view', { id: receipt })).data;
  // The path leads from receipt to batch to purchase, then back to the payable by number, since
  // debtOf copies the document's no into billNo.
  const { id } = batches[0].wmsPurchase;
  const { data: payables } = await call('/app/wms/wmsPurchase/getInfoByPurchase', { id, targetType: 'payablesOpen' });
  const payable = payables.find(({ billNo }: Row) => billNo === no);
  expect(payable).toMatchObject({ auditStatus: '1', createBy: { name: expect.any(String) } });
});
