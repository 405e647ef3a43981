/** Purchase returns: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import type { PurchaseReturn } from '@/records/purchasing';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * Each address below is built from this folder, so pages that move together need a change here
 * only. Without an annotation the constant keeps its literal type.
 */
const folder = '/subPackageC/wmsPurchase/wmsPurchaseCancel';
export const formPage: PageAddress = `${folder}/wmsPurchaseCancelForm`;
export const viewPage: PageAddress = `${folder}/wmsPurchaseCancelView`;
export const listPage: PageAddress = `${folder}/wmsPurchaseCancelList/wmsPurchaseCancelList`;
export const searchPage: PageAddress = `${folder}/wmsPurchaseCancelList/wmsPurchaseCancelListSearch`;
export const batchPicker: PageAddress = `${folder}/reportWmsPurchaseIn/reportWmsPurchaseInList`;
export const batchSearchPage: PageAddress = `${folder}/reportWmsPurchaseIn/reportWmsPurchaseInListSearch`;
export const removedPicker: PageAddress = `${folder}/selectWmsPurchaseCancelDetail`;

/**
 * The type argument names the record whose `state` the tag is made for.
 */
export const state = auditTag<PurchaseReturn>('state');

/**
 * Holds only what is the same for each purchase return; the id of a particular one isn't part of
 * it.
 */
export const print: PrintParams = {
  printUrl: '/wms/wmsPurchaseCancel/printPreview',
  printType: 'document',
  billType: bill.WMS_PURCHASE_CANCEL,
};
