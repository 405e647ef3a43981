/** What a browser test prepares and checks on the sample ERP, past the app's screens. */
import { expect, type Page } from '@playwright/test';
import { day } from '../../sample-erp/values';

type Row = Record<string, any>;
export type Ask = (path: string, fields: Row) => Promise<Row>;

/** Asks in the name of the page's user. */
export async function erp(page: Page): Promise<Ask> {
  // The page must have signed in before, or there is no token to parse. It is read once: after
  // another sign-in, a new Ask is needed.
  const token = await page.evaluate(() => JSON.parse(localStorage.getItem('token')!).cacheValue);
  return async (path, fields) => {
    const reply = await page.request.post(`/ERP/kq/app${path}`, { form: { token, ...fields } });
    const answer = await reply.json();
    // A code other than 1 fails the test right here, with the path and the server's message, so
    // callers need not look at the code themselves.
    expect(answer.code, `${path}: ${answer.msg}`).toBe(1);
    return answer;
  };
}

/**
 * One page of up to 99 records; what lies beyond it is not seen by the helpers below.
 */
const list = { pageSize: 99, pageNo: 1 };

/** What is available of a product, by shelf. */
export async function stockOf(ask: Ask, product: Row): Promise<Record<string, number>> {
  const { data } = await ask('/wms/wmsStock/getStockList', { ...list, productId: product.id });
  const shelves: Record<string, number> = {};
  // A shelf can hold several lots of the product, and these are added up: lots of 30 and 20 on one
  // shelf give 50.
  for (const { warehouse, num } of data) shelves[warehouse.wholeName] = (shelves[warehouse.wholeName] ?? 0) + num;
  return shelves;
}

/**
 * Saves a record, sent as JSON text in one form field, and audits it under the id that the save
 * gives back. Both calls have to succeed, as ask fails the test otherwise.
 */
async function saved(ask: Ask, path: string, field: string, record: Row): Promise<string> {
  const { id } = await ask(`${path}/save`, { [field]: JSON.stringify(record) });
  await ask(`${path}/ajaxAudit`, { ids: id });
  return id;
}

/** Brings boxes of a product onto a shelf. */
export const storeBoxes = (ask: Ask, product: Row, warehouse: Row, num: number) =>
  saved(ask, '/wms/wmsInstockReal', 'wmsInstockRealStr', {
    dealDate: day(),
    wmsWarehouse: warehouse.rootParent,
    wmsInstockRealDetailList: [{ product, warehouse, num, barcodes: '', unitType: '箱' }],
  });

/** An audited order for some boxes of a product, of which there are many on one shelf and 5 on another. */
export async function orderBoxes(ask: Ask, num: number, fits = (_product: Row) => true) {
  const { data: stock } = await ask('/wms/wmsStock/getStockList', { ...list, isCommon: '1', stockType: '0' });
  // More than 50 boxes in one lot leave enough for a test's order. When no lot suits, find gives
  // undefined and the destructuring throws, so `fits` must let at least one such product through.
  const { product, warehouse } = stock.find((lot: Row) => lot.num > 50 && lot.warehouse.parentId && fits(lot.product));
  const known = await stockOf(ask, product);
  // A shelf is taken on which the product does not lie yet, so that the 5 boxes stored next are
  // all that it has there.
  const isNew = ({ rootParent, wholeName }: Row) => rootParent && !(wholeName in known);
  const other = stock.map((lot: Row) => lot.warehouse).find(isNew);
  await storeBoxes(ask, product, other, 5);

  const { data: customers } = await ask('/crm/crmCustomer/getListData', list);
  const customer = { id: customers[0].id, name: customers[0].name };
  // The amount has to agree with price and number: 3 boxes at 10 make 30.
  const ordered = { product, num, price: 10, discount: 100, amount: num * 10, unitType: '箱', otherInAmt1: 100 };
  const order = { startDate: day(), customer, markList: [{}], omContractDetailList: [ordered] };
  const id = await saved(ask, '/om/omContract', 'omContractJson', order);
  // Saving gives back just the id, so the order's number is read from the stored record.
  const { data } = await ask('/om/omContract/getById', { id });
  return { id, no: data.no, product, customer, from: warehouse.wholeName, other: other.wholeName, otherShelf: other };
}

