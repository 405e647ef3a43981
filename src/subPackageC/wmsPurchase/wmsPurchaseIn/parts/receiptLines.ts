/** The lines of a purchase receipt: a batch for each order, and what came of it with its shelf and its weight. */
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfValue } from '@/components/TalmUI/picker/shelfField';
import type { ListName, Partly, Told } from '@/records/fields';
import type { PurchaseOrder, PurchaseOrderLine, ReceiptBatch, ReceiptLine } from '@/records/purchasing';
import { inGrams, packingText, quantityText, sumOf } from '@/utils/goods';
import { isWeightUnit, numArrMul, numSub, toFixed } from '@/utils/numbers';
import { isZero } from '@/utils/records';
import { amount, rebate, total, type Unit } from '../../purchasing';

export const itemsKey = 'wmsPurchaseInDetailList' satisfies ListName<ReceiptBatch>;

/** A line as the form holds it. */
export interface ReceivedLine extends Omit<Partly<ReceiptLine>, 'unitType'>, Told<'weighed' | 'shelf'> {
  unitType?: Partly<Unit>;
  /** How much of the order line is open for this receipt. */
  surplusNum: number;
}

/** What came of one order. */
export interface ReceivedBatch extends Omit<Partly<ReceiptBatch>, typeof itemsKey> {
  [itemsKey]: ReceivedLine[];
}

const packed = ({ product, unit }: Partly<PurchaseOrderLine | ReceiptLine>) =>
  product?.id
    ? { packingCount: product.packingCount, unitType: product.unitType }
    : { packingCount: 1, unitType: unit };

/** What other receipts have left of an order line. */
const openNum = ({ num, fetchedNum }: Partly<PurchaseOrderLine>) => numSub(num, fetchedNum);

/** The line of an order as it is expected: all that is open, not yet weighed, on no shelf. */
export function expectedLine(line: Partly<PurchaseOrderLine>): ReceivedLine {
  const { wmsPurchase, product } = line;
  const num = openNum(line);
  return {
    product,
    material: line.material,
    type: line.type,
    unit: line.unit,
    stockUnit: line.stockUnit,
    basicRatio: line.basicRatio,
    stockRatio: line.stockRatio,
    price: line.price,
    salePrice: line.salePrice,
    costPrice: line.costPrice,
    discountRate: line.discountRate,
    remarks: line.remarks,
    ...packed(line),
    wmsPurchaseDetail: line,
    num,
    surplusNum: num,
    purchaseId: wmsPurchase?.id,
    purchaseNo: wmsPurchase?.no,
  };
}

/** A line of a stored receipt, whose own quantity the order line counts as received. */
export function storedLine(line: Partly<ReceiptLine>): ReceivedLine {
  const { num, wmsPurchaseDetail: ordered, realWeight } = line;
  const wmsPurchaseDetail = { ...ordered, fetchedNum: numSub(ordered?.fetchedNum, num) };
  return {
    ...line,
    ...packed(line),
    wmsPurchaseDetail,
    surplusNum: openNum(wmsPurchaseDetail),
    // Nobody has weighed them yet: the pop-up shows no 0.
    realWeight: isZero(realWeight) ? undefined : realWeight,
  };
}

/**
 * Grams apiece: as they were when it was saved, else by the record of the goods. A receipt that was saved while the units
 * of weight were missing has zeros.
 */
export const standardWeight = ({ weight, product }: ReceivedLine) =>
  isZero(weight) ? inGrams(product?.weight, product?.weightUnit) : weight;

/** Kilograms at so many grams apiece. Goods that are counted by weight weigh what they count. */
export function weightOf({ unit, num }: Pick<ReceivedLine, 'unit' | 'num'>, grams: unknown) {
  const weight = numArrMul([0.001, isWeightUnit(unit) || Number(grams) || 0, Number(num) || 0]);
  return Number(weight.toFixed(4));
}

export const receivesTooMuch = ({ num, surplusNum }: ReceivedLine) => Number(num) > surplusNum;

/** Also a zero of the order line is said. */
const ordered = (name: 'num' | 'fetchedNum') => (line: ReceivedLine) => line.wmsPurchaseDetail?.[name] ?? '';

