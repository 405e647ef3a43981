/** Opens the print preview. */
import { pageUrl } from '@/platform/address';
import { openPage } from '@/platform/pageStack';
import type { AnyRecord } from '@/records/fields';
import { showTips } from './pageFeedback';

/** What the records of a family are printed from: said once, for its list and its view. */
export interface PrintParams {
  printUrl: string;
  printType: 'document' | 'barCode';
  billType: string;
}

/** Some families print each record as what it is. */
export type PrintFrom = PrintParams | ((record: AnyRecord) => PrintParams);

/** Labels of several records are printed together, documents one by one. */
export function printRecords(records: { id?: string }[], from: PrintFrom, pageType: string | number = '') {
  const print = typeof from === 'function' ? from(records[0]!) : from;
  const isLabel = print.printType === 'barCode';
  if (records.length > 1 && !isLabel) return showTips('不可多选数据!');
  const id = isLabel ? JSON.stringify(records.map(record => record.id)) : records[0]!.id;
  openPage(pageUrl('/subPackage/print/printTemplate/printView', { id, pageType, ...print }));
}
