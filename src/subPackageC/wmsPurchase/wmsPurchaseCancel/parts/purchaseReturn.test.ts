/*
 * Checks how goods go back to a supplier: a batch of receipt lines is taken into a return, limits
 * are worked out for its main lines and spare parts, and the record to save is read off the form.
 * Most tests open a form with openReturn, change it in place and compare what is left. The
 * recurring rule is that a line may take what its receipt still has open plus what this return
 * took itself. An openNum of '' means that no limit is known, whereas 0 is a limit.
 */
import { expect, test } from 'vitest';
import { ownContent } from '@/components/TalmUI/form/pageFormFooter/useFormRecord';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { keepDictionary } from '@/utils/dictionary';
import {
  addLots,
  lotsWanted,
  changeSupplier,
  openReturn,
  removedLines,
  returnProblem,
  returnRecord,
  returnVersion,
  takeBatch,
  hasParts,
} from './purchaseReturn';
import { stockLine } from './returnSources';

/**
 * composeNum tells how many of the part go with one product; '' leaves it unknown.
 */
const part = (id: string, composeNum: number | '') => ({ id, composeNum });
/**
 * 10 came and 4 are gone, so 6 are open. The amount of 99 does not follow from the price, so a
 * test that expects 6 shows that the sum is worked out anew.
 */
const received = (id: string, more = {}) => ({
  id,
  num: 10,
  fetchedNum: 4,
  price: 2,
  discountRate: 50,
  amount: 99,
  wmsStock: { id: `lot-${id}`, num: 7 },
  product: {
    id: `p-${id}`,
    name: '小车',
    packingCount: 12,
    unitType: { name: '箱' },
    assistProductList: [] as ReturnType<typeof part>[],
  },
  ...more,
});
/**
 * more replaces whole fields, so the product is rebuilt with its other values instead of passing
 * the parts alone.
 */
const withParts = (id: string, ...parts: ReturnType<typeof part>[]) =>
  received(id, { product: { ...received(id).product, assistProductList: parts } });
const batch = (id: string, ...lines: ReturnType<typeof received>[]) => ({
  id,
  batchNo: `JH${id}-1`,
  wmsPurchaseInDetailList: lines,
});
const lot = (id: string, product: string) => ({
  id,
  product: { id: product, price: 2, salePrice: 3, unitType: { name: '个' } },
});

// 6 pieces at 2 make 12, and a discount rate of 50 leaves 6 to pay and 6 as rebate.
test('a batch goes back with what is left of it, and each time anew', () => {
  const form = openReturn({});
  takeBatch(form, batch('1', received('a'), received('b')));
  expect(form.main[0]).toMatchObject({ num: 6, openNum: 6, packingCount: 12 });
  expect(returnRecord(form)).toMatchObject({
    id: '',
    type: '0',
    isUpdateIn: '0',
    isAssist: '1',
    wmsPurchaseInBatch: { id: '1' },
    wmsPurchaseCancelDetailList: [{ id: '', amount: 6, totalAmt: 12, discountAmt: 6, unitType: '箱' }, { num: 6 }],
  });
  const [first] = form.main.splice(0, 1);
  // The deleted line is edited after its removal, yet removedLines must still offer it with 6: it
  // goes back in as it came from the batch, not as it was last typed.
  Object.assign(first!, { num: '1' });
  expect(removedLines(form)).toMatchObject([{ id: 'a', num: 6 }]);
  // Another batch starts afresh, so nothing of the first is offered any more.
  takeBatch(form, batch('2', received('c')));
  expect(removedLines(form)).toEqual([]);
});

const own = (num: number) => ({ num, wmsPurchaseInDetail: received('a') });
// Both rows say that the return itself took 3 of receipt line a, once through numMap and once as 1
// + 2 over its lines. Added to the 6 still open that makes 9, while b, of which it took nothing,
// stays at 6.
test.each([
  ['as the server tells it', { numMap: { a: 3 } }],
  ['as its lines tell it', { wmsPurchaseCancelDetailList: [own(1), own(2)] }],
])('a stored return that takes its batch again gets back what it has taken itself, %s', (_, stored) => {
  const form = openReturn({ id: 'r', ...stored });
  takeBatch(form, batch('1', received('a'), received('b')));
  expect(form.main).toMatchObject([
    { num: 9, openNum: 9 },
    { num: 6, openNum: 6 },
  ]);
});

