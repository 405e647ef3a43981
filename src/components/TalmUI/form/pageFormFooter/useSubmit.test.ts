import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { goBack, openPage, pageKey, startPages, topPage } from '@/platform/pageStack';
import { gateway } from '@/utils/gateway';
import { useSubmit } from './useSubmit';

vi.mock('@/platform/feedback');
vi.spyOn(gateway, 'getToken').mockReturnValue('signed in');

test.each([
  ['saved', '已保存'],
  ['refused', '期间已结账'],
])('a form that is %s while it closes tells so, and takes the place of no other page', async (answer, said) => {
  startPages({ pages: [], entryPage: '/fixtures/list', loginPage: '/fixtures/login' });
  openPage('/fixtures/form');
  const form = topPage.value!;
  let answers = {} as Record<string, (reply: any) => void>;
  let submit = () => {};
  const setup = () => {
    submit = useSubmit({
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
  expect([vi.mocked(toast).mock.lastCall, form.recall].join()).toContain(said);
});
