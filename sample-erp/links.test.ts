// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from './calls';
import { caller, signIn } from './client';
import { createServer } from './server';
import { day } from './values';

/**
 * The tests share this server and its records, so each one creates the partner or warehouse that
 * it wants to delete.
 */
const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/**
 * Checks the reply at once, so that a refused save fails here and not later as a puzzling message
 * about a deletion.
 */
const save = async (path: string, field: string, record: Row): Promise<string> => {
  const reply = await call(`/app/${path}/save`, { [field]: JSON.stringify(record) });
  expect(reply).toMatchObject({ code: 1 });
  return reply.id;
};
/**
 * Returns the message without judging it, since the tests expect both refusals and successes.
 */
const remove = async (path: string, ids: string): Promise<string> => (await call(`/app/${path}`, { ids })).msg;

const product = { id: 'wmsProduct20' };
/**
 * The partners are functions because the table of cases is built before beforeAll has set call;
 * the record is created only when its test runs.
 */
const customer = () =>
  save('crm/crmCustomer', 'crmCustomerJson', {
    name: '新客户',
    customerType: { id: 'crmCustomerType3' },
    settlementMode: '1',
  });
const supplier = () =>
  save('wms/wmsSupplier', 'wmsSupplierJson', { name: '新供应商', supplierType: { id: 'wmsSupplierType1' } });
const salesman = () =>
  save('crm/crmConsignee', 'crmConsigneeJson', { name: '新业务员', tel: '13000000000', moduleType: '4' });

const deletePartner = { customer: 'crm/crmCustomer/ajaxDelete', supplier: 'wms/wmsSupplier/delete' };

// A case gives its name, the maker of the partner, the path that deletes the partner, and a
// function for the draft. The last one takes the id, which is unknown until the partner exists.
test.each<[string, () => Promise<string>, string, (id: string) => [path: string, field: string, record: Row]]>([
  [
    'customer with a return alone',
    customer,
    deletePartner.customer,
    id => [
      'om/omReturnorder',
      'omReturnOrderJson',
      { customer: { id }, omReturnorderDetailList: [{ product, num: 1 }] },
    ],
  ],
  [
    'customer with goods in a container',
    customer,
    deletePartner.customer,
    id => [
      'tms/tmsCarry',
      'tmsCarryJson',
      { despatchType: 108, tmsCarryDetailList: [{ goods: product, carryNum: 1, customer: { id } }] },
    ],
  ],
  [
    'supplier to whom goods go back',
    supplier,
    deletePartner.supplier,
    id => [
      'wms/wmsPurchaseCancel',
      'wmsPurchaseCancelJson',
      {
        wmsSupplier: { id },
        wmsPurchaseCancelDetailList: [{ product, num: 1 }],
        wmsPurchaseCancelAssistDetailList: [],
      },
    ],
  ],
  [
    'salesman in a quote',
    salesman,
    'crm/crmConsignee/delete',
    id => [
      'crm/crmQuote',
      'crmQuoteJson',
      {
        startdate: day(),
        customer: { id: 'crmCustomer60' },
        dealBy: { id },
        crmQuoteDetailList: [{ product, price: 1, revisionMinmum: '1' }],
      },
    ],
  ],
])('a %s stays until the draft is gone', async (_what, create, path, write) => {
  const id = await create();
  const [folder, field, record] = write(id);
  const draft = await save(folder, field, { dealDate: day(), ...record });
  // The draft is never audited, so this shows that a mere draft is enough to hold the partner.
  expect(await remove(path, id)).toMatch(/已有业务单据，不能删除$/);
  await remove(`${folder}/${folder === 'crm/crmQuote' ? 'delete' : 'ajaxDelete'}`, draft);
  // The same deletion succeeds once the draft is gone, which proves that nothing else stood in its
  // way.
  expect(await remove(path, id)).toBe('删除成功');
});

test('a shelf stays while a draft names it, and with defective goods on it', async () => {
  // Three levels: the warehouse 旧仓, the area 甲 in it, and in that the shelf 1, whose name the
  // refusals below quote.
  const sent = {
    name: '旧仓',
    warehouseType: { id: 'wmsWarehouseType1' },
    isNegativeStock: '0',
    childWarehouseList: [{ name: '甲', childWarehouseList: [{ name: '1', isNegativeStock: '0' }] }],
  };
  const id = await save('wms/wmsWarehouse', 'wmsWarehouseJson', sent);
  // Saving returns only the id of the warehouse, so the shelf has to be looked up for its own.
  const [shelf] = (await call('/app/wms/wmsWarehouse/getDetail', { keywords: '旧仓' })).list;
  // Leaving the shelf out of a saved warehouse is the second way to delete it. This calls the
  // server directly, because the helper save would fail on the refusal that is expected here.
  const emptied = () =>
    call('/app/wms/wmsWarehouse/save', {
      wmsWarehouseJson: JSON.stringify({ ...sent, id, childWarehouseList: [{ name: '甲', childWarehouseList: [] }] }),
    });

  const lines = [{ product, num: 1, warehouse: { id: shelf.id } }];
  const stockIn = { dealDate: day(), wmsWarehouse: { id }, wmsInstockRealDetailList: lines };
  const draft = await save('wms/wmsInstockReal', 'wmsInstockRealStr', stockIn);
  expect(await remove('wms/wmsWarehouse/delete', id)).toMatch(/已有业务单据，不能删除$/);
  expect((await emptied()).msg).toBe('仓位“1”已有业务单据，不能删除');

  // With the audit the draft turns into stock on the shelf, so the reason for the refusals changes
  // from a document to the stock.
  await call('/app/wms/wmsInstockReal/ajaxAudit', { ids: draft });
  const [wmsStock] = (await call('/app/wms/wmsStock/getStockList', { warehouseId: shelf.id })).data;
  // Integer keys are visited in ascending order: count 0 first takes away the only good piece,
  // then count 1 adds a defective one. Both concern the same lot and are audited in turn.
  for (const [adjustType, found] of Object.entries({
    0: { adjustNum1: -1, goodNum: 0 },
    1: { adjustNum2: 1, scrapNum: 1 },
  })) {
    const details = [{ wmsStock: { id: wmsStock.id }, ...found }];
    const counted = { date: day(), adjustType, wmsWarehouse: { id }, wmsAdjustStockDetailList: details };
    const ids = await save('wms/wmsAdjustStock', 'adjustReal', counted);
    await call('/app/wms/wmsAdjustStock/adjustStockAudit', { ids });
  }
  // No good piece is left on the shelf by now, only the defective one, and that alone must still
  // prevent both ways of deleting.
  expect(await remove('wms/wmsWarehouse/delete', id)).toMatch(/中有库存，不能删除$/);
  expect((await emptied()).msg).toBe('仓位“1”中有库存，不能删除');
});
