/*
 * Sends three lines through one layout, covering zeros, absent records and a conditional caption.
 */
import { expect, test } from 'vitest';
import type { Line } from '../tl_formTable_comb/declaration';
import { cardLayout } from './cardLayout';

const layout = cardLayout([
  { posType: 'header', name: 'product.no' },
  { posType: 'header', name: 'product.name' },
  { posType: 'content-info', name: 'mainNo' },
  { posType: 'warning', name: 'amount' },
  { posType: 'bottom', label: '费用', name: 'fee' },
  { posType: 'bottom', label: '库存', name: 'stock.num' },
  { posType: 'bottom', label: '仓位', voParseFun: line => line.stock.place, visible: line => line.stock },
]);

/**
 * Each tuple holds the line, then its title, chips, amount and bottom texts. A `fee` of 0 stays 0,
 * but a `stock.num` of 0 becomes '' because its path is dotted; a `mainNo` of 0 gives no chip.
 */
const cases: [Line, string, unknown[], string, object][] = [
  [{ product: { no: 'A1', name: '小熊' }, amount: 12.345, fee: 0 }, '[A1] 小熊', [], '￥12.35', { 费用: 0, 库存: '' }],
  [{ product: { name: '小熊' }, mainNo: 0, amount: 12.5 }, '[] 小熊', [], '￥12.5', { 费用: '', 库存: '' }],
  [{ stock: { num: 0, place: 'A区' }, mainNo: '801' }, '[] ', ['801'], '￥0', { 费用: '', 库存: '', 仓位: 'A区' }],
];
test.each(cases)('the card of %j', (line, title, chips, amount, bottom) => {
  expect(layout.title(line)).toBe(title);
  expect(layout.chips(line)).toEqual(chips);
  expect(layout.amounts(line)).toEqual([amount]);
  // Keyed by caption, so an invisible line, such as 仓位 without `stock`, is missing rather than
  // empty.
  expect(Object.fromEntries(layout.bottom(line).map(({ label, text }) => [label, text]))).toEqual(bottom);
});
