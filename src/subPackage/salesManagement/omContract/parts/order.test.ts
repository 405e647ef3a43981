/*
 * Checks how a sales order passes between the form and the record that is saved: `openOrder` fills
 * the form from a record, and `orderRecord` makes a record of the form. The helpers build goods
 * and a large order, and play the server that stores a record, so that a saved order can be opened
 * again. The other tests cover quoted lines, dropping lines and what keeps an order from being
 * saved.
 */
import { expect, test } from 'vitest';
import { createUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import { itemsKey, lineOf, quotedLine } from './contractLines';
import { dropLines, openOrder, orderProblem, orderRecord } from './order';

/** The first goods have no unit of their own. */
const goods = (id: number) => ({
  unitType: '箱',
  product: {
    id: `p${id}`,
    no: `CP${id}`,
    name: `积木${id}`,
    mainNo: `HT-${id}`,
    type: '0',
    salePrice: 2.5,
    packingCount: 24,
    unitType: id ? { id: 'u', name: '箱' } : undefined,
  },
});

/** What a server gives back of a saved order: lines name their unit by its id, and hold the whole product. */
function stored({ markList, omContractDetailList, ...head }: ReturnType<typeof orderRecord>) {
  // Marks get their ids by position, and each line's `markIndex` is turned into such an id: 2
  // becomes 'm2'. Opening the order has to find the unit by that id.
  const marks = markList.map((mark, i) => ({ ...mark, id: `m${i}` }));
  const lines = omContractDetailList.map((line, i) => ({
    ...line,
    id: `l${i}`,
    product: goods(Number(line.product!.id!.slice(1))).product,
    omMark: { id: marks[line.markIndex]!.id },
    deliveryDate: `${line.deliveryDate} 00:00:00`,
  }));
  // Dates come back with a time, which has to be gone again in the second record for it to equal
  // the first.
  return { ...head, id: '9', dealDate: '2026-12-31 10:00:00', markList: marks, omContractDetailList: lines };
}

/** 300 lines in 12 units. */
function typedOrder() {
  const order = openOrder({ customer: { id: '5', name: '小鹿贸易' }, settlementMode: '2', dealDate: '2026-12-31' });
  order.units = Array.from({ length: 12 }, (_, unit) =>
    createUnit(
      itemsKey,
      { remarks: `第${unit}箱`, justMarkImg: 'a.png,12,image/png,/files/a.png' },
      Array.from({ length: 25 }, (_, i) => ({
        ...lineOf(goods((unit * 25 + i) % 40), ''),

        price: `${unit}.0${i % 10}`,
        num: `${i + 1}.5`,
        discount: i % 3 ? 97.5 : '0',
        otherInAmt2: i,
        remarks: `${i}\n"`,
        stickersImg: i % 2 === 0,
        deliveryDate: '2027-01-05',
        customerNo: `K,${i}`,
      })),
    ),
  );
  return order;
}

test('an order that is saved, opened and saved again is the same, whatever its lines hold', () => {
  const saved = orderRecord(typedOrder(), '0');
  // `false` opens the order itself, which keeps its id. The next test leaves the argument out and
  // gets a copy.
  const opened = openOrder(stored(saved), false);
  const again = orderRecord(opened, '0');
  // Blanks what may differ: the ids that `stored` has added, and the batch numbers, as
  // `typedOrder` puts its lines in without numbering them.
  const withoutBatch = (record: typeof saved) => ({
    ...record,
    id: '',
    markList: record.markList.map(mark => ({ ...mark, id: '' })),
    omContractDetailList: record.omContractDetailList.map(line => ({ ...line, omContractBatchNo: '' })),
  });
  expect(again.id).toBe('9');
  // Comparing the JSON text also tells '0' from 0 and notices fields in another order.
  expect(JSON.stringify(withoutBatch(again))).toBe(JSON.stringify(withoutBatch(saved)));
});

test('a copy is a new order: no id, no pictures and attachments; it keeps its quote', () => {
  const record = { ...stored(orderRecord(typedOrder(), '0')), files: 'a.pdf,1,pdf,/a.pdf', quote: { id: 'q' } };
  const { id, files, quote, markList } = orderRecord(openOrder(record), '0');
  expect([id, files, quote.id]).toEqual(['', '', 'q']);
  expect(markList[3]).toMatchObject({ id: '', justMarkImg: '', remarks: '第3箱' });
});

// The id 'gone' matches neither of the two units in the first round. In the second there is no
// list of marks, so `openOrder` has to supply a unit itself.
test('a line whose mark unit is gone stands in the first, also when there is no unit at all', () => {
  const lines = [{ ...goods(1), num: 2, omMark: { id: 'gone' } }];
  for (const markList of [[{ id: 'm1' }, { id: 'm2' }], undefined])
    expect(openOrder({ markList, omContractDetailList: lines }).units[0]![itemsKey]).toHaveLength(1);
});

// Only a blank discount becomes 100, giving 3 × 10 = 30; a 0 stays, as number or text, and makes
// the amount 0. The blank quantity of the first row is replaced by '10' below.
test.each([
  ['', '3', '', 100, 30],
  ['0', '3', '10', '0', 0],
  [0, '3', '10', 0, 0],
  [90, 0, '10', 90, 0],
])('discount %j and price %j with quantity %j are saved as %j and %j', (discount, price, num, percent, amount) => {
  const order = openOrder({});
  order.units[0]![itemsKey].push({ ...lineOf(goods(1), ''), discount, price, num: num || '10' });
  expect(orderRecord(order, '0').omContractDetailList[0]).toMatchObject({ price, discount: percent, amount });
});

// A quoted discount of 80 stays although the rebate is 95, and the line without a discount takes
// the 95. The quoted quantity of 5 isn't taken over, so `num` is blank.
test('lines taken from a quote name their quote line, and keep its price and discount', () => {
  const order = { ...openOrder({ quote: { id: 'q' } }) };
  order.units[0]![itemsKey].push(
    quotedLine({ ...goods(1), id: 'd1', price: 9, discount: 80, num: 5 }, '95'),
    quotedLine({ ...goods(2), id: 'd2', price: 8, num: 5 }, '95'),
  );
  const [first, second] = orderRecord(order, '0').omContractDetailList;
  expect(first).toMatchObject({ crmQuoteDetail: { id: 'd1' }, price: 9, discount: 80, num: '' });
  expect(second!.discount).toBe('95');
});

// The last column lists the positions of the units that stay. Without any marks that is the first
// alone; otherwise those with a text or a picture, here 1 and 3.
test.each([
  ['one, which may have marks later', [{}, {}], [0]],
  ['those with marks', [{}, { sideMark: 'HT' }, {}, { innerMarkImg: 'a.png,12,image/png,/files/a.png' }], [1, 3]],
])('the lines of an order go with its customer, and of its units stay %s', (_, marks, kept) => {
  const order = openOrder({});
  const units = marks.map((mark, i) => createUnit(itemsKey, { id: `m${i}`, ...mark }, [lineOf(goods(i), '')]));
  // A copy of the array, so that `units` still holds every unit for the comparison, even if
  // `dropLines` changes the array in place.
  order.units = [...units];
  dropLines(order);
  expect(order.units).toEqual(kept.map(at => ({ ...units[at], [itemsKey]: [] })));
});

test('the first unit without lines, then the first line without a quantity keeps an order from being saved', () => {
  const order = openOrder({});
  const line = { ...lineOf(goods(1), ''), num: 1 };
  order.units[0]![itemsKey].push(line);
  order.units.push(createUnit(itemsKey));
  expect(orderProblem(order)?.text).toBe('唛头2必须添加明细');
  order.units[1]![itemsKey].push({ ...line, num: '0' });
  expect(orderProblem(order)?.text).toBe('唛头2的CP1 积木1的数量不能为0 !!');
  order.units[1]![itemsKey][0]!.num = 0.5;
  expect(orderProblem(order)).toBeUndefined();
});
