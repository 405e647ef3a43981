import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { useStartOverlay } from './startOverlay';
import { usePaging } from './usePaging';

let comeBack: () => void;
vi.mock('@/platform/pageStack', () => ({
  usePage: () => ({ $refs: {} }),
  topPage: { value: 'the login page' },
  onHide: vi.fn(),
  onShow: (shown: () => void) => (comeBack = shown),
}));

test('a list that came to stand under the login page asks again when its user is back', () => {
  const ask = vi.fn();
  const setup = () => {
    const paging = usePaging(ask, () => ({}));
    paging.start();
    useStartOverlay(paging, false);
  };
  mount({ setup, render: () => '' });
  comeBack();
  expect(ask).toHaveBeenCalledTimes(2);
});
