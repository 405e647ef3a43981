import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { bus } from '@/platform/bus';
import { onUpdateList } from './updateList';

test('the list opened last hears of changes; when it closes, the one below does', () => {
  const heard: string[] = [];
  const open = (name: string) =>
    mount({
      render: () => '',
      setup: () => onUpdateList(() => heard.push(name)),
    });
  open('orders');
  const above = open('customers');
  bus.emit('updateList');
  above.unmount();
  bus.emit('updateList');
  expect(heard).toEqual(['customers', 'orders']);
});
