/*
 * Plays scans, picker answers and switches of 红冲 against useLots, and compares the quantities,
 * open questions and reported codes that result. Lines are counted by the real countRow, while the
 * page stack is partly replaced and the registry of refused codes wholly. Two later tests drop the
 * script and call take and choose directly, to control what a late reply carries.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { nextTick, reactive } from 'vue';
import { refuseCode, settleCode } from '@/components/TalmUI/scan/refusedCodes/refusedCodes';
import { reversedLines } from '@/components/TalmUI/scan/scanLines';
import type { StockLot } from '@/records/stock';
import { countRow, type RowLine } from './rowLines';
import { useLots, type ScannedLots } from './useLots';

/**
 * Holds the callback that useLots gives to onShow, so that a test can bring the form back to the
 * top. It is hoisted because vi.mock moves above the imports, too.
 */
const form = vi.hoisted(() => ({ comesUp: () => {} }));
vi.mock('@/components/TalmUI/scan/refusedCodes/refusedCodes');
vi.mock('@/platform/pageStack', async original => ({
  ...(await original<object>()),
  // The real topPage stays; without pages it equals this undefined, so the form counts as the top
  // page and take may open the picker.
  usePage: () => undefined,
  onShow: (shown: () => void) => (form.comesUp = shown),
}));
// The second table compares all recorded calls, so those of the case before must be gone.
beforeEach(() => vi.clearAllMocks());

/** The lots a, b and so on are of a car. Its paint has the lots x and y, and the id of the car. */
const lot = (id: string) => ({ id, [id < 'x' ? 'product' : 'material']: { id: '1' } }) as unknown as StockLot;

/** The lots that the server tells of a scanned code, which may mean goods of several kinds. */
const found: Record<string, string> = { box: 'ab', paint: 'xy', either: 'ax', label: 'b' };

/**
 * What is in `found` is scanned. `?a`: the open picker is answered with a, `?` with
 * nothing. `+b` is added by hand, `-a` deleted; `!a` switches 红冲, `>` goes to another shelf. Gives what the form has
 * counted then.
 */
async function play(steps: string) {
  const lines = reactive<RowLine[]>([]);
  let asked: ScannedLots | undefined;
  let shelf = 'shelf';
  const { take, choose } = useLots({
    lines: () => lines,
    shelf: () => shelf,
    // The void matters: useLots takes a returned text as the reason for a refusal, and undefined
    // as counted.
    count: row => void countRow(lines, row),
    pick: lots => (asked = lots),
  });
  for (const step of steps.split(' ')) {
    const [sign, ...ids] = step;
    const at = lines.findIndex(({ wmsStock }) => wmsStock.id === ids[0]);
    if (found[step])
      take({ code: step, rows: [...found[step]].map(lot), shelf: 'shelf', reversed: reversedLines(lines) });
    if (sign === '!') lines[at]!.isReversed = !lines[at]!.isReversed;
    if (sign === '-') lines.splice(at, 1);
    if (sign === '>') shelf = 'other';
    if (sign === '?' || sign === '+') {
      expect(!!asked, step).toBe(sign === '?');
      const answered = asked;
      // Cleared before the form comes up, since that may ask anew: in "box box paint ? ?x",
      // declining the boxes opens the question about paint.
      asked = undefined;
      choose(
        ids.map(id => countRow(lines, lot(id)).line),
        answered,
      );
      // Must follow choose, as in the app's own order of answer and return: a question that is
      // still open when the form shows counts as declined.
      form.comesUp();
    }
    // Lets the watcher in useLots see this switch of 红冲 before the next step; otherwise "!a !b"
    // would reach it as one change.
    await nextTick();
  }
  const counted = lines.map(({ wmsStock, num }) => `${wmsStock.id}${num}`);
  return [...counted, ...(asked ? ['?'] : [])].join(' ');
}

