/** What the form holds of a purchase return, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import { supplierField } from '@/components/TalmUI/form/documentForm/supplierHead';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { returnsTooMuch } from '@/components/TalmUI/lines/returnedLines';
import { FINISHED } from '@/records/codes';
import type { Quantity } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Supplier } from '@/records/partners';
import type { PurchaseReturn, ReceiptBatch, SavedReturn, SavedReturnLine, StockToReturn } from '@/records/purchasing';
import type { LotsWanted } from '@/subPackage/selectStockByTreeStruct/lotTrees';
import { dateOnly, today } from '@/utils/dates';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { paidPercent, unitOf } from '@/utils/goods';
import { numAdd } from '@/utils/numbers';
import { isZero, linked, membersOf } from '@/utils/records';
import { amount, rebate, total } from '../../purchasing';
import { partLine, receivedLine, storedLine, type Line } from './returnSources';

type HeadField = recordField<PurchaseReturn>;

export interface Return {
  id: string;
  type: string;
  head: HeadField[];
  more: HeadField[];
  supplierId: string;
  /** The received batch that goes back; empty for free stock. */
  batchId: string;
  main: Line[];
  parts: Line[];
  /** The lines of the batch as they came, also those that were deleted since. */
  pool: Line[];
  /** How much of each receipt line the stored return has taken itself. */
  taken: Partial<Record<string, Quantity>>;
}

const TICKED = ['1'];
const ticked = (value: unknown) => (value === '1' ? TICKED : []);

export interface StoredReturn extends PurchaseReturn {
  /** How much of each receipt line it has taken itself. */
  numMap?: Record<string, number>;
}

const receiptId = (line: Pick<Line, 'wmsPurchaseInDetail'>): string | undefined => line.wmsPurchaseInDetail?.id;

/** What a stored return has taken of each receipt line; its lines tell it where `numMap` doesn't. */
function takenBy({ numMap, wmsPurchaseCancelDetailList: lines = [] }: Partly<StoredReturn>) {
  const taken: Return['taken'] = {};
  for (const { wmsPurchaseInDetail: received, num } of lines)
    if (received?.id) taken[received.id] = numAdd(taken[received.id], num);
  return { ...taken, ...numMap };
}

/** The form of a stored return, or of a new one. */
export function openReturn(stored: Partly<StoredReturn>): Return {
  const wmsSupplier = linked(stored.wmsSupplier);
  const batch = linked(stored.wmsPurchaseInBatch);
  const isHidden = !batch.id;
  const record = {
    ...stored,
    wmsSupplier,
    wmsPurchaseInBatch: batch,
    dealBy: linked(stored.dealBy),
    dealDate: dateOnly(stored.dealDate) || today(),
    isUpdateIn: ticked(stored.isUpdateIn),
    isAssist: ticked(stored.isAssist ?? '1'),
  };
  const head: HeadField[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: '业务日期', tag: 'datetime', type: 2, required: true },
    supplierField(),
    { name: 'wmsPurchaseInBatch.batchNo', label: '关联进货单', tag: 'text' },
  ];
  const more: HeadField[] = [
    { name: 'contacter', label: '联系人', tag: 'input' },
    { name: 'contacterPhone', label: '联系人电话', tag: 'input', inputType: 'phone' },
    { name: 'dealBy.id', label: '采购员', tag: 'picker', dict: 'purchaserList' },
    {
      name: 'isUpdateIn',
      label: '重新进货',
      tag: 'checkboxs',
      isHidden,
      array: [{ value: '1', label: '退货后是否重新进货' }],
    },
    {
      name: 'isAssist',
      label: '辅助商品退货',
      tag: 'checkboxs',
      isHidden,
      array: [{ value: '1', label: '是否允许辅助商品退货' }],
    },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  const taken = takenBy(stored);
  const { wmsPurchaseCancelDetailList = [], wmsPurchaseCancelAssistDetailList = [], numMap = {} } = stored;
  // What its sisters on the same receipt line have taken is not free for a line.
  const main = wmsPurchaseCancelDetailList.map(line => storedLine(line, numMap[receiptId(line) ?? ''] ?? line.num));
  const parts = wmsPurchaseCancelAssistDetailList.map(line => storedLine(line, taken[receiptId(line) ?? '']));
  return {
    id: stored.id ?? '',
    type: stored.type ?? FINISHED,
    supplierId: wmsSupplier.id ?? '',
    batchId: batch.id ?? '',
    head: fillFields(head, record),
    more: fillFields(more, record),
    main: main.map(({ line }) => line),
    parts: parts.map(({ line }) => line),
    pool: [...main, ...parts]
      .filter(({ line }) => line.wmsPurchaseInDetail?.id)
      .map(({ line, mainNum }) => ({ ...line, openNum: mainNum })),
    taken,
  };
}

