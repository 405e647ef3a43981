/** What is scanned in (入库单) and out (出库单), with its plans: their lists and views differ in little more than the words. */
import { getScanCodeRecord } from '@/api/barcodes';
import type { One } from '@/api/endpoint';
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
  type SearchField,
} from '@/components/TalmUI/list/tl_dataTable';
import type { PageAddress } from '@/pages';
import type { Day } from '@/records/common';
import type { SearchName } from '@/records/fields';
import type {
  ScannedSearch,
  ScanTime,
  StockIn,
  StockInPlanSearch,
  StockOutPlanSearch,
  StockInPlan,
  StockOut,
  StockOutPlan,
} from '@/records/stockDocuments';
import type { BatchCall } from '@/utils/batch';
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import type { Reply } from '@/utils/calls';
import { dateOnly, getDays } from '@/utils/dates';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { NoAnswer } from '@/utils/gateway';
import { showTips } from '@/utils/pageFeedback';
import type { PrintParams } from '@/utils/printing';

/** A declaration for both names the fields of either. */
export type AnyStock = StockIn & StockOut;
export type AnyPlan = StockInPlan & StockOutPlan;
type AnySearch = SearchField<SearchName<AnyStock, ScannedSearch>>;
type AnyPlanSearch = SearchField<SearchName<AnyPlan, StockInPlanSearch & StockOutPlanSearch>>;

export interface StockKind {
  word: '入库' | '出库';
  plan: 'wmsInstock' | 'wmsOutstock';
  /** The fields of their lines. */
  planLines: 'wmsInstockDetailList' | 'wmsOutstockDetailList';
  lines: 'wmsInstockRealDetailList' | 'wmsOutstockRealDetailList';
  /** The field of its type, and the dictionary of all. */
  type: 'instockType' | 'outstockType';
  dictionary: 'instock_type' | 'outstock_type';
  form: PageAddress;
  view: PageAddress;
  print: PrintParams;
}

export const documentTag = auditTag<Pick<AnyStock, 'auditStatus'>>('auditStatus');
export const planTag = ({ word }: StockKind) => stepTag<AnyPlan>('status', [`未${word}`, `${word}中`, '已完成']);

/** It may come with a time. */
export const dealDay = ({ dealDate }: { dealDate: Day }) => dateOnly(dealDate);
export const typeText =
  ({ type, dictionary }: StockKind) =>
  (row: Pick<AnyStock, StockKind['type']>) =>
    getTargetDictTypeName(dictionary, row[type]);

/** What list and view tell of the bill that a plan follows from. */
export const planned = (number: string): CardLines<AnyPlan> => ({
  关联单据类型: dictText('bill_type', 'billType'),
  [number]: 'billNo',
});

export const sourceText =
  (made: string, byHand: string) =>
  ({ source }: AnyStock) =>
    source === '0' ? made : byHand;

export const typeField = <Name extends string>({ word, dictionary }: StockKind, name: Name): SearchField<Name> => ({
  name,
  label: `${word}类型`,
  tag: 'picker',
  dict: dictionary,
});

/** A shelf is chosen, and its warehouse narrows the list: the field names that one. */
export const warehouseField: AnySearch = {
  name: 'wholeName',
  label: '仓库',
  tag: 'shelf',
  picked: { wholeName: 'rootParent.name', warehouseIdList: 'rootParent.id' },
};

export function lastWeek<Name extends string>(names: [Name, Name], withTime: boolean) {
  return dateRange(names, () => getDays(6), { required: true, withTime });
}

type Answers<Of> = [ok: Reply<One<Of>>, fail: Reply];

/** For forms: a stored document comes with the times at which its codes were scanned. */
export const withScanTimes =
  <Of>(load: (fields: { id: string; queryType: number }, ...answers: Answers<any>) => void) =>
  (fields: { id: string }, ...[ok, fail]: Answers<Of>) =>
    load(
      { ...fields, queryType: 1 },
      reply => {
        const billId = reply.data?.id;
        if (!billId) return ok(reply);
        const answer = (codeWithScanDate: ScanTime[] = []) => ok({ data: { ...reply.data, codeWithScanDate } });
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
  plans: AnyPlanSearch[];
  documents: AnySearch[];
}

export function stockList(
  kind: StockKind,
  getDataFun: ListCall<StockIn | StockInPlan> | ListCall<StockOut | StockOutPlan>,
  calls: Record<'delete' | 'audit' | 'revoke', BatchCall>,
  search: Searches,
): DataTable<AnyStock, ScannedSearch> {
  const { word, plan } = kind;
  const plans: HeaderTab<AnyPlan, StockInPlanSearch & StockOutPlanSearch> = {
    name: `${word}计划`,
    tabs: ['全部', `未${word}`, `${word}中`, '已完成'],
    searchStructure: [tabField(`${plan}.status`), headerTabField('queryType'), ...search.plans],
    dataTableStructure: {
      header: 'no',
      tags: [planTag(kind)],
      content: {
        [`${word}计划日期`]: dealDay,
        [`${word}类型`]: typeText(kind),
        ...planned('关联单据'),
        制单时间: 'createDate',
      },
    },
  };
  const documents: HeaderTab<AnyStock, ScannedSearch> = {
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
    getDataFun: getDataFun as ListCall<AnyStock>,
    headerTab: [plans, documents],
    detailView: kind.view,
    toolBarStructure: [printItem(kind.print), auditItems('auditStatus', calls), addItem(kind.form)],
  };
}
