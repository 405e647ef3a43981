/*
 * Checks the rules of the return form through its exported functions: an order is opened, mostly
 * filled from a delivered batch, changed in place, and then judged by its lines, the problem it
 * reports or the record it would save. The fixtures describe a delivered line of 10 with 3 already
 * fetched, so 7 are open unless a test overrides that. Tests share no order, and none of them
 * changes the common goods or shelf.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { cardLayout } from '@/components/TalmUI/lines/tl_formTable/cardLayout';
import type { SalesReturn } from '@/records/deliveries';
import type { FieldName } from '@/records/fields';
import { unitOf } from '@/utils/goods';
import { goodsSection } from './returnLines';
import {
  followManner,
  freeLine,
  hasParts,
  offeredParts,
  openSalesReturn,
  partLine,
  salesReturnProblem,
  salesReturnRecord,
  takeBack,
  tie,
  type ReturnOrder,
} from './returnOrder';

const shelf = { id: 's', wholeName: '成品仓-A-01', parentId: 'a', rootParent: { id: 'w' } };
const box = { id: 'part', name: '彩盒', composeNum: 2, salePrice: 1.5, unitType: { id: 'u', name: '个' } };
const car = { id: 'p', no: 'CP1', name: '小车', packingCount: 24, assistProductList: [box] };
const delivered = (id: string, more = {}) => ({
  id,
  num: 10,
  fetchedNum: 3,
  price: 5,
  discount: 90,
  amount: 45,
  unitType: '箱',
  unit: '箱',
  remarks: '轻放',
  product: car,
  wmsWarehouse: shelf,
  order: { id: 'o', no: 'XH1' },
  ...more,
});
const batch = (...omOrderDetailList: object[]) => ({
  id: 'b',
  batchNo: 1,
  settlementMode: '2',
  omOrder: { id: 'o', no: 'XH1' },
  contacter: '陈静',
  contacterId: 'c',
  omOrderDetailList,
});
const taken = (...lines: object[]) => {
  const order = openSalesReturn({});
  takeBack(order, batch(...lines));
  return order;
};
/**
 * Gives the field object that the order itself holds, so setting a value on it changes the form.
 */
const field = ({ head, more }: ReturnOrder, name: FieldName<SalesReturn>) => fieldsByName([...head, ...more])[name];

test('of a delivered batch comes what is still out; a rebate is told in the remarks', () => {
  // 0.3 less 0.1 must come to 0.2, where plain subtraction gives 0.19999999999999998. The second
  // line is fetched in full and drops out. The third has nothing fetched, so 10 stay open, and its
  // rebate text takes the place of the remarks; a rebate of '0.00' counts as none.
  const order = taken(
    delivered('d1', { num: 0.3, fetchedNum: 0.1, rebateCostAmt: '0.00' }),
    delivered('d2', { fetchedNum: 10 }),
    delivered('d3', { fetchedNum: '', rebateCostAmt: 9 }),
  );
  expect(order.lines).toMatchObject([
    { openNum: 0.2, num: '', remarks: '轻放' },
    { openNum: 10, remarks: '销货单XH1的销货明细,合计金额45元,返利金额9元,销退数量10,需扣减返利' },
  ]);
  expect(field(order, 'contacterId').value).toBe('c');
  expect(field(order, 'isRebateCalc').array).toHaveLength(3);
});

test('a spare part is offered once for each line that it came with, as often as it belongs to what may come back', () => {
  const order = taken(delivered('1'), delivered('12', { fetchedNum: 0 }));
  order.parts.push(partLine(offeredParts(order)[1]!));
  expect(order.parts[0]).toMatchObject({ openNum: 20, price: 1.5, wmsWarehouse: shelf, unitType: box.unitType });
  expect(unitOf(order.parts[0]!)).toBe('个');
  expect(offeredParts(order).map(({ source }) => source.id)).toEqual(['1']);
  order.parts.pop();
  expect(offeredParts(order)).toHaveLength(2);
});

test('a stored return may take back what it did before; it is saved as it was', () => {
  const lines = [{ isAssist: '0' }, { isAssist: '1', product: box }].map(more => ({
    ...delivered('l'),
    omOrderDetail: delivered('d1', { fetchedNum: 5 }),
    num: 2,
    ...more,
  }));
  const head = { id: '9', no: 'XT9', type: '1', dealDate: '2026-12-31', customer: { id: 'c', name: '海天' } };
  const choices = { isAssist: '1', isUpdateOrder: '1', returnManner: '1', isRebateCalc: '2', actualAmt: '12' };
  const stored = { ...head, ...choices, contacter: '陈静', contacterId: 'c1', orderBatch: batch() };
  const order = openSalesReturn({ ...stored, omReturnorderDetailList: lines, numMap: { d1: 2 } });
  // The 5 fetched include the 2 of this return, so 10 - 5 + 2 = 7 may come back, and 14 boxes with
  // them.
  expect([...order.lines, ...order.parts].map(({ openNum }) => openNum)).toEqual([7, 14]);
  expect(salesReturnRecord(order)).toMatchObject({
    id: '9',
    type: '1',
    dealDate: '2026-12-31',
    contacter: '陈静',
    contacterId: 'c1',
    ...choices,
    orderBatch: { id: 'b', batchNo: 1, settlementMode: '2', omOrder: { id: 'o', no: 'XH1' } },
    omReturnorderDetailList: [
      {
        isAssist: '0',
        amount: 9,
        omOrderDetail: { id: 'd1' },
        wmsWarehouse: { parent: { id: 'a' }, rootParent: { id: 'w' } },
      },
      { isAssist: '1', product: { id: 'part', composeNum: 2 } },
    ],
  });
});