test('where the server tells no numbers, a line may grow by what is left beside its sisters, and parts go with all of them', () => {
  const spare = { num: 4, isAssist: '1', product: { composeNum: 2 }, wmsPurchaseInDetail: received('a') };
  const form = openReturn({
    id: 'r',
    wmsPurchaseCancelDetailList: [own(1), own(2)],
    wmsPurchaseCancelAssistDetailList: [spare],
  });
  // 6 are open. The first line may keep its 1 and grow to 7, the second keep its 2 and grow to 8.
  // Parts go by both lines together: (6 + 3) × 2 = 18.
  expect([...form.main, ...form.parts].map(({ openNum }) => openNum)).toEqual([7, 8, 18]);
});

// A price or discount rate of 0 is a real value and must not fall back to a default; only an
// emptied discount becomes 100. The unit saved is the product's 箱, not the stock's 只.
test.each([
  ['free goods', { price: 0 }, { amount: 0, discountRate: 50 }],
  ['goods that cost nothing by their discount', { discountRate: 0 }, { amount: 0, totalAmt: 12, discountRate: 0 }],
  ['an emptied discount, which is none', { discountRate: '' }, { amount: 12, discountRate: 100 }],
  ['goods that the stock counts in pieces', { stockUnit: { name: '只' } }, { num: 6, unitType: '箱' }],
])('%s go back as they stand there', (_, line, saved) => {
  const form = openReturn({});
  takeBatch(form, batch('1', received('a', line)));
  expect(returnRecord(form).wmsPurchaseCancelDetailList).toMatchObject([saved]);
});

test('another supplier unties the batch, whatever is ticked; free stock stays', () => {
  const form = openReturn({});
  // Free stock comes from no receipt, so it has no limit; a material's code is shown as the
  // product number.
  form.main.push(stockLine({ id: 's', unit: { name: 'kg' }, material: { id: 'm', code: 'YL1' } }));
  changeSupplier(form, { id: '2', contactName: '李', phone: '138' });
  expect(form.main).toMatchObject([{ price: 0, openNum: '', unitType: { name: 'kg' }, product: { no: 'YL1' } }]);
  takeBatch(form, batch('1', received('a')));
  // Unticks the spare parts; the change of supplier below must set isAssist back to '1' along with
  // the batch.
  fieldsByName(form.more).isAssist.value = [];
  expect(hasParts(form)).toBe(false);
  changeSupplier(form, {});
  expect(returnRecord(form)).toMatchObject({
    contacter: '',
    wmsPurchaseInBatch: { id: '' },
    isAssist: '1',
    wmsPurchaseCancelDetailList: [],
  });
  expect(fieldsByName(form.head)['wmsPurchaseInBatch.batchNo'].value).toBe('');
});

test('spare parts follow the receipt line under which they were chosen, at the price that we pay', () => {
  const form = openReturn({});
  expect(lotsWanted(form)).toBe('请先取单');
  takeBatch(form, batch('1', received('a')));
  // lotsWanted gives either a message or the query for a picker, so callers have to tell a string
  // from an object.
  expect(lotsWanted(form)).toBe('当前进货明细关联成品不存在辅助商品！');
  takeBatch(form, batch('1', withParts('a', part('x', 2), part('y', '')), withParts('b', part('x', 3))));
  const choose = (id: string, product: string, parentId: string) => ({ lot: lot(id, product), leaf: { parentId } });
  // Four choices leave three parts, because the parent 'gone' matches no receipt line. Limits are
  // 6 × 2 = 12 and 6 × 3 = 18, and '' where composeNum is unknown. The price is the lot's 2, not
  // its sale price of 3.
  addLots(form, [choose('1', 'x', 'a'), choose('1', 'x', 'b'), choose('2', 'y', 'a'), choose('3', 'x', 'gone')]);
  expect(form.parts.map(({ openNum, price }) => [openNum, price])).toEqual([
    [12, 2],
    [18, 2],
    ['', 2],
  ]);
  // The same lot may serve two receipt lines, so used is kept for each line, and x appears twice
  // among the products.
  expect(lotsWanted(form)).toEqual({
    incDetailIds: 'a,b',
    wmsPurchaseInId: '1',
    billId: '',
    assistProductIds: 'x,y,x',
    used: { a: ['1', '2'], b: ['1'] },
  });
});

