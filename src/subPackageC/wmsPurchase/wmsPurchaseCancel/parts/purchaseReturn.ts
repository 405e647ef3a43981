/** What the form holds of a purchase return, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import { supplierField } from '@/components/TalmUI/form/documentForm/supplierHead';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { isTooMuch } from '@/components/TalmUI/lines/returnedLines';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { dateOnly, getDays } from '@/utils/dates';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { numSub } from '@/utils/numbers';
import { isZero, linked } from '@/utils/records';
import { unitName } from '../../purchasing';
import { amount, total } from './returnLines';
import { assistLine, receivedLine, storedLine } from './returnSources';

type Row = Record<string, any>;

export interface PurchaseReturn {
  id: string;
  type: string;
  head: fieldObj[];
  more: fieldObj[];
  supplierId: string;
  /** The received batch that goes back; empty for free stock. */
  batchId: string;
  main: Line[];
  assist: Line[];
  /** The lines of the batch as they came, also those that were deleted since. */
  pool: Line[];
}

const TICKED = ['1'];
const ticked = (value: unknown) => (value === '1' ? TICKED : []);

/** The form of a stored return, or of a new one. `numMap` says how much of each receipt line it has taken itself. */
export function openReturn(stored: Row): PurchaseReturn {
  const [wmsSupplier, batch, dealBy] = [stored.wmsSupplier, stored.wmsPurchaseInBatch, stored.dealBy].map(linked);
  const isHidden = !batch!.id;
  const record = {
    ...stored,
    wmsSupplier,
    wmsPurchaseInBatch: batch,
    dealBy,
    dealDate: dateOnly(stored.dealDate) || getDays(0).endTime,
    isUpdateIn: ticked(stored.isUpdateIn),
    isAssist: ticked(stored.isAssist ?? '1'),
  };
  const head: fieldObj[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: '业务日期', tag: 'datetime', type: 2, required: true },
    { ...supplierField },
    { name: 'wmsPurchaseInBatch.batchNo', label: '关联进货单', tag: 'text' },
  ];
  const more: fieldObj[] = [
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
  const linesOf = (lines: Line[] = []) => lines.map(line => storedLine(line, stored.numMap ?? {}));
  const main = linesOf(stored.wmsPurchaseCancelDetailList);
  const assist = linesOf(stored.wmsPurchaseCancelAssistDetailList);
  return {
    id: stored.id ?? '',
    type: stored.type ?? '0',
    supplierId: wmsSupplier!.id ?? '',
    batchId: batch!.id ?? '',
    head: fillFields(head, record),
    more: fillFields(more, record),
    main: main.map(({ line }) => line),
    assist: assist.map(({ line }) => line),
    pool: [...main, ...assist]
      .filter(({ line }) => line.wmsPurchaseInDetail?.id)
      .map(({ line, mainNum }) => ({ ...line, openNum: mainNum })),
  };
}

const fieldsOf = ({ head, more }: PurchaseReturn) => fieldsByName([...head, ...more]);

/** Whether assist goods may go back with those of a batch. */
export const takesAssist = (form: PurchaseReturn) => !!form.batchId && fieldsOf(form).isAssist.value.length > 0;

/** Ties the return to a received batch, or to none: its lines and what belongs to them begin anew. */
function tie(form: PurchaseReturn, { id = '', batchNo = '' }: Row, main: Line[] = []) {
  const fields = fieldsOf(form);
  fields['wmsPurchaseInBatch.batchNo'].value = batchNo;
  Object.assign(fields.isUpdateIn, { isHidden: !id, value: [] });
  Object.assign(fields.isAssist, { isHidden: !id, value: TICKED });
  Object.assign(form, { batchId: id, main, assist: [], pool: main.map(line => ({ ...line })) });
}

export const takeBatch = (form: PurchaseReturn, batch: Row) =>
  tie(form, batch, batch.wmsPurchaseInDetailList.map(receivedLine));

/** Another supplier has another contact; he gets nothing back that came from the earlier one. */
export function changeSupplier(form: PurchaseReturn, { contactName = '', phone = '' }: Row) {
  const { contacter, contacterPhone } = fieldsOf(form);
  contacter.value = contactName;
  contacterPhone.value = phone;
  if (form.batchId) tie(form, {});
}

const receiptId = (line: Line): string | undefined => line.wmsPurchaseInDetail?.id;

/** Lines of the batch that were deleted since. */
export function removedLines({ main, pool }: PurchaseReturn): Line[] {
  const present = new Set(main.map(receiptId));
  return pool.filter(line => line.isAssist !== '1' && !present.has(receiptId(line)));
}

const hasAssist = (line: Line) => line.wmsPurchaseInDetail.product?.assistProductList?.length;

/** What the page that offers stock of assist goods has to know, or why there is none to offer. */
export function assistWanted(form: PurchaseReturn): string | Row {
  if (!takesAssist(form)) return '请先取单';
  if (!form.pool.length) return '进货单关联进货明细为空！';
  // A stored return has a line for the goods and others for what goes back with them.
  const mains = new Map(form.pool.filter(hasAssist).map(line => [receiptId(line), line]));
  if (!mains.size) return '当前进货明细关联成品不存在辅助商品！';
  const used: Record<string, string[]> = {};
  for (const line of form.assist) (used[receiptId(line) ?? ''] ??= []).push(line.wmsStock?.id ?? '');
  return {
    incDetailIds: [...mains.keys()].join(),
    wmsPurchaseInId: form.batchId,
    billId: form.id,
    assistProductIds: [...mains.values()]
      .flatMap(line => line.wmsPurchaseInDetail.product.assistProductList.map(({ id }: Row) => id))
      .join(),
    detailUseStockObj: JSON.stringify(used),
  };
}

