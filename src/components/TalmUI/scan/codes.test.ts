/*
 * Plays the server for the queue of scanned codes. `open` mounts a component that calls `useCodes`
 * and keeps every request unanswered in `calls`; a test then answers them in the order it likes
 * and moves the fake clock. Before each test there is a fresh store, and the codes A to F have
 * been taken. What was counted is read from `counted`, what was refused from the store.
 */
import { mount } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { findShelf } from '@/api/warehouses';
import { pageKey } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { useStore } from '@/store';
import { workOn } from '@/utils/unsavedWork';
import { useCodes, type WantedShelf } from './codes';
import { refuseCode } from './refusedCodes/refusedCodes';

// Returns undefined unless a test says otherwise, and scans are then accepted.
vi.mock('@/utils/unsavedWork', () => ({ workOn: vi.fn() }));
vi.mock('@/api/warehouses', () => ({ findShelf: vi.fn() }));
vi.mock('@/platform/feedback');
// Time passes only where a test advances it, so waits for a repeat or a time limit are exact.
vi.useFakeTimers();

interface Call {
  code: string;
  ok: Reply;
  fail: Reply;
  signal: AbortSignal;
}

/** What was asked for, and how to answer it; `counted` are the codes in the order in which they count. */
function open(wanted?: WantedShelf) {
  const calls: Call[] = [];
  const counted: string[] = [];
  let codes!: ReturnType<typeof useCodes>;
  mount(
    {
      setup: () =>
        void (codes = useCodes(
          code => ({
            send: (ok, fail, signal) => void calls.push({ code, ok, fail, signal }),
            count: () => void counted.push(code),
          }),
          wanted,
        )),
      render: () => null,
    },
    { global: { provide: { [pageKey as symbol]: { $refs: {} } } } },
  );
  // Repeats are listed too: "ABCDEFA" means that A was asked for twice.
  const asked = () => calls.map(({ code }) => code).join('');
  return { codes, calls, counted, asked };
}
let scans: ReturnType<typeof open>;
beforeEach(() => {
  setActivePinia(createPinia());
  scans = open();
  for (const code of 'ABCDEF') scans.codes.take(code);
});

test('some are asked for at once, and count in the order of their scans', () => {
  const { codes, calls, counted, asked } = scans;
  // Four requests run at once; E and F wait until one of them ends.
  expect(asked()).toBe('ABCD');
  calls[1]!.ok({});
  calls[2]!.fail({ code: 0, msg: '没有该商品' });
  // The answers for B and C let E and F go out, but A is still open and holds back the counting,
  // so all six remain.
  expect([counted, asked(), codes.count.value]).toEqual([[], 'ABCDEF', 6]);
  calls[0]!.ok({});
  // A's answer releases the codes behind it: A and B count, C is refused, and D, E and F remain.
  expect([counted, asked(), codes.count.value]).toEqual([['A', 'B'], 'ABCDEF', 3]);
  expect([...useStore().refusedCodes]).toEqual([['C', '没有该商品']]);
});

test('an answer that comes while a scanner types into a number counts when the code is whole', () => {
  const { calls, counted } = scans;
  const number = document.body.appendChild(Object.assign(document.createElement('input'), { inputMode: 'decimal' }));
  const press = (key: string) => {
    const event = new KeyboardEvent('keydown', { key, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: performance.now() });
    number.dispatchEvent(event);
  };
  for (const key of 'TM00') press(key);
  // The answer arrives after "TM00", in the middle of a code, and must wait.
  calls[0]!.ok({});
  expect(counted).toEqual([]);
  for (const key of ['0', '1', 'Enter']) press(key);
  vi.advanceTimersByTime(50);
  expect(counted).toEqual(['A']);
});

test('one whose network is gone is asked for again, and holds nobody up', () => {
  const { codes, calls, counted, asked } = scans;
  calls[1]!.ok({});
  calls[0]!.fail(new NoAnswer());
  // Unlike an open request, a lost one is passed over: B counts though A came first.
  expect([counted, codes.hasNoAnswer.value, asked()]).toEqual([['B'], true, 'ABCDEF']);
  for (const at of [5, 2, 3, 4]) calls[at]!.ok({});
  vi.advanceTimersByTime(3000);
  expect(asked()).toBe('ABCDEFA');
  // The seventh request is the repeat for A, which therefore counts last.
  calls[6]!.ok({});
  expect(counted).toEqual(['B', 'C', 'D', 'E', 'F', 'A']);
});

test('one that hangs is ended after some seconds and asked for again, behind those that nobody has asked for yet', () => {
  const { codes, calls, counted, asked } = scans;
  for (const at of [1, 2]) calls[at]!.ok({});
  expect([counted, codes.hasNoAnswer.value]).toEqual([[], false]);
  vi.advanceTimersByTime(3100);
  // A ran out of time and is aborted; B and C had their answers and are left alone.
  expect(calls.map(({ signal }) => signal.aborted).slice(0, 3)).toEqual([true, false, false]);
  expect([counted, codes.hasNoAnswer.value]).toEqual([['B', 'C'], true]);
  // D, E and F were never answered either, so they are asked for again along with A.
  expect(asked()).toBe('ABCDEFADEF');
  // Each time it is given longer.
  vi.advanceTimersByTime(5800);
  // The first requests were ended within 3.1 seconds; the repeats are still running after 5.8
  // more.
  expect(asked()).toBe('ABCDEFADEF');
  // A gets a late answer to its ended request and one to the repeat, yet counts once.
  calls[0]!.ok({});
  for (const at of [6, 7, 8, 9]) calls[at]!.ok({});
  expect([counted.join(''), codes.count.value]).toEqual(['BCADEF', 0]);
});

