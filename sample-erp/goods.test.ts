// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from './calls';
import { caller, signIn } from './client';
import { createServer } from './server';
import { day } from './values';

/**
 * The tests share this server, so what one of them stores is still there for the next. The
 * products of the first two tests therefore have different names, as the searches below go by
 * name.
 */
const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

test('goods whose record names the prices of a piece are sold, bought and stored by the box', async () => {
  // Here salePrice is the price of one piece. The unit with the code 4 must read as 箱 or 袋 in its
  // dictionary, or the 48 would be ignored and the prices would stay those of a piece.
  const sent = {
    type: '0',
    name: '整箱小熊',
    productType: { id: 'wmsProductType1' },
    unitType: '4',
    packingCount: '48',
    salePrice: '68',
    pricePurchaseStandard: '40.5',
  };
  const { id } = await call('/app/wms/wmsProduct/save', { wmsProductJson: JSON.stringify(sent) });
  // getList offers only products whose auditStatus is '1', so without this step its list would
  // lack the product.
  await call('/app/wms/wmsProduct/audit', { ids: id });
  const { wmsProduct } = await call('/app/wms/wmsProduct/form', { id });
  expect(wmsProduct).toMatchObject({ priceTwo: 68, pricePurchaseStandard: 40.5 });

  const warehouse = { id: 'wmsPosition3' };
  const lines = [{ product: { id }, num: 2, warehouse }];
  const stockIn = { dealDate: day(), wmsWarehouse: { id: 'wmsWarehouse1' }, wmsInstockRealDetailList: lines };
  const saved = await call('/app/wms/wmsInstockReal/save', { wmsInstockRealStr: JSON.stringify(stockIn) });
  // The lots read below come from this receipt; with none in stock, data[0] of getStockList would
  // be undefined.
  await call('/app/wms/wmsInstockReal/ajaxAudit', { ids: saved.id });

  const queryStr = JSON.stringify({ searchNoAndNameAndMainNo: sent.name, productTypeId: 'wmsProductType1' });
  const offers: Row[] = [
    (await call('/app/wms/wmsProduct/getList', { queryStr })).list[0].product,
    (await call('/app/wms/wmsProduct/getListForSingleTable', { keywords: sent.name })).data[0],
    (await call('/app/wms/wmsProduct/getProduct', { id })).wmsProduct,
    (await call('/app/wms/wmsStock/getStockList', { productId: id })).data[0].product,
  ];
  // A box of 48 sells at 68 × 48 = 3264 and costs 40.5 × 48 = 1944, whichever call delivers the
  // product.
  for (const goods of offers) expect(goods).toMatchObject({ salePrice: 3264, price: 1944 });
  const [card] = (await call('/app/wms/wmsStock/wmsStockByProduct', { productName: sent.name })).data;
  expect(card).toMatchObject({ salePrice: 3264, pricePurchaseStandard: 1944 });
  const [lot] = (await call('/app/wms/wmsStock/getStockList', { productId: id })).data;
  expect(lot).toMatchObject({ salePrice: 3264, costPrice: 1944 });
});

test('a price that nobody has entered stays empty, and one of 0 is 0', async () => {
  const product = { type: '0', name: '未定价小熊', productType: { id: 'wmsProductType1' }, packingCount: '48' };
  const prices = { salePrice: '', pricePurchaseStandard: '0' };
  const sent = { wmsProductJson: JSON.stringify({ ...product, ...prices }) };
  const { id } = await call('/app/wms/wmsProduct/save', sent);
  const { wmsProduct } = await call('/app/wms/wmsProduct/form', { id });
  // An empty text must not pass through Number, which would make it 0 and so a real price; the
  // text '0' does become the number 0.
  expect(wmsProduct).toMatchObject({ priceTwo: '', salePrice: '', pricePurchaseStandard: 0 });
});

test('a lot names the category of its material as it is called today', async () => {
  const lotOf = async () => (await call('/app/wms/wmsStock/getStockList', { stockType: '2' })).data[0].material;
  const { id, wmsMaterialType: category, wmsMaterialTypeName } = await lotOf();
  expect(wmsMaterialTypeName).toBe(category.name);
  await call('/app/wms/wmsMaterialType/save', { id: category.id, name: '新名称' });
  // The material has not been saved since the renaming, so the new name can only come from reading
  // the category at the time of the call.
  expect((await lotOf()).wmsMaterialTypeName).toBe('新名称');

  const others: Row[] = (await call('/app/wms/wmsMaterialType/treeData', { type: '2' })).data;
  const other = others.find(each => each.id !== category.id)!;
  const { wmsMaterial } = await call('/app/wms/wmsMaterial/form', { id });
  await call('/app/wms/wmsMaterial/revoke', { ids: id });
  // The form gives the category as a bare id and the save wraps a bare id, hence other.id and not
  // the object. The old wmsMaterialTypeName is sent along too and must not win over the new
  // category.
  const sent = { ...wmsMaterial, wmsMaterialType: other.id };
  expect(await call('/app/wms/wmsMaterial/save', { wmsMaterialJson: JSON.stringify(sent) })).toMatchObject({ code: 1 });
  expect((await lotOf()).wmsMaterialTypeName).toBe(other.name);
});
