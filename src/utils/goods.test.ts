/*
 * Checks how rows of different shapes are read as goods: their unit, amount, quantity, weight,
 * price field and marks. Most tests pass plain records to the functions; those on weights and
 * versions first put a dictionary into the cache, which the lookups behind `inGrams` and `goodsOf`
 * read.
 */
import { expect, test } from 'vitest';
import { cache } from './cache';
import { amountOf, goodsOf, inGrams, packingText, priceField, quantityText, unitOf, volumeText } from './goods';

const toy = { id: '1', no: 'A1', name: '小熊', packingCount: 24, cubicNum: 0.05, unitType: { id: '1', name: '箱' } };

test('an amount has no binary rest, and nothing typed is 0', () => {
  expect(amountOf({ num: '60', price: 201.552 }, 100)).toBe(12093.12);
  expect(amountOf({ num: '', price: 2.5 }, 100)).toBe(0);
  expect(amountOf({ num: 3 }, '')).toBe(0);
  // A discount of 0, as number or text, makes the goods free, while an empty or absent one counts
  // as 100 per cent: 3 × 2 stays 6.
  expect([0, '0', '', undefined].map(percent => amountOf({ num: 3, price: 2 }, percent))).toEqual([0, 0, 6, 6]);
});

test('quantities add up by unit, whether it comes as a record, a text or with the goods', () => {
  const lines = [
    { num: '4', product: toy },
    { num: 5, unitType: '个', product: { ...toy, packingCount: 1 } },
    { num: '0.1', unitType: { name: '箱' }, product: toy },
    { num: '', unitType: '套' },
  ];
  // The first and third lines share a unit: 4 + 0.1 boxes, and 96 + 2.4 pieces at 24 a box. The
  // line without a quantity is left out, so its unit doesn't show.
  expect(quantityText(lines)).toBe('4.1箱(98.4只), 5个');
  expect(quantityText([])).toBe(0);
  // Without goods the row stands for them itself; it has no packing count, so no pieces are named.
  expect(quantityText([{ num: 10, unitType: '箱' }])).toBe('10箱');
  // 4, 5 and 0.1 times 0.05 give 0.2 + 0.25 + 0.005.
  expect(volumeText(lines)).toBe('0.455m³');
  expect(lines.map(packingText)).toEqual(['箱(96)只', '个', '箱(2.4)只', '套']);
});

const [box, piece] = [{ name: '箱' }, { name: '只' }];
const inBoxes = { id: '1', unitType: box, stockUnit: piece };

// The order of the sources decides: the line's own unit, then that of the stock row it holds, then
// that of its goods, and `stockUnit` last. An empty name counts as no unit, so the search goes on.
test.each([
  ['goods, which the stock counts in pieces', inBoxes, '箱'],
  ['a line that names its goods alone', { product: inBoxes, stockUnit: piece }, '箱'],
  ['a line that has a unit', { unitType: '套', stockUnit: piece, product: inBoxes }, '套'],
  [
    'a line of a purchase return',
    { unitType: box, stockUnit: piece, wmsStock: { unit: piece }, product: inBoxes },
    '箱',
  ],
  ['a row of the stock', { unit: piece, product: inBoxes }, '只'],
  ['a line that counts such a row', { wmsStock: { unit: piece }, product: inBoxes }, '只'],
  ['goods with an empty unit', { unitType: { id: '', name: '' }, stockUnit: piece }, '只'],
])('%s: its unit', (_, row, unit) => expect(unitOf(row)).toBe(unit));

test('a weight counts in its unit, a code or a text; without one it is in kilograms', () => {
  cache.put('weight', [
    { value: '1', text: '克' },
    { value: '2', text: '公斤' },
  ]);
  const weights = [
    ['800', '1'],
    ['0.8', '2'],
    [0.8, 'kg'],
    ['0.8', ''],
    [undefined, '1'],
    ['800', '9'],
  ] as const;
  // "kg" is no code in the dictionary and is read as the unit itself. The unknown code 9 gives 0
  // and not a guess in kilograms.
  expect(weights.map(([weight, unit]) => inGrams(weight, unit))).toEqual([800, 800, 800, 800, 0, 0]);
});

test('the price of a whole box counts for boxes alone, also when it is 0', () => {
  const line = { unitType: '箱', packingCount: 24, price: 2.5 };
  const lines = [
    { priceTwo: 0 },
    { priceTwo: '' },
    {},
    { priceTwo: 60, unitType: '只' },
    { priceTwo: 60, packingCount: 0 },
  ];
  // An empty or absent `priceTwo` falls back to `price`, and so does a line in another unit or
  // without a packing count.
  expect(lines.map(more => priceField({ ...line, ...more }))).toEqual(['priceTwo', 'price', 'price', 'price', 'price']);
});

const car = {
  id: '1',
  no: 'CP1',
  name: '越野车',
  printedVersion: '1',
  unitType: { name: '箱' },
  productImg: 'a.png;b.png',
};

// Stands before the test that keeps `printed_version`: with that dictionary in the cache, the code
// 1 would read 英文版.
test('a customer, who has no dictionary, reads no code of a version', () => {
  expect(goodsOf(car).chips).toEqual([]);
});

// A product with an empty id and no name or number is passed over for the material, yet the row's
// own unit wins over the material's. In the report line, the number of the product wins over the
// row's.
test.each([
  ['a product with its version as a code', car, ['CP1', 'a.png', '箱', '英文版']],
  ['a picker row with texts', { ...car, product: car, unitType: '只' }, ['CP1', 'a.png', '只', '英文版']],
  [
    'a stock row of material',
    {
      id: '9',
      unit: { name: '公斤' },
      product: { id: '' },
      material: { id: '2', code: 'YL1', unitType: { name: '包' } },
    },
    ['YL1', '', '公斤'],
  ],
  ['a line of a report, which has a number, too', { no: 'XH1', product: { no: 'CP1', name: '' } }, ['CP1', '', '']],
])('reads %s', (_, row, expected) => {
  cache.put('printed_version', [{ value: '1', text: '英文版' }]);
  const { no, picture, unit, chips } = goodsOf(row);
  expect([no, picture, unit, ...chips]).toEqual(expected);
});
