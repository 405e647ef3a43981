/*
 * Drives `createShelving` without a page or a server: a scan calls `lookUp`, which keeps what held
 * at that moment, and a made-up answer goes straight to `count`. Where the two calls stand apart,
 * shelves are picked, groups moved or 红冲 switched in between, to see where a late answer leaves
 * its box. `count` gives undefined for a box that was counted, taken off or left waiting, and a
 * reason for one that was refused. The first test alone deals with the shelf field of a form.
 */
import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, expect, test, vi } from 'vitest';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import { DUPLICATE, NOT_COUNTED } from '@/components/TalmUI/scan/scanLines';
import { useStore } from '@/store';
import { isOtherShelf, shelfIn } from '../../scannedStock/headShelf';
import { createShelving } from './shelving';

// Vitest hoists this call above the imports, so `shelving.ts` and what it loads already get the
// mocked module.
vi.mock('@/utils/pageFeedback');

const shelf = (id: string, rootParent: string) => ({ id, wholeName: `${id}位`, rootParent });

/** Scans a box of goods that may have a shelf of their own; the function that comes of it is its answer. */
const scanner = (lookUp: ReturnType<typeof createShelving>['lookUp']) => (code: string, warehouse?: object) => {
  // `lookUp` has to run here and not in the returned function: the shelf, the matching and 红冲 are
  // read at the scan, and what a test changes before the answer counts as done since.
  const { count } = lookUp(code);
  // The code doubles as the id of the goods, so two codes make two lines, while the same code
  // twice is a duplicate.
  return () => count({ wmsProduct: { id: code, type: '0', warehouse } });
};

// Refused codes are kept in the store; a fresh one for each test keeps those of one test out of
// the next.
beforeEach(() => setActivePinia(createPinia()));

test('who picks no shelf keeps the one before, and what was scanned for it', () => {
  const before = shelf('A', 'w');
  const field = { ...shelfField('shelf', '仓位'), value: '', valueId: '', warehouseId: '' };
  // This call also writes shelf A into the empty field, which is what the next line reads back, so
  // the two can't change places.
  expect(isOtherShelf(field, before)).toBe(false);
  expect(shelfIn(field)).toEqual(before);
  expect(isOtherShelf({ ...field, valueId: 'B' }, before)).toBe(true);
  expect(isOtherShelf({ ...field, valueId: 'B' }, undefined)).toBe(false);
});

test('goods that move to another warehouse take the document along; a shelf without goods stays in use', () => {
  const shelving = createShelving();
  shelving.choose(shelf('A', 'w1'));
  // Choosing is enough to create the group: A is in the map with an empty list before anything is
  // scanned.
  expect([...shelving.shelves.keys()]).toEqual(['A']);
  shelving.lookUp('a').count({ wmsProduct: { id: '1', type: '0' } });
  shelving.move('A', shelf('B', 'w2'));
  expect(shelving.lines().map(line => line.shelf!.id)).toEqual(['B']);
  expect(shelving.state.warehouseId).toBe('w2');
});

test('红冲 that was left on at one shelf takes no box off another', () => {
  const { choose, match, lookUp, lines } = createShelving();
  /** A scanner that reads a box twice is faster than the first answer. */
  const scanTwice = (code: string) =>
    [lookUp(code), lookUp(code)].map(({ count }) =>
      count({ wmsProduct: { id: '1', type: '0', warehouse: shelf('C', 'w') } }),
    );
  choose(shelf('A', 'w'));
  scanTwice('a');
  lines()[0]!.isReversed = true;
  choose(shelf('B', 'w'));
  // Both lookups are made before either answer. The line in reversal lies on A while B shows, so
  // it is left out of account: the first answer counts on B, the second finds the code there.
  expect(scanTwice('b')).toEqual([undefined, DUPLICATE]);
  // Matching clears the shelf that shows, and with none showing `isSeen` holds for no line. So 'c'
  // goes to C, the shelf of its goods, which was ignored as long as A or B was chosen by hand.
  match(true);
  expect(scanTwice('c')).toEqual([undefined, DUPLICATE]);
  expect(lines().map(({ num }) => num)).toEqual([1, 1, 1]);
});

test('红冲 at the shelf that goods have of their own takes them off there, also while another shelf shows', () => {
  const { match, lookUp, lines } = createShelving();
  const scan = (id: string, own: string) =>
    lookUp(id).count({ wmsProduct: { id, type: '0', warehouse: shelf(own, 'w') } });
  match(true);
  scan('1', 'A');
  lines()[0]!.isReversed = true;
  // Matching makes B the shelf that shows, so the reversal on A is out of sight when goods 1 are
  // scanned again. It still counts, because `count` hands `place` all lines in reversal and
  // `place` keeps those of the shelf it goes to.
  scan('2', 'B');
  scan('1', 'A');
  expect(lines().map(({ goods }) => goods.id)).toEqual(['2']);
});

