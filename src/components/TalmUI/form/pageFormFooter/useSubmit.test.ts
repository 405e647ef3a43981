/*
 * Drives `useSubmit` through the moments in which something happens between the tap and the
 * answer: the user leaves, the form changes under a question, or a colleague has saved another
 * version. Callbacks are held back or run by hand to fix the order of events, and the checks look
 * at the page on top, the questions asked and the calls of `send`.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { goBack, openPage, pageKey, pagesAside, startPages, topPage } from '@/platform/pageStack';
import { holdSubmit } from './holds';
import { useFormRecord } from './useFormRecord';
import { useSubmit } from './useSubmit';

vi.mock('@/platform/feedback');
startPages({ pages: [], entryPage: '/fixtures/list', loginPage: '/fixtures/login' });

test.each([
  ['saved', '已保存'],
  ['refused', '期间已结账'],
  ['found outdated', '库存已变化'],
])('a form that is %s while it closes tells so, and takes the place of no other page', async (answer, said) => {
  openPage('/fixtures/form');
  const form = topPage.value!;
  // Keeps the callbacks instead of running them, so that the answer can come after the user has
  // begun to leave.
  let answers = {} as Record<string, (reply: any) => void>;
  let submit = () => {};
  const setup = () => {
    submit = useSubmit({
      reread: (same, outdated) => {
        answers = { 'found outdated': () => outdated('库存已变化') };
        // `same` leads straight to `send`, which fills `answers` anew; so it has to run after the
        // line above, or its callbacks would be overwritten.
        if (answer !== 'found outdated') same();
      },
      send: (saved, refused) => (answers = { saved, refused }),
      view: () => '/fixtures/view',
    });
  };
  mount({ setup, render: () => null }, { global: { provide: { [pageKey as symbol]: form } } });
  submit();

  goBack();
  answers[answer]!({ msg: '期间已结账' });
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/list'));
  // One turn more, for a view that would open late: the wait above may be over before it.
  await new Promise(resolve => setTimeout(resolve));
  expect(topPage.value?.path).toBe('/fixtures/list');
  // In a notice, or in what calls him back.
  const recalls = pagesAside.value.map(({ recall }) => recall);
  expect([vi.mocked(toast).mock.lastCall, ...recalls].join()).toContain(said);
});

// In the last case, the yes to A为0 does not cover the longer text A为0，B为0, so that is asked too.
// Its own yes then lets the form go, once. The uncounted box fails `check`, and the one being
// looked up holds the form, so neither is sent.
test.each([
  ['nothing', '', ['A为0'], 1],
  ['a box of goods that nobody has counted', '未计数', ['A为0'], 0],
  ['a box that is still being looked up', '查询中', ['A为0'], 0],
  ['the last box of B taken off', 'B为0', ['A为0', 'A为0，B为0'], 1],
])('under the question of a form, which is answered with yes: %s', async (_, scanned, questions, times) => {
  const lines = ['A为0'];
  const asked: string[] = [];
  const show = (text: string, confirmed: () => void, _isDouble: boolean, closed: () => void) => {
    asked.push(text);
    // The box is scanned while the question is open, before the yes, and is added just once
    // however often a question follows.
    if (scanned && !lines.includes(scanned)) lines.push(scanned);
    confirmed();
    closed();
  };
  const send = vi.fn();
  const setup = () => {
    holdSubmit({ reason: () => (lines.includes('查询中') ? '还有1个条码在查询，请稍候' : '') });
    useSubmit({ check: () => !lines.includes('未计数'), question: () => lines.join('，'), send })();
  };
  const page = { $refs: { tipModal: { show } } };
  mount({ setup, render: () => null }, { global: { provide: { [pageKey as symbol]: page } } });
  await vi.waitFor(() => expect(asked).toEqual(questions));
  await new Promise(resolve => setTimeout(resolve));
  expect([asked, send.mock.calls.length]).toEqual([questions, times]);
});

test("who saves his version, but has to count a box first, is not asked about his colleague's again", async () => {
  const below = topPage.value;
  openPage('/fixtures/form?id=o1' as never);
  await vi.waitFor(() => expect(topPage.value).not.toBe(below));
  const page = topPage.value!;
  const check = vi.fn(() => true);
  const asked = vi.fn();
  const show = (question: string, ...[, , closed, { cancelled }]: any[]) => {
    asked(question);
    // Makes the check that follows the choice fail, as with an uncounted box. It has to be set
    // before `cancelled`, which here is the choice to save his own version and runs that check.
    check.mockReturnValueOnce(false);
    cancelled();
    closed();
  };
  page.$refs = { tipModal: { show } };
  const send = vi.fn();
  let submit = () => {};
  const setup = () => {
    useFormRecord(
      ok => ok({ remarks: '周四前' }),
      vi.fn(),
      reply => reply,
      { version: '周五前' },
    );
    // `work` is needed here: without it, the stored record is not read again before sending.
    submit = useSubmit({ work: () => 1, check, send });
  };
  mount({ setup, render: () => null }, { global: { provide: { [pageKey as symbol]: page } } });
  submit();
  await vi.waitFor(() => expect(check).toHaveBeenCalledTimes(2));
  expect(send).not.toHaveBeenCalled();
  // The colleague's version counts as seen since the first choice, so this time it compares as the
  // same and goes on to `send` without a question.
  submit();
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(1));
  expect(asked).toHaveBeenCalledTimes(1);
});
