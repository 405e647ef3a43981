/** Sales returns: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import { goodsKinds } from '@/records/codes';
import type { SalesReturn } from '@/records/deliveries';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * The pages below are built from this one path, so it must follow the folder if that moves. Form
 * and view lie right in it, each list in a subfolder of its own.
 */
const folder = '/subPackage/salesManagement/omReturnOrder';
export const formPage: PageAddress = `${folder}/omReturnOrderForm`;
export const viewPage: PageAddress = `${folder}/omReturnOrderView`;
export const listPage: PageAddress = `${folder}/omReturnOrderList/omReturnOrderList`;
export const batchPicker: PageAddress = `${folder}/reportOrder/reportOrderList`;
export const partPicker: PageAddress = `${folder}/omReturnOrderAssistProduct/omReturnOrderAssistProductList`;

/** "成品销售退货单", by the kind of goods. */
export const nameOf = (type: string) => goodsKinds[Number(type || NaN)] && `${goodsKinds[Number(type)]}销售退货单`;

export const state = auditTag<SalesReturn>('status');

/**
 * The same for every return; what differs from one to the next, such as its id, is not in here.
 */
export const print: PrintParams = {
  printUrl: '/om/omReturnorder/printPreview',
  printType: 'document',
  billType: bill.OM_RETURNORDER,
};