export const receiptLines = (): LineSection<ReceivedLine, ReceivedBatch> => ({
  title: '明细信息',
  groups: {
    itemsKey,
    popupTitle: '采购明细',
    about: 'wmsPurchase.no',
    values: {
      'wmsPurchase.batchNo': { label: '批次号', only: 'popup' },
      'wmsPurchase.no': { label: '采购单号', only: 'popup' },
      'wmsPurchase.dealDate': { label: '采购日期', only: 'popup' },
      'wmsSupplier.name': { label: '供应商', only: 'popup' },
      settlementModeShow: { label: '结账方式', only: 'popup' },
      amount: { label: '总金额(元)', text: batch => toFixed(sumOf(batch[itemsKey], amount)), only: 'popup' },
      contacterName: { label: '联系人', only: 'popup' },
      contacterPhone: { label: '联系人电话', only: 'popup' },
      'dealBy.id': { tag: 'picker', label: '采购员', dict: 'purchaserList', only: 'popup' },
    },
  },
  values: {
    ...shelfValue('warehouse', '仓位', { required: true, only: 'popup' }),
    'wmsPurchaseDetail.omContractNo': '订单号',
    'wmsPurchaseDetail.omContractBatchNo': { label: '采购订单号', popupLabel: '订单批次号' },
    'wmsPurchaseDetail.batchNo': { label: '采购批次号', popupLabel: '批次号' },
    'wmsPurchaseDetail.displayName': { label: '品名(修订)', only: 'popup' },
    'product.outerBoxSpecs': { label: '外箱规格', only: 'popup' },
    'wmsPurchaseDetail.netWeightShow': { label: '净重', only: 'popup' },
    'wmsPurchaseDetail.roughWeightShow': { label: '毛重', only: 'popup' },
    unit: { label: '交易单位', only: 'popup' },
    'wmsPurchaseDetail.num': { label: '采购数量', text: ordered('num') },
    'wmsPurchaseDetail.fetchedNum': { label: '已进货数量', text: ordered('fetchedNum') },
    surplusNum: '可进货数量',
    num: {
      tag: 'numberBox',
      label: '进货数量',
      unit: packingText,
      hint: 'surplusNum',
      typed: line => receivesTooMuch(line) && '本次进货数量大于剩余可进货量',
    },
    weight: { label: '标准单重(g)', text: standardWeight, only: 'popup' },
    weighed: { label: '实际单重(g)', text: line => line.realWeight || 0, only: 'card' },
    realWeight: { tag: 'number', label: '实际单重(g)', only: 'popup' },
    weightSum: { label: '标准总重(kg)', text: line => weightOf(line, standardWeight(line)), only: 'popup' },
    realWeightSum: { label: '实际总重(kg)', text: line => weightOf(line, line.realWeight) },
    price: { tag: 'number', label: '单价', popupLabel: '单价(元)', unit: '元', disabled: true },
    totalAmt: { label: '总金额(元)', text: total, isAmount: true, only: 'popup' },
    discountRate: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', disabled: true },
    discountAmt: { label: '折扣额', text: rebate, isAmount: true, only: 'popup' },
    amount: { label: '合计金额', text: amount, isAmount: true },
    shelf: { label: '仓位', text: 'warehouse.wholeName', isLongText: true, only: 'card', required: true },
    remarks: { tag: 'textarea', label: '备注', isLongText: true },
  },
  totals: { 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
});

/** The batch of an order that is received. */
export function batchOf(order: Partly<PurchaseOrder>): ReceivedBatch {
  const { id, no, batchNo, dealDate, wmsSupplier, settlementMode, settlementModeShow, type, dealBy } = order;
  return {
    wmsPurchase: { id, no, batchNo, dealDate },
    wmsSupplier,
    settlementMode,
    settlementModeShow,
    type,
    dealBy: dealBy ?? { id: '', name: '' },
    contacterName: wmsSupplier?.contactName ?? '',
    contacterPhone: wmsSupplier?.phone ?? '',
    [itemsKey]: [],
  };
}