test('红冲 takes a box off where it is on, else off the shelf that holds it; one that lies nowhere is refused', () => {
  const { choose, match, lookUp, lines, state } = createShelving();
  const scan = (code: string) => lookUp(code).count({ wmsProduct: { id: '1', type: '0' } });
  for (const id of ['A', 'B']) {
    choose(shelf(id, 'w'));
    for (const code of ['both', `only ${id}`]) scan(code);
  }
  // Shelves keep the order in which they were chosen, so index 1 is the line on B, holding 'both'
  // and 'only B'.
  lines()[1]!.isReversed = true;
  // 'both' lies on A and B and leaves B, where 红冲 is on. 'only A' isn't on B, so the search goes
  // on to the other lines of the same goods and finds it on A.
  for (const code of ['both', 'only A']) scan(code);
  expect(lines().map(({ scans }) => scans.map(({ code }) => code))).toEqual([['both'], ['only B']]);
  // The page was left, and the form has no shelf.
  match(false);
  // With no shelf showing and matching off, the line on B is in sight again. No line holds 'new',
  // so the reversed line is asked to give it up and refuses, instead of the box being put among
  // the unplaced.
  expect(scan('new')).toBe('当前条码未记录，无法红冲！');
  expect(state.unplaced).toEqual([]);
});

test.each([
  ['after the label of a shelf', 'label scan'],
  ['whose answer comes when 红冲 is off again', 'scan off'],
  ['whose group has moved since', 'scan move'],
])('红冲 on the form, which shows the sum of all shelves, takes off a box %s', (_, steps) => {
  const { choose, match, lookUp, move, lines, state } = createShelving();
  const scan = (code: string, isSum = false) => {
    const { count } = lookUp(code, isSum);
    return () => count({ wmsProduct: { id: '1', type: '0' } });
  };
  choose(shelf('A', 'w'));
  for (const code of ['a', 'b']) scan(code)();
  // Leaves no shelf showing, though the group on A stays with its two boxes.
  match(false);
  lines()[0]!.isReversed = true;
  let late: () => unknown = () => {};
  for (const step of steps.split(' ')) {
    // Only the lookup happens here; the steps after it run before the answer. `isSum` is what
    // keeps the reversal on A in sight in the first case, where the label has made B the shelf
    // that shows.
    if (step === 'scan') late = scan('a', true);
    else if (step === 'off') lines()[0]!.isReversed = false;
    else if (step === 'move') move('A', shelf('B', 'w'));
    else choose(shelf('B', 'w'));
  }
  // After 'off' the line is still found because `lookUp` kept it as reversed; after 'move' because
  // its old shelf A is followed to B before the two are compared.
  expect(late()).toBeUndefined();
  expect(lines().map(({ scans }) => scans.map(({ code }) => code))).toEqual([['b']]);
  expect(state.unplaced).toEqual([]);
});

test('the last box that 红冲 takes off is no new one when it was read twice before the first answer', () => {
  const { choose, match, lookUp, lines, state } = createShelving();
  const scan = (isSum = false) => lookUp('a', isSum).count;
  const reply = { wmsProduct: { id: '1', type: '0' } };
  choose(shelf('A', 'w'));
  scan()(reply);
  match(false);
  lines()[0]!.isReversed = true;
  // The first answer empties the line, which then disappears, so the second finds nothing to take
  // off. The reversal kept from its scan tells it apart from a new box, which would have joined
  // the unplaced.
  expect([scan(true), scan(true)].map(count => count(reply))).toEqual([undefined, NOT_COUNTED]);
  expect([lines(), state.unplaced]).toEqual([[], []]);
});

test('a box that was scanned before 红冲 was switched on counts, or is told as one that counts already', () => {
  const { choose, lookUp, lines } = createShelving();
  const scan = (code: string) => lookUp(code).count;
  const reply = { wmsProduct: { id: '1', type: '0' } };
  choose(shelf('A', 'w'));
  scan('a')(reply);
  // Nothing is in reversal at these two lookups, so both answers are placed as usual: 'a' is on
  // the shelf already, and 'b' brings the number to 2.
  const late = [scan('a'), scan('b')];
  lines()[0]!.isReversed = true;
  expect(late.map(count => count(reply))).toEqual([DUPLICATE, undefined]);
  expect(lines()[0]!.num).toBe(2);
});

test('a box that waits for its shelf is not taken off there by 红冲 that was switched on since', () => {
  const { choose, match, lookUp, lines } = createShelving();
  const scan = (code: string) => lookUp(code).count({ wmsProduct: { id: '1', type: '0' } });
  choose(shelf('A', 'w'));
  scan('a');
  match(false);
  for (const code of ['a', 'b']) scan(code);
  lines()[0]!.isReversed = true;
  // Waiting boxes are placed without any reversed lines. Otherwise 'a' would be taken off here; as
  // it is, it is refused as a duplicate and 'b' is added.
  choose(shelf('A', 'w'));
  expect(lines()[0]!.scans.map(({ code }) => code)).toEqual(['a', 'b']);
});

test('红冲 ends when the group that shows moves away: the next box waits for a shelf', () => {
  const { state, choose, lookUp, move, lines } = createShelving();
  const scan = (code: string) => lookUp(code).count({ wmsProduct: { id: '1', type: '0' } });
  choose(shelf('A', 'w'));
  scan('a');
  lines()[0]!.isReversed = true;
  move('A', shelf('B', 'w'));
  // The scan must come first in this array, as the length after it counts the box that it leaves
  // waiting.
  expect([scan('b'), state.unplaced.length, lines()[0]!.num]).toEqual([undefined, 1, 1]);
});

