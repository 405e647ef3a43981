/*
 * Checks that a second reading of the stock reaches both the question and the caption of the
 * quantity: 132 pieces become 130, with 2 locked.
 */
import { expect, test, vi } from 'vitest';
import { getStockList } from '@/api/lots';
import type { NumberValue } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { rowLine, type RowLine } from '../../stockRows/rowLines';
import { countLines, openCount } from './count';
import { rereadStock } from './reread';

vi.mock('@/api/lots', () => ({ getStockList: vi.fn() }));

test('goods that are locked during a count are no part of the number to type, and its caption says so', () => {
  const count = { ...openCount({}), lines: [rowLine({ id: 'a', num: 132, lockNum: 0 }, 132)] };
  const { num } = countLines({}, () => false).values as { num: NumberValue<RowLine> };
  // Looks at the line anew at each call, because `rereadStock` gives it another `wmsStock` object.
  const note = () => num.note!(count.lines[0]!);
  expect(note()).toBe('');
  // Answers at once, so the checks below need not wait.
  vi.mocked(getStockList).mockImplementation((_, ok) =>
    ok!({ data: [{ id: 'a', num: 130, lockNum: 2 }], lastPage: true } as any),
  );
  const changed = vi.fn();
  rereadStock(count, vi.fn(), changed, vi.fn());
  expect(changed).toHaveBeenCalledWith(expect.stringContaining('132 → 130'));
  expect(note()).toBe('不含冻结2');
});
