/** Counts: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';
import { refuseGoods } from './parts/rowLines';

const folder = '/subPackage/wmsAdjustStock';
export const formPage = `${folder}/wmsAdjustStockForm`;
export const viewPage = `${folder}/wmsAdjustStockList/wmsAdjustStockView`;

export const state = auditTag('state');

export const print: PrintParams = {
  printUrl: '/wms/wmsAdjustStock/printPreview',
  printType: 'document',
  billType: bill.WMS_ADJUST_STOCK,
};

/** The form would book defective and waste goods as good ones. */
export const refuse = ({ type, wmsAdjustStockDetailList }: Row) =>
  String(type || '0') !== '0' ? '暂时只支持编辑良品的盘点单' : refuseGoods(wmsAdjustStockDetailList);
