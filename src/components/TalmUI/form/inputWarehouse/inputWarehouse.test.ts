/*
 * Types, submits, scans and clears in a mounted box, and compares the texts of its `inputChange`
 * events in their order, first in the usual mode and then in immediate mode under fake timers.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import inputWarehouse from './inputWarehouse.vue';

function open(props = {}) {
  const box = mount(inputWarehouse, { props, global: { stubs: ['tl_icon'] } });
  const said = () => (box.emitted('inputChange') ?? []).map(([text]) => text);
  return { box, said, type: (text: string) => box.get('input').setValue(text) };
}

test('reports what is confirmed, scanned or emptied, and nothing on the way', async () => {
  const { box, said, type } = open();
  await type('abc');
  expect(said()).toEqual([]);
  await box.get('form').trigger('submit');
  box.vm.bindInputText('6901');
  // The same code twice is two scans, and both are reported.
  box.vm.bindInputText('6901');
  box.vm.clear();
  expect(said()).toEqual(['abc', '6901', '6901', '']);
});

test('in immediate mode, reports once a second after the last change', async () => {
  vi.useFakeTimers();
  const { box, said, type } = open({ isImmediatelyToSearch: true });
  // Each change comes 900 ms after the one before and starts the second anew: 2700 ms pass without
  // a report, and the next 100 complete the second for "abc".
  for (const text of ['a', 'ab', 'abc']) {
    await type(text);
    vi.advanceTimersByTime(900);
  }
  expect(said()).toEqual([]);
  vi.advanceTimersByTime(100);
  box.vm.bindInputText('6901');
  vi.advanceTimersByTime(1000);
  expect(said()).toEqual(['abc', '6901']);
  vi.useRealTimers();
});
