/*
 * Checks how a receipt is opened, filled from orders, validated and turned into the record that is
 * saved. Most cases build plain orders with the helpers below, pass them through `openReceipt` or
 * `takeOrders`, and compare what `receiptRecord` or `receiptProblem` gives back. Others call the
 * line helpers directly, or compare two versions of one stored receipt.
 */
import { expect, test } from 'vitest';
import { ownContent } from '@/components/TalmUI/form/pageFormFooter/useFormRecord';
import { keepDictionary } from '@/utils/dictionary';
import { openReceipt, receiptProblem, receiptRecord, receiptVersion, takenIds, takeOrders } from './receipt';
import { expectedLine, itemsKey, storedLine, weightOf } from './receiptLines';

const product = {
  id: 'p',
  no: 'CP1',
  name: '积木',
  type: '0',
  packingCount: 12,
  weight: '250',
  weightUnit: '克',
  unitType: { name: '箱' },
};
/**
 * Of 10 ordered, 2 have been received, so 8 are left to take. `more` is spread last and replaces
 * any of these values.
 */
const ordered = (id: string, order: string, more = {}) => ({
  id,
  product,
  num: 10,
  fetchedNum: 2,
  price: 1.1,
  discountRate: 50,
  unit: '箱',
  type: '0',
  wmsPurchase: { id: order, no: `CG${order}` },
  ...more,
});
const order = (id: string, ...lines: ReturnType<typeof ordered>[]) => ({
  id,
  no: `CG${id}`,
  type: '0',
  settlementMode: '3',
  wmsPurchaseDetailList: lines,
  wmsSupplier: { id: 's', name: '大华', contactName: '李', phone: '138' },
});

const shelf = { warehouse: { id: 'w' } };

test('lines stand with those of their order, and are saved in one list that names it', () => {
  const receipt = openReceipt({});
  takeOrders(receipt, [order('1', ordered('a', '1')), order('2', ordered('b', '2', { product: undefined }))]);
  // The second call names order 1 again, so its line joins the batch that exists: the ids read a,
  // c, b instead of a, b, c.
  takeOrders(receipt, [order('1', ordered('c', '1', { num: 0.3, fetchedNum: 0.1 }))]);
  expect(takenIds(receipt)).toBe('a,c,b');
  Object.assign(receipt.batches[0]![itemsKey][0]!, { num: '4', realWeight: '260' });
  const { id, type, wmsPurchaseInBatchList: batches, wmsPurchaseInDetailList: lines } = receiptRecord(receipt);
  expect([id, type]).toEqual(['', '0']);
  expect(batches.map(({ batchNo, wmsPurchase }) => [batchNo, wmsPurchase.id])).toEqual([
    ['1', '1'],
    ['2', '2'],
  ]);
  expect(batches[0]).toMatchObject({ contacterName: '李', contacterPhone: '138', dealBy: { id: '', name: '' } });
  // The quantity of an untouched line is what is left of its order: 0.3 less 0.1 must give 0.2
  // without a floating point remainder, and 10 less 2 gives 8.
  expect(lines.map(({ purchaseId, num }) => [purchaseId, num])).toEqual([
    ['1', '4'],
    ['1', 0.2],
    ['2', 8],
  ]);
  // 4 pieces at 1.1 make 4.4, and at 50 percent 2.2. Weights apiece are in grams but sums in
  // kilograms: 4 times 250 is 1, and 4 times 260 is 1.04.
  expect(lines[0]).toMatchObject({ amount: 2.2, totalAmt: 4.4, weight: 250, weightSum: 1, realWeightSum: 1.04 });
  expect(lines[2]).toMatchObject({ product: { id: '', name: '', no: '', type: '' }, weightSum: 0 });
});

test('an order without lines is not received', () => {
  const receipt = openReceipt({});
  takeOrders(receipt, [order('1', ordered('a', '1')), order('2', ordered('b', '2'))]);
  // With the first batch emptied, order 2 moves up and is saved as batch 1.
  receipt.batches[0]![itemsKey] = [];
  expect(receiptRecord(receipt).wmsPurchaseInBatchList).toMatchObject([{ batchNo: '1', wmsPurchase: { id: '2' } }]);
});

