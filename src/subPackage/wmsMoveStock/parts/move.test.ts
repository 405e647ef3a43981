/*
 * Checks stored moves as the form opens them: how much of a row may go, whether the goods already
 * lie on the target shelf, and which moves the form turns away.
 */
import { expect, test } from 'vitest';
import { refuse } from '../wmsMoveStock';
import { movable, movesNowhere, openMove } from './move';

test.each([
  ['what is locked stays', { num: 488, stockNum: 490 }, 488],
  ['a server that tells only the whole', { stockNum: 490 }, 490],
])('a stored move offers what can be moved: %s', (_, wmsStock, expected) => {
  // Where both are told, `num` wins with 488, which leaves out the 2 locked pieces; `stockNum`
  // stands in only when `num` is absent.
  const move = openMove({ id: '1', type: '0', wmsMoveStockDetailList: [{ wmsStock, num: 3 }] });
  expect(movable(move, move.lines[0]!.wmsStock)).toBe(expected);
});

test.each([
  ['the shelf that they lie on', 'B', true],
  ['another', 'C', false],
])('goods are moved to %s', (_, id, isSame) => {
  const wmsStock = { warehouse: { id: 'B' } };
  const move = openMove({ id: '1', wmsMoveStockDetailList: [{ wmsStock, inPosition: { id }, num: 3 }] });
  expect(movesNowhere(move)).toBe(isSame);
});

test.each([
  ['one shelf', ['s1', 's1'], false],
  ['several shelves', ['s1', 's2'], '暂时只支持编辑转入同一仓位的调仓单'],
])('whether a move to %s can be edited', (_, shelves, expected) => {
  // Two lines for s1 count as one target; s1 and s2 are two, which the form can't hold.
  const wmsStock = { product: { id: 'p1' } };
  expect(refuse({ wmsMoveStockDetailList: shelves.map(id => ({ wmsStock, inPosition: { id } })) })).toBe(expected);
});
