/*
 * Runs the line functions on small hand-made arrays, with no component mounted. Counting, merging
 * and adding change the lines they are given, so a test may follow one array through several
 * calls, and their order is then part of the case. What a code did shows in the lines and in the
 * returned text; its record goes to the Pinia store.
 */
import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, expect, test, vi } from 'vitest';
import { useStore } from '@/store';
import {
  addScanned,
  countCode,
  DUPLICATE,
  lineRecords,
  mergeLines,
  NOT_COUNTED,
  reversedLines,
  storedLines,
  sumLines,
  timesOf,
  type ScanLine,
} from './scanLines';

vi.mock('@/utils/pageFeedback');

const shelf = (id: string) => ({ id, wholeName: `${id}位`, rootParent: 'w' });
const goods = (id: string, type = '0') => ({ id, type, no: `N${id}`, name: '车', unitType: { id: 'u', name: '箱' } });
const scans = (...codes: string[]) => codes.map(code => ({ code, time: `t${code}` }));
const found = (id: string, on: string, type?: string) => ({ goods: goods(id, type), shelf: shelf(on), time: 'now' });
const line = (id: string, on: string, num: number, ...codes: string[]): ScanLine => ({
  goods: goods(id),
  shelf: shelf(on),
  num,
  scans: scans(...codes),
  isReversed: false,
});

// Counting writes to the store, so it needs an active Pinia, and a new one keeps the records of
// one test out of the next.
beforeEach(() => setActivePinia(createPinia()));

test('a code counts once in a document, wherever its line lies; goods of another kind may have the same id', () => {
  const lines = [line('1', 'A', 3, 'a')];
  // The line on A holds the code, and the search by code comes before that by goods and shelf, so
  // B makes no difference. A duplicate returns before it is recorded: the records below begin with
  // b.
  expect(countCode(lines, 'a', found('1', 'B'))).toBe(DUPLICATE);
  countCode(lines, 'b', found('1', 'A'));
  countCode(lines, 'c', found('1', 'B'));
  countCode(lines, 'd', found('1', 'A', '2'));
  expect(lines.map(each => [each.shelf!.id, each.num, each.goods.type])).toEqual([
    ['A', 4, '0'],
    ['B', 1, '0'],
    ['A', 1, '2'],
  ]);
  expect(lines[1]!.scans).toEqual([{ code: 'c', time: 'now' }]);
  expect(useStore().GetScanningRecord.map(({ code, operationType }) => code + operationType)).toEqual([
    'b添加',
    'c添加',
    'd添加',
  ]);
});

test('in reversal a code is taken off with its time; the last piece takes the line along', () => {
  const lines = [{ ...line('1', 'A', 2, 'a', 'b'), isReversed: true }];
  const take = (code: string) => countCode(lines, code, found('1', 'A'));
  expect(take('x')).toBe('当前条码未记录，无法红冲！');
  expect(take('a')).toBeUndefined();
  expect(lines[0]).toMatchObject({ num: 1, scans: scans('b') });
  expect(take('b')).toBeUndefined();
  expect(lines).toEqual([]);
});

test('红冲 counts as it was at the scan, though the answer comes late', () => {
  const lines = [{ ...line('1', 'A', 2, 'a', 'b'), isReversed: true }];
  const count = (code: string, reversed: ScanLine[]) => countCode(lines, code, found('1', 'A'), reversed);
  // The second list is an array of its own that holds the same line object. Switching the line's
  // isReversed off below doesn't take it out of there.
  const [off, on] = [[], reversedLines(lines)];
  expect(count('a', off)).toBe(DUPLICATE);
  lines[0]!.isReversed = false;
  expect(count('a', on)).toBeUndefined();
  expect(count('b', on)).toBeUndefined();
  // Read twice, the last box is no new one, not even when others have come since.
  expect(count('b', on)).toBe(NOT_COUNTED);
  expect(count('c', off)).toBeUndefined();
  // The line that c opened now matches by goods and shelf, but the line that was in reversal is
  // still gone, so b is turned down instead of added.
  expect(count('b', on)).toBe(NOT_COUNTED);
  expect(lines).toMatchObject([{ num: 1, scans: [{ code: 'c' }] }]);
});

