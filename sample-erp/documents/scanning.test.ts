// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';
import { day } from '../values';

const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

test('codes made a moment ago are scanned in onto two shelves of a new warehouse, and out again', async () => {
  const { data: types } = await call('/app/wms/wmsWarehouse/getWarehouseTypeList');
  // Names are enough for the shelves; their ids are read back from the server further down.
  const shelves = [{ name: '1' }, { name: '2' }];
  const saved = await call('/app/wms/wmsWarehouse/save', {
    wmsWarehouseJson: JSON.stringify({
      id: '',
      name: '新仓',
      warehouseType: types[0],
      ownBy: { id: '', name: '' },
      isNegativeStock: '0',
      childWarehouseList: [{ id: '', name: '甲区', remarks: '', childWarehouseList: shelves }],
    }),
  });
  const { list: found } = await call('/app/wms/wmsWarehouse/getDetail', { keywords: '新仓-甲区' });
  // Sorting works on the list of names, so the shelves in found keep the order that the later
  // steps rely on.
  expect(found.map((shelf: Row) => shelf.wholeName).sort()).toEqual(['新仓-甲区-1', '新仓-甲区-2']);

  const line = { goodsId: 'wmsProduct20', genNum: '3' };
  await call('/app/wms/wmsBarcode/generateCode', { barcode: JSON.stringify({ wmsBarcodeList: [line] }) });
  // Three codes were made, and a page of three is taken to hold just these, so new codes have to
  // come first in the list.
  const { list: made } = await call('/app/wms/wmsBarcode/listData', { pageSize: '3' });
  const codes: string[] = made.map(({ code }: Row) => code);
  const { wmsProduct: product } = await call('/app/wms/wmsBarcode/scanCode', { code: codes[0]!, inOrOut: 'in' });
  expect(product.id).toBe('wmsProduct20');

  const wmsWarehouse = { id: saved.id };
  // The first two codes go onto one shelf and the third onto the other, which gives quantities of
  // 2 and 1.
  const lines = [codes.slice(0, 2), codes.slice(2)].map((scanned, index) => ({
    product: { id: product.id },
    num: scanned.length,
    barcodes: scanned.join(),
    warehouse: { id: found[index].id },
  }));
  const codeWithScanDate = codes.map(code => ({ code, date: `${day()} 08:00:00` }));
  const receipt = { id: '', dealData: day(), wmsWarehouse, codeWithScanDate, wmsInstockRealDetailList: lines };
  const { id } = await call('/app/wms/wmsInstockReal/save', { wmsInstockRealStr: JSON.stringify(receipt) });
  expect((await call('/app/wms/wmsBarcode/getScanCodeRecord', { billId: id })).data).toEqual(codeWithScanDate);

  // Asks for the stock of the product on each shelf. Promise.all keeps the order of the shelves,
  // so the results can be compared by position.
  const stocks = () =>
    Promise.all(
      found.map(async ({ id: warehouseId }: Row) => {
        const fields = { code: codes[0]!, inOrOut: 'out', warehouseId };
        return (await call('/app/wms/wmsBarcode/scanCode', fields)).wmsStock.totalStockNum;
      }),
    );
  // A receipt that is only saved moves nothing; its goods are in stock after the audit.
  expect(await stocks()).toEqual([0, 0]);
  await call('/app/wms/wmsInstockReal/ajaxAudit', { ids: id });
  expect(await stocks()).toEqual([2, 1]);

  // Takes goods from the first shelf only. Saving goes through even if there are too few, and the
  // message of the audit tells the outcome.
  const take = async (num: number) => {
    const sent = { dealDate: day(), wmsWarehouse, wmsOutstockRealDetailList: [{ ...lines[0], num }] };
    const { data: ids } = await call('/app/wmsOutstock/saveOutStock', { outstockReal: JSON.stringify(sent) });
    return (await call('/app/wmsOutstock/ajaxAudit', { ids })).msg;
  };
  // The shelf holds 2, so 3 are 1 too many. The refused audit must leave the stock alone, or
  // taking 2 would fail next.
  expect(await take(3)).toMatch(/库存不足，还差 1$/);
  expect(await take(2)).toBe('审核成功');
  expect(await stocks()).toEqual([0, 1]);
  // Revoking the receipt would take back 2 from a shelf that is empty by now, hence the 2 that are
  // missing.
  expect((await call('/app/wms/wmsInstockReal/ajaxRevoke', { ids: id })).msg).toMatch(/库存不足，还差 2$/);
  // The piece on the second shelf is still there and keeps the warehouse from being deleted.
  expect((await call('/app/wms/wmsWarehouse/delete', { ids: saved.id })).msg).toBe('仓库“CK000008”中有库存，不能删除');
});
