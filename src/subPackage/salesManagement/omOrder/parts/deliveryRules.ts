/** What follows from the quantities of a delivery, and what stands in their way. */
import type { Quantity } from '@/records/common';
import type { OrderedLine, SalesDelivery, SalesDeliveryBatch, SalesDeliveryLine } from '@/records/deliveries';
import type { ListName, Partly, Told } from '@/records/fields';
import { sumOf } from '@/utils/goods';
import { numAdd, numDiv, numMul, numSub, toFixed } from '@/utils/numbers';

export const itemsKey = 'omOrderDetailList' satisfies ListName<SalesDelivery>;

/** A line as the form holds it. */
export interface DeliveryLine extends Partly<Omit<SalesDeliveryLine, 'omContractDetail'>>, Told<'rebate'> {
  omContractDetail: Partly<OrderedLine>;
  /** How much of the order line all deliveries but this one leave. */
  openNum: Quantity;
  /** How much the other lines of this delivery leave of that. */
  leftNum?: Quantity;
}

export interface DeliveryBatch extends Partly<Omit<SalesDeliveryBatch, typeof itemsKey>> {
  [itemsKey]: DeliveryLine[];
}

/** Orders settled this way keep the fees that they came with. */
const FIXED_FEES = '5';

/** Each line bears the freight of its order line by the quantity that goes; the other fees go whole, once. */
export function splitFreight(batches: DeliveryBatch[]) {
  for (const batch of batches.filter(({ settlementMode }) => settlementMode !== FIXED_FEES)) {
    const lines = batch[itemsKey];
    if (!lines.length) continue;
    for (const line of lines) {
      const ratio = toFixed(numDiv(line.num, line.omContractDetail.num), 4);
      line.otherInAmt1 = toFixed(numMul(line.omContractDetail.otherInAmt1 || 0, ratio));
    }
    const ordered = new Map(lines.map(line => [line.omContractDetail.id, line]));
    batch.otherInAmt1 = sumOf(lines, line => line.otherInAmt1);
    batch.otherInAmt2 = sumOf([...ordered.values()], line => line.otherInAmt2);
    batch.otherInAmt3 = sumOf([...ordered.values()], line => line.otherInAmt3);
  }
}

export const quantityOf = (lines: DeliveryLine[]) => sumOf(lines, ({ num }) => num);

/** How much of its order line the other lines of the delivery leave for this one. */
export function openFor({ omContractDetail, openNum }: DeliveryLine, others: DeliveryLine[]) {
  const alike = others.filter(other => other.omContractDetail.id === omContractDetail.id);
  return numSub(openNum, quantityOf(alike));
}

/** Tells all lines what is left for them, in one pass: there are hundreds. */
export function shareOpen(lines: DeliveryLine[]) {
  const taken = new Map<string | undefined, number>();
  for (const { omContractDetail, num } of lines)
    taken.set(omContractDetail.id, numAdd(taken.get(omContractDetail.id), num));
  for (const line of lines)
    line.leftNum = Math.max(0, numSub(numAdd(line.openNum, line.num), taken.get(line.omContractDetail.id)));
}

/** Whether the lot and the order line give what all lines of the delivery take from them together. */
export function shortage(line: DeliveryLine, all: DeliveryLine[], subject = ''): string | undefined {
  const { wmsStock } = line;
  const onStock = all.filter(other => other.wmsStock?.id === wmsStock?.id);
  if (wmsStock?.isRelaNegative === '0' && quantityOf(onStock) > Number(wmsStock.billNum)) {
    const orders = new Set(onStock.map(({ omContractNo }) => omContractNo));
    return `${subject}销货总数量大于库存数量 , 该库存在订单${[...orders].join('、')}中使用`;
  }
  const others = all.filter(other => other !== line);
  const open = openFor(line, others);
  if (open < Number(line.num)) return `${subject || '当前明细'}所对应的订单剩余件数为${open}，小于当前交易数量`;
}
