/** Purchasing: plans of what to buy, orders, receipts and returns. */
import type { Code, Day, Flag, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { AssistProduct, GoodsLine, Product } from './goods';
import type { Mark } from './marks';
import type { Supplier } from './partners';
import type { SalesOrder, SalesOrderLine } from './sales';
import type { Shelf, StockLot } from './stock';

/** A document as others name it. */
interface Source {
  id: string;
  no: string;
  dealDate: Day;
}

/** What the lines of all these documents have. */
interface PurchasingLine extends Omit<GoodsLine, 'discount'> {
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件. */
  type: Code;
  /** The price as it was agreed; some lines have it alone to show. */
  priceTwo: Money;
  /** Per cent of the price that is paid. */
  discountRate: Quantity;
  /** Before the discount, and what that takes off. */
  totalAmt: Money;
  discountAmt: Money;
  costPrice: Money;
  salePrice: Money;
  /** The name of the unit that it is counted in. */
  unit: string;
  /** The unit itself, or its name. */
  stockUnit: Named | string;
  /** How many of the goods' first unit are in that one, and in one of the stock. */
  basicRatio: Quantity;
  stockRatio: Quantity;
  /** What later documents have taken of it, and of what belongs to its goods. */
  fetchedNum: Quantity;
  assistNum: Quantity;
}

/** The sales order that something is bought for. */
interface ForOrder {
  omContractId: string;
  omContractNo: string;
  /** Where a line of it was taken, not where the order was named by hand. */
  omContractDetailId: string;
  omContractBatchNo: string;
}

/** 采购计划: what planners want to have bought. The server makes it; here it is only read. */
export interface PurchasePlan {
  id: string;
  no: string;
  date: Day;
  wmsPurchasePlanDetailList: PurchasePlanLine[];
}

export interface PurchasePlanLine extends PurchasingLine {
  wmsPurchasePlan: Pick<PurchasePlan, 'id' | 'no' | 'date'>;
}

/** A line of a sales order, with what is bought for it already. */
export interface LineToBuy extends Omit<SalesOrderLine, 'unitType'> {
  unitType: Named | string;
  omContract: Pick<SalesOrder, 'id' | 'no'>;
  omContractNo: string;
  customerName: string;
  wmsPurchaseNum: Quantity;
  basicRatio: Quantity;
  stockUnit: Named | string;
  salePrice: Money;
  costPrice: Money;
}

/** 采购单 */
export interface PurchaseOrder extends Stamped {
  id: string;
  no: string;
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件, 6 生产设备. */
  type: Code;
  auditStatus: Flag;
  /** 0 open, 1 ended, 2 ended by hand. */
  endStatus: Code;
  dealDate: Day;
  deliverDate: Day;
  deliverAddr: string;
  wmsSupplier: Supplier;
  /** Entry of `settlement_mode` that the supplier had, and its text. */
  settlementMode: Code;
  settlementModeShow: string;
  /** Who buys. */
  dealBy?: Named;
  /** Entry of `purchase_source`: what it was made from. Lists carry the text. */
  source: Code;
  /** The planning run that asked for it. */
  mesMrp?: { id: string; code: string };
  /** Where orders come in batches. */
  batchNo?: string;
  remarks: string;
  amount: Money;
  /** "10箱(240只)" */
  numDisplay: string;
  markList: Mark[];
  wmsPurchaseDetailList: PurchaseOrderLine[];
}

export interface PurchaseOrderLine extends PurchasingLine, ForOrder {
  /** Its mark unit. A save says where that stands: new ones have no id yet. */
  wmsMark: { id: string };
  markIndex: number;
  /** "1-2": the second line of these goods in the first unit, where several have them. */
  batchNo: string;
  /** What the supplier calls the goods. */
  displayName: string;
  netWeight: Quantity;
  netWeightUnit: Code;
  netWeightShow: string;
  roughWeight: Quantity;
  roughWeightUnit: Code;
  roughWeightShow: string;
  deliveryDate: Day;
  /** Of the sales order. */
  customer?: Named;
  /** The line of a sales order that it was taken from. */
  omContractDetail?: Pick<LineToBuy, 'id' | 'costPrice' | 'salePrice'> & Omit<ForOrder, 'omContractDetailId'>;
  wmsPurchasePlanDetail?: Pick<PurchasePlanLine, 'id' | 'num' | 'wmsPurchasePlan'>;
  wmsPurchase: Source;
  wmsSupplier: Named;
  dealDate: Day;
}

/** An order as it is saved. */
export interface SavedPurchaseOrder extends Omit<PurchaseOrder, 'wmsPurchaseDetailList'> {
  /** These three are always alike: "0", "0" and "1". */
  isBill: Flag;
  isStrict: Flag;
  isUpdatePurchaseCancel: Flag;
  wmsPurchaseDetailList: SavedOrderLine[];
}

export interface SavedOrderLine extends Omit<PurchaseOrderLine, 'product'> {
  /** Empty texts for a line of other goods. */
  product: Omit<Product, 'unitType'> & { unitType: Named | '' };
}

/** What lists of orders are asked by, beside fields of the orders. */
export interface PurchaseOrderSearch extends PageStatus {
  searchNo: string;
  /** Names the supplier; `wmsSupplier.id` is the one who was chosen. */
  supplier: { name: string };
  beginDealDate: Day;
  endDealDate: Day;
}

/** 采购进货单 */
export interface PurchaseReceipt extends Stamped {
  id: string;
  no: string;
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件. */
  type: Code;
  /** 0 未审核, 1 已审核. */
  state: Flag;
  dealDate: Day;
  wmsSupplier: Supplier;
  remarks: string;
  purchaseAmt: Money;
  numDisplay: string;
  wmsPurchaseInBatchList: ReceiptBatch[];
}

/** What came of one order. */
export interface ReceiptBatch {
  id: string;
  /** Its place from 1 when it is saved; the server puts the number of the receipt before it. */
  batchNo: string;
  type: Code;
  amount: Money;
  wmsPurchase: Source & Pick<PurchaseOrder, 'batchNo'>;
  wmsPurchaseIn: Source;
  wmsSupplier: Supplier;
  settlementMode: Code;
  settlementModeShow: string;
  contacterName: string;
  contacterPhone: string;
  dealBy?: Named;
  wmsPurchaseInDetailList: ReceiptLine[];
}

export interface ReceiptLine extends PurchasingLine {
  /** The order that it came of. */
  purchaseId: string;
  purchaseNo: string;
  wmsPurchaseDetail: PurchaseOrderLine;
  wmsPurchaseInBatch: { id: string };
  warehouse?: Shelf;
  /** Grams apiece: by the record of the goods, and on the scales. 0 while nobody has weighed them. */
  weight: Quantity;
  realWeight: Quantity;
  /** Kilograms of all. */
  weightSum: Quantity;
  realWeightSum: Quantity;
  /** Where it lies now; only for returns. */
  wmsStock?: StockLot;
}

/** A receipt as it is saved: the lines of all batches stand together, each with the order that it came of. */
export interface SavedReceipt extends Omit<PurchaseReceipt, 'wmsPurchaseInBatchList'> {
  wmsPurchaseInBatchList: Omit<ReceiptBatch, 'wmsPurchaseInDetailList'>[];
  wmsPurchaseInDetailList: SavedReceiptLine[];
}

export interface SavedReceiptLine extends ReceiptLine {
  /** How much could be received when it was written. */
  checkSurplusNum: Quantity;
}

export interface ReceiptSearch {
  /** Parts of the number and the name of goods in the lines. */
  searchGoodNo: string;
  searchGoodName: string;
  supplier: { name: string };
  beginDealDate: Day;
  endDealDate: Day;
}

/** 采购退货单 */
export interface PurchaseReturn extends Stamped {
  id: string;
  no: string;
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件. */
  type: Code;
  /** 0 未审核, 1 已审核. */
  state: Flag;
  dealDate: Day;
  wmsSupplier: Supplier;
  /** The batch that goes back; none for free stock. */
  wmsPurchaseInBatch?: Pick<ReceiptBatch, 'id' | 'batchNo'>;
  contacter: string;
  contacterPhone: string;
  dealBy?: Named;
  /** Whether the goods are to come again: their order is then open for them. */
  isUpdateIn: Flag;
  /** Whether what belongs to the goods may go back, too. */
  isAssist: Flag;
  remarks: string;
  amount: Money;
  numDisplay: string;
  wmsPurchaseCancelDetailList: ReturnLine[];
  wmsPurchaseCancelAssistDetailList: ReturnLine[];
}

export interface ReturnLine extends PurchasingLine {
  /** "1": it goes back with other goods, those of `wmsPurchaseInDetail`. */
  isAssist: Flag;
  /** Of these, `composeNum` says how many belong to one piece of the other goods. */
  product?: Product & { composeNum: Quantity };
  purchaseId: string;
  purchaseNo: string;
  purchaseDetailId: string;
  wmsPurchaseDetail?: PurchaseOrderLine;
  wmsPurchaseInDetail?: ReceiptLine;
  wmsStock?: StockLot;
  warehouse?: Shelf;
  delFlag: Flag;
}

/** A received batch; in it its lines, and in them the goods that belong to theirs. */
export interface ReceiptTree extends Named {
  parentId?: string;
  /** Of a line: "id:composeNum" of what belongs to its goods, joined by ",". */
  assistProductIds?: string;
  assistProduct?: AssistProduct;
  children?: ReceiptTree[];
}

/** A unit, and how many pieces are in it. */
interface PackedUnit {
  name: string;
  baseNum: Quantity;
  composeNum: Quantity;
}

/** A line as it is saved, with what the server needs to count in other units. */
export interface SavedReturnLine extends Omit<ReturnLine, 'product' | 'wmsStock'> {
  basicUnit: Omit<PackedUnit, 'name'>;
  assistUnit: PackedUnit;
  product: Omit<Product, 'unitType'> & { composeNum: Quantity; purchaseUnit: { name: string }; unitType: Named | '' };
  wmsStock: Omit<StockLot, 'unit'> & { unit: PackedUnit };
}

export interface SavedReturn extends Omit<
  PurchaseReturn,
  'wmsPurchaseCancelDetailList' | 'wmsPurchaseCancelAssistDetailList'
> {
  wmsPurchaseCancelDetailList: SavedReturnLine[];
  wmsPurchaseCancelAssistDetailList: SavedReturnLine[];
}

/** Stock that may go back, and the purchase order that it came of. */
export interface StockToReturn extends StockLot {
  purchaseNo: string;
  wmsPurchaseInDetail?: Pick<ReceiptLine, 'purchaseNo'>;
}

export interface PurchaseReturnSearch extends PageStatus {
  supplier: Named;
  beginDealDate: Day;
  endDealDate: Day;
}
