/** The freight of deliveries, address by address. What is done with ticked addresses is done to their orders. */
import { getDataForTmsCarryDetailReport } from '@/api/tms';
import {
  dateRange,
  dictText,
  fixedField,
  tabField,
  type BatchItem,
  type DataTable,
  type ToolBarItem,
} from '@/components/TalmUI/list/tl_dataTable';
import { DELIVERY, type FreightRow, type FreightSearch } from '@/records/logistics';
import { showTipModal } from '@/utils/pageFeedback';
import { printRecords } from '@/utils/printing';
import { linked } from '@/utils/records';
import { listState, printOf, type OrderState } from '../tmsCarry';
import { orderItems } from '../../carryOrders/orderList';
import { placeOf } from './tourDetails';

/**
 * Gives no id for an address without an order. The click below refuses such addresses first, which
 * is what lets ordersOf assert that the id is there.
 */
const orderOf = ({ tmsCarry }: FreightRow) => linked(tmsCarry).id;

/** Each order once, with the state that its addresses tell. */
const ordersOf = (addresses: FreightRow[]) => [
  ...new Map(addresses.map(address => [orderOf(address), { ...address, id: orderOf(address)! }])).values(),
];

/**
 * Wraps a batch item so that its click gets orders in place of the ticked addresses; its text and
 * other fields stay as they are.
 */
const onOrders = (item: BatchItem<OrderState>): BatchItem<FreightRow> => ({
  ...item,
  click(addresses, list) {
    // A single address without an order stops the whole operation before any question is asked;
    // the others aren't sent without it.
    if (!addresses.every(orderOf)) return showTipModal(list, `所选记录没有对应的配送单，不能${item.text}！`);
    // The Map keeps an order at the position of its first address but with the fields of its last:
    // addresses 1 and 2 of order a and 3 of order b give a, with the state from 2, and then b.
    const orders = ordersOf(addresses);
    // handleBatchOperation reads batchSelectList and not the argument of the click, so the orders
    // have to stand there too. They go into a copy: the list itself keeps its ticked addresses.
    item.click(orders, { ...list, batchSelectList: orders });
  },
});

/**
 * The entries of a "more" menu are wrapped one by one, a button with its own click directly; an
 * item with neither passes unchanged.
 */
const onOrdersOf = (item: ToolBarItem): ToolBarItem => {
  if (item.type === 'more') return { ...item, popupList: item.popupList.map(onOrders) };
  return 'click' in item ? { ...item, ...onOrders(item) } : item;
};

/**
 * It goes through onOrdersOf as well, so an order with several ticked addresses is printed once.
 */
const printing: BatchItem = { text: '打印单据', click: orders => printRecords(orders, printOf(DELIVERY)) };

export const settlement: DataTable<FreightRow, FreightSearch> = {
  getDataFun: getDataForTmsCarryDetailReport,
  tabs: ['全部', '未开始', '运输中', '已完成', '未结算', '已结算'],
  tl_searchBox: { placeHolder: '配送单单号', searchName: 'searchCarryNo' },
  searchUrl: '/subPackageD/tmsCarry/CarryAddressDeatilReportRevise',
  searchStructure: [
    tabField('page.pageStatus'),
    fixedField('despatchType', DELIVERY),
    ...dateRange(['tmsCarry.beginDealDate', 'tmsCarry.endDealDate'], undefined, {
      labels: ['运输开始日期', '运输结束日期'],
    }),
    { name: 'searchCarryNo', label: '配送单号', tag: 'input' },
    { name: 'searchCarName', label: '车辆名称', tag: 'input' },
    { name: 'searchAddress', label: '途经点', tag: 'input' },
    { name: 'searchDriverName', label: '司机名称', tag: 'input' },
    { name: 'tmsCarry.status', label: '运输状态', tag: 'picker', dict: 'carry_status' },
  ],
  dataTableStructure: {
    header: 'no',
    tags: [listState],
    content: {
      配送单单号: 'tmsCarry.no',
      运输日期: 'tmsCarry.dealDate',
      预计到达时间: 'arriveDate',
      司机名称: 'tmsCarry.tmsDriver.name',
      司机电话: 'tmsCarry.tmsDriver.mobile',
      司机身份证: 'tmsCarry.tmsDriver.idCard',
      车辆名称: 'tmsCarry.tmsCar.name',
      车牌号: 'tmsCarry.tmsCar.no',
      // A car without a category gives an undefined cell here instead of an error.
      车辆分类: ({ tmsCarry }) => linked(linked(tmsCarry).tmsCar).carCategory?.name,
      车辆型号: ({ tmsCarry }) => linked(linked(tmsCarry).tmsCar).tmsCarModel?.name,
      起始地: 'fromLocation',
      目的地: placeOf,
      '货物重量明细(KG)': 'carryWeightDetailShow',
      里程数: 'mileage',
      运输状态: dictText('carry_status', 'tmsCarry.status'),
      结算状态: dictText('carry_settlement_status', 'settlementStatus'),
      运输费明细: 'costsAmtDetails',
      上楼费明细: 'upstairsCostAmtDetail',
      其他费用明细: 'costsAmtOtherDetails',
      审核时间: 'tmsCarry.auditDate',
      审核人: 'tmsCarry.auditBy.name',
    },
  },
  toolBarStructure: [{ type: 'other' as const, ...printing }, ...orderItems('配送单')].map(onOrdersOf),
};
