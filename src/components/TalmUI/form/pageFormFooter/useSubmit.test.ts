import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { goBack, openPage, pageKey, pagesAside, startPages, topPage } from '@/platform/pageStack';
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
