/*
 * Checks reading by name and path, the test for blanks, deep copies, debouncing and the content by
 * which two states are compared. The first two tables set the readers apart: where a path runs on
 * past a plain value, `getFieldValue` gives the empty text and `getObjValue` gives that value.
 */
import { expect, test, vi } from 'vitest';
import { contentOf, debounce, deepCopy, getFieldValue, getObjValue, isBlank, ownValue } from './records';

// A single name gives back a stored null as it is, while a dotted path that ends in null or in
// nothing gives the empty text.
test.each([
  [{ a: null }, 'a', null],
  [{ a: null }, 'a.b', ''],
  [{ a: 0 }, 'a', 0],
  [{ a: { b: false } }, 'a.b', false],
  [{ a: 'text' }, 'a.length', ''],
  [{}, 'constructor', ''],
  [undefined, 'a', ''],
  [['x'], 0, 'x'],
])('the field of %j named %s is %j', (record, name, value) => {
  expect(getFieldValue(record, name)).toBe(value);
});

test.each([
  [{ a: 'x' }, 'a.b', 'x'],
  [{ a: { b: 0 } }, 'a.b', 0],
  [{ a: NaN }, 'a', ''],
  [{ a: null }, 'a.b', ''],
  [{ a: 1 }, '', ''],
])('the path in %j named %s leads to %j', (record, path, value) => {
  expect(getObjValue(record, path)).toBe(value);
});

test('words for an unset value are blank, 0 and false are not', () => {
  expect([undefined, null, '', 'null', 'undefined'].every(isBlank)).toBe(true);
  expect([0, false, [], 'x'].some(isBlank)).toBe(false);
});

test('a deep copy shares nothing', () => {
  const source = { list: [{ a: 1 }], none: null };
  const copy = deepCopy(source);
  copy.list[0]!.a = 2;
  expect(source).toEqual({ list: [{ a: 1 }], none: null });
});

test('a burst of calls runs once, with the last arguments', () => {
  vi.useFakeTimers();
  const run = vi.fn();
  const late = debounce(run, 300);
  late('a');
  vi.advanceTimersByTime(299);
  // The first timer is due at 300. This call at 299 cancels it and starts one that is due at 599,
  // which the next advance just reaches.
  late('b');
  vi.advanceTimersByTime(300);
  expect(run.mock.calls).toEqual([['b']]);
  vi.useRealTimers();
});

test('who folds a part of a form, or hides a field, has changed nothing in it', () => {
  // `isOpen` also decides `isHidden`, so the first comparison differs in both of these and the
  // second in `value` alone.
  const area = (isOpen: boolean, value = '东') => ({ isOpen, fields: [{ name: 'name', value, isHidden: !isOpen }] });
  expect(contentOf(area(false))).toBe(contentOf(area(true)));
  expect(contentOf(area(true, '西'))).not.toBe(contentOf(area(true)));
});

const car = {
  wmsSupplierList: [{ id: 's', name: '海纳', phone: '13800000000' }],
  assistProductList: [{ id: 'a', name: '彩盒', salePrice: 1.5, composeNum: 2 }],
};
test.each<[string, 'as they were' | 'changed', (goods: typeof car) => void]>([
  ['a supplier has another phone', 'as they were', ({ wmsSupplierList: [one] }) => (one!.phone = '13900000000')],
  ['a spare part is dearer', 'as they were', ({ assistProductList: [part] }) => (part!.salePrice = 2)],
  [
    'another supplier has them, too',
    'changed',
    goods => goods.wmsSupplierList.push({ ...car.wmsSupplierList[0]!, id: 't' }),
  ],
  ['another spare part is in the box', 'changed', ({ assistProductList: [part] }) => (part!.id = 'b')],
  ['more spare parts are in the box', 'changed', ({ assistProductList: [part] }) => (part!.composeNum = 3)],
])('where %s, goods are %s', (_, told, act) => {
  // A new copy for each row, since `act` changes the goods in place and `car` is what every row is
  // compared with.
  const goods = deepCopy(car);
  act(goods);
  expect(contentOf(goods, ownValue) === contentOf(car, ownValue) ? 'as they were' : 'changed').toBe(told);
});
