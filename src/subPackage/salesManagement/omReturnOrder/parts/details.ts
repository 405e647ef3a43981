/** What the view tells of a sales return: its goods, the spare parts that came with them, and the head. */
import { amountText, auditedBy, madeBy, marked, present, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DetailLines, Totals } from '@/components/TalmUI/view/detailList/declaration';
import type { SalesReturn, SalesReturnLine } from '@/records/deliveries';
import { priceField, quantityText, sumOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';
import { linked } from '@/utils/records';
import { manners, rebateKinds } from './returnOrder';

/** The goods ("0"), or the spare parts ("1"). */
export const linesOfKind = ({ omReturnorderDetailList = [] }: SalesReturn, isAssist: string) =>
  omReturnorderDetailList.filter(line => line.isAssist === isAssist);

/**
 * Both sections show the same figures and differ in three points: the text when there is nothing,
 * the price, and some details, which go between the order numbers and the warehouse. `price` gives
 * the name of a field, not an amount; `marked` makes a reader from that name, which is then called
 * with the same line.
 */
const structure = (
  empty: string,
  price: (line: SalesReturnLine) => 'price' | 'priceTwo',
  details: CardLines<SalesReturnLine>,
): DetailLines<SalesReturnLine> => ({
  empty,
  opensGroup: true,
  figures: [
    line => marked('￥', price(line))(line),
    marked('折扣', 'discount', '%'),
    line => `x${quantityText([line])}`,
  ],
  amount: 'amount',
  details: {
    订单号: 'omContractNo',
    订单号批次号: 'omContractBatchNo',
    ...details,
    仓库: ({ wmsWarehouse }) => linked(wmsWarehouse).wholeName,
    备注: { text: 'remarks', isLongText: true },
  },
});

/** By `isAssist` of their lines. */
export const sections: Record<string, { title: string; structure: DetailLines<SalesReturnLine> }> = {
  0: {
    title: '主商品信息',
    structure: structure('暂无商品信息', () => 'price', {
      // Null and undefined both turn into empty text: the defaults catch only undefined, `??` also
      // null. So "-" and 5 give "-5", and a line without a rebate shows nothing rather than
      // "null".
      返利金额: ({ rebateCostSymbol = '', rebateCostAmt = '' }) => `${rebateCostSymbol ?? ''}${rebateCostAmt ?? ''}`,
      返利已对账金额: 'rebateFetchAmt',
    }),
  },
  1: {
    title: '辅助商品',
    structure: structure('暂无辅助商品信息', priceField, {
      规格: present('product.spec'),
      '品号(主商品)': 'omOrderDetail.product.no',
      '货号(主商品)': 'omOrderDetail.product.mainNo',
      '品名(主商品)': 'omOrderDetail.product.name',
    }),
  },
};

export const totals: Totals<SalesReturnLine> = {
  总数量: lines => quantityText(lines) || '',
  '总金额(元)': lines => toFixed(sumOf(lines, ({ amount }) => amount)),
};

/**
 * A return may be tied to no batch. Reading through `linked` lets the entries below take a field
 * without checking for that first.
 */
const batch = ({ orderBatch }: SalesReturn) => linked(orderBatch);

/**
 * For the two yes-or-no choices only '1' means yes; '0' and a missing value alike get the 不 in
 * front.
 */
export const details: CardLines<SalesReturn>[] = [
  { 关联销货单: order => linked(batch(order).omOrder).no, 关联销货单批次: order => batch(order).batchNo },
  {
    客户分类: 'customer.customerType.name',
    业务员: ({ dealBy }) => linked(dealBy).name,
    联系人: 'contacter',
    联系人电话: 'contacterPhone',
  },
  { 重新销货: ({ isUpdateOrder }) => `${isUpdateOrder === '1' ? '' : '不'}按退货数量重新销货` },
  { 辅助商品退货: ({ isAssist }) => `${isAssist === '1' ? '' : '不'}允许辅助商品退货` },
  { 对冲返利: ({ isRebateCalc }) => stepText(rebateKinds, isRebateCalc) },
  {
    结算账户: ({ fiAccount }) => linked(fiAccount).name,
    // `manners` and `rebateKinds` come from the form, so a stored choice is worded here from the
    // same lists that it was made from.
    销退方式: ({ returnManner }) => stepText(manners, returnManner),
    实退金额: amountText('actualAmt'),
  },
  { 备注: { text: 'remarks', isLongText: true } },
  { ...madeBy(), ...auditedBy(), 打印次数: 'printCount' },
];