test('商品默认匹配 brings what waits for a shelf, or is still being looked up, to that of its goods', () => {
  const { state, lookUp, match, lines } = createShelving();
  const scan = scanner(lookUp);
  const answers = [scan('a', shelf('A', 'w')), scan('b'), scan('c', shelf('C', 'w'))];
  answers[0]!();
  answers[1]!();
  match(true);
  expect(state.unplaced.map(({ code }) => code)).toEqual(['b']);
  // Matching was off at this scan, but no shelf was chosen either, so the answer goes by the
  // matching that is on now.
  answers[2]!();
  expect(lines().map(line => line.goods.id + line.shelf!.id)).toEqual(['aA', 'cC']);
});

test('while a box waits for its shelf, those that follow wait with it, though other goods lie on theirs', () => {
  const { state, choose, lookUp, match, lines } = createShelving();
  const scan = scanner(lookUp);
  choose(shelf('A', 'w'));
  const late = scan('a');
  match(true);
  scan('b')();
  scan('c', shelf('C', 'w'))();
  // C shows since the box before, yet 'd' doesn't go there: `target` gives no shelf while 'b' is
  // waiting.
  scan('d')();
  // A was chosen at this scan, so neither the matching since nor the waiting boxes keep 'a' from
  // it.
  late();
  expect(state.unplaced.map(({ code }) => code)).toEqual(['b', 'd']);
  const last = scan('e');
  choose(shelf('B', 'w'));
  // 'e' had no shelf at its scan and takes B, chosen before its answer came.
  last();
  expect(lines().map(line => line.goods.id + line.shelf!.id)).toEqual(['aA', 'cC', 'bB', 'dB', 'eB']);
});

test('who begins anew is asked for a shelf again, and the warehouse before is forgotten', () => {
  const { state, choose, clear, lookUp } = createShelving();
  choose(shelf('A', 'w'));
  clear();
  scanner(lookUp)('a')();
  expect(state.unplaced.map(({ code }) => code)).toEqual(['a']);
  expect(state.warehouseId).toBe('');
});

test('a box that waited for its shelf and does not count there is told', () => {
  const { choose, lookUp, lines } = createShelving();
  const scan = scanner(lookUp);
  // Nothing is compared while boxes wait, so 'a' is held twice and the second one is found out
  // only when a shelf is chosen.
  for (const code of ['a', 'b', 'a']) scan(code)();
  choose(shelf('A', 'w'));
  expect(lines().map(({ num }) => num)).toEqual([1, 1]);
  expect([...useStore().refusedCodes]).toEqual([['a', DUPLICATE]]);
});

test('a late answer brings its box to the shelf of its goods, and leaves the one that was chosen since', () => {
  const { state, choose, lookUp, match, lines } = createShelving();
  const scan = scanner(lookUp);
  match(true);
  const late = [scan('a', shelf('C', 'w')), scan('b', shelf('C', 'w'))] as const;
  // Picking a shelf by hand switches matching off. The answers still go to C, as matching was on
  // at their scans, but no longer change the shelf that shows.
  choose(shelf('A', 'w'));
  late[0]();
  expect(state.shelf?.id).toBe('A');
  // The page was left.
  match(false);
  late[1]();
  expect(state.shelf).toBeUndefined();
  expect(lines().map(line => line.shelf!.id)).toEqual(['C', 'C']);
});

test.each([
  ['goes along', 'scan A>B', 'B'],
  ['goes along each time', 'scan A>B B>C', 'C'],
  ['goes along from the shelf of its goods', 'match own A>B', 'B'],
  ['stays where another group has moved', 'scan B>C', 'A'],
  ['lies on the shelf that was chosen again after the move', 'A>B A scan', 'A'],
  ['lies on the shelf that was chosen after the scan', 'match scan A>B A', 'A'],
])('a box whose answer comes after its group has moved %s', (_, steps, on) => {
  const { choose, lookUp, match, move, shelves } = createShelving();
  const scan = scanner(lookUp);
  // A comes last, so it is the shelf that shows when the steps begin.
  for (const id of ['B', 'A']) {
    choose(shelf(id, 'w'));
    scan(id)();
  }
  let late = () => {};
  for (const step of steps.split(' ')) {
    // 'A>B' moves a group, while a bare 'A' leaves `to` undefined and chooses that shelf. A lookup
    // follows only moves made after it, so in 'A>B A scan' the box stays on A.
    const [from, to] = step.split('>') as [string, string?];
    if (step === 'scan') late = scan('late');
    else if (step === 'own') late = scan('late', shelf('A', 'w'));
    else if (step === 'match') match(true);
    else if (to) move(from, shelf(to, 'w'));
    else choose(shelf(from, 'w'));
  }
  late();
  const found = [...shelves].filter(([, lines]) => lines.some(({ goods }) => goods.id === 'late'));
  expect(found.map(([id]) => id)).toEqual([on]);
});
