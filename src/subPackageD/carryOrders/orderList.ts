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
import type { PageAddress } from '@/pages';
import type { CarryOrder, CarrySearch } from '@/records/logistics';
import { listState, printOf, type OrderState } from '../tmsCarry/tmsCarry';

const wording = { billName: '订单' };

/** What can be done with ticked orders of any kind; only their deletion names the kind. */
export const orderItems = (billName: string): ToolBarItem<OrderState>[] => [
  deleteItem(
    batch<OrderState>('删除', tmsCarryListDelete, { auditStatus: '0' }, '已审核', { billName, question: '删除单据' }),
  ),
  moreItem(
    batch<OrderState>('审核', tmsCarryListAudit, { auditStatus: '0' }, '已审核', wording),
    batch<OrderState>('反审', tmsCarryListRevoke, { auditStatus: '1' }, '未审核', wording),
  ),
];

interface OrderList<Of> extends Pick<DataTable<Of>, 'getDataFun'> {
  kind: number;
  /** What messages call such an order. */
  name: string;
  /** Stands in the empty search box. */
  sought: string;
  content: CardLines<Of>;
  view: PageAddress;
  form: PageAddress;
  /** Further operations on ticked orders. */
  items?: ToolBarItem<Of>[];
}

/** The declaration of its cards names the kind's own record: `orderList<PickUp>({ … })`. */
export function orderList<Of extends CarryOrder>(list: OrderList<Of>): DataTable<any> {
  const { kind, name, sought, content, view, form, items = [], getDataFun } = list;
  const common: DataTable<CarryOrder, CarrySearch> = {
    getDataFun,
    tabs: ['全部', '未审核', '已审核'],
    tl_searchBox: { placeHolder: sought, searchName: 'searchNo' },
    searchUrl: '/subPackageD/tmsCarry/CarryListSearch',
    searchStructure: [
      tabField('pageStatus'),
      fixedField('despatchType', kind),
      ...dateRange(['beginDealDate', 'endDealDate'], undefined, { labels: ['配送开始日期', '配送结束日期'] }),
      { name: 'searchNo', label: '配送单号', tag: 'input' },
      { name: 'tmsDriver.name', label: '司机', tag: 'input' },
      { name: 'type', label: '运输类型', tag: 'picker', dict: 'tms_carry_type' },
    ],
    detailView: view,
  };
  return {
    ...common,
    dataTableStructure: { header: 'no' satisfies keyof CarryOrder, tags: [listState], content },
    toolBarStructure: [printItem(printOf(kind)), ...orderItems(name), ...items, addItem(form)],
  };
}
