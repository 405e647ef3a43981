/** The lines of a purchase order, in their mark units. */
import { markGroups, numberBatches, type MarkUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import type { LineSection, NumberValue } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { FINISHED } from '@/records/codes';
import type { Quantity } from '@/records/common';
import type { ListName, Partly } from '@/records/fields';
import type { Goods, Product } from '@/records/goods';
import type { LineToBuy, PurchaseOrder, PurchaseOrderLine, PurchasePlanLine } from '@/records/purchasing';
import { dateOnly } from '@/utils/dates';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { packingText, quantityText, sumOf } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { isBlank } from '@/utils/records';
import { amount, rebate, total, unitName, type Unit } from '../../purchasing';

export const itemsKey = 'wmsPurchaseDetailList' satisfies ListName<PurchaseOrder>;

/** Where the lines of an order were taken from, if they were: sales orders or purchase plans. */
export type ReportType = '' | 'reportContract' | 'reportWmsPurchasePlan';

/** A line as the form holds it. */
export interface PurchaseLine extends Omit<Partly<PurchaseOrderLine>, 'unit' | 'unitType'> {
  unit?: Partly<Unit>;
  unitType?: Partly<Unit>;
  /** What may still be bought for the line that it was taken from; empty where nobody knows. */
  surplusNum?: Quantity;
  /** Of the sales order. */
  customerName?: string;
}

/** A line that was taken from nothing. */
const free = {
  surplusNum: '',
  customerName: '',
  customer: undefined,
  omContractId: '',
  omContractNo: '',
  omContractBatchNo: '',
  omContractDetailId: '',
  omContractDetail: undefined,
  wmsPurchasePlanDetail: undefined,
} satisfies PurchaseLine;
const piecesIn = (goods?: Partly<Product>) => Math.max(Number(goods?.packingCount) || 1, 1);
const weightsOf = ({ netWeight, netWeightUnit, roughWeight, roughWeightUnit }: Partly<Goods>) =>
  ({ netWeight, netWeightUnit, roughWeight, roughWeightUnit }) satisfies PurchaseLine;
const unitsOf = ({ unitType }: Partly<Product>) => ({ unitType, unit: unitType, stockUnit: unitType });

/** A line for goods that the user has picked. */
export function pickedLine({ product }: { product: Partly<Product> }): PurchaseLine {
  const { packingCount, price, salePrice, remarks } = product;
  return {
    ...free,
    ...unitsOf(product),
    ...weightsOf(product),
    product,
    id: '',
    type: FINISHED,
    batchNo: '',
    displayName: product.name,
    remarks,
    price,
    salePrice,
    packingCount,
    num: '',
    discountRate: 100,
    deliveryDate: '',
  };
}

/** What is still to be bought for the line of a sales order. */
export function contractLine(line: Partly<LineToBuy>): PurchaseLine {
  const { id, product, omContract, costPrice, salePrice } = line;
  const num = numMul(numSub(line.num, line.wmsPurchaseNum), line.basicRatio || 1);
  return {
    ...free,
    ...(product?.id && {
      ...weightsOf(product),
      ...unitsOf(product),
      displayName: product.name,
      type: product.type,
    }),
    product,
    material: line.material,
    id: '',
    batchNo: '',
    num,
    surplusNum: num,
    price: line.price,
    salePrice,
    discountRate: 100,
    deliveryDate: dateOnly(line.deliveryDate),
    remarks: line.remarks,
    packingCount: piecesIn(product),
    stockUnit: line.stockUnit ?? product?.unitType,
    customerName: line.customerName,
    omContractId: omContract?.id,
    omContractNo: omContract?.no,
    omContractBatchNo: line.omContractBatchNo,
    omContractDetailId: id,
    omContractDetail: { id, costPrice, salePrice },
  };
}

/** What is still to be bought of a planned line. */
export function plannedLine(line: Partly<PurchasePlanLine>): PurchaseLine {
  const { id, product, material, wmsPurchasePlan } = line;
  const num = numSub(line.num, line.fetchedNum);
  const ofProduct = product?.id && {
    ...weightsOf(product),
    ...unitsOf(product),
    salePrice: product.salePrice,
    displayName: product.name,
    type: product.type,
    packingCount: piecesIn(product),
  };
  const ofMaterial = material?.id && {
    ...weightsOf(material),
    displayName: material.name,
    type: material.type,
    unit: material.purchaseUnit,
    unitType: material.unitType,
    stockUnit: material.unitType,
  };
  return {
    ...free,
    ...(ofProduct || ofMaterial),
    product,
    material,
    id: '',
    batchNo: '',
    num,
    surplusNum: num,
    price: line.price,
    discountRate: line.discountRate,
    remarks: line.remarks,
    wmsPurchasePlanDetail: { id, num, wmsPurchasePlan },
  };
}

/** A line of a stored order. One that is copied buys the same goods anew, for nobody yet. */
export const storedLine = (line: Partly<PurchaseOrderLine>, isCopy: boolean): PurchaseLine => ({
  ...line,
  batchNo: line.batchNo ?? '',
  deliveryDate: dateOnly(line.deliveryDate),
  ...(line.product?.id && { unitType: line.product.unitType, packingCount: line.product.packingCount }),
  ...(isCopy && { id: '', ...free }),
});

/** Its unit comes as a code or as its text. */
const weight = (label: string, unit: 'netWeightUnit' | 'roughWeightUnit'): NumberValue<PurchaseLine> => ({
  tag: 'number',
  label,
  only: 'popup',
  isBatch: false,
  unit: line => getTargetDictTypeName('weight', line[unit]) || line[unit] || '',
});

const isPlanned = (line: PurchaseLine) => line.wmsPurchasePlanDetail?.id;

export type PurchaseUnit = MarkUnit<typeof itemsKey, PurchaseLine>;

/** What the lines know of their order. */
export interface PurchaseTerms {
  units: PurchaseUnit[];
  currentReportType: ReportType;
  /** Whether a line can be linked with a sales order by hand. */
  canLink: boolean;
}

/** What the form does for its lines. */
export interface PurchaseForm {
  add(unit?: PurchaseUnit): void;
  /** The user has typed a quantity. */
  counted(line: PurchaseLine): void;
}

export const renumber = (units: PurchaseUnit[]) => numberBatches(units, itemsKey, 'batchNo');

export const purchaseLines = (
  { units, canLink }: PurchaseTerms,
  { add, counted }: PurchaseForm,
): LineSection<PurchaseLine, PurchaseUnit> => ({
  title: '明细信息',
  groups: { ...markGroups, itemsKey, add },
  values: {
    batchNo: { label: '批次号', popupLabel: '采购批次号' },
    'wmsPurchasePlanDetail.wmsPurchasePlan.no': { label: '采购计划号', visible: isPlanned },
    omContractNo: canLink
      ? {
          tag: 'jumpSelectPage',
          label: '订单号',
          extParams: { pageUrl: '/subPackageC/wmsPurchase/wmsPurchase/selectContractNo' },
          picked: { omContractNo: 'no', omContractId: 'id', customerName: 'customer.name' },
        }
      : '订单号',
    omContractBatchNo: '订单批次号',
    customerName: '客户',
    'product.spec': { label: '规格', only: 'card' },
    displayName: { tag: 'input', label: '品名(修订)' },
    unit: { label: '单位', text: line => unitName(line.unitType), only: 'popup' },
    netWeight: weight('净重', 'netWeightUnit'),
    roughWeight: weight('毛重', 'roughWeightUnit'),
    price: { tag: 'number', label: '单价', unit: '元' },
    'wmsPurchasePlanDetail.num': { label: '计划数量', visible: isPlanned, only: 'card' },
    surplusNum: { label: '剩余可采购数量', visible: line => !isBlank(line.surplusNum) },
    num: { tag: 'numberBox', label: '采购数量', unit: packingText, typed: counted },
    totalAmt: { label: '总金额', text: total, isAmount: true, only: 'popup' },
    discountRate: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
    discountAmt: { label: '折扣金额', text: rebate, isAmount: true, only: 'popup' },
    amount: { label: '合计金额(元)', text: amount, isAmount: true },
    deliveryDate: { tag: 'datetime', label: '交货日期', type: 2, only: 'popup' },
    remarks: { tag: 'textarea', label: '备注', isLongText: true },
  },
  totals: { 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
  // A line that was moved keeps its number until something is added or taken off.
  changed: gone => gone && renumber(units),
});

/** Why a quantity can't be ordered: more than is open, where that is known. */
export const ordersTooMuch = ({ num, surplusNum }: PurchaseLine) =>
  !isBlank(surplusNum) && Number(num) > Number(surplusNum);