// A picked lot that is new comes without a quantity, so "box ?a box box" ends at a2: the box that
// asked only adds the line. If the line is there already, picking it counts one: in "box ?a +b box
// ?b !a box !a box", b goes from empty to 1, a takes the reversed box to -1, and the last box
// makes b 2.
test.each([
  ['on the one that was chosen for the first', 'box ?a box box', 'a2'],
  ['on none that nobody has chosen', '+ab box', 'a b ?'],
  ['on one that the reply is too short for', 'box ?c box', 'c1'],
  ['after another one was added, on the one that is chosen then', 'box ?a box +b box ?b box', 'a1 b2'],
  ['after 全选, too', 'box ?a box +bc box ?a box', 'a3 b c'],
  ['on the same after one more of it was added by hand', 'box ?a +a box', 'a2'],
  ['on none of several that were chosen at once', 'box ?ab box', 'a b ?'],
  ['on the one in 红冲, and then on the one before', 'box ?a +b box ?b !a box !a box', 'a-1 b2'],
  ['on the one whose 红冲 came last, and not on one where it was left on', '+ab !a !b box !b box', 'a b-1 ?'],
  ['on the lot that was added after 红冲 was left on at another', 'box ?a !a +b box ?b box', 'a b2'],
  ['on none that is gone, as in the next document', 'box ?a box -a +ab box', 'a b ?'],
  ['whatever was chosen for other goods with their id', 'box ?a paint ?x box paint', 'a1 x1'],
  ['on the only one that their code finds, and leave the choice for others', 'box ?a label label box', 'a1 b1'],
  ['whatever kind of goods was chosen for their code', 'either ?x either', 'x1'],
])('boxes of goods in several lots count %s', async (_, steps, counted) => {
  expect(await play(steps)).toBe(counted);
});

// Boxes scanned during a question wait until the form shows. With "?a" choose settles the first,
// and the two waiting ones count to a2; with "?ab" the waiting box asks again, so it is neither
// refused nor settled.
test.each([
  ['nothing', 'box box paint ? ?x', ['box', 'box'], ['paint'], 'x'],
  ['other goods', 'box box ?x paint', ['box', 'box'], [], 'x ?'],
  ['one lot', 'box box box ?a', [], ['box', 'box', 'box'], 'a2'],
  ['several lots', 'box box ?ab', [], ['box'], 'a b ?'],
  ['nothing, on the way to another shelf', 'box paint > ?', ['box', 'paint'], [], ''],
])('a question about boxes that is answered with %s', async (_, steps, refused, settled, counted) => {
  expect(await play(steps)).toBe(counted);
  const codes = [refuseCode, settleCode].map(tell => vi.mocked(tell).mock.calls.map(([code]) => code));
  expect(codes).toEqual([refused, settled]);
});

test('a chosen lot counts as the last reply tells it: others take from the stock meanwhile', () => {
  const lines = reactive<RowLine[]>([]);
  const count = vi.fn();
  const { take, choose } = useLots({ lines: () => lines, shelf: () => 'shelf', count, pick: () => {} });
  const asked = { code: 'box', rows: ['a', 'b'].map(lot), shelf: 'shelf', reversed: [] };
  choose([countRow(lines, asked.rows[0]!).line], asked);
  const rows = asked.rows.map(row => ({ ...row, num: 3 }));
  take({ ...asked, rows });
  // The line still holds the row without a num, so passing that one on would miss the 3 of the new
  // reply.
  expect(count).toHaveBeenCalledWith(rows[0], { ...asked, rows });
});

test('a box means the lot that 红冲 was on for at its scan, though the answer comes late', async () => {
  const lines = reactive<RowLine[]>([]);
  const count = vi.fn();
  const { take, choose } = useLots({ lines: () => lines, shelf: () => 'shelf', count, pick: () => {} });
  const scan = () => ({ code: 'box', rows: ['a', 'b'].map(lot), shelf: 'shelf', reversed: reversedLines(lines) });
  const asked = scan();
  const [a, b] = asked.rows.map(row => countRow(lines, row).line);
  choose([a!], asked);
  const before = scan();
  b!.isReversed = true;
  await nextTick();
  const during = scan();
  // b is reversed by now, but this scan's own list is empty, so the box falls back to the chosen
  // a. The next one lists b and still means it after the switch is off.
  take(before);
  b!.isReversed = false;
  take(during);
  expect(count.mock.calls.map(([{ id }]) => id)).toEqual(['a', 'b']);
});
