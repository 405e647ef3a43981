// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';
import { day } from '../values';

/**
 * The documents that one test writes stay for the next ones, which is why the tests compare with
 * figures taken beforehand instead of fixed totals.
 */
const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/**
 * Saves a document and audits it, since the reports count audited ones only. The last step of the
 * path is replaced for the audit: "om/omReturnorder/save" leads to
 * "/app/om/omReturnorder/ajaxAudit". The document may bring its own `dealDate`, otherwise it is of
 * today.
 */
async function write(path: string, field: string, document: Row, audit = 'ajaxAudit') {
  const { id, data } = await call(`/app/${path}`, { [field]: JSON.stringify({ dealDate: day(), ...document }) });
  // Some save calls answer with the new id under `id`, others under `data`.
  const ids = id ?? data;
  // A refused save or audit stops the test here, before it could show up as a puzzling figure
  // later.
  expect((await call(`/app/${path.split('/').slice(0, -1).join('/')}/${audit}`, { ids })).msg).toBe('审核成功');
}

const findMonth = async (type: string, query = {}): Promise<Row[]> =>
  (await call('/app/om/omReport/findOrderOrReturnReport', { type, queryStr: JSON.stringify(query) })).data.mapList;

test('货号 is found in small letters, too', async () => {
  const trend = (mainNo: string) => call('/app/om/omReport/getOrderOrReturnChartData', { type: '0', mainNo });
  expect(await findMonth('4', { searchMainNo: 'ht-230' })).toEqual(await findMonth('4', { searchMainNo: 'HT-230' }));
  // Two empty lists would be equal as well, so the search must also find something.
  expect(await findMonth('4', { searchMainNo: 'ht-230' })).not.toHaveLength(0);
  expect(await trend('ht-230')).toEqual(await trend('HT-230'));
});

test('sales figures agree: none counts a draft, and each document comes to what its paper says', async () => {
  const today = { beginDealDate: day(), endDealDate: day() };
  const { data: deliveries } = await call('/app/om/omOrder/getData', { status: '1' });
  const { customer } = deliveries[0];
  // Asks six places for the same thing. Where a return lowers the figure the sign is turned, so
  // that a return raises all six alike; `Number` is needed because amounts may arrive as text.
  const figures = async () => {
    const report = await call('/app/om/omReport/findOrderOrReturnDetailReport', today);
    const home = await call('/app/om/omReport/findOrderOrReturnAmtReport');
    const overview = await call('/app/fi/fiCost/findblueAndRedAmt', { ...today, receiptPayment: '0' });
    const { data } = await call('/app/crm/crmCustomer/view', { id: customer.id });
    const { mapList: analysis } = await call('/app/om/omReport/findYearAndMonthRatio', { type: '1' });
    const { omSalesTrendReportList: trend } = await call('/app/om/omReport/getOrderOrReturnChartData', { type: '1' });
    return [
      -report.totalAmt,
      -analysis.at(-1).yearAmt,
      trend.at(-1).omReturnAmt,
      home.omReturnAmt,
      -overview.blueTotalAmt,
      -data.crmCustomerCredit.amountUsed,
    ].map(Number);
  };
  const before = await figures();
  const [product, wmsWarehouse] = [{ id: 'wmsProduct1' }, { id: 'wmsPosition3' }];
  // The amount has a third decimal on purpose, to show where the rounding happens.
  const line = { product, num: 1, price: 0.335, amount: 0.335, isAssist: '0', wmsWarehouse };
  const back = { customer: { id: customer.id }, dealDate: day(), returnManner: '2', omReturnorderDetailList: [line] };
  // Saved without an audit, this return is a draft and must leave all six figures as they were.
  await call('/app/om/omReturnorder/save', { omReturnOrderJson: JSON.stringify(back) });
  expect(await figures()).toEqual(before);
  for (let times = 0; times < 2; times++) await write('om/omReturnorder/save', 'omReturnOrderJson', back);
  // Each return comes to 0.34 on paper, so two make 0.68. Summing first and rounding later would
  // give 0.67. The third decimal in the comparison reveals a figure that wasn't rounded, while
  // noise from the subtraction disappears.
  expect((await figures()).map((figure, i) => (figure - before[i]!).toFixed(3))).toEqual(Array(6).fill('0.680'));
});

