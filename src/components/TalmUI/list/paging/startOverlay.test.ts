/*
 * Checks that a list whose call got no answer makes it once more when its page shows again. The
 * mocked page stack hands its hide and show callbacks to the tests, which call them to play the
 * way to the login page and back.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { useStartOverlay } from './startOverlay';
import { usePaging, type Paging } from './usePaging';

let comeBack: () => void;
let leave: () => void;
vi.mock('@/platform/pageStack', () => ({
  usePage: () => ({ $refs: {} }),
  topPage: { value: 'the login page' },
  onHide: (hidden: () => void) => (leave = hidden),
  onShow: (shown: () => void) => (comeBack = shown),
}));

/** A list on a page: its server answers nothing by itself. */
function openList() {
  const ask = vi.fn();
  let paging!: Paging;
  const setup = () => {
    paging = usePaging(ask, () => ({}));
    paging.start();
    useStartOverlay(paging, false);
  };
  mount({ setup, render: () => '' });
  return { ask, paging };
}

test('a list that came to stand under the login page asks again when its user is back', () => {
  const { ask } = openList();
  comeBack();
  expect(ask).toHaveBeenCalledTimes(2);
});

test('so does one whose login ended while it was read: its next page comes after all', () => {
  const { ask, paging } = openList();
  // One row of 45 leaves the list at `more`, since 1 * 20 < 45; otherwise `next` would ask for
  // nothing.
  ask.mock.lastCall![1]({ data: [{}], count: 45 });
  paging.next();
  leave();
  comeBack();
  expect(ask.mock.calls.map(([{ pageNo }]) => pageNo)).toEqual([1, 2, 2]);
});
