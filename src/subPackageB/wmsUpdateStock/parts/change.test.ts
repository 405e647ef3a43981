/*
 * Checks how a change of stock is opened, tested for problems and turned into the record that is
 * saved. Small helpers build source lines, lines for common stock and a whole change, so each case
 * states only what differs. The later tests send lines, days and shelf names through openChange,
 * some of them by way of changeRecord.
 */
import { expect, test } from 'vitest';
import { withoutDay } from '@/components/TalmUI/form/documentForm/withoutDay';
import type { Quantity } from '@/records/common';
import { changeLine, changeProblem, changeRecord, commonLine, openChange, orderLine, type Change } from './change';

const product = { id: 'p', name: '车' };
/**
 * The shelf holds 5, so 6 is too much unless isNegativeStock is '1'.
 */
const source = (num: Quantity, isNegativeStock = '0') =>
  changeLine({ id: 's', product, num: 5, warehouse: { id: 'w', isNegativeStock } }, { num });
/**
 * An empty warehouse id stands for goods whose warehouse hasn't been chosen.
 */
const made = (num: Quantity, id = 'w') => {
  const line = commonLine({ product });
  return { ...line, num, wmsStock: { ...line.wmsStock, warehouse: { id, name: '' } } };
};
/**
 * Starts from an empty new change and replaces only the given parts.
 */
const change = (lines: Partial<Change>): Change => ({ ...openChange({}), ...lines });

test.each<[string, Partial<Change>, string | undefined]>([
  ['nothing', {}, '必须添加源商品明细'],
  ['more than there is', { wmsUpdateStockDetailList: [source(6)] }, '源商品明细序号为1的改货数量不能大于可改货数量！'],
  [
    'nothing of the second line',
    { wmsUpdateStockDetailList: [source(1), source('')] },
    '源商品明细序号为2的改货数量必须大于零！',
  ],
  [
    'goods that go nowhere',
    { wmsUpdateStockDetailList: [source(1)], inCommonStockList: [made(1, '')] },
    '请选择目的成品明细(入通用库存)序号为1的仓库！',
  ],
  [
    'other sums',
    { wmsUpdateStockDetailList: [source(5)], inCommonStockList: [made(4)] },
    '改货出库的商品数量合计和改货入库的商品数量合计需要相等!',
  ],
  [
    'what a shelf may owe, in equal decimal sums',
    { wmsUpdateStockDetailList: [source('10.3', '1')], inCommonStockList: [made('0.1'), made('10.2')] },
    undefined,
  ],
])('a change of %s', (_, lines, text) => expect(changeProblem(change(lines))?.text).toBe(text));

// The picked line's own id d1 must come back as omContractDetailId. The customer's name is given
// again on opening, beside what was saved.
test('a stored line for an order keeps its customer and its remarks, and is known by its order line', () => {
  const picked = orderLine({ id: 'd1', product, customerName: '海天', omContractNo: 'XS1' });
  const [saved] = changeRecord(change({ inOrderStockList: [{ ...picked, remarks: '急' }] })).inOrderStockList;
  const [line] = openChange({ id: '1', inOrderStockList: [{ ...saved, customerName: '海天' }] }).inOrderStockList;
  expect(line).toMatchObject({ customerName: '海天', remarks: '急', wmsStock: { omContractDetailId: 'd1' } });
});

// Only the stored change has an id. Its day comes back without the time, while the new one's is
// empty.
test('重置 has the day of a new change chosen again, and gives a stored one its own back', () => {
  const days = [{}, { id: '1', date: '2027-01-04 00:00:00' }].map(stored => withoutDay(openChange)(stored));
  expect(days.map(each => changeRecord(each).date)).toEqual(['', '2027-01-04']);
});

// The second place has no wholeName, so its plain name is expected instead.
test('a shelf is named with its warehouse; goods of older changes lie in a warehouse alone', () => {
  const lines = [
    { id: 's', name: 'A-02', wholeName: '一仓-A-02' },
    { id: 'w', name: '一仓' },
  ].map(warehouse => ({
    wmsStock: { product, warehouse },
    num: 1,
  }));
  const names = openChange({ id: '1', inCommonStockList: lines }).inCommonStockList.map(
    ({ wmsStock }) => wmsStock.warehouse?.wholeName,
  );
  expect(names).toEqual(['一仓-A-02', '一仓']);
});