const fieldsOf = ({ head, more }: Return) => fieldsByName([...head, ...more]);

/** Whether spare parts may go back with those of a batch. */
export const hasParts = (form: Return) => !!form.batchId && fieldsOf(form).isAssist.value.length > 0;

/** Ties the return to a received batch, or to none: its lines and what belongs to them begin anew. */
function tie(form: Return, { id = '', batchNo = '' }: Partly<ReceiptBatch>, main: Line[] = []) {
  const fields = fieldsOf(form);
  fields['wmsPurchaseInBatch.batchNo'].value = batchNo;
  Object.assign(fields.isUpdateIn, { isHidden: !id, value: [] });
  Object.assign(fields.isAssist, { isHidden: !id, value: TICKED });
  Object.assign(form, {
    batchId: id,
    main,
    parts: [],
    pool: main.map(line => ({ ...line })),
  } satisfies Partial<Return>);
}

export const takeBatch = (form: Return, batch: Partly<ReceiptBatch>) =>
  tie(
    form,
    batch,
    (batch.wmsPurchaseInDetailList ?? []).map(line => receivedLine(line, form.taken[line.id ?? ''])),
  );

/** Another supplier has another contact; he gets nothing back that came from the earlier one. */
export function changeSupplier(form: Return, { contactName = '', phone = '' }: Partly<Supplier>) {
  const { contacter, contacterPhone } = fieldsOf(form);
  contacter.value = contactName;
  contacterPhone.value = phone;
  if (form.batchId) tie(form, {});
}

/** Lines of the batch that were deleted since. */
export function removedLines({ main, pool }: Return): Line[] {
  const present = new Set(main.map(receiptId));
  return pool.filter(line => line.isAssist !== '1' && !present.has(receiptId(line)));
}

const partsOf = (line: Line) => line.wmsPurchaseInDetail?.product?.assistProductList ?? [];

/** What the page that offers stock of spare parts has to know, or why there is none to offer. */
export function lotsWanted(form: Return): string | LotsWanted {
  if (!hasParts(form)) return '请先取单';
  if (!form.pool.length) return '进货单关联进货明细为空！';
  // A stored return has a line for the goods and others for what goes back with them.
  const mains = new Map(form.pool.filter(line => partsOf(line).length).map(line => [receiptId(line), line]));
  if (!mains.size) return '当前进货明细关联成品不存在辅助商品！';
  const used: Record<string, string[]> = {};
  for (const line of form.parts) (used[receiptId(line) ?? ''] ??= []).push(line.wmsStock?.id ?? '');
  return {
    incDetailIds: [...mains.keys()].join(),
    wmsPurchaseInId: form.batchId,
    billId: form.id,
    assistProductIds: [...mains.values()].flatMap(line => partsOf(line).map(({ id }) => id)).join(),
    used,
  };
}

/** Chosen stock goes back with the goods of the receipt line under which it was offered. */
export function addLots(form: Return, chosen: { lot: Partly<StockToReturn>; leaf: { parentId?: string } }[]) {
  for (const { lot, leaf } of chosen) {
    const main = form.pool.find(line => receiptId(line) === leaf.parentId);
    if (main) form.parts.push(partLine(lot, main));
  }
}

/** Why the lines can't be saved yet. */
export function returnProblem({ main, parts }: Return): Problem | undefined {
  for (const [kind, lines] of Object.entries({ 主商品: main, 辅助商品: parts })) {
    const line = lines.find(each => !(Number(each.num) > 0) || returnsTooMuch(each));
    if (!line) continue;
    const caption = `${kind}  ${linked(line.product).name ?? ''}`;
    return { text: `${caption}的退货数量不能${returnsTooMuch(line) ? '大于可退货数量' : '小于等于0'}`, at: line };
  }
}

const existing = <Of extends { id?: string }>(record?: Of) => (record?.id ? record : undefined);

