/** What goes out (出库单): what their list, form and view share. */
import { bill } from '@/utils/bill';
import type { StockKind } from '../scannedStock/stockDocuments';

const folder = '/subPackageB/outstockReal';

/**
 * The values of `plan` and `type` are used as field names: `stockList` builds `wmsOutstock.status`
 * and `wmsOutstock.no` from `plan`, and `typeText` reads `outstockType` from a row. They must
 * match the records exactly.
 */
export const stockOut: StockKind = {
  word: '出库',
  plan: 'wmsOutstock',
  planLines: 'wmsOutstockDetailList',
  lines: 'wmsOutstockRealDetailList',
  type: 'outstockType',
  dictionary: 'outstock_type',
  form: `${folder}/commonOutstockReal/commonOutstockRealForm`,
  view: `${folder}/outStockList/outStockViewDetail`,
  print: { printUrl: '/wmsOutstock/printPreview', printType: 'document', billType: bill.WMS_OUTSTOCK_REAL },
};