/** Chosen stock goes back with the goods of the receipt line under which it was offered. */
export function addAssist(form: PurchaseReturn, chosen: { lot: Line; leaf: { parentId?: string } }[]) {
  for (const { lot, leaf } of chosen) {
    const main = form.pool.find(line => receiptId(line) === leaf.parentId);
    if (main) form.assist.push(assistLine(lot, main));
  }
}

/** Why the lines can't be saved yet. */
export function returnProblem({ main, assist }: PurchaseReturn): Problem | undefined {
  for (const [kind, lines] of Object.entries({ 主商品: main, 辅助商品: assist })) {
    const line = lines.find(each => !(Number(each.num) > 0) || isTooMuch(each));
    if (!line) continue;
    const caption = `${kind}  ${linked(line.product).name ?? ''}`;
    return { text: `${caption}的退货数量不能${isTooMuch(line) ? '大于可退货数量' : '小于等于0'}`, at: line };
  }
}

const orEmpty = (value: unknown) => value || '';
const membersOf = (record: Row | undefined, names: string[]) =>
  Object.fromEntries(names.map(name => [name, orEmpty(record?.[name])]));

const shelfRecord = ({ warehouse }: Line) => ({
  id: orEmpty(warehouse?.id),
  rootParent: { id: orEmpty(warehouse?.rootParent?.id) },
});
const contractNames = ['omContractId', 'omContractDetailId', 'omContractNo', 'omContractBatchNo'];
const receivedRecord = ({ wmsPurchaseInDetail: received }: Line) => ({
  ...membersOf(received?.id && received, ['costPrice', 'id', 'salePrice']),
  product: membersOf(received?.product?.id && received.product, ['assistProductIds', 'id', 'packingCount']),
});
const moneyOf = (line: Line) => ({
  amount: amount(line),
  totalAmt: total(line),
  discountAmt: numSub(total(line), amount(line)),
  price: line.price,
  num: line.num,
  discountRate: line.discountRate,
});

function mainRecord(line: Line) {
  const { packingCount, product, wmsStock, wmsPurchaseInDetail: received } = line;
  const unitType = unitName(line.unitType);
  const packed = { baseNum: packingCount, composeNum: packingCount };
  return {
    id: '',
    ...moneyOf(line),
    packingCount,
    costPrice: line.costPrice,
    salePrice: line.salePrice,
    remarks: orEmpty(line.remarks),
    unitType,
    basicUnit: packed,
    assistUnit: { name: '', ...packed },
    product: {
      ...membersOf(product, ['id', 'name', 'no']),
      composeNum: '',
      purchaseUnit: { name: unitType },
      packingCount,
      assistProductIds: product?.id ? product.assistProductIds : '',
    },
    wmsStock: {
      ...membersOf(wmsStock, ['billNum', 'id', 'num']),
      billUnit: unitType,
      unit: { name: unitType, ...packed },
    },
    warehouse: shelfRecord(line),
    ...membersOf(line, ['purchaseDetailId', 'purchaseId', 'purchaseNo']),
    wmsPurchaseDetail: membersOf(line.wmsPurchaseDetail, [...contractNames, 'assistNum']),
    wmsPurchaseInDetail: {
      ...membersOf(received, ['fetchedNum', 'num', 'assistNum']),
      wmsPurchaseInBatch: { id: orEmpty(received?.wmsPurchaseInBatch?.id) },
      ...receivedRecord(line),
    },
    ...membersOf(line, ['basicRatio', 'stockRatio', 'delFlag']),
  };
}

function assistRecord(line: Line) {
  const { packingCount, product, wmsStock } = line;
  return {
    ...moneyOf(line),
    id: '',
    isAssist: '1',
    packingCount,
    basicRatio: line.basicRatio,
    stockRatio: line.stockRatio,
    costPrice: line.costPrice,
    salePrice: line.salePrice,
    delFlag: line.delFlag,
    remarks: line.remarks,
    stockUnit: line.stockUnit,
    unitType: unitName(line.unitType),
    product: membersOf(product?.id && product, ['assistProductIds', 'id', 'name', 'no', 'packingCount', 'unitType']),
    ...membersOf(line, ['purchaseDetailId', 'purchaseId', 'purchaseNo']),
    warehouse: shelfRecord(line),
    wmsPurchaseDetail: membersOf(line.wmsPurchaseDetail, contractNames),
    wmsPurchaseInDetail: receivedRecord(line),
    wmsStock: membersOf(wmsStock?.id && wmsStock, ['billNum', 'billUnit', 'id', 'num']),
  };
}

export function returnRecord(form: PurchaseReturn) {
  const { id, type, head, more, batchId } = form;
  const { isUpdateIn, isAssist, ...record } = recordOf([...head, ...more]);
  const dealBy = isZero(record.dealBy.id) ? '' : record.dealBy.id;
  return {
    id,
    type,
    contacter: record.contacter,
    contacterPhone: record.contacterPhone,
    remarks: record.remarks,
    dealBy: { name: getTargetDictTypeName('purchaserList', dealBy), id: dealBy },
    dealDate: record.dealDate,
    wmsSupplier: record.wmsSupplier,
    wmsPurchaseInBatch: { id: batchId },
    isUpdateIn: isUpdateIn.length ? '1' : '0',
    isAssist: isAssist.length ? '1' : '0',
    wmsPurchaseCancelDetailList: form.main.map(mainRecord),
    wmsPurchaseCancelAssistDetailList: form.assist.map(assistRecord),
  };
}
