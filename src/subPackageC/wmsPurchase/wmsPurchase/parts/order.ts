/** What the form holds of a purchase order, and the record that is saved. */
import { supplierField } from '@/components/TalmUI/form/documentForm/supplierHead';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { emptiedUnits, markOf, picturesOf, storedUnits } from '@/components/TalmUI/lines/markUnits/markUnits';
import { FINISHED } from '@/records/codes';
import type { Partly, Told } from '@/records/fields';
import type { Supplier } from '@/records/partners';
import type { PurchaseOrder, SavedOrderLine, SavedPurchaseOrder } from '@/records/purchasing';
import { dateOnly, today } from '@/utils/dates';
import { goodsOf, paidPercent } from '@/utils/goods';
import { isBlank, linked } from '@/utils/records';
import type { imgObj } from '@/utils/files';
import { amount, rebate, total, unitName } from '../../purchasing';
import {
  ordersTooMuch,
  itemsKey,
  renumber,
  storedLine,
  type PurchaseLine,
  type PurchaseTerms,
  type ReportType,
} from './purchaseLines';

/**
 * sourceShow exists only in the form; the code that is saved stays in Order.source.
 */
type HeadField = recordField<PurchaseOrder & Told<'sourceShow'>>;

/**
 * The whole state of the form, which takeLines changes in place. The lines in taken are the same
 * objects as those in units, because removedLines tells them apart by identity.
 */
export interface Order extends PurchaseTerms {
  /**
   * Empty for a new order and for a copy, so that saving either does not touch the stored one.
   */
  id: string;
  head: HeadField[];
  more: HeadField[];
  supplierId: string;
  /** Its code. */
  source: string;
  /** Every line that came from a sales order or a plan, also those that were deleted since. */
  taken: PurchaseLine[];
  /** The pictures of its marks when it was opened. */
  storedPictures: imgObj[];
}

const isFromContract = (line: PurchaseLine) => !!line.omContractDetail?.id;
const isFromPlan = (line: PurchaseLine) => !!line.wmsPurchasePlanDetail?.id;

/**
 * Decides from the last line with a link, as the stored order's lines are all there is to go by. A
 * line linked to both a contract and a plan counts as planned.
 */
function reportTypeOf(lines: PurchaseLine[]): ReportType {
  const last = lines.findLast(line => isFromContract(line) || isFromPlan(line));
  return !last ? '' : isFromPlan(last) ? 'reportWmsPurchasePlan' : 'reportContract';
}

