/** Moves: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import type { Partly } from '@/records/fields';
import type { StockMove } from '@/records/stockDocuments';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';
import { refuseOtherGoods } from '../stockRows/rowLines';

const folder = '/subPackage/wmsMoveStock';
export const formPage: PageAddress = `${folder}/wmsMoveStockForm`;
export const viewPage: PageAddress = `${folder}/wmsMoveStockList/wmsMoveStockView`;

export const state = auditTag<StockMove>('state');

export const print: PrintParams = {
  printUrl: '/wms/wmsMoveStock/printPreview',
  printType: 'document',
  billType: bill.WMS_MOVE_STOCK,
};

/** The form has one shelf for all lines: a save would send those for another one there, too. */
const isSpread = ({ wmsMoveStockDetailList: lines }: Partly<StockMove>) =>
  new Set(lines?.map(({ inPosition }) => inPosition?.id)).size > 1;

export const refuse = (move: Partly<StockMove>) =>
  refuseOtherGoods(move.wmsMoveStockDetailList) || (isSpread(move) && '暂时只支持编辑转入同一仓位的调仓单');
