/** Carry orders of three kinds: what their lists, forms and views share. */
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import { isEnded } from '@/records/codes';
import type { AnyRecord } from '@/records/fields';
import { DELIVERED, PICKED_UP, TAKEN, WAITING, type CarDelivery, type CarryOrder } from '@/records/logistics';
import type { PrintParams } from '@/utils/printing';

export const formPage: PageAddress = '/subPackageD/tmsCarry/carryListForm';
export const viewPage: PageAddress = '/subPackageD/tmsCarry/carryListRevise';

/** What operations need to know of an order. */
export type OrderState = Pick<CarryOrder, 'id' | 'auditStatus' | 'endauditStatus'>;
/** Lists also tell that an order has ended. */
export const listState = auditTag<OrderState>('auditStatus', ({ endauditStatus }) => isEnded(endauditStatus));
export const state = auditTag<OrderState>('auditStatus');

const progress: Record<string, string> = {
  [WAITING]: '待接单',
  [TAKEN]: '已接单',
  [PICKED_UP]: '已取货',
  [DELIVERED]: '已送达',
};
/** How far the driver is; the server may know further states. */
export const progressText = ({ logisticsStatus = WAITING }: Pick<CarDelivery, 'logisticsStatus'>) =>
  progress[logisticsStatus] ?? logisticsStatus;

export const printOf = (kind: number): PrintParams => ({
  printUrl: '/tms/tmsCarry/printPreview',
  printType: 'document',
  billType: String(kind),
});

/** A record that is found by typing alone. */
export const byTyping = (apiFunction: ListCall<AnyRecord>) => ({
  tag: 'searchAndSelect' as const,
  extParams: { apiFunction, noJumpTo: true },
});

/** Chosen records travel by their ids alone. */
export const byIds = (record: AnyRecord) =>
  Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, value?.id === undefined ? value : { id: value.id }]),
  );
