/** Moves: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';
import { refuseGoods } from '../wmsAdjustStock/parts/rowLines';

const folder = '/subPackage/wmsMoveStock';
export const formPage = `${folder}/wmsMoveStockForm`;
export const viewPage = `${folder}/wmsMoveStockList/wmsMoveStockView`;

export const state = auditTag('state');

export const print: PrintParams = {
  printUrl: '/wms/wmsMoveStock/printPreview',
  printType: 'document',
  billType: bill.WMS_MOVE_STOCK,
};

export const refuse = ({ wmsMoveStockDetailList }: Row) => refuseGoods(wmsMoveStockDetailList);
