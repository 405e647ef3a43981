/** What the view tells of a delivery: its batches, their lines, the totals and the head. */
import { auditedBy, dictText, madeBy, marked } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { DetailLines } from '@/components/TalmUI/view/detailList/declaration';
import type { Fees, Receiver, SalesDelivery, SalesDeliveryBatch, SalesDeliveryLine } from '@/records/deliveries';
import { dateOnly } from '@/utils/dates';
import { priceField, quantityText, sumOf, unitOf } from '@/utils/goods';
import { numAdd, toFixed } from '@/utils/numbers';
import { linked } from '@/utils/records';
import { itemsKey } from './deliveryRules';

/**
 * The record holds its lines in one flat list, each pointing to its batch by id. They are filed
 * here under the batch of the same id, in the order of the record. A batch that no line points to
 * gets an empty list, and a line whose batch is not in the record appears nowhere. Either list may
 * be undefined and then counts as empty.
 */
export const batchesOf = ({ omOrderBatchList = [], omOrderDetailList = [] }: SalesDelivery) =>
  omOrderBatchList.map(batch => ({
    ...batch,
    [itemsKey]: omOrderDetailList.filter(({ omOrderBatch }) => omOrderBatch?.id === batch.id),
  }));

const people: CardLines<Receiver> = {
  联系人: 'contacter',
  联系人电话: 'contacterPhone',
  收货人: 'consignee',
  收货人电话: 'consigneePhone',
};
const fee = (name: keyof Fees) => (batch: SalesDeliveryBatch) => toFixed(batch[name]);

/**
 * `groups.itemsKey` must name the list that `batchesOf` fills, or the batches have no lines to
 * show. Functions under `all` get the batch, those under `figures` and `details` a single line.
 */
export const deliveredLines: DetailLines<SalesDeliveryLine, SalesDeliveryBatch> = {
  groups: {
    itemsKey,
    title: ({ omContract }) => omContract?.no ?? '',
    about: { 运输费: 'otherInAmt1', 改版费: 'otherInAmt2', 其他费用: 'otherInAmt3' },
    all: [
      {
        订单单号: 'omContract.no',
        批次号: 'batchNo',
        订单日期: 'omContract.startDate',
        客户: 'customer.name',
        结款方式: dictText('settlement_mode', 'settlementMode'),
      },
      { 运输费: fee('otherInAmt1'), 改版费: fee('otherInAmt2'), 其他费用: fee('otherInAmt3') },
      { ...people, 业务员: ({ dealBy }) => linked(dealBy).name },
      { 送货日期: ({ deliverDate }) => dateOnly(deliverDate), 送货地址: { text: 'deliverAddr', isLongText: true } },
    ],
  },
  opensGroup: true,
  figures: [
    line => marked('￥', priceField(line))(line),
    marked('折扣', 'discount', '%'),
    line => `x${quantityText([line])}`,
  ],
  amount: 'amount',
  details: {
    仓位: ({ wmsWarehouse }) => linked(wmsWarehouse).wholeName,
    订单批次号: 'omContractBatchNo',
    客户货号: 'customerNo',
    销退数量: 'retreatCount',
    备注: { text: 'remarks', isLongText: true },
  },
};

/**
 * The volume arrives as text with its unit, so the unit is cut off before parsing: "0.52m³" gives
 * 0.52. A missing or unreadable value parses to NaN and counts as 0, which keeps one such line
 * from spoiling the sum.
 */
const volume = ({ cubicNumTotalShow }: SalesDeliveryLine) =>
  parseFloat(String(cubicNumTotalShow).replaceAll('m³', '')) || 0;

/** "12箱 , 5只" */
function quantities(lines: SalesDeliveryLine[]) {
  // Different units cannot be added up, so each has its own sum. The map keeps the order in which
  // the units first occur: 3箱, 5只 and 2箱 give "5箱 , 5只".
  const units = new Map<string, number>();
  for (const line of lines) units.set(unitOf(line), numAdd(units.get(unitOf(line)), line.num));
  return [...units].map(([unit, num]) => `${num}${unit}`).join(' , ');
}

/** What the delivery comes to. */
export const deliverySum = ({ omOrderDetailList = [] }: SalesDelivery) =>
  toFixed(sumOf(omOrderDetailList, ({ amount }) => amount));

export const totals: CardLines<SalesDelivery> = {
  总数量: ({ omOrderDetailList = [] }) => quantities(omOrderDetailList),
  总金额: deliverySum,
  总立方数: ({ omOrderDetailList = [] }) => `${toFixed(sumOf(omOrderDetailList, volume), 4)}m³`,
};

export const details: CardLines<SalesDelivery>[] = [
  { 客户: ({ customer }) => linked(customer).name, 客户分类: 'customer.customerType.name', ...people },
  { 送货地址: { text: 'deliverAddr', isLongText: true }, 备注: { text: 'remarks', isLongText: true } },
  { ...madeBy(), ...auditedBy(), 打印次数: 'printCount' },
];
