/** Goods changes: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import { isEnded } from '@/records/codes';
import type { GoodsChange } from '@/records/stockDocuments';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageB/wmsUpdateStock';
export const formPage: PageAddress = `${folder}/wmsUpdateStockForm`;
export const viewPage: PageAddress = `${folder}/wmsUpdateStockView`;

export const state = auditTag<GoodsChange>('state', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/wms/wmsUpdateStock/printPreview',
  printType: 'document',
  billType: bill.WMS_UPDATE_STOCK,
};
