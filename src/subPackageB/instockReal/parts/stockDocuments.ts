/** Receipts (入库单) and issues (出库单) with their plans: their lists and views differ in little more than the words. */
import { getScanCodeRecord } from '@/api/barcodes';
import {
  addItem,
  auditItems,
  auditTag,
  dateRange,
  dictText,
  headerTabField,
  printItem,
  stepTag,
  tabField,
  type CardLines,
  type DataTable,
  type HeaderTab,
  type Row,
  type SearchField,
} from '@/components/TalmUI/list/tl_dataTable';
import type { BatchCall } from '@/utils/batch';
import type { Reply } from '@/utils/calls';
import { getDays } from '@/utils/dates';
import { NoAnswer } from '@/utils/gateway';
import { showTips } from '@/utils/pageFeedback';
import type { PrintParams } from '@/utils/printing';

export interface StockKind {
  word: '入库' | '出库';
  plan: 'wmsInstock' | 'wmsOutstock';
  /** The field of its type, and the dictionary of all. */
  type: 'instockType' | 'outstockType';
  dictionary: 'instock_type' | 'outstock_type';
  form: string;
  view: string;
  print: PrintParams;
}

export const documentTag = auditTag('auditStatus');
export const planTag = ({ word }: StockKind) => stepTag('status', [`未${word}`, `${word}中`, '已完成']);

export const dayOf = (name: string) => (row: Row) => String(row[name] ?? '').split(' ')[0]!;
export const typeText = ({ type, dictionary }: StockKind) => dictText(dictionary, type);

/** What list and view tell of the bill that a plan follows from. */
export const planned = (number: string): CardLines => ({
  关联单据类型: dictText('bill_type', 'billType'),
  [number]: 'billNo',
});

export const sourceText =
  (made: string, byHand: string) =>
  ({ source }: Row) =>
    String(source) === '0' ? made : byHand;

export const typeField = ({ word, dictionary }: StockKind, name: string): SearchField => ({
  name,
  label: `${word}类型`,
  tag: 'picker',
  dict: dictionary,
});

/** A shelf is chosen, and its warehouse narrows the list. */
export const warehouseField: SearchField = {
  name: 'wholeName',
  label: '仓库',
  tag: 'shelf',
  picked: { wholeName: 'wholeName', warehouseIdList: 'rootParent.id' },
};

export function lastWeek(names: [string, string], withTime: boolean) {
  const { startTime, endTime } = getDays(6);
  return dateRange(names, { startTime, endTime }, { required: true, withTime });
}

/** For forms: a stored document comes with the times at which its codes were scanned. */
export const withScanTimes =
  (load: (fields: object, ok: Reply, fail: Reply) => void) => (fields: { id: string }, ok: Reply, fail: Reply) =>
    load(
      { ...fields, queryType: 1 },
      reply => {
        const billId = reply.data?.id;
        if (!billId) return ok(reply);
        const answer = (scanTimes: object[] = []) => ok({ data: { ...reply.data, scanTimes } });
        getScanCodeRecord(
          { billId },
          ({ data }) => answer(data ?? []),
          refusal => {
            // Without an answer they would be lost; a server that has none must not keep the document from being edited.
            if (refusal instanceof NoAnswer) return fail(refusal);
            showTips(refusal.msg);
            answer();
          },
        );
      },
      fail,
    );

interface Searches {
  plans: SearchField[];
  documents: SearchField[];
}

export function stockList(
  kind: StockKind,
  getDataFun: DataTable['getDataFun'],
  calls: Record<'delete' | 'audit' | 'revoke', BatchCall>,
  search: Searches,
): DataTable {
  const { word, plan } = kind;
  const plans: HeaderTab = {
    name: `${word}计划`,
    tabs: ['全部', `未${word}`, `${word}中`, '已完成'],
    searchStructure: [tabField(`${plan}.status`), headerTabField('queryType'), ...search.plans],
    dataTableStructure: {
      header: 'no',
      tags: [planTag(kind)],
      content: {
        [`${word}计划日期`]: dayOf('dealDate'),
        [`${word}类型`]: typeText(kind),
        ...planned('关联单据'),
        制单时间: 'createDate',
      },
    },
  };
  const documents: HeaderTab = {
    name: `${word}单`,
    tabs: ['全部', '未审核', '已审核'],
    searchStructure: [tabField('auditStatus'), headerTabField('queryType'), ...search.documents],
    dataTableStructure: {
      header: 'no',
      tags: [documentTag],
      content: {
        [`${word}日期`]: 'dealDate',
        来源: sourceText(`${word}计划`, '手动新增'),
        [`${word}类型`]: typeText(kind),
        [`${word}仓库`]: 'wmsWarehouse.wholeName',
        [`${word}计划号`]: `${plan}.no`,
        制单时间: 'createDate',
      },
    },
  };
  return {
    billName: `${word}单`,
    getDataFun,
    headerTab: [plans, documents],
    detailView: kind.view,
    toolBarStructure: [printItem(kind.print), auditItems('auditStatus', calls), addItem(kind.form)],
  };
}
