/*
 * Mounts the history list with a `load` that answers at once and compares the drawn text, for
 * cells whose wording depends on more than the row: a dictionary that comes late, and the setting
 * that hides zeros.
 */
import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import { nextTick } from 'vue';
import { amountText, dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import { pageKey } from '@/platform/pageStack';
import type { AnyRecord } from '@/records/fields';
import { keepDictionary } from '@/utils/dictionary';
import type { HistoryKind } from './history';
import historyList from './historyList.vue';

test('a code is named as soon as its dictionary has come, also in rows that were drawn before', async () => {
  const kind: HistoryKind<AnyRecord> = {
    targetType: 'receive',
    lines: { 结账状态: dictText('fi_cost_status', 'state') },
  };
  const list = mount(historyList, {
    props: { recordId: '1', kind, load: (_query, ok) => ok({ data: [{ state: '2' }], count: 1 }) },
    global: { provide: { [pageKey as symbol]: { $refs: {} } }, stubs: { listEnd: true } },
  });
  // Without the dictionary the cell stays empty and doesn't show the bare code '2'.
  expect(list.text()).toBe('结账状态：');
  keepDictionary('fi_cost_status', [{ text: '已结账', value: '2' }]);
  await nextTick();
  expect(list.text()).toBe('结账状态：已结账');
});

test('amounts stand to the cent, and to customers none shows as nothing', () => {
  const kind: HistoryKind<AnyRecord> = {
    targetType: 'quote',
    lines: { 总金额: amountText('amount'), 定金总额: amountText('deposit') },
  };
  const list = mount(historyList, {
    props: {
      recordId: '1',
      kind,
      // 1234.567 is rounded to ￥1234.57; the deposit of 0 leaves its caption with nothing behind
      // it, because `hidesZeros` is set.
      load: (_query, ok) => ok({ data: [{ amount: 1234.567, deposit: 0 }], count: 1 }),
      hidesZeros: true,
    },
    global: { provide: { [pageKey as symbol]: { $refs: {} } }, stubs: { listEnd: true } },
  });
  expect(list.text()).toBe('总金额：￥1234.57定金总额：');
});
