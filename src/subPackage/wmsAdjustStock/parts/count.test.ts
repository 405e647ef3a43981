/*
 * Follows a count from stock rows to the record that is saved, without a page: `countRow` counts
 * scans onto lines, `openCount` builds what the form holds, `countProblem` and `goneQuestion`
 * judge it, and `countRecord` writes it back. Rows hold the same product unless a test gives other
 * goods. The `stored` record is shared, so tests change what `openCount` makes of it.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { refuse } from '../wmsAdjustStock';
import { countProblem, countRecord, goneQuestion, openCount } from './count';
import { countRow, linesProblem, rowLine } from '../../stockRows/rowLines';
import { keepToShelf } from '../../stockRows/shelfLines';

const car = { id: 'p1', no: 'CP1', name: '车', type: '0', unitType: { id: '4', name: '箱' } };
const row = (id: string, num: number | string, goods: object = { product: car }) => ({ id, num, ...goods });

test('a row comes uncounted, counts on up to the most, and in reversal goes down, below 0, too', () => {
  const lines = [rowLine(row('a', 5))];
  expect(countRow(lines, row('b', 2))).toMatchObject({ line: { num: '' }, isNew: true });
  // With a limit of 2 the scans turn '' into 1, then 2, and the third is refused, so only that one
  // is full.
  const taken = [1, 2, 3].map(() => countRow(lines, row('b', 2), 2));
  expect(taken.map(({ isFull }) => isFull)).toEqual([false, false, true]);
  expect(lines.map(({ num }) => num)).toEqual(['', 2]);
  lines[1]!.isReversed = true;
  // The limit is passed again although the line already stands at 2, since it must not stop a
  // reversal: 2, 1, 0, -1.
  for (let i = 0; i < 3; i++) countRow(lines, row('b', 2), 2);
  expect(lines[1]!.num).toBe(-1);
});

/**
 * The row holds 99 but held 0.1 when it was counted, so a test can tell which of the two is used.
 */
const stored = {
  id: '7',
  date: '2027-01-02 00:00:00',
  type: '0',
  why: '月末盘点',
  wmsWarehouse: { id: 'w1', name: '一仓' },
  wmsAdjustStockDetailList: [
    {
      wmsStock: row('a', 99),
      goodNum: 0.3,
      oldGoodNum: '0.1',
      oldGoodPrice: 8,
      remarks: '破箱',
      wmsAdjust: { wmsWarehouse: { id: 's1', wholeName: '一仓-A' } },
    },
  ],
};

test('a stored count keeps what was there when it was counted; its differences are exact', () => {
  const count = openCount(stored);
  count.lines.push(rowLine(row('m', 4, { product: { id: '' }, material: { id: 'm1', code: 'YL1' } }), '6'));
  // Plain floating point makes 0.3 - 0.1 into 0.19999999999999998, so 0.2 shows that the
  // subtraction is exact. The typed '6' is saved as a number.
  expect(countRecord(count)).toMatchObject({
    id: '7',
    date: '2027-01-02',
    wmsWarehouse: { id: 'w1' },
    adjustType: '0',
    wmsAdjustStockDetailList: [
      { adjustNum1: 0.2, goodNum: 0.3, adjustPrice: 8, remarks: '破箱', wmsStock: { id: 'a', product: { no: 'CP1' } } },
      { adjustNum1: 2, goodNum: 6, wmsStock: { product: { no: '' }, material: { code: 'YL1' } } },
    ],
  });
});

test('another shelf begins a new list; the same one, also after none, does not', () => {
  const count = openCount(stored);
  const shelf = fieldsByName(count.head)['warehouse.wholeName'];
  // `Object.assign` changes the form's own field and hands it on; emptying it first must not cost
  // the lines.
  for (const valueId of ['', 's1']) keepToShelf(count, Object.assign(shelf, { valueId }));
  expect(count.lines).toHaveLength(1);
  keepToShelf(count, Object.assign(shelf, { valueId: 's2' }));
  expect(count.lines).toEqual([]);
});

test('a line that nobody has counted is named, whatever its goods are', () => {
  // A count of 0 is an answer, so line a passes; line b was given no count and is the one named.
  const lines = [rowLine(row('a', 1), 0), rowLine(row('b', 1, { equipment: { id: 'e', no: 'SB1', name: '叉车' } }))];
  const count = { ...openCount({}), lines };
  expect(countProblem(count)).toEqual({ text: 'SB1 叉车的调整数量不能为0 !!', at: lines[1] });
});

test('goods that are gone are counted to 0, after a question that names them; nobody moves 0', () => {
  const count = { ...openCount({}), lines: [rowLine(row('a', 5), '0'), rowLine(row('b', 5), 4)] };
  expect(countProblem(count)).toBeUndefined();
  expect(goneQuestion(count)).toBe('以下商品的盘点数量为0，确定提交吗？\n[CP1] 车');
  expect(countRecord(count).wmsAdjustStockDetailList[0]).toMatchObject({ adjustNum1: -5, goodNum: 0 });
  expect(goneQuestion({ ...count, lines: count.lines.slice(1) })).toBeUndefined();
  // Without `isBlank` the same 0 is a problem, as a move needs.
  expect(linesProblem(count.lines, '')?.at).toBe(count.lines[0]);
});

test.each([
  ['of good stock', {}, false],
  ['of defective stock', { type: '1' }, '暂时只支持编辑良品的盘点单'],
  [
    'with equipment',
    { wmsAdjustStockDetailList: [{ wmsStock: { equipment: { id: 'e' } } }] },
    '暂时只支持编辑成品跟物料',
  ],
])('whether a count %s can be edited', (_, more, expected) => {
  // The spread replaces the whole detail list, and `toBe` wants exactly false, not just something
  // falsy.
  expect(refuse({ ...stored, ...more })).toBe(expected);
});
