/** Purchase receipts: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/wmsPurchase/wmsPurchaseIn';
export const formPage = `${folder}/wmsPurchaseInForm`;
export const viewPage = `${folder}/wmsPurchaseInView`;

export const state = auditTag('state');

export const print: PrintParams = {
  printUrl: '/wms/wmsPurchaseIn/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE_IN,
};