test('a stored return may take again what it has taken itself, and keeps its type', () => {
  const product = { id: 'p', assistProductList: [part('x', 2)] };
  const wmsPurchaseInDetail = { id: 'r', num: 10, fetchedNum: 8, product };
  const form = openReturn({
    id: '9',
    type: '1',
    wmsPurchaseInBatch: { id: 'b', batchNo: 'JH1-1' },
    numMap: { r: 6 },
    isAssist: '1',
    wmsPurchaseCancelDetailList: [{ id: 'l', num: 6, unitType: '箱', product: { id: 'p' }, wmsPurchaseInDetail }],
    wmsPurchaseCancelAssistDetailList: [
      { id: 'm', num: 3, isAssist: '1', product: { id: 'x', composeNum: 2 }, wmsPurchaseInDetail },
    ],
  });
  // 10 - 8 = 2 are open and numMap gives back 6, which makes 8; with 2 parts to a product the part
  // may reach 16.
  expect([...form.main, ...form.parts].map(({ openNum }) => openNum)).toEqual([8, 16]);
  expect(returnRecord(form)).toMatchObject({ id: '9', type: '1', wmsPurchaseCancelDetailList: [{ unitType: '箱' }] });
  expect(lotsWanted(form)).toMatchObject({ incDetailIds: 'r', assistProductIds: 'x' });
  // Lines that were stored with the return count as taken too, so they can be put back after
  // deletion.
  form.main = [];
  expect(removedLines(form).map(({ id }) => id)).toEqual(['l']);
});

// The stored name must serve while the id is unchanged, since the dictionary no longer knows 7. A
// new id takes its name from the dictionary, and a cleared one leaves both blank.
test.each([
  ['who has left the list', '7', '李'],
  ['who took his place', '8', '王'],
  ['who was taken out', '', ''],
])('a stored return names its purchaser, %s', (_, id, name) => {
  keepDictionary('purchaserList', [{ text: '王', value: '8' }]);
  const form = openReturn({ id: '9', dealBy: { id: '7', name: '李' } });
  fieldsByName(form.more)['dealBy.id'].value = id;
  expect(returnRecord(form).dealBy).toEqual({ id, name });
});

// assistNum belongs to the linked order and receipt lines and can change without this return being
// edited, so it must not make the version differ.
test('a stored return is the same when others have sent back what was bought with its goods', () => {
  const version = (assistNum: number) => {
    const from = { wmsPurchaseDetail: { id: 'o', assistNum }, wmsPurchaseInDetail: { id: 'r', num: 10, assistNum } };
    return ownContent(returnVersion({ id: '9', wmsPurchaseCancelDetailList: [{ id: 'l', num: 6, ...from }] }));
  };
  expect(version(4)).toBe(version(0));
});

// 10 - 0 + 4 would be 14, so the limit is capped at the 10 that were received.
test('a stored return that its receipt line does not count yet may take back no more than came', () => {
  const wmsPurchaseInDetail = { id: 'r', num: 10, fetchedNum: 0 };
  const form = openReturn({
    wmsPurchaseInBatch: { id: 'b' },
    numMap: { r: 4 },
    wmsPurchaseCancelDetailList: [{ num: 4, wmsPurchaseInDetail }],
  });
  expect(form.main[0]!.openNum).toBe(10);
});

// The first line stays sound, so the message has to come from the second. With 6 open even 6.1 is
// too much, and 99 passes once openNum is ''.
test.each([
  [{ num: '' }, '主商品  小车的退货数量不能小于等于0'],
  [{ num: 6.1 }, '主商品  小车的退货数量不能大于可退货数量'],
  [{ openNum: 0 }, '主商品  小车的退货数量不能大于可退货数量'],
  [{ num: 99, openNum: '' }, undefined],
])('a second line with %j: %s', (line, text) => {
  const form = openReturn({});
  takeBatch(form, batch('1', received('a'), received('b')));
  Object.assign(form.main[1]!, line);
  expect(returnProblem(form)?.text).toBe(text);
});
