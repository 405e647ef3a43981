/*
 * Checks how a delivery takes in orders and lots, what it reports as wrong and what it saves. The
 * builders at the top make replies in the shape that openDelivery and deliverOrders read, with no
 * server or mock behind them. Each test opens its own delivery, and the functions change it in
 * place, so the steps within a test depend on their order. Tests often edit lines directly, as a
 * form would, and then look at the lines, the problem or the record.
 */
import { expect, test } from 'vitest';
import {
  addLots,
  deliveryProblem,
  deliveryRecord,
  forgetOrders,
  lotsInUse,
  openDelivery,
  deliverOrders,
} from './delivery';
import { itemsKey } from './deliveryRules';

/**
 * The shelf is named after the lot, so a line's warehouse shows which lot it was taken from: lot
 * 'a' lies on 'shelf-a'.
 */
const lot = (id: string, num = 50) => ({
  id,
  num,
  billNum: num,
  isRelaNegative: '0',
  product: { id: 'p' },
  warehouse: { id: `shelf-${id}`, parentId: 'area', rootParent: { id: 'w' } },
});
/**
 * By default 0.3 − 0.1 leaves 0.2 open. Plain subtraction in JavaScript gives 0.19999999999999998,
 * so these numbers also show that the decimals are handled exactly.
 */
const ordered = (id: string, order: string, num = 0.3, fetchedNum = 0.1) => ({
  id,
  omContractDetailId: id,
  omContractId: order,
  omContractNo: order,
  num,
  fetchedNum,
  price: 10,
  discount: 90,
  product: { id: 'p', no: 'CP1', name: '小车', packingCount: 24 },
});
/** What the server prepares for lines of one order. */
function prepared(id: string, ...lines: ReturnType<typeof ordered>[]) {
  // The spread would bring along the ordered quantity; num is cleared after it, so that the line
  // opens with a blank one.
  const delivered = lines.map(line => ({ ...line, omContractDetail: line, wmsStock: lot('a'), num: undefined }));
  const batch = { omContract: { id, no: id }, deliverDate: '2027-01-05 00:00:00', omOrderDetailList: delivered };
  return { id, omContractDetailList: lines, omOrderBatchList: [batch] };
}
/**
 * Every order in a reply shares the one lot 'a' of 50.
 */
const taken = (...omContractList: ReturnType<typeof prepared>[]) => ({ allStockList: [lot('a')], omContractList });

// The second reply brings l2 for an order that is already held, so it joins the first batch and
// the counts are 2 and 1.
test('lines join the batch of their order, and offer what is still open of it', () => {
  const delivery = openDelivery({});
  deliverOrders(delivery, taken(prepared('o1', ordered('l1', 'o1')), prepared('o2', ordered('l3', 'o2'))));
  deliverOrders(delivery, taken(prepared('o1', ordered('l2', 'o1'))));
  expect(delivery.batches.map(batch => batch[itemsKey].length)).toEqual([2, 1]);
  expect(delivery.batches[0]![itemsKey][1]).toMatchObject({ num: '', openNum: 0.2, omContractDetail: { num: 0.3 } });
  // Lines of the latest reply are put before those already held.
  expect(delivery.orders.o1!.map(({ id }) => id)).toEqual(['l2', 'l1']);
});

// The order line has 40 − 10 = 30 open. With 12 taken, 18 are left: the lot of 5 gives 5, the lot
// of 50 the remaining 13. A new delivery with nothing entered suggests nothing, while one with an
// id counts as begun and offers 5 and 25. Once all 30 are taken, the new lines stay blank.
test.each([
  ['', '', ['', '']],
  ['', '12', [5, 13]],
  ['7', '', [5, 25]],
  ['7', '30', ['', '']],
])('of delivery %j with %j of 30 boxes from one lot, further lots of 5 and 50 start with %j', (id, num, rest) => {
  // The parent is the order's id and the id that of its line; addLots needs both to find where a
  // lot belongs.
  const leaf = { id: 'l1', name: '', parentId: 'o1' };
  const delivery = { ...openDelivery({}), id };
  deliverOrders(delivery, taken(prepared('o1', ordered('l1', 'o1', 40, 10))));
  const lines = delivery.batches[0]![itemsKey];
  lines[0]!.num = num;
  // No earlier reply has brought the first of them.
  addLots(delivery, [
    { lot: lot('b', 5), leaf },
    { lot: lot('c'), leaf },
    { lot: lot('c'), leaf: { ...leaf, parentId: 'gone' } },
  ]);
  expect(lines[1]).toMatchObject({ id: 'l1', wmsWarehouse: { id: 'shelf-b' } });
  // Just two lines are added: the third lot names an order that the delivery doesn't hold, and is
  // passed over.
  expect(lines.slice(1).map(line => line.num)).toEqual(rest);
});

