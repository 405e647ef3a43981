/** Sales orders: what their list, form, view and track page share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import { goodsKinds, isEnded } from '@/records/codes';
import type { SalesOrder } from '@/records/sales';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * The form lies directly in this folder, the view and the track page under the list, so moving
 * omContractList changes two of the three addresses.
 */
const folder = '/subPackage/salesManagement/omContract';
export const formPage: PageAddress = `${folder}/omContractForm`;
export const viewPage: PageAddress = `${folder}/omContractList/omContractView`;
export const trackPage: PageAddress = `${folder}/omContractList/omContractTrack`;

/** "成品订单", by the kind of goods. */
export const nameOf = (type: string) => goodsKinds[Number(type || NaN)] && `${goodsKinds[Number(type)]}订单`;

/**
 * The tag goes by `status`, and the second argument tells from `endStatus` whether the order has
 * ended, which is kept apart from its audit.
 */
export const state = auditTag<SalesOrder>('status', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/om/omContract/printPreview',
  printType: 'document',
  billType: bill.OM_CONTRACT,
};
