/** Receipts: what their list, form and view share. */
import { bill } from '@/utils/bill';
import { documentTag, type StockKind } from './parts/stockDocuments';

const folder = '/subPackageB/instockReal';
export const viewPage = `${folder}/instockRealView`;
export const state = documentTag;

export const receipts: StockKind = {
  word: '入库',
  plan: 'wmsInstock',
  planLines: 'wmsInstockDetailList',
  lines: 'wmsInstockRealDetailList',
  type: 'instockType',
  dictionary: 'instock_type',
  form: `${folder}/commonInstockReal/commonInstockRealFormForSingleShelf`,
  view: viewPage,
  print: { printUrl: '/wms/wmsInstockReal/printPreview', printType: 'document', billType: bill.WMS_INSTOCK_REAL },
};