test('what a stored receipt has taken itself stays open to it; it keeps its type', () => {
  // Of the 8 received, 3 are this line's own. Others have 5, which leaves 5 of 10 open.
  const line = storedLine({ ...ordered('x', '1'), num: 3, wmsPurchaseDetail: { num: 10, fetchedNum: 8 } });
  expect([line.wmsPurchaseDetail!.fetchedNum, line.surplusNum]).toEqual([5, 5]);
  expect(receiptRecord(openReceipt({ id: '9', type: '1' }))).toMatchObject({ id: '9', type: '1' });
});

test('goods that are counted by weight weigh what they count', () => {
  // Units of weight ignore the weight apiece: 3 斤 are 1.5 kg. For other units grams become
  // kilograms, rounded to four decimals.
  expect(weightOf({ unit: 'kg', num: 5 }, 250)).toBe(5);
  expect(weightOf({ unit: '斤', num: '3' }, null)).toBe(1.5);
  expect(weightOf({ unit: '箱', num: 0.33333 }, 1000)).toBe(0.3333);
});

// A stored weight of zero, as a number or as text, gives way to the 250 of the product; 300 is
// kept.
test.each([
  [300, 300],
  // It was saved while the units of weight were missing.
  [0, 250],
  ['0.0000', 250],
])('a stored line that weighs %s apiece is saved with %s', (weight, saved) => {
  const line = { ...ordered('x', '1'), num: 3, weight };
  const record = receiptRecord(openReceipt({ id: '9', wmsPurchaseInBatchList: [{ [itemsKey]: [line] }] }));
  expect(record.wmsPurchaseInDetailList[0]).toMatchObject({ weight: saved, weightSum: saved * 0.003 });
});

test('a stored receipt is the same when others have received more of its order, and when its units of weight have come', () => {
  const version = (fetchedNum: number) => {
    const line = { ...ordered('x', '1'), num: 3, wmsPurchaseDetail: { id: 'o', num: 10, fetchedNum } };
    const heavy = { ...line, product: { ...product, weightUnit: '2' } };
    return ownContent(receiptVersion({ id: '9', wmsPurchaseInBatchList: [{ [itemsKey]: [heavy] }] }));
  };
  // Has to be taken before the dictionary knows code 2, or the comparison would no longer cover
  // units that arrive later.
  const before = version(3);
  keepDictionary('weight', [{ text: '克', value: '2' }]);
  expect(version(7)).toBe(before);
});

test.each([{}, { realWeight: 0 }, { realWeight: '0.0000' }, { realWeight: '' }])(
  'a stored receipt whose goods nobody has weighed (%j) can be saved again',
  weighed => {
    // The 3 already received are the line's own, and the shelf is set, so only the missing weight
    // could raise a problem.
    const line = { ...ordered('x', '1'), num: 3, wmsPurchaseDetail: { num: 10, fetchedNum: 3 }, ...shelf, ...weighed };
    const receipt = openReceipt({ id: '9', wmsPurchaseInBatchList: [{ [itemsKey]: [line] }] });
    expect(receiptProblem(receipt)).toBeUndefined();
    expect(receiptRecord(receipt).wmsPurchaseInDetailList).toMatchObject([{ realWeight: 0, realWeightSum: 0 }]);
  },
);

// In 1.2 the first number is the batch and the second the line. The first row has no shelf either,
// yet expects the message about quantity, so quantity is checked first. An empty quantity is
// refused, while 0 passes.
test.each([
  [{ num: 8.1 }, '采购单号CG1下入库明细序号为1.2的进货数量大于剩余可进货量'],
  [{ ...shelf, num: '' }, '请输入采购单号CG1下入库明细序号为1.2的进货数量'],
  [{}, '请选择采购单号CG1下入库明细序号为1.2的仓位'],
  [{ ...shelf, realWeight: -1 }, '采购单号CG1下入库明细序号为1.2的实际单重(g)不能小于0'],
  [{ ...shelf, num: 0 }, undefined],
])('a second line with %j: %s', (line, text) => {
  const receipt = openReceipt({});
  expect(receiptProblem(receipt)?.text).toBe('必须添加明细');
  takeOrders(receipt, [order('1', ordered('a', '1'))]);
  // The first line gets a shelf so that the problem found is that of the second.
  Object.assign(receipt.batches[0]![itemsKey][0]!, shelf);
  receipt.batches[0]![itemsKey].push({ ...expectedLine(ordered('b', '1')), ...line });
  expect(receiptProblem(receipt)?.text).toBe(text);
});