test('over nothing there is no growth, not even of 0 %', async () => {
  const { mapList } = await call('/app/om/omReport/findYearAndMonthRatio', { type: '1' });
  // Splits the rows by whether last year's amount is missing or zero, and keeps only the type of
  // the ratio.
  const [overNothing, overSales] = [true, false].map(isNothing =>
    mapList.filter((row: Row) => !row.lastYearAmt === isNothing).map((row: Row) => typeof row.yearOnYearRatio),
  );
  // Each set must hold exactly one type. A group without rows would give an empty set and fail, so
  // both cases have to occur in the data.
  expect([new Set(overNothing), new Set(overSales)]).toEqual([new Set(['undefined']), new Set(['number'])]);
});

test('spare parts that come back or go back stand in the reports about their kind of goods', async () => {
  // The number of rows is what counts here: a spare part reported under its own name would add
  // one.
  const before = (await findMonth('4')).length;
  const { list } = await call('/app/wms/wmsProduct/getList', { queryStr: JSON.stringify({ productTypeId: '' }) });
  // Looks for goods that have spare parts at all; the first part then serves for both the
  // customer's return and the supplier's.
  const main = list.flatMap((group: Row) => group.productList).find(({ product }: Row) => product.assistProductIds);
  const [part] = main.product.assistProductList;
  const product = { id: part.id };
  const wmsWarehouse = { id: 'wmsPosition3' };
  const line = { product, num: 3, price: 2, amount: 6, isAssist: '1', wmsWarehouse };
  const customer = { id: 'crmCustomer60' };
  const back = { customer, returnManner: '2', omReturnorderDetailList: [line] };
  // These returns also put the part into the warehouse, where the test next looks for a lot of it
  // to send back.
  for (let times = 0; times < 2; times++) await write('om/omReturnorder/save', 'omReturnOrderJson', back);
  expect(await findMonth('4')).toHaveLength(before);

  const { data: lots } = await call('/app/wms/wmsStock/getStockList', {
    warehouseId: wmsWarehouse.id,
    stockNumTypes: '0',
  });
  // Picks one lot of the part and one of something else, as the return to the supplier below has a
  // line of each sort.
  const [stored, other] = [true, false].map(isPart =>
    lots.find((lot: Row) => (lot.product?.id === part.id) === isPart),
  );
  const received = (await call('/app/wms/wmsPurchaseIn/selectBatchList')).data[0].wmsPurchaseInDetailList[0];
  await write('wms/wmsPurchaseCancel/save', 'wmsPurchaseCancelJson', {
    wmsSupplier: { id: 'wmsSupplier30' },
    wmsPurchaseCancelDetailList: [{ wmsStock: { id: other.id }, num: 1, amount: 5 }],
    wmsPurchaseCancelAssistDetailList: [
      { ...line, wmsStock: { id: stored.id }, wmsPurchaseInDetail: { id: received.id } },
    ],
  });
  const report = await call('/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport', { beginDealDate: day() });
  // Sent as 3 pieces for 6, the part must appear as type "1" with both figures negative.
  expect(report.list.find((row: Row) => row.product.id === part.id)).toMatchObject({ type: '1', num: -3, amount: -6 });
});

test('a scanned stock-out moves the lots that it takes from, and no other', async () => {
  const { data: lots } = await call('/app/wms/wmsStock/getStockList', { stockType: '0' });
  // Needs goods with two filled lots in the same warehouse. With only one lot, a stock-out that
  // touched too many couldn't be told from a right one.
  const inTwo = lots.find((one: Row) =>
    lots.some((other: Row) => {
      const isBeside = other !== one && other.product.id === one.product.id && other.warehouse.id === one.warehouse.id;
      return isBeside && other.num > 0 && one.num > 0;
    }),
  );
  const { product, warehouse } = inTwo;
  const lines = [{ product: { id: product.id }, warehouse: { id: warehouse.id }, num: 1 }];
  // The head names the warehouse at the root, the line the place within it where the lots lie.
  const sent = { wmsWarehouse: { id: warehouse.rootParent.id }, wmsOutstockRealDetailList: lines };
  await write('wmsOutstock/saveOutStock', 'outstockReal', sent);
  const journal = await call('/app/wms/wmsStockJournal/getWmsStockJournalDetailReport', { stockSource: '21' });
  // The journal's first entry is taken to be the newest; its number gathers all entries of that
  // stock-out.
  const newest = journal.data.filter(({ billNo }: Row) => billNo === journal.data[0].billNo);
  // One piece fits into one lot, so there must be one entry of -1. An entry of 0 for the second
  // lot would fail as well.
  expect(newest.map(({ incNum }: Row) => incNum)).toEqual([-1]);
});