test.each([
  [5, 7],
  ['', 10],
])('with %j taken back of 10, a stored return of 2 may take back %d', (fetchedNum, most) => {
  // An empty `fetchedNum` gives 10 and not 12: the return's own 2 are not added on top of what was
  // delivered.
  const omReturnorderDetailList = [{ isAssist: '0', omOrderDetail: delivered('d1', { fetchedNum }), num: 2 }];
  const order = openSalesReturn({ id: '9', orderBatch: batch(), omReturnorderDetailList, numMap: { d1: 2 } });
  expect(order.lines[0]!.openNum).toBe(most);
});

test('another customer unties the batch, with all that came of it', () => {
  const order = taken(delivered('d1'));
  Object.assign(field(order, 'isRebateCalc'), { value: '2' });
  expect(hasParts(order)).toBe(true);
  tie(order);
  expect(order).toMatchObject({ lines: [], sources: [], isTaken: false, batch: {} });
  expect(hasParts(order)).toBe(false);
  expect(salesReturnRecord(order)).toMatchObject({
    isAssist: '0',
    isRebateCalc: '1',
    orderBatch: { id: '', omOrder: { no: '' } },
  });
});

test('where the goods go says whether they are delivered anew; with common stock the user does', () => {
  const order = openSalesReturn({});
  const again = field(order, 'isUpdateOrder');
  // The order of the values matters, since one form runs through all three: '1' ticks the box and
  // locks it, '2' only unlocks it and keeps the tick, '0' clears and locks it.
  const seen = ['1', '2', '0'].map(value => {
    field(order, 'returnManner').value = value;
    followManner(order);
    return [salesReturnRecord(order).isUpdateOrder, again.disabled];
  });
  expect(seen).toEqual([
    ['1', true],
    ['1', false],
    ['0', true],
  ]);
});

test.each([
  [{ num: '' }, '主商品  小车的销退数量不能为空'],
  [{ num: '0' }, '主商品  小车的销退数量不能小于等于0'],
  [{ num: '8' }, '主商品  小车的销退数量不能大于可销退数量'],
  [{ num: '1', openNum: 0 }, '主商品  小车的销退数量不能大于可销退数量'],
  [{ num: '7', wmsWarehouse: { id: 'w', wholeName: '成品仓' } }, '主商品  小车的仓位不能为空'],
  [{ num: '7' }, undefined],
])('a line with %j: %s', (entered, text) => {
  // 7 are open: 8 is too much and 7 just fits. An `openNum` of 0 is a real limit, unlike a missing
  // one. An empty quantity also fails the second check, but only the first problem is told.
  const order = taken(delivered('d1'));
  Object.assign(order.lines[0]!, entered);
  expect(salesReturnProblem(order)?.text).toBe(text);
});

test.each([
  [0, 0, 0],
  ['', 100, 10],
])('a discount of %j comes back as %j per cent, which is %d', (typed, discount, amount) => {
  const order = taken(delivered('d1', { discount: 0 }));
  // A price of 5 times 2 makes 10. A typed 0 is kept as a real discount and brings the amount to
  // 0; an empty one counts as 100.
  Object.assign(order.lines[0]!, { num: 2, discount: typed });
  expect(salesReturnRecord(order).omReturnorderDetailList[0]).toMatchObject({ discount, amount });
});

test('chosen goods have no limit, and need a shelf', () => {
  const order = openSalesReturn({});
  expect(salesReturnProblem(order)?.text).toBe('请添加主商品的明细');
  // A free line has no `openNum`, so even 9999 passes and the check goes on to the warehouse,
  // which is still `{}`.
  order.lines.push({ ...freeLine({ product: { ...car, costPrice: 3, salePrice: 8 } }, order), num: 9999 });
  expect(order.lines[0]).toMatchObject({ price: 8, discount: '100', unitType: '' });
  expect(salesReturnProblem(order)?.text).toBe('主商品  小车的仓库不能为空');
});

test('goods that lay in a warehouse without a shelf ask for one where it is chosen', () => {
  const { texts } = cardLayout(goodsSection({ add() {} }).values);
  const asked = (wmsWarehouse: object) =>
    texts({ wmsWarehouse }).flatMap(({ label, isMissing }) => (isMissing ? label : []));
  expect(asked({ id: 'w', wholeName: '成品仓' })).toEqual(['仓库']);
  expect(asked(shelf)).toEqual([]);
});