/** How many boxes of the order may still be delivered. */
export async function openBoxes(ask: Ask, { id }: Row) {
  const { data } = await ask('/om/omContract/getById', { id });
  // Looks at the first line alone, which is enough for an order from orderBoxes, as that has one
  // line. Of 10 ordered boxes with 4 fetched, 6 are open.
  const [{ num, fetchedNum }] = data.omContractDetailList;
  return num - fetchedNum;
}

/** Delivers the whole order; gives the delivery's number. */
export async function deliver(ask: Ask, { id, customer }: Row): Promise<string> {
  const { data } = await ask('/om/omContract/getById', { id });
  const includeDetailIds = data.omContractDetailList.map((line: Row) => line.id).join();
  // The server itself drafts the delivery from the order and its line ids. The draft nests the
  // lines in the batch, while the save wants batch and lines side by side, so they are taken apart
  // below.
  const { omContractList } = await ask('/om/omContract/getDataByContracts', { includeIds: id, includeDetailIds });
  const { omOrderDetailList, ...batch } = omContractList[0].omOrderBatchList[0];
  // The drafted number gives way to the full number of the order line, whatever the draft
  // proposed.
  const lines = omOrderDetailList.map((line: Row) => ({ ...line, num: line.omContractDetail.num }));
  const delivery = { dealDate: day(), customer, omOrderBatchList: [batch], omOrderDetailList: lines };
  const delivered = await saved(ask, '/om/omOrder', 'omOrderJson', delivery);
  return (await ask('/om/omOrder/view', { id: delivered })).data.no;
}

/** An audited purchase order for ten boxes each of two products; with one of these come spare parts. */
export async function buyBoxes(ask: Ask) {
  const { data: suppliers } = await ask('/wms/wmsSupplier/listData', list);
  const wmsSupplier = { id: suppliers[0].id, name: suppliers[0].name };
  const { data: products } = await ask('/wms/wmsProduct/getListForSingleTable', { ...list, typeList: '0' });
  const hasParts = ({ assistProductList }: Row) => assistProductList.length > 0;
  // The line without spare parts comes first, the one with them second. The sample products must
  // hold one of either kind within the first 99, or a line goes out without its product.
  const lines = [products.find((product: Row) => !hasParts(product)), products.find(hasParts)].map(product => ({
    product,
    num: 10,
    price: 10,
    discountRate: 100,
    amount: 100,
    unit: '箱',
    unitType: '箱',
    type: '0',
    markIndex: 0,
  }));
  const order = { dealDate: day(), type: '0', wmsSupplier, markList: [{ index: 0 }] };
  const id = await saved(ask, '/wms/wmsPurchase', 'wmsPurchaseJson', { ...order, wmsPurchaseDetailList: lines });
  const { data } = await ask('/wms/wmsPurchase/view', { id });
  // The lines are given as the server stored them, since receive needs their ids and the warehouse
  // of their products.
  return { id, no: data.no, wmsSupplier, lines: data.wmsPurchaseDetailList };
}

/** Receives a purchase order as a whole; gives the receipt's number. */
export async function receive(ask: Ask, { id, wmsSupplier, lines }: Row): Promise<string> {
  // Each purchase line is copied into a receipt line: the copied id is blanked, the purchase line
  // itself goes along in wmsPurchaseDetail, and the boxes go to the product's own warehouse with
  // their ordered number.
  const received = lines.map((line: Row) => ({
    ...line,
    id: '',
    purchaseId: id,
    wmsPurchaseDetail: line,
    warehouse: line.product.warehouse,
  }));
  const wmsPurchaseInBatchList = [{ wmsPurchase: { id }, wmsSupplier }];
  const receipt = { dealDate: day(), type: '0', wmsSupplier, wmsPurchaseInBatchList };
  const sent = { ...receipt, wmsPurchaseInDetailList: received };
  const receiptId = await saved(ask, '/wms/wmsPurchaseIn', 'wmsPurchaseInJson', sent);
  return (await ask('/wms/wmsPurchaseIn/view', { id: receiptId })).data.no;
}
