/** The lines of a purchase order, in their mark units. */
import { markGroups, numberBatches, type MarkUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import type { Group, Line, LineSection, NumberValue } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { amountOf, packingText, quantityText, sumOf } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { isBlank } from '@/utils/records';

export const itemsKey = 'wmsPurchaseDetailList';
export const batchField = 'wmsPurchaseBatchNo';

/** Where the lines of an order were taken from, if they were: sales orders or purchase plans. */
export type ReportType = '' | 'reportContract' | 'reportWmsPurchasePlan';

const weights = { netWeightUnit: 'kg', roughWeightUnit: 'kg' };
const unlinked = { omContractDetailId: '', omContractId: '', omContractNo: '', omContractBatchNo: '' };
const piecesIn = (goods?: Line) => Math.max(Number(goods?.packingCount) || 1, 1);
const unitsOf = ({ unitType }: Line) => ({ unitType, unit: unitType, stockUnit: unitType });

/** A line for goods that the user has picked. */
export function pickedLine({ product }: Line): Line {
  const { netWeight, netWeightUnit, roughWeight, roughWeightUnit, packingCount, price, salePrice, remarks } = product;
  return {
    product,
    id: '',
    type: '0',
    displayName: product.name,
    remarks,
    price,
    salePrice,
    packingCount,
    netWeight,
    netWeightUnit,
    roughWeight,
    roughWeightUnit,
    ...unlinked,
    ...unitsOf(product),
    num: '',
    discountRate: 100,
    deliveryDate: '',
    [batchField]: '',
    surplusNum: '',
  };
}

/** What is still to be bought for the line of a sales order. */
export function contractLine(line: Line): Line {
  const { id, product, omContract, costPrice, salePrice, basicRatio } = line;
  const num = numMul(numSub(line.num, line.wmsPurchaseNum), basicRatio || 1);
  const { netWeight, roughWeight, name: displayName, type } = product ?? {};
  return {
    ...line,
    id: '',
    [batchField]: '',
    discountRate: 100,
    num,
    surplusNum: num,
    omContractDetailId: id,
    omContractId: omContract?.id,
    omContractNo: omContract?.no,
    omContractDetail: { id, costPrice, salePrice },
    packingCount: piecesIn(product),
    ...(product?.id && { netWeight, roughWeight, ...weights, displayName, type, ...unitsOf(product) }),
    stockUnit: line.stockUnit ?? product?.unitType,
  };
}

/** What is still to be bought of a planned line. */
export function plannedLine(line: Line): Line {
  const { id, product, material, wmsPurchasePlan } = line;
  const num = numSub(line.num, line.fetchedNum);
  const ofProduct = product?.id && {
    salePrice: product.salePrice,
    displayName: product.name,
    type: product.type,
    packingCount: piecesIn(product),
    netWeight: 0,
    roughWeight: 0,
    ...weights,
    ...unitsOf(product),
  };
  const ofMaterial = material?.id && {
    displayName: material.name,
    netWeight: material.netWeight,
    roughWeight: material.roughWeight,
    ...weights,
    unit: material.purchaseUnit,
    stockUnit: material.unitType,
  };
  return {
    ...line,
    id: '',
    [batchField]: '',
    num,
    surplusNum: num,
    ...unlinked,
    ...(ofProduct || ofMaterial),
    wmsPurchasePlanDetail: { id, num, wmsPurchasePlan },
  };
}

/** A line of a stored order. */
export const storedLine = (line: Line, isCopy: boolean): Line => ({
  ...line,
  id: isCopy ? '' : line.id,
  [batchField]: line.batchNo ?? '',
  ...(line.product?.id && { unitType: line.product.unitType, packingCount: line.product.packingCount }),
});

/** An empty discount leaves nothing to pay, unlike that of a sales order. */
export const amount = (line: Line) => amountOf(line, line.discountRate);
export const total = ({ num, price }: Line) => numMul(num || 0, price || 0);
export const rebate = (line: Line) => numSub(total(line), amount(line));

/** Its unit comes as a code or as its text. */
const weight = (label: string, unit: string): NumberValue => ({
  tag: 'number',
  label,
  only: 'popup',
  isBatch: false,
  unit: line => getTargetDictTypeName('weight', line[unit]) || line[unit] || '',
});

const isPlanned = (line: Line) => line.wmsPurchasePlanDetail?.id;

export type PurchaseUnit = MarkUnit<typeof itemsKey, Line>;

/** What the lines know of their order. */
export interface PurchaseTerms {
  units: PurchaseUnit[];
  currentReportType: ReportType;
  /** Whether a line can be linked with a sales order by hand. */
  canLink: boolean;
}

/** What the form does for its lines. */
export interface PurchaseForm {
  add(unit?: Group): void;
  /** The user has typed a quantity. */
  counted(line: Line): void;
}

export const renumber = (units: PurchaseUnit[]) => numberBatches(units, itemsKey, batchField);

export const purchaseLines = ({ units, canLink }: PurchaseTerms, { add, counted }: PurchaseForm): LineSection => ({
  title: '明细信息',
  groups: { ...markGroups, itemsKey, add },
  values: {
    [batchField]: { label: '批次号', popupLabel: '采购批次号' },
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
    unit: { label: '单位', text: 'unitType.name', only: 'popup' },
    netWeight: weight('净重', 'netWeightUnit'),
    roughWeight: weight('毛重', 'roughWeightUnit'),
    price: { tag: 'number', label: '单价', unit: '元' },
    'wmsPurchasePlanDetail.num': { label: '计划数量', visible: isPlanned, only: 'card' },
    surplusNum: { label: '剩余可采购数量', visible: line => line.surplusNum !== '' },
    num: { tag: 'numberBox', label: '采购数量', unit: packingText, typed: counted },
    totalAmt: { label: '总金额', text: line => toFixed(total(line), 4), only: 'popup' },
    discountRate: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
    discountAmt: { label: '折扣金额', text: line => toFixed(rebate(line), 4), only: 'popup' },
    amount: { label: '合计金额(元)', text: amount, isAmount: true },
    deliveryDate: { tag: 'datetime', label: '交货日期', type: 2, only: 'popup' },
    remarks: { tag: 'textarea', label: '备注', isLongText: true },
  },
  totals: { 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
  // A line that was moved keeps its number until something is added or taken off.
  changed: gone => gone && renumber(units),
});

/** Why a quantity can't be ordered: more than is open, where that is known. */
export const isTooMuch = ({ num, surplusNum }: Line) => !isBlank(surplusNum) && Number(num) > Number(surplusNum);
