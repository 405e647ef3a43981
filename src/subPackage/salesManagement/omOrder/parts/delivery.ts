/** What the form holds of a delivery, what is wrong with it, and the record that is saved. */
import {
  customerField,
  personField,
  personIn,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Group, Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import type { ChosenLot } from '@/subPackage/selectStockByTreeStruct/parts/lotTree';
import { dateOnly, getDays } from '@/utils/dates';
import { goodsIn, sumOf } from '@/utils/goods';
import { numMul, numSub } from '@/utils/numbers';
import { linked } from '@/utils/records';
import { amount } from './deliveryLines';
import { itemsKey, shortage } from './deliveryRules';

type Row = Record<string, any>;

/** What a customer fills in. */
export const customerNames: CustomerFields = {
  联系人: { person: 'contacterId', phone: 'contacterPhone' },
  收货人: { person: 'consigneeId', phone: 'consigneePhone' },
  address: 'deliverAddr',
  isPhoneFollowing: true,
};

export interface Delivery {
  id: string;
  no: string;
  type: string;
  head: fieldObj[];
  more: fieldObj[];
  /** `{}` while none is chosen. */
  customer: Row;
  /** One for each order that is delivered. */
  batches: Group[];
  /** The lines of those orders, by the order's id: stock can be added for them. */
  orders: Record<string, Line[]>;
  /** The stock that may serve them, by its id. */
  lots: Record<string, Row>;
}

export const linesIn = ({ batches }: Pick<Delivery, 'batches'>): Line[] => batches.flatMap(batch => batch[itemsKey]);

/** An order line as its deliveries hold it: with what is still open, in place of what has gone. */
const openLine = (line: Line): Line => ({ ...line, fetchedNum: numSub(line.num, line.fetchedNum) });

const batchOf = (batch: Group): Group => ({
  ...batch,
  deliverDate: dateOnly(batch.deliverDate),
  [itemsKey]: batch[itemsKey].map((line: Line) => ({
    ...line,
    num: line.num ?? '',
    deliveryDate: dateOnly(line.deliveryDate),
    omContractDetail: openLine(line.omContractDetail),
  })),
});

/** Keeps what the server says of the orders and their stock. */
function keepOrders(delivery: Delivery, { allStockList = [], omContractList = [] }: Row) {
  for (const lot of allStockList) delivery.lots[lot.id] = lot;
  for (const line of linesIn(delivery)) {
    const num = delivery.lots[line.wmsStock?.id]?.num;
    if (num != null) line.wmsStock = { ...line.wmsStock, num };
  }
  for (const { id, omContractDetailList } of omContractList) {
    const isNew = new Set(omContractDetailList.map((line: Line) => line.id));
    const held = (delivery.orders[id] ?? []).filter(line => !isNew.has(line.id));
    delivery.orders[id] = [...omContractDetailList, ...held];
  }
}

/** Puts what the server prepared for chosen order lines into the delivery. */
export function takeOrders(delivery: Delivery, reply: Row) {
  keepOrders(delivery, reply);
  for (const { id, omOrderBatchList = [] } of reply.omContractList ?? []) {
    if (!omOrderBatchList[0]) continue;
    const prepared = batchOf(omOrderBatchList[0]);
    const batch = delivery.batches.find(({ omContract }) => omContract.id === id);
    if (batch) batch[itemsKey].push(...prepared[itemsKey]);
    else delivery.batches.push(prepared);
  }
}

/** Each chosen lot is a further line for its order line. */
export function addLots(delivery: Delivery, chosen: ChosenLot[]) {
  for (const { lot, leaf } of chosen) {
    const ordered = delivery.orders[leaf.parentId!]?.find(({ id }) => id === leaf.id);
    const batch = delivery.batches.find(({ omContract }) => omContract.id === leaf.parentId);
    if (!ordered || !batch) continue;
    const omContractDetail = openLine(ordered);
    const wmsStock = { ...lot, ...delivery.lots[lot.id] };
    const most = Math.min(lot.num, omContractDetail.fetchedNum);
    const num = delivery.id && most > 0 ? most : '';
    batch[itemsKey].push({ ...ordered, omContractDetail, wmsStock, wmsWarehouse: wmsStock.warehouse, num });
  }
}

/** An order whose batch is gone is offered no stock. */
export function forgetOrders({ orders, batches }: Delivery) {
  for (const id of Object.keys(orders)) if (!batches.some(({ omContract }) => omContract.id === id)) delete orders[id];
}

/** What the page that offers lots has to know. */
export function lotsWanted({ id, orders, ...delivery }: Delivery) {
  const lines = Object.values(orders).flat();
  const inUse: Record<string, string[]> = {};
  for (const { omContractDetail, wmsStock } of linesIn(delivery))
    if (wmsStock?.id) (inUse[omContractDetail.id] ??= []).push(wmsStock.id);
  return {
    billId: id,
    incIds: Object.keys(orders).join(),
    incDetailIds: lines.map(line => line.id).join(),
    detailUseStockObj: JSON.stringify(inUse),
    detailGoodsObj: JSON.stringify(Object.fromEntries(lines.map(line => [line.id, goodsIn(line).id]))),
  };
}

/** How much the lines take from each lot. */
export function lotsInUse(delivery: Delivery) {
  const lines = linesIn(delivery).filter(({ wmsStock }) => wmsStock?.id);
  return [...new Set(lines.map(({ wmsStock }) => wmsStock.id))].map(id => {
    const typed = lines.filter(({ wmsStock, num }) => wmsStock.id === id && Number(num));
    return { id, num: typed.length ? sumOf(typed, ({ num }) => num) : '' };
  });
}

/** The form of a stored delivery, with its orders and their stock, or of a new one. */
export function openDelivery(stored: Row): Delivery {
  const head: fieldObj[] = [
    { name: 'dealDate', label: '销货日期', tag: 'datetime', type: 2, required: true },
    { ...customerField },
  ];
  const more: fieldObj[] = [
    personField('contacterId', '联系人', stored.contacterId, stored.contacter),
    personField('consigneeId', '收货人', stored.consigneeId, stored.consignee),
    { name: 'contacterPhone', label: '联系人电话', tag: 'input', inputType: 'phone' },
    { name: 'consigneePhone', label: '收货人电话', tag: 'input', inputType: 'phone' },
    { name: 'deliverAddr', label: '收货地址', tag: 'textarea' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  const shown = { ...stored, dealDate: dateOnly(stored.dealDate) || getDays(0).endTime };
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
  return delivery;
}

export function deliveryProblem(delivery: Delivery): Problem | undefined {
  const { batches } = delivery;
  const all = linesIn(delivery);
  if (!batches.length) return { text: '请先取单' };
  for (const [i, batch] of batches.entries()) {
    if (!batch[itemsKey].length) return { text: `订单号${batch.omContract.no}的出库明细不能为空`, at: batch };
    for (const [k, line] of (batch[itemsKey] as Line[]).entries()) {
      const subject = `订单号${line.omContractNo}，序号为${i + 1}.${k + 1}的明细`;
      const isMissing = line.num === '' || line.num == null || String(line.num) === '0';
      const text = isMissing
        ? `${subject}请填写出库数量`
        : Number(line.num) > 0
          ? shortage(line, all, subject)
          : `${subject}请输入大于零的出库数量`;
      if (text) return { text, at: line };
    }
  }
}

const pick = (record: Row, ...names: string[]) => Object.fromEntries(names.map(name => [name, record?.[name] ?? '']));
const FEES = ['otherInAmt1', 'otherInAmt2', 'otherInAmt3'];

const batchRecord = (batch: Group, i: number) => ({
  batchNo: i + 1,
  ...pick(batch, 'consignee', 'consigneeId', 'consigneePhone', 'contacter', 'contacterId', 'contacterPhone'),
  ...pick(batch, 'deliverAddr', 'deliverDate', 'settlementMode', ...FEES),
  customer: pick(batch.customer, 'id', 'name'),
  dealBy: pick(batch.dealBy, 'id', 'name'),
  omContract: pick(batch.omContract, 'id', 'no'),
});

function lineRecord(line: Line) {
  const { wmsWarehouse, wmsStock, omContractDetail, product } = line;
  const packingCount = product?.id ? product.packingCount : 1;
  return {
    ...pick(line, 'basicRatio', 'stockRatio', 'deliveryDate', 'discount', 'num', 'price', 'remarks', 'stickersImg'),
    ...pick(line, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo', 'stockUnit', 'unitType'),
    ...pick(line, ...FEES),
    amount: amount(line),
    isTax: '',
    packingCount,
    boxNumber: numMul(line.num, packingCount),
    omContractDetail: {
      ...pick(omContractDetail, 'amount', 'fetchedNum', 'id', 'num', ...FEES),
      omContract: { id: line.omContractId },
    },
    product: pick(product, 'id', 'no', 'name', 'packingCount'),
    wmsStock: {
      ...pick(wmsStock, 'billNum', 'num', 'id', 'isCommon', 'isRelaNegative', 'negativeRemarks'),
      ...pick(wmsStock, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo'),
    },
    wmsWarehouse: {
      id: wmsWarehouse?.id ?? '',
      parent: { id: wmsWarehouse?.parentId ?? '' },
      rootParent: { id: wmsWarehouse?.rootParent?.id ?? '' },
    },
  };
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
    omOrderBatchList: batches.map(batchRecord),
    omOrderDetailList: linesIn(delivery).map(lineRecord),
  };
}
