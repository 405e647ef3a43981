/** What the form holds of a delivery, what is wrong with it, and the record that is saved. */
import {
  customerField,
  personField,
  personIn,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type {
  DeliverySources,
  OrderedLine,
  SalesDelivery,
  SalesDeliveryBatch,
  SalesDeliveryLine,
  SavedDelivery,
} from '@/records/deliveries';
import type { FieldName, Partly } from '@/records/fields';
import type { Customer } from '@/records/partners';
import type { StockLot } from '@/records/stock';
import type { ChosenLot } from '@/subPackage/selectStockByTreeStruct/lotTree';
import type { LotsWanted } from '@/subPackage/selectStockByTreeStruct/lotTrees';
import { dateOnly, today } from '@/utils/dates';
import { goodsIn } from '@/utils/goods';
import { numMul, numSub } from '@/utils/numbers';
import { isBlank, linked, membersOf, named } from '@/utils/records';
import { amount, percent } from './deliveryLines';
import {
  itemsKey,
  openFor,
  quantityOf,
  shareOpen,
  shortage,
  type DeliveryBatch,
  type DeliveryLine,
} from './deliveryRules';

/** What a customer fills in. */
export const customerNames: CustomerFields<FieldName<SalesDelivery>> = {
  联系人: { person: 'contacterId', phone: 'contacterPhone' },
  收货人: { person: 'consigneeId', phone: 'consigneePhone' },
  address: 'deliverAddr',
  isPhoneFollowing: true,
};

type HeadField = recordField<SalesDelivery>;
type Ordered = Partly<OrderedLine>;
type Sources = Partly<DeliverySources>;

export interface Delivery {
  id: string;
  no: string;
  type: string;
  head: HeadField[];
  more: HeadField[];
  /** `{}` while none is chosen. */
  customer: Partly<Customer>;
  /** One for each order that is delivered. */
  batches: DeliveryBatch[];
  /** The lines of those orders, by the order's id: lots can be added for them. */
  orders: Record<string, Ordered[]>;
  /** The lots that may serve them, by their ids. */
  lots: Record<string, Partly<StockLot>>;
}

export const linesIn = ({ batches }: Pick<Delivery, 'batches'>) => batches.flatMap(batch => batch[itemsKey]);

const storedLine = ({ omContractDetail = {}, ...line }: Partly<SalesDeliveryLine>): DeliveryLine => ({
  ...line,
  num: line.num ?? '',
  deliveryDate: dateOnly(line.deliveryDate),
  omContractDetail,
  openNum: numSub(omContractDetail.num, omContractDetail.fetchedNum),
});

const batchOf = (batch: Partly<SalesDeliveryBatch>): DeliveryBatch => ({
  ...batch,
  deliverDate: dateOnly(batch.deliverDate),
  [itemsKey]: (batch[itemsKey] ?? []).map(storedLine),
});

/** Keeps what the server says of the orders and their lots. */
function keepOrders(delivery: Delivery, { allStockList = [], omContractList = [] }: Sources) {
  for (const lot of allStockList) delivery.lots[lot.id!] = lot;
  for (const line of linesIn(delivery)) {
    const num = delivery.lots[line.wmsStock?.id ?? '']?.num;
    if (num != null) line.wmsStock = { ...line.wmsStock, num };
  }
  for (const { id = '', omContractDetailList = [] } of omContractList) {
    const isNew = new Set(omContractDetailList.map(line => line.id));
    const held = (delivery.orders[id] ?? []).filter(line => !isNew.has(line.id));
    delivery.orders[id] = [...omContractDetailList, ...held];
  }
}

/** Puts what the server prepared for chosen order lines into the delivery. */
export function deliverOrders(delivery: Delivery, reply: Sources) {
  const [first] = delivery.batches;
  keepOrders(delivery, reply);
  for (const { id, omOrderBatchList = [] } of reply.omContractList ?? []) {
    if (!omOrderBatchList[0]) continue;
    const prepared = batchOf(omOrderBatchList[0]);
    const batch = delivery.batches.find(({ omContract }) => omContract?.id === id);
    if (batch) batch[itemsKey].push(...prepared[itemsKey]);
    else delivery.batches.push(prepared);
  }
  // The first batch can't be deleted itself: once its lines are gone, it makes way for another order.
  if (delivery.batches.length > 1 && first?.[itemsKey].length === 0) {
    delivery.batches.shift();
    forgetOrders(delivery);
  }
  shareOpen(linesIn(delivery));
}

/**
 * A lot as the picker has just read it: goods may have come since its order was taken, and go with each line on the lot. A
 * line loses none: some lists count its own as gone. All but the stock is as the order told it, which the lot may lack.
 */
function renewLot(delivery: Delivery, lot: ChosenLot['lot']) {
  const known = delivery.lots[lot.id];
  const { num, billNum, billNumShow } = { ...known, ...lot };
  const now = { num, billNum, billNumShow };
  for (const line of linesIn(delivery))
    if (line.wmsStock?.id === lot.id && Number(lot.billNum) > Number(line.wmsStock.billNum))
      line.wmsStock = { ...line.wmsStock, ...now };
  return (delivery.lots[lot.id] = { ...lot, ...known, ...now });
}

/**
 * Each chosen lot is a further line for its order line, unless one still waits for a lot. As soon as others deliver a part
 * of that, it starts with the rest, as far as the lot goes.
 */
export function addLots(delivery: Delivery, chosen: ChosenLot[]) {
  for (const { lot, leaf } of chosen) {
    const ordered = delivery.orders[leaf.parentId!]?.find(({ id }) => id === leaf.id);
    const batch = delivery.batches.find(({ omContract }) => omContract?.id === leaf.parentId);
    if (!ordered || !batch) continue;
    const wmsStock = renewLot(delivery, lot);
    const served = { wmsStock, wmsWarehouse: wmsStock.warehouse };
    const waiting = batch[itemsKey].find(line => line.omContractDetail.id === ordered.id && !line.wmsStock?.id);
    if (waiting) {
      Object.assign(waiting, served);
      continue;
    }
    const line = storedLine({ ...ordered, omContractDetail: ordered });
    const others = linesIn(delivery);
    const open = openFor(line, others);
    const inLot = numSub(lot.num, quantityOf(others.filter(other => other.wmsStock?.id === lot.id)));
    const most = Math.min(open, inLot);
    const isBegun = delivery.id || open < Number(line.openNum);
    const num = isBegun && most > 0 ? most : '';
    batch[itemsKey].push({ ...line, ...served, num });
  }
}

/** An order whose batch is gone is offered no stock. */
export function forgetOrders({ orders, batches }: Delivery) {
  for (const id of Object.keys(orders)) if (!batches.some(({ omContract }) => omContract?.id === id)) delete orders[id];
}

/** What the page that offers lots has to know. */
export function lotsWanted({ id, orders, ...delivery }: Delivery): LotsWanted {
  const lines = Object.values(orders).flat();
  const used: Record<string, string[]> = {};
  for (const { omContractDetail, wmsStock } of linesIn(delivery))
    if (wmsStock?.id) (used[omContractDetail.id!] ??= []).push(wmsStock.id);
  return {
    billId: id,
    incIds: Object.keys(orders).join(),
    incDetailIds: lines.map(line => line.id).join(),
    used,
    goods: Object.fromEntries(lines.map(line => [line.id, goodsIn(line).id])),
  };
}

/** How much the lines take from each lot. */
export function lotsInUse(delivery: Delivery) {
  const lines = linesIn(delivery);
  return [...new Set(lines.flatMap(({ wmsStock }) => wmsStock?.id || []))].map(id => ({
    id,
    num: quantityOf(lines.filter(({ wmsStock }) => wmsStock?.id === id)) || '',
  }));
}

/** The form of a stored delivery, with its orders and their lots, or of a new one. */
export function openDelivery(stored: Partly<SalesDelivery> & Sources): Delivery {
  const head: HeadField[] = [
    { name: 'dealDate', label: '销货日期', tag: 'datetime', type: 2, required: true },
    customerField(),
  ];
  const more: HeadField[] = [
    personField('contacterId', '联系人', stored.contacterId, stored.contacter),
    personField('consigneeId', '收货人', stored.consigneeId, stored.consignee),
    { name: 'contacterPhone', label: '联系人电话', tag: 'input', inputType: 'phone' },
    { name: 'consigneePhone', label: '收货人电话', tag: 'input', inputType: 'phone' },
    { name: 'deliverAddr', label: '收货地址', tag: 'textarea' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  const shown = { ...stored, dealDate: dateOnly(stored.dealDate) || today() };
  const delivery: Delivery = {
    id: stored.id ?? '',
    no: stored.no ?? '',
    type: stored.type ?? '0',
    head: fillFields(head, shown),
    more: fillFields(more, shown),
    customer: { ...linked(stored.customer) },
    batches: (stored.omOrderBatchList ?? []).map(batchOf),
    orders: {},
    lots: {},
  };
  keepOrders(delivery, stored);
  shareOpen(linesIn(delivery));
  return delivery;
}

export function deliveryProblem(delivery: Delivery): Problem | undefined {
  const { batches } = delivery;
  const all = linesIn(delivery);
  if (!batches.length) return { text: '请先取单' };
  for (const [i, batch] of batches.entries()) {
    if (!batch[itemsKey].length) return { text: `订单号${batch.omContract?.no}的出库明细不能为空`, at: batch };
    for (const [k, line] of batch[itemsKey].entries()) {
      const subject = `订单号${line.omContractNo}，序号为${i + 1}.${k + 1}的明细`;
      const isMissing = isBlank(line.num) || String(line.num) === '0';
      const text = isMissing
        ? `${subject}请填写出库数量`
        : Number(line.num) > 0
          ? shortage(line, all, subject)
          : `${subject}请输入大于零的出库数量`;
      if (text) return { text, at: line };
    }
  }
}

const fees = ['otherInAmt1', 'otherInAmt2', 'otherInAmt3'] as const;

const batchRecord = (batch: DeliveryBatch, i: number): Partly<SalesDeliveryBatch> => ({
  batchNo: i + 1,
  ...membersOf(batch, 'consignee', 'consigneeId', 'consigneePhone', 'contacter', 'contacterId', 'contacterPhone'),
  ...membersOf(batch, 'deliverAddr', 'deliverDate', 'settlementMode', ...fees),
  customer: named(batch.customer),
  dealBy: named(batch.dealBy),
  omContract: membersOf(batch.omContract, 'id', 'no'),
});

function lineRecord(line: DeliveryLine) {
  const { wmsWarehouse, wmsStock, omContractDetail, product } = line;
  const packingCount = product?.id ? product.packingCount : 1;
  return {
    ...membersOf(line, 'basicRatio', 'stockRatio', 'stockUnit', 'unitType', 'stickersImg', 'deliveryDate', 'remarks'),
    ...membersOf(line, 'num', 'price', ...fees),
    discount: percent(line),
    ...membersOf(line, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo'),
    amount: amount(line),
    isTax: '',
    packingCount,
    boxNumber: numMul(line.num, packingCount),
    omContractDetail: {
      ...membersOf(omContractDetail, 'amount', 'id', 'num', ...fees),
      fetchedNum: line.openNum,
      omContract: { id: line.omContractId },
    },
    product: membersOf(product, 'id', 'no', 'name', 'packingCount'),
    wmsStock: {
      ...membersOf(wmsStock, 'billNum', 'num', 'id', 'isCommon', 'isRelaNegative', 'negativeRemarks'),
      ...membersOf(wmsStock, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo'),
    },
    wmsWarehouse: {
      id: wmsWarehouse?.id ?? '',
      parent: { id: wmsWarehouse?.parentId ?? '' },
      rootParent: { id: wmsWarehouse?.rootParent?.id ?? '' },
    },
  } satisfies Partly<SavedDelivery['omOrderDetailList'][number]>;
}

export function deliveryRecord(delivery: Delivery) {
  const { id, no, type, head, more, batches } = delivery;
  const { contacterId, consigneeId } = fieldsByName(more);
  return {
    id,
    no,
    type,
    ...recordOf([...head, ...more]),
    contacter: personIn(contacterId),
    consignee: personIn(consigneeId),
    // All lines of an order may have been deleted.
    omOrderBatchList: batches.filter(batch => batch[itemsKey].length).map(batchRecord),
    omOrderDetailList: linesIn(delivery).map(lineRecord),
  } satisfies Partly<SavedDelivery>;
}