const shelfRecord = ({ warehouse }: Line) => ({
  ...membersOf(warehouse, 'id'),
  rootParent: membersOf(warehouse?.rootParent, 'id'),
});
const contractNames = ['omContractId', 'omContractDetailId', 'omContractNo', 'omContractBatchNo'] as const;
const receivedRecord = ({ wmsPurchaseInDetail: received }: Line) => ({
  ...membersOf(existing(received), 'costPrice', 'id', 'salePrice'),
  product: membersOf(existing(received?.product), 'assistProductIds', 'id', 'packingCount'),
});

/** What both kinds of lines save. They are written anew each time. */
const lineRecord = (line: Line) => ({
  id: '',
  amount: amount(line),
  totalAmt: total(line),
  discountAmt: rebate(line),
  price: line.price,
  num: line.num,
  discountRate: paidPercent(line.discountRate),
  packingCount: line.packingCount,
  costPrice: line.costPrice,
  salePrice: line.salePrice,
  unitType: unitOf(line),
  warehouse: shelfRecord(line),
  ...membersOf(line, 'remarks', 'purchaseDetailId', 'purchaseId', 'purchaseNo'),
});

function mainRecord(line: Line) {
  const { packingCount, product, wmsStock, wmsPurchaseInDetail: received } = line;
  const unitType = unitOf(line);
  const packed = { baseNum: packingCount, composeNum: packingCount };
  return {
    ...lineRecord(line),
    basicUnit: packed,
    assistUnit: { name: '', ...packed },
    product: {
      ...membersOf(product, 'id', 'name', 'no'),
      composeNum: '',
      purchaseUnit: { name: unitType },
      packingCount,
      assistProductIds: existing(product)?.assistProductIds ?? '',
    },
    wmsStock: {
      ...membersOf(wmsStock, 'billNum', 'id', 'num'),
      billUnit: unitType,
      unit: { name: unitType, ...packed },
    },
    wmsPurchaseDetail: membersOf(line.wmsPurchaseDetail, ...contractNames, 'assistNum'),
    wmsPurchaseInDetail: {
      ...membersOf(received, 'fetchedNum', 'num', 'assistNum'),
      wmsPurchaseInBatch: membersOf(received?.wmsPurchaseInBatch, 'id'),
      ...receivedRecord(line),
    },
    ...membersOf(line, 'basicRatio', 'stockRatio', 'delFlag'),
  } satisfies Partly<SavedReturnLine>;
}

const partRecord = (line: Line) =>
  ({
    ...lineRecord(line),
    isAssist: '1',
    basicRatio: line.basicRatio,
    stockRatio: line.stockRatio,
    delFlag: line.delFlag,
    stockUnit: line.stockUnit,
    product: membersOf(existing(line.product), 'assistProductIds', 'id', 'name', 'no', 'packingCount', 'unitType'),
    wmsPurchaseDetail: membersOf(line.wmsPurchaseDetail, ...contractNames),
    wmsPurchaseInDetail: receivedRecord(line),
    wmsStock: membersOf(existing(line.wmsStock), 'billNum', 'billUnit', 'id', 'num'),
  }) satisfies Partly<SavedReturnLine>;

export function returnRecord(form: Return) {
  const { id, type, head, more, batchId } = form;
  const { isUpdateIn, isAssist, ...record } = recordOf([...head, ...more]);
  const dealBy = isZero(record.dealBy.id) ? '' : record.dealBy.id;
  // Somebody who has left is on no list; the return still names him.
  const { stored } = fieldsOf(form)['dealBy.id'];
  const storedName = stored && stored.value === dealBy ? stored.text : '';
  return {
    id,
    type,
    contacter: record.contacter,
    contacterPhone: record.contacterPhone,
    remarks: record.remarks,
    dealBy: { name: getTargetDictTypeName('purchaserList', dealBy) || storedName, id: dealBy },
    dealDate: record.dealDate,
    wmsSupplier: record.wmsSupplier,
    wmsPurchaseInBatch: { id: batchId },
    isUpdateIn: isUpdateIn.length ? '1' : '0',
    isAssist: isAssist.length ? '1' : '0',
    wmsPurchaseCancelDetailList: form.main.map(mainRecord),
    wmsPurchaseCancelAssistDetailList: form.parts.map(partRecord),
  } satisfies Partly<SavedReturn>;
}

/** What others can change of a return. What has gone back of the orders behind it moves by itself. */
export function returnVersion(stored: Partly<StoredReturn>) {
  const record = returnRecord(openReturn(stored));
  const lines = record.wmsPurchaseCancelDetailList.map(line => ({ ...line, wmsPurchaseDetail: '' }));
  return { ...record, wmsPurchaseCancelDetailList: lines };
}
