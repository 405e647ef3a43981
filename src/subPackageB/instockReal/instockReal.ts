/** What comes in (入库单): what their list, form and view share. */
import { bill } from '@/utils/bill';
import type { StockKind } from '../scannedStock/stockDocuments';

const folder = '/subPackageB/instockReal';

/**
 * `lines` names the field that `receiptRecord` fills and `openReceipt` reads back,
 * wmsInstockRealDetailList, so the three must keep the same spelling. The pages under `form` and
 * `view` are addressed from the root.
 */
export const stockIn: StockKind = {
  word: '入库',
  plan: 'wmsInstock',
  planLines: 'wmsInstockDetailList',
  lines: 'wmsInstockRealDetailList',
  type: 'instockType',
  dictionary: 'instock_type',
  form: `${folder}/commonInstockReal/commonInstockRealFormForSingleShelf`,
  view: `${folder}/instockRealView`,
  print: { printUrl: '/wms/wmsInstockReal/printPreview', printType: 'document', billType: bill.WMS_INSTOCK_REAL },
};
