/** What the form holds of a purchase receipt, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import { supplierField } from '@/components/TalmUI/form/documentForm/supplierHead';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { FINISHED } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type {
  PurchaseOrder,
  PurchaseReceipt,
  ReceiptBatch,
  SavedReceipt,
  SavedReceiptLine,
} from '@/records/purchasing';
import { dateOnly, today } from '@/utils/dates';
import { getTargetDictTypeName } from '@/utils/dictionary';
import { paidPercent } from '@/utils/goods';
import { isBlank, isZero, linked } from '@/utils/records';
import { amount, total } from '../../purchasing';
import {
  batchOf,
  expectedLine,
  receivesTooMuch,
  itemsKey,
  standardWeight,
  storedLine,
  weightOf,
  type ReceivedBatch,
  type ReceivedLine,
} from './receiptLines';

type HeadField = recordField<PurchaseReceipt>;

/**
 * The fields in `head` and `more` carry their own values: `openReceipt` fills them and
 * `receiptRecord` reads them back. The supplier that is saved comes from the head field, not from
 * `supplierId`.
 */
export interface Receipt {
  id: string;
  type: string;
  head: HeadField[];
  more: HeadField[];
  supplierId: string;
  /** One for each order, with its lines. */
  batches: ReceivedBatch[];
}

/**
 * An empty `stored` opens a new receipt: blank id, finished goods as its type, today as its day
 * and no batches.
 */
export function openReceipt(stored: Partly<PurchaseReceipt>): Receipt {
  const wmsSupplier = linked(stored.wmsSupplier);
  const dealDate = dateOnly(stored.dealDate) || today();
  const head: HeadField[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: '进货日期', tag: 'datetime', type: 2, required: true },
    supplierField(),
  ];
  // `wmsSupplier` and `dealDate` stand after the spread so that they replace the stored values.
  // `storedLine` gives each line its own quantity back: with 10 ordered and 6 received, 4 of them
  // here, 10 - (6 - 4) = 8 are open for this receipt.
  return {
    id: stored.id ?? '',
    type: stored.type ?? FINISHED,
    supplierId: wmsSupplier.id ?? '',
    head: fillFields(head, { ...stored, wmsSupplier, dealDate }),
    more: fillFields<HeadField>([{ name: 'remarks', label: '备注', tag: 'textarea' }], stored),
    batches: (stored.wmsPurchaseInBatchList ?? []).map(batch => ({
      ...batch,
      [itemsKey]: (batch[itemsKey] ?? []).map(storedLine),
    })),
  };
}

/** Takes the lines of orders: into the batch of their order, if there is one. */
export function takeOrders({ batches }: Receipt, orders: Partly<PurchaseOrder>[]) {
  // Changes the batches in place. Lines are appended without a look at those already held, so an
  // order line that is taken twice stands there twice.
  for (const order of orders) {
    if (!batches.some(({ wmsPurchase }) => wmsPurchase?.id === order.id)) batches.push(batchOf(order));
    // `batchOf` copies the order's id, so a batch that was pushed just now is found as well; the
    // `!` relies on that.
    const batch = batches.find(({ wmsPurchase }) => wmsPurchase?.id === order.id)!;
    // Each line starts with all that is open: 10 ordered and 4 received give 6 as both `num` and
    // `surplusNum`.
    batch[itemsKey].push(...(order.wmsPurchaseDetailList ?? []).map(expectedLine));
  }
}

const linesIn = ({ batches }: Receipt) => batches.flatMap(batch => batch[itemsKey]);

/** Ids of the order lines that are received. */
export const takenIds = (receipt: Receipt) =>
  linesIn(receipt)
    .map(({ wmsPurchaseDetail }) => wmsPurchaseDetail?.id)
    .filter(Boolean)
    .join();

/** Why the lines can't be saved yet. */
export function receiptProblem(receipt: Receipt): Problem | undefined {
  // Counts lines, not batches: a receipt whose batches have all been emptied is refused too.
  if (!linesIn(receipt).length) return { text: '必须添加明细' };
  // The first problem ends the search, so the user is told of one at a time, in the order of
  // batches and lines.
  for (const [i, batch] of receipt.batches.entries()) {
    for (const [k, line] of batch[itemsKey].entries()) {
      // Both positions count from one: the second line of the first batch is 1.2.
      const place = `采购单号${batch.wmsPurchase?.no ?? ''}下入库明细序号为${i + 1}.${k + 1}的`;
      // What is open shows in an empty one, and would not be received. A typed 0 may be meant.
      if (isBlank(line.num)) return { text: `请输入${place}进货数量`, at: line };
      // Receiving exactly what is open passes: with 8 open, 8 is accepted and 9 is refused.
      if (receivesTooMuch(line)) return { text: `${place}进货数量大于剩余可进货量`, at: line };
      if (!line.warehouse?.id) return { text: `请选择${place}仓位`, at: line };
      // Goods that nobody has weighed yet are received all the same.
      if (Number(line.realWeight) < 0) return { text: `${place}实际单重(g)不能小于0`, at: line };
    }
  }
}