test('codes that are given up count nothing, and stay listed until one is scanned again', () => {
  const { codes, calls, counted } = scans;
  codes.giveUp('仓位已更换');
  expect([...useStore().refusedCodes.keys()].join('')).toBe('ABCDEF');
  codes.take('B');
  // This answer belongs to the A that was given up, so it must not count.
  calls[0]!.ok({});
  calls.at(-1)!.ok({});
  expect([counted, codes.count.value]).toEqual([['B'], 0]);
  expect([...useStore().refusedCodes.keys()].join('')).toBe('ACDEF');
});

test('boxes with the same code that are refused together are told as that many', () => {
  const { refusedCodes } = useStore();
  const refuse = () => ['A', 'A', 'B'].forEach(code => refuseCode(code, '仓位已更换'));
  refuse();
  expect([...refusedCodes.values()]).toEqual(['仓位已更换（2次扫码）', '仓位已更换']);
  refusedCodes.clear();
  refuse();
  // Clearing the list also starts the number anew: 2 again, not 4.
  expect(refusedCodes.get('A')).toBe('仓位已更换（2次扫码）');
});

test('a code that is scanned while the document is being sent is refused', () => {
  // Holds for one call only, the one that taking G makes. G never joins the queue, whose count
  // stays at 6.
  vi.mocked(workOn).mockReturnValueOnce({ sent: { isSending: true } } as ReturnType<typeof workOn>);
  scans.codes.take('G');
  expect([...useStore().refusedCodes]).toEqual([['G', '单据正在提交，没有计入']]);
  expect(scans.codes.count.value).toBe(6);
});

describe('the label of a shelf', () => {
  const LABEL = '这是仓位标签，仓位没有更换';
  let shelf: string;
  const wanted = { isMissing: () => !shelf, choose: ({ id }: { id: string }) => void (shelf = id) };
  const noGoods = { code: 0, msg: '没有对应的商品' };
  beforeEach(() => {
    shelf = '';
    // Answers at once: codes that begin with "CW" are shelves, and for others nothing is found.
    vi.mocked(findShelf).mockImplementation((code, ok) =>
      ok(code.startsWith('CW') ? ({ id: code } as any) : undefined),
    );
  });

  test('chooses it where there is none; later ones are told for what they are', () => {
    const { codes, calls, counted } = open(wanted);
    for (const code of ['CW01', 'CW02', 'X']) {
      codes.take(code);
      // Each code is refused as goods before the next is taken, so the last request is its own.
      // The shelf is looked for after that.
      calls.at(-1)!.fail(noGoods);
    }
    // CW01 fills the empty place. CW02 comes too late for that, and X, which is no shelf, keeps
    // the message about goods.
    expect([shelf, counted]).toEqual(['CW01', []]);
    expect([...useStore().refusedCodes]).toEqual([
      ['CW02', LABEL],
      ['X', '没有对应的商品'],
    ]);
  });

  test('is looked for each time: boxes that are no goods here are told as that many, until one counts', () => {
    shelf = 'CW01';
    const { codes, calls } = open(wanted);
    for (const code of 'XXX') {
      codes.take(code);
      calls.at(-1)!.fail(noGoods);
    }
    expect([...useStore().refusedCodes]).toEqual([['X', '没有对应的商品（3次扫码）']]);
    codes.take('X');
    calls.at(-1)!.ok({});
    expect(useStore().refusedCodes.size).toBe(0);
  });

  test('takes nothing from one that was chosen while both were looked up', () => {
    const { codes, calls } = open(wanted);
    for (const code of ['CW01', 'CW02']) codes.take(code);
    // Both were taken while no shelf was chosen. The first to fail is chosen, and the second must
    // notice that. The copy keeps the loop to these two requests.
    for (const { fail } of calls.slice()) fail(noGoods);
    expect(shelf).toBe('CW01');
    expect([...useStore().refusedCodes]).toEqual([['CW02', LABEL]]);
  });

  test('is told once, on a bad network, too', () => {
    shelf = 'CW01';
    const { codes, calls } = open(wanted);
    vi.mocked(findShelf).mockImplementationOnce((_, _ok, lost) => lost(new NoAnswer()));
    codes.take('CW02');
    calls[0]!.fail(noGoods);
    // With the shelf lookup lost, nobody knows yet what the code is: it is not refused, and still
    // waits.
    expect([useStore().refusedCodes.size, codes.count.value]).toEqual([0, 1]);
    vi.advanceTimersByTime(3000);
    // No second answer about goods was given, so the message comes from looking for the shelf
    // again.
    expect([...useStore().refusedCodes]).toEqual([['CW02', LABEL]]);
  });
});
