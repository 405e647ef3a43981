/** Sales orders: what their list, form, view and track page share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { bill } from '@/utils/bill';
import { goodsKinds } from '@/utils/goods';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackage/salesManagement/omContract';
export const formPage = `${folder}/omContractForm`;
export const viewPage = `${folder}/omContractList/omContractView`;
export const trackPage = `${folder}/omContractList/omContractTrack`;

/** "成品订单", by the kind of goods. */
export const nameOf = (type: string) => goodsKinds[Number(type || NaN)] && `${goodsKinds[Number(type)]}订单`;

/** Lists tell the end as a text, records as a code. */
export const state = auditTag('status', ({ endStatus }) => ['1', '正常结束'].includes(endStatus));

export const print: PrintParams = {
  printUrl: '/om/omContract/printPreview',
  printType: 'document',
  billType: bill.OM_CONTRACT,
};
