/** Purchase orders: what their list, form, view and track page share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import { isEnded } from '@/records/codes';
import type { PurchaseOrder } from '@/records/purchasing';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * The list, form, view and track page share these constants, so a moved page is changed in one
 * place.
 */
export const formPage: PageAddress = '/subPackageC/wmsPurchase/wmsPurchase/wmsPurchaseForm';
export const viewPage: PageAddress = '/subPackageC/wmsPurchase/wmsPurchase/wmsPurchaseView';
export const trackPage: PageAddress = '/subPackageC/wmsPurchase/wmsPurchase/wmsPurchaseTrack';

/**
 * The tag goes by auditStatus; the callback tells it from endStatus whether the order has ended,
 * which is a separate field.
 */
export const state = auditTag<PurchaseOrder>('auditStatus', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/wms/wmsPurchase/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE,
};
