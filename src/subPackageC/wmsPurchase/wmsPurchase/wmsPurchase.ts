/** Purchase orders: what their list, form, view and track page share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { isEnded } from '@/records/codes';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/wmsPurchase/wmsPurchase';
export const formPage = `${folder}/wmsPurchaseForm`;
export const viewPage = `${folder}/wmsPurchaseView`;
export const trackPage = `${folder}/wmsPurchaseTrack`;

export const state = auditTag('auditStatus', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/wms/wmsPurchase/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE,
};
