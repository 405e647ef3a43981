/*
 * Checks how the goods of a carry order are priced and saved, running the real functions without
 * mocks. One test follows chosen goods to their record and their card, the other takes a stored
 * order through opening and saving.
 */
import { expect, test } from 'vitest';
import { textOf } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLine } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { cargoLines, cargoRecord, openCargo } from './cargo';
import { goodsLine, lineRecord, type LoadedLine } from './carriedLines';

const car = { id: '1', name: '遥控警车', price: 1874.88, salePrice: 3124.8, packingCount: 36 };

// Four boxes at 3124.8 make 12499.2, and 50 percent of that is 6249.6. A blank discount means the
// full price, but a 0 makes them free.
test.each([
  ['100', '12499.2'],
  ['', '12499.2'],
  ['50', '6249.6'],
  [0, '0'],
])('boxes go at what a box is sold for, whatever is in it; with the discount %j four cost %s', (discount, amount) => {
  const line = { ...goodsLine({ product: car, unitType: '箱' }), num: '4', discount };
  expect(lineRecord(line, 0)).toMatchObject({ price: 3124.8, carryNum: '4', unitType: '箱' });
  const { text } = cargoLines(openCargo({}, '', [])).values.amount as CardLine<LoadedLine>;
  expect(textOf(line, text)).toBe(amount);
});

test('an order with a line whose goods are gone can be edited and saved', () => {
  const lines = [
    { carryNum: 3, unitType: '箱' },
    { goods: car, carryNum: 2 },
  ];
  const record = cargoRecord(openCargo({ id: '7', tmsCarryDetailList: lines }, '', []), 107);
  expect(record.tmsCarryDetailList).toMatchObject([{ carryNum: 3, unitType: '箱' }, { goods: { id: '1' } }]);
});
