/** Purchase receipts: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import type { PurchaseReceipt } from '@/records/purchasing';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * The leading slash makes the address absolute, so it leads to the same page wherever it is opened
 * from.
 */
export const formPage: PageAddress = '/subPackageC/wmsPurchase/wmsPurchaseIn/wmsPurchaseInForm';
export const viewPage: PageAddress = '/subPackageC/wmsPurchase/wmsPurchaseIn/wmsPurchaseInView';

export const state = auditTag<PurchaseReceipt>('state');

/**
 * `printUrl` and `billType` belong together: both have to mean the purchase receipt.
 */
export const print: PrintParams = {
  printUrl: '/wms/wmsPurchaseIn/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE_IN,
};