test('goods that have come since an order was taken go with each line on their lot', () => {
  const delivery = openDelivery({});
  deliverOrders(delivery, taken(prepared('o1', ordered('l1', 'o1', 90, 0), ordered('l2', 'o1', 90, 0))));
  const lines = delivery.batches[0]![itemsKey];
  // Only the delivery's line goes. The order line stays in delivery.orders, so a lot can still be
  // added for it.
  lines.pop();
  // The lot comes without its warehouse or isRelaNegative; both have to be filled in from what the
  // order's reply told of lot 'a'.
  addLots(delivery, [{ lot: { id: 'a', num: 70, billNum: 70 }, leaf: { id: 'l2', name: '', parentId: 'o1' } }]);
  expect(lines[1]).toMatchObject({ wmsStock: { billNum: 70, isRelaNegative: '0' }, wmsWarehouse: { id: 'shelf-a' } });
  for (const line of lines) line.num = 35;
  expect(deliveryProblem(delivery)).toBeUndefined();
  // Two lines of 35 use up exactly the 70 in the lot; 35 + 36 = 71 is one too many.
  lines[1]!.num = 36;
  expect(deliveryProblem(delivery)?.text).toContain('销货总数量大于库存数量');
});

// The stored line takes 10 from a lot whose billNum is 10. Neither 0 nor a missing billNum is
// greater than that, so the line keeps its 10 and still passes.
test.each([
  ['counts them as gone', { num: 0, billNum: 0 }],
  ['does not say how many it may take', { num: 0 }],
])('a stored line keeps its goods when its lot is chosen again from a list that %s', (_, left) => {
  const line = ordered('l1', 'o1', 20, 0);
  const delivered = { ...line, num: 10, omContractDetail: line, wmsStock: lot('a', 10) };
  const batch = { omContract: { id: 'o1' }, omOrderDetailList: [delivered] };
  const sources = { allStockList: [lot('a', 0)], omContractList: [{ id: 'o1', omContractDetailList: [line] }] };
  const delivery = openDelivery({ id: 'd', omOrderBatchList: [batch as object], ...sources });
  addLots(delivery, [{ lot: { id: 'a', ...left }, leaf: { id: 'l1', name: '', parentId: 'o1' } }]);
  // Choosing the lot added a further line with a blank quantity, which would be reported itself.
  delivery.batches[0]![itemsKey].pop();
  expect(deliveryProblem(delivery)).toBeUndefined();
});

test('an order whose lines were all deleted makes way for another one, and keeps its place for its own', () => {
  const delivery = openDelivery({});
  const take = (order: string) => deliverOrders(delivery, taken(prepared(order, ordered(`of-${order}`, order))));
  const orders = () => delivery.batches.map(({ omContract }) => omContract!.id);
  take('o1');
  delivery.batches[0]!.deliverAddr = '二号门';
  delivery.batches[0]![itemsKey].pop();
  // The same order comes again and finds its emptied batch, so the address entered there survives.
  take('o1');
  expect(delivery.batches).toMatchObject([{ deliverAddr: '二号门', [itemsKey]: [{ id: 'of-o1' }] }]);
  delivery.batches[0]![itemsKey].pop();
  // An empty reply leaves the only batch in place, though it has no lines. It goes only when a
  // second batch stands beside it, and its order lines go with it.
  deliverOrders(delivery, {});
  expect(orders()).toEqual(['o1']);
  take('o2');
  expect(orders()).toEqual(['o2']);
  expect(Object.keys(delivery.orders)).toEqual(['o2']);
});

test('a line that no lot served before gets the one that is chosen for it', () => {
  const delivery = openDelivery({});
  deliverOrders(delivery, taken(prepared('o1', ordered('l1', 'o1', 40, 10))));
  const lines = delivery.batches[0]![itemsKey];
  // Makes the line one that still waits for a lot. The chosen lot must then fill it and keep the 3
  // entered, not add a second line.
  Object.assign(lines[0]!, { num: '3', wmsStock: undefined, wmsWarehouse: undefined });
  addLots(delivery, [{ lot: lot('b'), leaf: { id: 'l1', name: '', parentId: 'o1' } }]);
  expect(lines).toMatchObject([{ num: '3', wmsStock: { id: 'b' }, wmsWarehouse: { id: 'shelf-b' } }]);
});

test('the lots in use are told with what all lines take from them', () => {
  const delivery = openDelivery({});
  expect(lotsInUse(delivery)).toEqual([]);
  deliverOrders(delivery, taken(prepared('o1', ordered('l1', 'o1'), ordered('l2', 'o1'))));
  // Two lines on one lot give one entry, and a sum of nothing is shown as blank, not as 0.
  expect(lotsInUse(delivery)).toEqual([{ id: 'a', num: '' }]);
  delivery.batches[0]![itemsKey].forEach((line: object) => Object.assign(line, { num: '0.1' }));
  expect(lotsInUse(delivery)).toEqual([{ id: 'a', num: 0.2 }]);
});

