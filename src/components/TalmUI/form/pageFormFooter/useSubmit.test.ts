import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { goBack, openPage, pageKey, pagesAside, startPages, topPage } from '@/platform/pageStack';
import { useSubmit, type SubmitOptions } from './useSubmit';

vi.mock('@/platform/feedback');
startPages({ pages: [], entryPage: '/fixtures/list', loginPage: '/fixtures/login' });

test.each([
  ['saved', '已保存'],
  ['refused', '期间已结账'],
  ['found outdated', '库存已变化'],
])('a form that is %s while it closes tells so, and takes the place of no other page', async (answer, said) => {
  openPage('/fixtures/form');
  const form = topPage.value!;
  let answers = {} as Record<string, (reply: any) => void>;
  let submit = () => {};
  const setup = () => {
    submit = useSubmit({
      reread: (same, outdated) => {
        answers = { 'found outdated': () => outdated('库存已变化') };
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
  await new Promise(resolve => setTimeout(resolve));
  expect(topPage.value?.path).toBe('/fixtures/list');
  // In a notice, or in what calls him back.
  const recalls = pagesAside.value.map(({ recall }) => recall);
  expect([vi.mocked(toast).mock.lastCall, ...recalls].join()).toContain(said);
});

/** A form on a page whose dialog answers every question with yes; `act` runs while one is open. */
function submitAsked(options: Partial<SubmitOptions>, act: () => void) {
  const asked: string[] = [];
  const show = (question: string, confirmed: () => void, _isDouble: boolean, closed: () => void) => {
    asked.push(question);
    act();
    confirmed();
    closed();
  };
  const send = vi.fn<SubmitOptions['send']>();
  const setup = () => void useSubmit({ send, ...options })();
  const page = { $refs: { tipModal: { show } } };
  mount({ setup, render: () => null }, { global: { provide: { [pageKey as symbol]: page } } });
  return { asked, send };
}

test.each([
  ['nothing', '', ['A为0'], 1],
  ['a box of goods that nobody has counted', '未计数', ['A为0'], 0],
  ['the last box of B taken off', 'B为0', ['A为0', 'A为0，B为0'], 1],
])('under the question of a form: %s', async (_, scanned, questions, times) => {
  const lines = ['A为0'];
  const { asked, send } = submitAsked(
    { check: () => !lines.includes('未计数'), question: () => lines.join('，') },
    () => scanned && !lines.includes(scanned) && lines.push(scanned),
  );
  await vi.waitFor(() => expect(asked).toEqual(questions));
  await new Promise(resolve => setTimeout(resolve));
  expect([asked, send.mock.calls.length]).toEqual([questions, times]);
});
