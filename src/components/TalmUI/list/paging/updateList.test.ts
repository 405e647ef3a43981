/*
 * Follows two open lists through `updateList` events: the upper one reloads at each, the lower one
 * once, when its page shows.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { bus } from '@/platform/bus';
import { onUpdateList } from './updateList';

/** What shows each page, when it comes back to the top. */
const shown: Record<string, () => void> = {};
let opened = '';
vi.mock('@/platform/pageStack', () => ({ onShow: (show: () => void) => (shown[opened] = show) }));

test('the list opened last hears of changes at once, those below when they show', () => {
  const updated: string[] = [];
  const open = (name: string) =>
    mount({
      render: () => '',
      setup() {
        // Must be set before `onUpdateList`, whose call of the mocked `onShow` files the callback
        // under this name.
        opened = name;
        onUpdateList(() => updated.push(name));
      },
    });
  open('orders');
  const above = open('customers');
  bus.emit('updateList');
  bus.emit('updateList');
  expect(updated).toEqual(['customers', 'customers']);
  above.unmount();
  shown.orders!();
  // The first show has cleared `isOutdated`, so this one reloads nothing.
  shown.orders!();
  expect(updated.slice(2)).toEqual(['orders']);
  bus.emit('updateList');
  expect(updated.slice(3)).toEqual(['orders']);
});