/** The form of a stored order, of a copy that starts from one, or of a new order. */
export function openOrder(stored: Partly<PurchaseOrder>, isCopy = true): Order {
  const wmsSupplier = linked(stored.wmsSupplier);
  const dealBy = linked(stored.dealBy);
  // The overrides after the spread fit the stored values to the fields. A missing order date
  // becomes today, and a purchaser id of '0' becomes blank, so that the picker shows no choice. An
  // order without an id shows 手动生成 in place of a source code.
  const order = {
    ...stored,
    wmsSupplier,
    dealDate: dateOnly(stored.dealDate) || today(),
    deliverDate: dateOnly(stored.deliverDate),
    settlementModeShow: wmsSupplier.settleAccountsMode,
    dealBy: { ...dealBy, id: dealBy.id === '0' ? '' : dealBy.id },
    sourceShow: stored.id ? stored.source : '手动生成',
    mesMrp: linked(stored.mesMrp),
  };
  const head: HeadField[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: isCopy },
    { name: 'dealDate', label: '业务日期', tag: 'datetime', type: 2, required: true },
    { name: 'deliverDate', label: '交货日期', tag: 'datetime', type: 2 },
    supplierField(),
  ];
  const more: HeadField[] = [
    { name: 'settlementModeShow', label: '结款方式', tag: 'text', dict: 'settlement_mode' },
    { name: 'dealBy.id', label: '采购员', tag: 'picker', dict: 'purchaserList' },
    { name: 'sourceShow', label: '来源', tag: 'text', dict: 'purchase_source' },
    { name: 'mesMrp.code', label: 'mrp编码', tag: 'text' },
    { name: 'deliverAddr', label: '收货地址', tag: 'textarea' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  // For a copy, storedLine has already cut every link to contracts and plans. The source below
  // therefore comes out as '', taken is empty and canLink is true.
  const lines = (stored.wmsPurchaseDetailList ?? []).map(line => storedLine(line, isCopy));
  const units = storedUnits(itemsKey, stored.markList ?? [], lines, ({ wmsMark }) => wmsMark, isCopy);
  // Batch numbers follow the place of a line in its unit, so they are given only once the lines
  // are grouped.
  renumber(units);
  const currentReportType = reportTypeOf(lines);
  return {
    id: isCopy ? '' : stored.id!,
    source: stored.source ?? '1',
    supplierId: wmsSupplier.id ?? '',
    head: fillFields(head, order),
    more: fillFields(more, order),
    units,
    storedPictures: picturesOf(units),
    currentReportType,
    canLink: currentReportType !== 'reportContract',
    taken: lines.filter(line => isFromContract(line) || isFromPlan(line)),
  };
}

/** What 重置 leaves of a new order or a copy: where it came from. Its day is chosen again, too. */
export function clearedOrder({ source = '1' }: Partly<PurchaseOrder>): Order {
  // Opening an empty order fills in today and the source text, so the fields are blanked
  // afterwards. The source code is carried over separately because the field only displays it.
  const order = openOrder({});
  for (const field of [...order.head, ...order.more]) field.value = '';
  return { ...order, source };
}

/**
 * Changes the field in place when the supplier changes. It is for display: orderRecord does not
 * save the settlement mode.
 */
export const showSettlement = ({ more }: Order, supplier: Partly<Supplier>) =>
  (fieldsByName(more).settlementModeShow.value = supplier.settleAccountsMode);

const linesIn = ({ units }: Order) => units.flatMap(unit => unit[itemsKey]);

/** Whether there are lines that make way for those of this source. */
export const makesWay = (order: Order, from: ReportType) =>
  order.currentReportType !== from && linesIn(order).length > 0;

/** Puts taken lines into the first unit. Those of another source replace all others; marks stay with their unit. */
export function takeLines(order: Order, from: ReportType, lines: PurchaseLine[]) {
  // Runs only when the source changes; a second batch from the same source skips it and is added
  // to what is there.
  if (order.currentReportType !== from) {
    // Contract lines bring their order number with them, so linking by hand is turned off. Moving
    // from contracts to plans turns it on again; otherwise it stays as it was.
    if (from === 'reportContract') order.canLink = false;
    else order.canLink ||= order.currentReportType === 'reportContract';
    // Must come before the push, which relies on a first unit being there; emptiedUnits leaves one
    // even when no unit has a mark.
    order.units = emptiedUnits(itemsKey, order.units);
    order.taken = [];
    order.currentReportType = from;
  }
  order.units[0]![itemsKey].push(...lines);
  // Pushes the same objects, not clones: a cloned line would look deleted to removedLines at once.
  order.taken.push(...lines);
  renumber(order.units);
}

/** Taken lines that were deleted since. */
export function removedLines(order: Order): PurchaseLine[] {
  // Compares by identity, so editing a line's quantity or price does not make it count as removed.
  const present = new Set(linesIn(order));
  return order.taken.filter(line => !present.has(line));
}

/** Ids of the source lines that a picker leaves out. */
export const takenIds = ({ taken }: Order, source: 'omContractDetail' | 'wmsPurchasePlanDetail') =>
  taken
    .map(line => line[source]?.id)
    .filter(Boolean)
    .join();

/** What a message calls the line. */
function nameOf(line: PurchaseLine, unit: number) {
  // Units count from 0 in the code and from 1 in messages; an empty batch number is left out.
  const { no, name } = goodsOf(line);
  return `唛头${unit + 1}的${no} ${name}${line.batchNo && ` 采购批次号${line.batchNo}`}`;
}

const TOO_MUCH = '的采购数量应小于或等于剩余可采购数量 !!';

/** What to say of a quantity that was just typed, if it is too much. */
export function excessText({ units, currentReportType }: Order, line: PurchaseLine) {
  // Silent for lines without a source, for goods that aren't finished and for quantities within
  // the limit, so a caller can test the result for ''.
  if (!currentReportType || line.type !== FINISHED || !ordersTooMuch(line)) return '';
  const unit = units.findIndex(each => each[itemsKey].includes(line));
  return nameOf(line, unit) + TOO_MUCH;
}

/** Why the lines can't be saved yet. */
export function orderProblem({ units, currentReportType }: Order): Problem | undefined {
  // Messages quote batch numbers, and lines may have been moved since the last numbering.
  renumber(units);
  // An empty unit is reported before any flaw in a line, even one in an earlier unit.
  const empty = units.findIndex(unit => !unit[itemsKey].length);
  if (empty >= 0) return { text: `唛头${empty + 1}必须添加明细`, at: units[empty] };
  // Returns the first flaw in a fixed order: quantity, excess, price. '' and '0' both count as no
  // quantity, while a price of 0 is accepted because only a blank one fails. A sound line gives
  // false, which lets find use this as its test.
  const flawOf = (line: PurchaseLine) => {
    if (!Number(line.num)) return '的采购数量不能为0 !!';
    if (currentReportType && ordersTooMuch(line)) return TOO_MUCH;
    return isBlank(line.price) && '的采购单价不能为空 !!';
  };
  // Stops at the first flawed line and hands it back in at, beside the text.
  for (const [i, unit] of units.entries()) {
    const line = unit[itemsKey].find(flawOf);
    if (line)
      return { text: line.type === FINISHED ? nameOf(line, i) + flawOf(line) : '不支持新增非成品的采购单!!', at: line };
  }
}

/**
 * Stands in for the product of a line that has only a material, so the record keeps its shape with
 * blanks in it.
 */
const noProduct = {
  id: '',
  name: '',
  netWeight: '',
  netWeightUnit: '',
  no: '',
  roughWeight: '',
  roughWeightUnit: '',
  unitType: '' as const,
};

/**
 * Works the sums out afresh from quantity, price and discount, so a stale total on the line is not
 * saved: 0.7 at 12.5 with 80 percent gives totalAmt 8.75, amount 7 and discountAmt 1.75. Weights
 * are taken from the line, as the user may have changed them there, while those inside product
 * stay the product's own.
 */
function lineRecord(line: PurchaseLine, markIndex: number) {
  const product = line.product?.id ? line.product : noProduct;
  const { id, name, netWeight, netWeightUnit, no, roughWeight, roughWeightUnit, unitType } = product;
  const contract = linked(line.omContractDetail);
  return {
    amount: amount(line),
    basicRatio: '1',
    stockRatio: '1',
    batchNo: line.batchNo,
    deliveryDate: line.deliveryDate ?? '',
    discountRate: paidPercent(line.discountRate),
    discountAmt: rebate(line),
    displayName: line.displayName,
    id: line.id,
    netWeight: line.netWeight,
    netWeightUnit: line.netWeightUnit,
    roughWeight: line.roughWeight,
    roughWeightUnit: line.roughWeightUnit,
    num: line.num,
    omContractBatchNo: line.omContractBatchNo ?? '',
    omContractId: line.omContractId ?? '',
    omContractNo: line.omContractNo ?? '',
    omContractDetailId: contract.id ?? '',
    packingCount: line.packingCount,
    price: line.price,
    product: { id, name, netWeight, netWeightUnit, no, roughWeight, roughWeightUnit, unitType },
    remarks: line.remarks,
    salePrice: line.salePrice,
    stockUnit: line.stockUnit,
    totalAmt: total(line),
    type: FINISHED,
    unit: unitName(line.unit),
    unitType: unitName(line.unitType),
    omContractDetail: {
      id: contract.id ?? '',
      costPrice: contract.costPrice ?? '',
      salePrice: contract.salePrice ?? '',
    },
    wmsPurchasePlanDetail: { id: line.wmsPurchasePlanDetail?.id ?? '' },
    markIndex,
  } satisfies Partly<SavedOrderLine>;
}

/**
 * markIndex in a line points into markList. Both are made from the same units in the same order,
 * so no unit may be filtered out of one alone.
 */
export function orderRecord({ id, head, more, units, source }: Order) {
  // Dotted field names such as dealBy.id come back as nested objects, which is why dealBy is read
  // as one here.
  const { dealBy, dealDate, deliverAddr, deliverDate, mesMrp, remarks, wmsSupplier } = recordOf([...head, ...more]);
  return {
    id,
    isBill: '0',
    isStrict: '0',
    isUpdatePurchaseCancel: '1',
    dealBy: { name: '', id: dealBy.id },
    dealDate,
    deliverAddr,
    deliverDate,
    mesMrp,
    remarks,
    source,
    type: FINISHED,
    wmsSupplier,
    markList: units.map(markOf),
    wmsPurchaseDetailList: units.flatMap((unit, i) => unit[itemsKey].map(line => lineRecord(line, i))),
  } satisfies Partly<SavedPurchaseOrder>;
}
