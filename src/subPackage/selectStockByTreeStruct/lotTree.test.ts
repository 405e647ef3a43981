/*
 * Puts one order of three lines through the lot rules: what a node is offered, which line gets a
 * chosen lot, and what a search finds. The rules come from the real lotTreeOf, so its fits and
 * used are tested along with offeredTo and lotChoice.
 */
import { expect, test } from 'vitest';
import { isSought, lotChoice, offeredTo, type Lot, type LotNode } from './lotTree';
import { lotTreeOf } from './lotTrees';

const order: LotNode = {
  id: 'o',
  name: 'XS1',
  children: ['l1', 'l2', 'l3'].map(id => ({ id, name: id, parentId: 'o' })),
};
const [first, second, third] = order.children!;
const rules = lotTreeOf({
  billId: '',
  incIds: 'o',
  incDetailIds: 'l1,l2,l3',
  goods: { l1: 'car', l2: 'car', l3: 'clay' },
  used: { l1: ['used'] },
});
const lot = (id: string, more: Partial<Lot> = {}): Lot => ({
  id,
  num: 5,
  product: { id: 'car', no: 'CP 1', name: '小车' },
  ...more,
});
const clay = lot('clay', { product: undefined, material: { id: 'clay', code: 'YL1', name: '黏土' } });
const kept = lot('kept', { omContractDetailId: 'l2', omContractId: 'o' });
const lots = [lot('free'), lot('used'), kept, clay, lot('foreign', { omContractDetailId: 'l9' })];
const ids = (found: Lot[]) => found.map(({ id }) => id).join();

test('a line is offered the lots of its goods that are free or kept for it, without those in use', () => {
  // The lot "used" is in use at l1 alone, so l2 is still offered it, but the order, which joins
  // what its leaves use, is not. "foreign" is kept for l9 and fits none of them.
  expect([first, second, third, order].map(node => ids(offeredTo(node!, lots, rules)))).toEqual([
    'free',
    'free,used,kept',
    'clay',
    'free,kept,clay',
  ]);
});

test('lots ticked at an order go to the line that they are kept for, else to the first of their goods', () => {
  const choice = lotChoice(rules.fits);
  for (const each of [lots[0]!, kept, clay]) choice.set(order, each, true);
  // Now l1 and l2 both hold "free": all gives four pairs, at counts three lots, and unticking it
  // at the order clears both lines.
  choice.set(second!, lots[0]!, true);
  expect(choice.all([order]).map(({ leaf, lot }) => `${leaf.id}:${lot.id}`)).toEqual([
    'l1:free',
    'l2:kept',
    'l2:free',
    'l3:clay',
  ]);
  expect(choice.at(order)).toHaveLength(3);
  choice.set(order, lots[0]!, false);
  expect(choice.all([order]).map(({ leaf }) => leaf.id)).toEqual(['l2', 'l3']);
});

test.each([
  [{ no: 'cp1' }, 'free,used,kept,foreign'],
  [{ no: 'Y L1', name: '黏' }, 'clay'],
  [{ stockAttr: '0' }, 'kept'],
  [{ checkbox: ['2'] }, ''],
  [{ warehouseId: 'w' }, ''],
])('a search for %j finds %j, also among lots that lack a field', (query, expected) => {
  // The query is spread last, so its own checkbox replaces the default; a num of 5 has the sign
  // "0", which ["2"] leaves out.
  expect(ids(lots.filter(each => isSought(each, { checkbox: ['0', '1'], ...query })))).toBe(expected);
});
