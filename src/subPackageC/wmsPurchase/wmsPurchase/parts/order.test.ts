/*
 * Runs a purchase order through its life without a page: lines are built from picked, contracted
 * or planned goods, put into units, checked, and turned into the record that is saved. The tests
 * change the Order object in place, as takeLines does, and then read it back through removedLines,
 * takenIds, orderProblem or orderRecord. Most of them turn on which source the lines came from and
 * on whether a stored order is opened as itself or as a copy. Each test opens its own order, so
 * none depends on another.
 */
import { expect, test } from 'vitest';
import { createUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import {
  clearedOrder,
  excessText,
  openOrder,
  orderProblem,
  orderRecord,
  removedLines,
  takeLines,
  takenIds,
  type Order,
} from './order';
import { contractLine, itemsKey, pickedLine, plannedLine } from './purchaseLines';

/**
 * The product's price of 1.5 differs from the 9 of a contract line, so a test can tell which of
 * them a line has taken.
 */
const product = (id: number) => ({
  id: `p${id}`,
  no: `CP${id}`,
  name: `积木${id}`,
  type: '0',
  price: 1.5,
  salePrice: 2.5,
  packingCount: 24,
  unitType: { id: 'u', name: '箱' },
  netWeight: '800',
  netWeightUnit: '1',
  roughWeight: '1.2',
  roughWeightUnit: '2',
});
/**
 * Whatever is passed in more comes last and so replaces the defaults.
 */
const contract = (id: number, more = {}) =>
  contractLine({ id: `c${id}`, omContract: { id: 'o', no: 'XS1' }, product: product(id), num: 50, price: 9, ...more });
const planned = (id: number, more = {}) =>
  plannedLine({ id: `d${id}`, wmsPurchasePlan: { id: 'j', no: 'J1' }, product: product(id), num: 100, ...more });

/**
 * One array for each unit, so a unit without lines still shows as an empty array.
 */
const lines = ({ units }: Order) => units.map(unit => unit[itemsKey]);

test('a line takes what is still open, exactly', () => {
  // (50 - 20) × 2 = 60: what was bought already goes off first, then the ratio applies. The open
  // number serves as both quantity and limit.
  expect(contract(1, { wmsPurchaseNum: 20, basicRatio: 2 })).toMatchObject({ num: 60, surplusNum: 60, price: 9 });
  // Plain subtraction would give 0.19999999999999998, and toMatchObject compares numbers exactly,
  // so this holds only with decimal arithmetic.
  expect(planned(1, { num: 0.3, fetchedNum: 0.1 })).toMatchObject({ num: 0.2, surplusNum: 0.2 });
});

test('goods weigh the same however they come into an order', () => {
  const { netWeight, netWeightUnit, roughWeight, roughWeightUnit } = product(1);
  const weights = { netWeight, netWeightUnit, roughWeight, roughWeightUnit };
  const { id, ...material } = product(1);
  // A planned line may have a material and no product; its weights must then come from the
  // material.
  const raw = plannedLine({ material: { ...material, id } });
  for (const line of [pickedLine({ product: product(1) }), contract(1), planned(1), raw])
    expect(line).toMatchObject(weights);
});

// The first takeLines moves the source from none to contracts, which drops the picked line and the
// unmarked second unit. The second call has the same source and only adds c3. Deleting c1 from its
// unit leaves it in taken, so a picker still leaves it out. Switching to plans clears everything,
// even with no new lines to put in.
test('lines of another source replace all; of the same one they are added, and deleted ones can be put back', () => {
  const order = openOrder({});
  order.units[0]![itemsKey].push(pickedLine({ product: product(1) }));
  order.units.push(createUnit(itemsKey));
  takeLines(order, 'reportContract', [contract(1), contract(2)]);
  takeLines(order, 'reportContract', [contract(3)]);
  expect(lines(order)).toHaveLength(1);
  const [first] = lines(order)[0]!;
  order.units[0]![itemsKey].shift();
  expect(removedLines(order)).toEqual([first]);
  expect(takenIds(order, 'omContractDetail')).toBe('c1,c2,c3');
  takeLines(order, 'reportWmsPurchasePlan', []);
  expect([lines(order), removedLines(order), takenIds(order, 'omContractDetail')]).toEqual([[[]], [], '']);
});

// Of four units only the second and fourth have a mark. They survive without their old lines, and
// both contract lines land in the first survivor, hence lengths 2 and 0.
test('marks stay with their unit when its lines make way, and so do their pictures; units without any go', () => {
  const order = openOrder({});
  const marks = [{}, { justMarkImg: 'a.png,12,image/png,/a.png' }, {}, { sideMark: '易碎' }];
  order.units = marks.map(mark => createUnit(itemsKey, mark, [pickedLine({ product: product(1) })]));
  takeLines(order, 'reportContract', [contract(1), contract(2)]);
  expect(lines(order).map(({ length }) => length)).toEqual([2, 0]);
  expect(orderRecord(order).markList).toMatchObject([marks[1], marks[3]]);
});

// Only the source survives; even the date, which a new order fills with today, is blank.
test('重置 of a copy leaves its source alone: its day, too, is chosen again', () => {
  const stored = { id: '7', source: '2', dealDate: '2027-01-04', remarks: '急', [itemsKey]: [{ id: 'l' }] };
  const record = orderRecord(clearedOrder(stored));
  expect(record).toMatchObject({ id: '', source: '2', dealDate: '', remarks: '', wmsPurchaseDetailList: [] });
});

test('an order that is saved, opened and saved again is the same; a copy has neither ids nor pictures', () => {
  const order = openOrder({ wmsSupplier: { id: 's', name: '大华' }, dealBy: { id: '0' } });
  order.units.push(createUnit(itemsKey, { remarks: '易碎', justMarkImg: 'a.png,12,image/png,/a.png' }));
  // Typed values arrive as strings and an emptied discount as an empty string, so the round trip
  // has to bear both.
  order.units[0]![itemsKey].push({ ...pickedLine({ product: product(1) }), num: '3', discountRate: '' });
  order.units[1]![itemsKey].push(
    { ...planned(1), num: '0.7', price: '12.5', discountRate: 80 },
    planned(2, { price: 2 }),
  );
  expect(orderProblem(order)).toBeUndefined();
  const saved = orderRecord(order);
  expect(saved).toMatchObject({ id: '', source: '1', wmsSupplier: { id: 's', name: '大华' }, dealBy: { id: '' } });
  // Index 1 is the first line of the second unit, as lines are flattened unit by unit. 0.7 × 12.5
  // = 8.75 in full; 80 percent of it is 7, and the rebate is 1.75.
  expect(saved.wmsPurchaseDetailList[1]).toMatchObject({ amount: 7, totalAmt: 8.75, discountAmt: 1.75, unit: '箱' });

  // Imitates what comes back from the server: marks and lines have ids, and each line holds its
  // mark itself where the saved record had only markIndex.
  const marks = saved.markList.map((mark, i) => ({ ...mark, id: `m${i}` }));
  const stored = {
    ...saved,
    id: '9',
    markList: marks,
    deliverDate: undefined,
    remarks: undefined,
    [itemsKey]: saved.wmsPurchaseDetailList.map((line, i) => ({
      ...line,
      id: `l${i}`,
      wmsMark: marks[line.markIndex],
      product: product(Number(line.product.id!.slice(1))),
    })),
  };
  const again = orderRecord(openOrder(stored, false));
  // Ids are blanked on both sides because only the stored order has them; all else must be equal.
  const withoutIds = (record: typeof saved) => ({
    ...record,
    id: '',
    markList: record.markList.map(mark => ({ ...mark, id: '' })),
    wmsPurchaseDetailList: record.wmsPurchaseDetailList.map(line => ({ ...line, id: '' })),
  });
  expect(again.wmsPurchaseDetailList[2]!.id).toBe('l2');
  expect(withoutIds(again)).toEqual(withoutIds(saved));

  // Without a second argument openOrder makes a copy: ids and pictures go, while the mark's
  // remarks stay.
  const copy = orderRecord(openOrder({ ...stored, source: '2' }));
  expect(copy).toMatchObject({
    id: '',
    source: '2',
    markList: [{ id: '' }, { id: '', justMarkImg: '', remarks: '易碎' }],
  });
  expect(copy.wmsPurchaseDetailList.map(({ id }) => id)).toEqual(['', '', '']);
});

test('a copy buys the same goods anew: it takes from no order and no plan, and any quantity will do', () => {
  const taken = {
    product: product(1),
    num: 50,
    price: 9,
    discountRate: 80,
    omContractId: 'o',
    omContractNo: 'XS1',
    omContractDetail: { id: 'c1' },
    wmsPurchasePlanDetail: { id: 'd1', num: 50 },
  };
  const copy = openOrder({ id: '9', [itemsKey]: [{ ...taken, id: 'l' }] });
  // 5000 is far above the 50 once taken, yet passes, since a copied line has neither a source nor
  // a known limit.
  Object.assign(copy.units[0]![itemsKey][0]!, { num: 5000 });
  expect([orderProblem(copy), takenIds(copy, 'omContractDetail')]).toEqual([undefined, '']);
  expect(orderRecord(copy).wmsPurchaseDetailList).toMatchObject([
    {
      num: 5000,
      price: 9,
      discountRate: 80,
      omContractId: '',
      omContractNo: '',
      omContractDetailId: '',
      omContractDetail: { id: '' },
      wmsPurchasePlanDetail: { id: '' },
    },
  ]);
});

// The planned line has 100 open, so 101 is refused and 100 is not. A price of 0 counts as given,
// and without surplusNum no limit applies. Those last two rows have sound lines, so the only
// complaint left is the empty second unit. A flawed line of type 2 is refused for its type, not
// for its quantity.
test.each([
  [{ num: '' }, '唛头1的CP1 积木1 采购批次号1-1的采购数量不能为0 !!'],
  [{ num: 101 }, '唛头1的CP1 积木1 采购批次号1-1的采购数量应小于或等于剩余可采购数量 !!'],
  [{ price: '' }, '唛头1的CP1 积木1 采购批次号1-1的采购单价不能为空 !!'],
  [{ num: 0, type: '2' }, '不支持新增非成品的采购单!!'],
  [{ price: 0, num: 100 }, '唛头2必须添加明细'],
  [{ price: 0, num: 200, surplusNum: undefined }, '唛头2必须添加明细'],
])('with %j in a line, the order is refused: %s', (wrong, text) => {
  const order = openOrder({});
  takeLines(order, 'reportWmsPurchasePlan', [{ ...planned(1, { price: 2 }), ...wrong }, planned(1, { price: 2 })]);
  if (text.startsWith('唛头2')) order.units.push(createUnit(itemsKey));
  expect(orderProblem(order)?.text).toBe(text);
  // The check while typing speaks up only for an excess and uses the same words as the check on
  // saving.
  expect(excessText(order, order.units[0]![itemsKey][0]!)).toBe(text.includes('小于') ? text : '');
});