/**
 * The lines are left out here, as `receiptRecord` sends them in a list of their own. `i` is the
 * place among the batches that still have lines.
 */
function batchRecord(
  { contacterName, contacterPhone, dealBy, settlementMode, type, ...batch }: ReceivedBatch,
  i: number,
) {
  // A buyer that is missing or has a zero id is saved with a blank id, and then `id &&` below
  // makes the name blank as well.
  const id = dealBy && !isZero(dealBy.id) ? dealBy.id! : '';
  // The picker is bound to `dealBy.id` alone, so the name is looked up by that id; the name held
  // in the batch is only the fallback.
  return {
    batchNo: String(i + 1),
    contacterName: contacterName ?? '',
    contacterPhone: contacterPhone ?? '',
    dealBy: { id, name: id && (getTargetDictTypeName('purchaserList', id) || dealBy!.name) },
    settlementMode,
    type,
    wmsPurchase: { id: batch.wmsPurchase?.id ?? '' },
    wmsSupplier: { id: batch.wmsSupplier?.id ?? '' },
  } satisfies Partly<ReceiptBatch>;
}

/**
 * Sums and weights are worked out afresh from the line, not taken from stored ones. For goods
 * counted by the piece, 200 at 50 g are saved as 10 kg.
 */
function lineRecord(line: ReceivedLine) {
  // These defaults replace only undefined; a null in the product would pass through.
  const { id = '', name = '', no = '', type = '' } = linked(line.product);
  const { warehouse, wmsPurchaseDetail: ordered = {} } = line;
  return {
    amount: amount(line),
    totalAmt: total(line),
    basicRatio: line.basicRatio,
    stockRatio: line.stockRatio,
    checkSurplusNum: line.surplusNum,
    costPrice: line.costPrice,
    discountRate: paidPercent(line.discountRate),
    num: line.num,
    price: line.price,
    product: { id, name, no, type },
    purchaseId: line.purchaseId,
    purchaseNo: line.purchaseNo,
    realWeight: line.realWeight || 0,
    realWeightSum: weightOf(line, line.realWeight),
    weight: standardWeight(line),
    weightSum: weightOf(line, standardWeight(line)),
    remarks: line.remarks,
    salePrice: line.salePrice,
    stockUnit: line.stockUnit,
    type: line.type,
    unit: line.unit,
    warehouse: { id: warehouse?.id ?? '', rootParent: { id: warehouse?.rootParent?.id ?? '' } },
    wmsPurchaseDetail: {
      costPrice: ordered.costPrice,
      fetchedNum: ordered.fetchedNum,
      id: ordered.id,
      num: ordered.num,
      omContractBatchNo: ordered.omContractBatchNo,
      omContractDetailId: ordered.omContractDetailId,
      omContractId: ordered.omContractId,
      omContractNo: ordered.omContractNo,
      salePrice: ordered.salePrice,
      wmsPurchase: { id: ordered.wmsPurchase?.id ?? '' },
    },
  } satisfies Partly<SavedReceiptLine>;
}

/**
 * Emptied batches must go before `batchRecord` numbers them: if the second of three is empty, the
 * others are saved as 1 and 2.
 */
export function receiptRecord({ id, type, head, more, ...receipt }: Receipt) {
  // All lines of an order may have been deleted.
  const batches = receipt.batches.filter(batch => batch[itemsKey].length);
  // Only these three are taken from the fields, so the receipt's number is not part of the record.
  // A new head field has to be named here and below to be saved.
  const { dealDate, remarks, wmsSupplier } = recordOf([...head, ...more]);
  return {
    id,
    dealDate,
    remarks,
    type,
    wmsSupplier,
    wmsPurchaseInBatchList: batches.map(batchRecord),
    wmsPurchaseInDetailList: batches.flatMap(batch => batch[itemsKey].map(lineRecord)),
  } satisfies Partly<SavedReceipt>;
}

/**
 * What others can change of a receipt. How much its orders leave open moves by itself, and so does what its goods weigh,
 * as soon as their units have come.
 */
export function receiptVersion(stored: Partly<PurchaseReceipt>) {
  // Opening and saving in one go brings stored data into the shape of a save, where, for instance,
  // a missing contact and a blank one are the same.
  const record = receiptRecord(openReceipt(stored));
  // The actual weights stay in, because they are entered by hand.
  const lines = record.wmsPurchaseInDetailList.map(line => ({
    ...line,
    checkSurplusNum: '',
    weight: '',
    weightSum: '',
  }));
  return { ...record, wmsPurchaseInDetailList: lines };
}
