/** The list of one kind of carry order. */
import { tmsCarryListAudit, tmsCarryListDelete, tmsCarryListRevoke } from '@/api/tms';
import {
  addItem,
  batch,
  dateRange,
  deleteItem,
  fixedField,
  moreItem,
  printItem,
  tabField,
  type CardLines,
  type DataTable,
  type ToolBarItem,
} from '@/components/TalmUI/list/tl_dataTable';
import type { PageAddress } from '@/platform/pageTable';
import { listState, printOf } from '../tmsCarry';

const wording = { billName: '订单' };

/** What can be done with ticked orders of any kind; only their deletion names the kind. */
export const orderItems = (billName: string): ToolBarItem[] => [
  deleteItem(batch('删除', tmsCarryListDelete, { auditStatus: '0' }, '已审核', { billName, question: '删除单据' })),
  moreItem(
    batch('审核', tmsCarryListAudit, { auditStatus: '0' }, '已审核', wording),
    batch('反审', tmsCarryListRevoke, { auditStatus: '1' }, '未审核', wording),
  ),
];

interface OrderList extends Pick<DataTable, 'getDataFun'> {
  kind: number;
  /** What messages call such an order. */
  name: string;
  /** Stands in the empty search box. */
  sought: string;
  content: CardLines;
  view: PageAddress;
  form: PageAddress;
  /** Further operations on ticked orders. */
  items?: ToolBarItem[];
}

export const orderList = ({ kind, name, sought, content, view, form, items = [], ...more }: OrderList): DataTable => ({
  ...more,
  tabs: ['全部', '未审核', '已审核'],
  tl_searchBox: { placeHolder: sought, searchName: 'searchNo' },
  searchUrl: '/subPackageD/tmsCarry/CarryListSearch',
  searchStructure: [
    tabField('pageStatus'),
    fixedField('despatchType', kind),
    ...dateRange(['beginDealDate', 'endDealDate'], {}, { labels: ['配送开始日期', '配送结束日期'] }),
    { name: 'searchNo', label: '配送单号', tag: 'input' },
    { name: 'tmsDriver.name', label: '司机', tag: 'input' },
    { name: 'type', label: '运输类型', tag: 'picker', dict: 'tms_carry_type' },
  ],
  dataTableStructure: { header: 'no', tags: [listState], content },
  detailView: view,
  toolBarStructure: [printItem(printOf(kind)), ...orderItems(name), ...items, addItem(form)],
});
