/** Purchase returns: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

export const folder = '/subPackageC/wmsPurchase/wmsPurchaseCancel';
export const formPage = `${folder}/wmsPurchaseCancelForm`;
export const viewPage = `${folder}/wmsPurchaseCancelView`;

export const state = auditTag('state');

export const print: PrintParams = {
  printUrl: '/wms/wmsPurchaseCancel/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE_CANCEL,
};