/**
 * Both batches take 0.2 from the same lot, which is all that is open of each order line. Batches
 * and orders come from the same replies, so they agree.
 */
const stored = () => {
  const { omContractList, allStockList } = taken(
    prepared('o1', ordered('l1', 'o1')),
    prepared('o2', ordered('l2', 'o2')),
  );
  const omOrderBatchList = omContractList.map(({ omOrderBatchList: [batch] }) => ({
    ...batch!,
    settlementMode: '2',
    omOrderDetailList: batch!.omOrderDetailList.map(line => ({ ...line, num: 0.2 })),
  }));
  const head = { id: '9', no: 'XH9', type: '1', dealDate: '2026-12-31 10:00:00', customer: { id: 'c', name: '海天' } };
  const people = { contacterId: 'gone', contacter: '陈静', contacterPhone: '138' };
  return { ...head, ...people, omOrderBatchList, omContractList, allStockList };
};

test('a stored delivery is saved as what it was, and comes back whole with 重置', () => {
  const source = stored();
  const delivery = openDelivery(source);
  // Taken before anything is edited, as it is compared below with a second opening of the same
  // source.
  const record = deliveryRecord(delivery);
  expect(record).toMatchObject({ id: '9', no: 'XH9', type: '1', dealDate: '2026-12-31', contacter: '陈静' });
  expect(record.omOrderBatchList.map(({ batchNo }) => batchNo)).toEqual([1, 2]);
  // 0.2 × 10 at 90 per cent is 1.8, and 0.2 × 24 makes 4.8 in boxNumber.
  expect(record.omOrderDetailList).toMatchObject([
    {
      omContractId: 'o1',
      num: 0.2,
      amount: 1.8,
      boxNumber: 4.8,
      wmsStock: { id: 'a', billNum: 50 },
      omContractDetail: { id: 'l1', fetchedNum: 0.2, omContract: { id: 'o1' } },
    },
    { omContractId: 'o2' },
  ]);

  // These edits must not reach the source, or the second opening would differ. This holds because
  // opening copies the batches and their lines.
  delivery.batches[0]![itemsKey][0]!.num = 9;
  delivery.batches.pop();
  // Removing a batch leaves its order lines behind until this is called.
  forgetOrders(delivery);
  expect(Object.keys(delivery.orders)).toEqual(['o1']);
  const again = openDelivery(source);
  expect(deliveryRecord(again)).toEqual(record);
  expect(Object.keys(again.orders)).toEqual(['o1', 'o2']);
});

// The full price is 0.2 × 10 = 2. A discount of 0 is a value and makes the line free; only a blank
// one gives way to discountRate, and with neither the whole price is paid.
test.each([
  [{ discount: 0 }, 0, 0],
  [{ discount: '0', discountRate: 100 }, '0', 0],
  [{ discount: '', discountRate: 90 }, 90, 1.8],
  [{ discount: '' }, 100, 2],
  [{ price: 0 }, 90, 0],
])('of a line with %j, %j per cent are paid, which is %d', (terms, discount, amount) => {
  const delivery = openDelivery(stored());
  Object.assign(delivery.batches[0]![itemsKey][0]!, terms);
  expect(deliveryRecord(delivery).omOrderDetailList[0]).toMatchObject({ discount, amount });
});

// A blank counts as not filled in, '0.0' as not above zero. With 60 the two lines take 60.2 from a
// lot of 50, and the first line is named because lines are checked in order.
test.each([
  ['', '订单号o2，序号为2.1的明细请填写出库数量'],
  ['0.0', '订单号o2，序号为2.1的明细请输入大于零的出库数量'],
  ['0.3', '订单号o2，序号为2.1的明细所对应的订单剩余件数为0.2，小于当前交易数量'],
  ['60', '订单号o1，序号为1.1的明细销货总数量大于库存数量 , 该库存在订单o1、o2中使用'],
  ['0.2', undefined],
])('a quantity of %j in the second batch: %s', (num, text) => {
  const delivery = openDelivery(stored());
  delivery.batches[1]![itemsKey][0]!.num = num;
  expect(deliveryProblem(delivery)?.text).toBe(text);
});

// An emptied batch is reported by its order number, since it has no line to point at.
test('a batch without lines, or none at all, is not saved', () => {
  const delivery = openDelivery(stored());
  delivery.batches[0]![itemsKey].pop();
  expect(deliveryProblem(delivery)?.text).toBe('订单号o1的出库明细不能为空');
  expect(deliveryProblem(openDelivery({}))?.text).toBe('请先取单');
});
