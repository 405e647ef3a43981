/*
 * Types a payment term's days key by key and checks that record and input agree after the change.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { reactive } from 'vue';
import termRow from './termRow.vue';

test.each([
  ['45', '45'],
  ['30-6', '30'],
  ['7.5', '7'],
  ['-', ''],
])('the days of a payment term, typed as %s, are %s', async (typed, kept) => {
  const record = reactive({ days: '60' });
  const row = mount(termRow, { props: { term: [{ name: 'days', label: '天数', kind: 'days' }], record } });
  const input = row.get('input');
  // Each prefix is entered in turn: 30-6 passes through 3, 30 and 30- first.
  for (let end = 1; end <= typed.length; end++) await input.setValue(typed.slice(0, end));
  await input.trigger('change');
  expect([record.days, input.element.value]).toEqual([kept, kept]);
});
