/*
 * Runs the audit entry of the settlement list against a faked list and checks which order ids are
 * handed over and what the dialog says. The helper finds the entry by its text inside the "more"
 * menu, clicks it with the ticked addresses and confirms at once, so one run covers the check, the
 * question and the hand-over. The cases are a shared order, an audited one and an address that has
 * no order.
 */
import { expect, test, vi } from 'vitest';
import { nextTick } from 'vue';
import type { MenuEntry, ToolBarItem } from '@/components/TalmUI/list/tl_dataTable';
import type { Partly } from '@/records/fields';
import type { FreightRow } from '@/records/logistics';
import { settlement } from './settlement';

/** Audits ticked addresses and confirms; gives the ids that are sent, and what the dialog says. */
async function audit(addresses: Partly<FreightRow>[]) {
  const show = vi.fn((_text: string, confirmed?: () => void) => confirmed?.());
  const operateDataList = vi.fn();
  const list = { $refs: { tipModal: { show } }, batchSelectList: addresses, operateDataList };
  const { popupList } = settlement.toolBarStructure!.flat().find(({ type }) => type === 'more') as ToolBarItem & {
    popupList: (MenuEntry & { click: (rows: Partly<FreightRow>[], of: typeof list) => void })[];
  };
  popupList.find(({ text }) => text === '审核')!.click(addresses, list);
  await nextTick();
  // When an operation is refused nothing is handed over: lastCall is then undefined, and so is
  // sent, as the last two cases expect.
  return { sent: operateDataList.mock.lastCall?.[1], told: show.mock.lastCall![0] };
}

const address = (id: string, order?: string, auditStatus = '0') => ({ id, auditStatus, tmsCarry: { id: order } });

test.each<[string, Partly<FreightRow>[], string[] | undefined, string]>([
  ['each order once', [address('1', 'a'), address('2', 'a'), address('3', 'b')], ['a', 'b'], '确定要批量审核吗?'],
  ['none that is audited', [address('1', 'a'), address('2', 'b', '1')], undefined, '所选有订单已审核，不能审核！'],
  [
    'nothing for an address without one',
    [address('1', 'a'), address('2')],
    undefined,
    '所选记录没有对应的配送单，不能审核！',
  ],
])('ticked addresses stand for their orders: %s', async (_case, addresses, sent, told) => {
  expect(await audit(addresses)).toEqual({ sent, told });
});
