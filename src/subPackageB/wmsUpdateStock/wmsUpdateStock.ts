/** Goods changes: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { isEnded } from '@/records/codes';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageB/wmsUpdateStock';
export const formPage = `${folder}/wmsUpdateStockForm`;
export const viewPage = `${folder}/wmsUpdateStockView`;

export const state = auditTag('state', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/wms/wmsUpdateStock/printPreview',
  printType: 'document',
  billType: bill.WMS_UPDATE_STOCK,
};
