/** Counts: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import type { Partly } from '@/records/fields';
import type { StockCount } from '@/records/stockDocuments';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';
import { refuseOtherGoods } from '../stockRows/rowLines';

/**
 * The addresses of the form and the view are both built on this folder, so they move together when
 * it changes.
 */
const folder = '/subPackage/wmsAdjustStock';
export const formPage: PageAddress = `${folder}/wmsAdjustStockForm`;
/**
 * The view lies in the folder of the list, one level below the form.
 */
export const viewPage: PageAddress = `${folder}/wmsAdjustStockList/wmsAdjustStockView`;

export const state = auditTag<StockCount>('state');

/**
 * Carries the same bill type that `rereadStock` sends when it reads the stock again.
 */
export const print: PrintParams = {
  printUrl: '/wms/wmsAdjustStock/printPreview',
  printType: 'document',
  billType: bill.WMS_ADJUST_STOCK,
};

/** The form would book defective and waste goods as good ones. */
export const refuse = ({ type, wmsAdjustStockDetailList }: Partly<StockCount>) =>
  (type || '0') !== '0' ? '暂时只支持编辑良品的盘点单' : refuseOtherGoods(wmsAdjustStockDetailList);