test('a code on two shelves goes from where 红冲 is on', () => {
  const lines = [line('1', 'A', 2, 'a', 'b'), { ...line('1', 'B', 2, 'a', 'c'), isReversed: true }];
  countCode(lines, 'a', found('1', 'A'));
  expect(lines.map(({ num }) => num)).toEqual([2, 1]);
});

test('the sum of all shelves says when 红冲 is on at one of them, and a tap ends it on all', () => {
  const lines = [line('1', 'A', 2), { ...line('1', 'B', 1), isReversed: true }];
  const [sum] = sumLines(lines);
  expect(sum).toMatchObject({ num: 3, isReversed: true });
  // Reading asks both lines and gives true as one of them is on; writing false reaches both.
  sum!.isReversed = !sum!.isReversed;
  expect(lines.map(({ isReversed }) => isReversed)).toEqual([false, false]);
});

test('two shelves that become one count a code once, and keep pieces without codes', () => {
  const merged = mergeLines(
    [line('1', 'A', 3, 'a', 'b')],
    [line('1', 'B', 5, 'b', 'c'), line('2', 'B', 1, 'd')],
    shelf('A'),
  );
  // Code b is on both shelves, so only 5 - 1 = 4 pieces come to the 3 that lie there. The codes
  // are a, b and c; the other 4 of the 7 pieces have none.
  expect(merged.map(({ num, shelf: on, scans: own }) => [num, on!.id, own.length])).toEqual([
    [7, 'A', 3],
    [1, 'A', 1],
  ]);
});

test('what was scanned goes on on a stored document, but for its own codes, on its own shelves or on that of the document', () => {
  const scanned = [
    { ...line('1', '', 2, 'a', 'x'), shelf: undefined },
    line('1', 'B', 1, 'y'),
    line('2', 'A', 1, 'b'),
    line('1', 'C', 1, 'y'),
  ];
  // Only x is new on the first line, which has no shelf and goes to A: 5 + 1 = 6. Codes are
  // compared with the stored ones alone, so y counts on B and on C.
  const lines = addScanned([line('1', 'A', 5, 'a'), line('2', 'A', 1, 'b')], scanned);
  expect(lines.map(({ num, shelf: on, scans: own }) => [on!.id, num, own.map(({ code }) => code).join()])).toEqual([
    ['A', 6, 'a,x'],
    ['A', 1, 'b'],
    ['B', 1, 'y'],
    ['C', 1, 'y'],
  ]);
});

test('a stored document keeps its lines: pieces without codes, codes without times, times of a code on two shelves', () => {
  const stored = [
    { product: goods('1'), warehouse: { ...shelf('A'), rootParent: { id: 'w' } }, num: 5, barcodes: 'a,b' },
    { product: { id: '' }, material: goods('1', '2'), warehouse: shelf('B'), num: 1, barcodes: 'a' },
    { num: 9 },
  ];
  // Times are handed out in the order of the lines: A takes 1 for its a, B takes 2. Code b gets an
  // empty time, which timesOf leaves out, and the entry without goods gives no line.
  const lines = storedLines(stored, [{ code: 'a', date: '1,2' }]);
  expect(timesOf(lines)).toEqual([
    { code: 'a', date: '1' },
    { code: 'a', date: '2' },
  ]);
  expect(lineRecords(lines, undefined, {})).toMatchObject([
    { num: 5, barcodes: 'a,b', warehouse: { id: 'A' }, unitType: '箱', product: { id: '1' }, material: { id: '' } },
    { num: 1, barcodes: 'a', warehouse: { id: 'B' }, product: { id: '' }, material: { id: '1', type: '2' } },
  ]);
});
