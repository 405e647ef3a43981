/*
 * Pins down when `watchLines` calls back and how much it reads to find out: one test counts calls
 * after each step, the other the lines read after one write.
 */
import { expect, test, vi } from 'vitest';
import { nextTick, reactive } from 'vue';
import type { Line } from './declaration';
import { watchLines } from './lineChanges';

const createGroups = () =>
  reactive<Line[]>([
    { mark: { text: '' }, lines: [{ num: 1, product: { count: 24 } }, { num: 2 }] },
    { mark: { text: '' }, lines: [{ num: 3 }] },
  ]);

test('each handler that changed something is told of once', async () => {
  const groups = createGroups();
  const changed = vi.fn();
  // Groups and lines form one flat list; the key 'lines' keeps a group's own state from covering
  // its lines as well.
  watchLines(() => groups.flatMap(group => [group, ...group.lines]), () => 'lines', changed); // prettier-ignore
  const steps: [string, () => void, number][] = [
    ['nothing yet', () => {}, 0],
    ['several fields', () => groups.forEach(group => group.lines.forEach((line: Line) => line.num++)), 1],
    ['the same value', () => (groups[0]!.lines[1].num = 3), 0],
    ['a nested field', () => (groups[0]!.lines[0].product.count = 12), 1],
    ['a field that was absent', () => (groups[1]!.lines[0].amount = 5), 1],
    ['a field of a group', () => (groups[1]!.mark.text = '正唛'), 1],
    ['a new line', () => groups[1]!.lines.push({ num: 9 }), 1],
    ['a field of the new line', () => (groups[1]!.lines[1].num = 10), 1],
    ['a group that leaves', () => groups.splice(0, 1), 1],
  ];
  // The steps share `groups` and depend on their order: the increment turns the second line's 2
  // into 3, so writing 3 next changes nothing.
  for (const [what, step, times] of steps) {
    changed.mockClear();
    step();
    // The watcher's callback runs in a queued flush, which also merges the writes of one step.
    await nextTick();
    expect([what, changed.mock.calls.length]).toEqual([what, times]);
  }
});

test('a keystroke in one of many lines reads that line only', async () => {
  const reads: number[] = [];
  const lines = reactive<Line[]>(
    Array.from({ length: 100 }, (_, at) => ({
      num: 0,
      get product() {
        reads.push(at);
        return '';
      },
    })),
  );
  watchLines(
    () => lines,
    () => undefined,
    () => {},
  );
  // Setting up the watcher has already read every line once; those reads don't count.
  reads.length = 0;
  lines[70]!.num = 5;
  await nextTick();
  // The other 99 states come from their `computed` caches.
  expect(reads).toEqual([70]);
});
