import { mount } from '@vue/test-utils';
import { beforeEach, expect, test, vi } from 'vitest';
import { pageKey } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { gateway, NoAnswer } from '@/utils/gateway';
import { showTips } from '@/utils/pageFeedback';
import { useCodes } from './codes';

vi.mock('@/utils/pageFeedback');
vi.useFakeTimers();
vi.spyOn(gateway, 'getToken').mockReturnValue('token');

/** What was asked for, and how to answer it; `counted` are the codes in the order in which they count. */
function open() {
  const calls: { code: string; ok: Reply; fail: Reply }[] = [];
  const counted: string[] = [];
  let codes!: ReturnType<typeof useCodes>;
  mount(
    {
      setup: () =>
        void (codes = useCodes(code => ({
          send: (ok, fail) => void calls.push({ code, ok, fail }),
          found: () => void counted.push(code),
        }))),
      render: () => null,
    },
    { global: { provide: { [pageKey as symbol]: { $refs: {} } } } },
  );
  const asked = () => calls.map(({ code }) => code).join('');
  return { codes, calls, counted, asked };
}
let scans: ReturnType<typeof open>;
beforeEach(() => {
  scans = open();
  for (const code of 'ABCDEF') scans.codes.take(code);
});

test('some are asked for at once, and count in the order of their scans', () => {
  const { codes, calls, counted, asked } = scans;
  expect(asked()).toBe('ABCD');
  calls[1]!.ok({});
  calls[2]!.fail({ code: 0, msg: '没有该商品' });
  expect([counted, asked(), codes.count.value]).toEqual([[], 'ABCDEF', 6]);
  calls[0]!.ok({});
  expect([counted, asked(), codes.count.value]).toEqual([['A', 'B'], 'ABCDEF', 3]);
  expect(showTips).toHaveBeenCalledExactlyOnceWith('C 没有该商品');
});

test('one without an answer is asked for again, and holds nobody up', () => {
  const { codes, calls, counted, asked } = scans;
  calls[1]!.ok({});
  calls[0]!.fail(new NoAnswer());
  expect([counted, codes.hasNoAnswer.value]).toEqual([['B'], true]);
  expect(asked()).toBe('ABCDE');
  vi.advanceTimersByTime(3000);
  expect(asked()).toBe('ABCDEA');
  for (const at of [5, 2, 3, 4]) calls[at]!.ok({});
  expect(counted).toEqual(['B', 'A', 'C', 'D', 'E']);
});

test('what is wrong with several codes is told together, and not once more later', () => {
  const tellAll = (...texts: string[]) =>
    texts.map((msg, i) => {
      scans.calls[i]!.fail({ code: 0, msg });
      return vi.mocked(showTips).mock.lastCall![0];
    });
  expect(tellAll('没有', '重复')).toEqual(['A 没有', 'A 没有\nB 重复']);
  vi.advanceTimersByTime(2000);
  scans.calls[2]!.fail({ code: 0, msg: '停用' });
  expect(showTips).toHaveBeenLastCalledWith('C 停用');
});

test('answers to codes that were given up count nothing', () => {
  const { codes, calls, counted } = scans;
  codes.giveUp();
  codes.take('G');
  calls[0]!.ok({});
  calls.at(-1)!.ok({});
  expect([counted, codes.count.value]).toEqual([['G'], 0]);
});
