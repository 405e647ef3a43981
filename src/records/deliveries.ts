/** Deliveries of what was ordered, and the goods that come back from them. */
import type { Code, Day, Flag, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { AssistProduct, GoodsLine, Product } from './goods';
import type { Customer } from './partners';
import type { SalesOrder, SalesOrderLine } from './sales';
import type { Shelf, StockLot } from './stock';

/** Whom the customer has for it, each by his name and his id. */
interface Contact {
  contacter: string;
  contacterId: string;
  contacterPhone: string;
}

export interface Receiver extends Contact {
  consignee: string;
  consigneeId: string;
  consigneePhone: string;
  deliverAddr: string;
}

/** Freight, change of plates, others. */
export interface Fees {
  otherInAmt1: Money;
  otherInAmt2: Money;
  otherInAmt3: Money;
}

/** In places the unit's record, in others its name. */
type Unit = Named | string;

/** How much of it the units of the stock and of the goods are. */
interface Units {
  unit: Unit;
  unitType: Unit;
  stockUnit: Unit;
  basicRatio: Quantity;
  stockRatio: Quantity;
}

/** The order line that a line goes back to. */
interface FromOrder {
  omContractId: string;
  omContractNo: string;
  omContractBatchNo: string;
  omContractDetailId: string;
}

/** A line of an order as it is offered to the documents that follow. */
export interface OrderedLine extends Omit<SalesOrderLine, 'unitType'>, Units, FromOrder {
  omContract: { id: string };
  startDate: Day;
  createDate: string;
  customerName: string;
  /** How much was delivered. What a delivery saves under this name is what was still open. */
  fetchedNum: Quantity;
  /** How much was bought for it. */
  wmsPurchaseNum: Quantity;
}

/** An order with its lines, which are named after their goods. */
export interface OrderTree extends Named {
  parentId?: string;
  children?: OrderTree[];
}

/** 销货单 */
export interface SalesDelivery extends Stamped, Receiver {
  id: string;
  no: string;
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件. */
  type: Code;
  /** 0 未审核, 1 已审核. */
  status: Flag;
  dealDate: Day;
  customer: Customer;
  remarks: string;
  /** "10箱(240只)" */
  numDisplay: string;
  totalAmt: Money;
  omOrderBatchList: SalesDeliveryBatch[];
  /** The lines of all batches. */
  omOrderDetailList: SalesDeliveryLine[];
}

/** What is delivered of one order. */
export interface SalesDeliveryBatch extends Receiver, Fees {
  id: string;
  /** From 1. */
  batchNo: Quantity;
  omContract: Pick<SalesOrder, 'id' | 'no' | 'startDate'>;
  customer: Customer;
  dealBy?: Named;
  deliverDate: Day;
  /** Entry of `settlement_mode`, and its text. */
  settlementMode: Code;
  settlementModeShow: string;
  /** Batches to return from name their delivery. */
  omOrder: Pick<SalesDelivery, 'id' | 'no' | 'dealDate'>;
  /** Batches to edit or to return from hold their lines. */
  omOrderDetailList: SalesDeliveryLine[];
}

/** What goes of an order line from one lot. */
export interface SalesDeliveryLine extends Omit<GoodsLine, 'unitType'>, Units, FromOrder, Fees {
  omOrderBatch: { id: string; batchNo: Quantity };
  order: { id: string; no: string };
  omContractDetail: OrderedLine;
  wmsStock: StockLot;
  /** The shelf of that lot. */
  wmsWarehouse: Shelf;
  /** Some lines have it in place of `discount`. */
  discountRate: Quantity;
  /** The price of a whole box. */
  priceTwo: Money;
  /** Pieces. */
  boxNumber: Quantity;
  /** "" */
  isTax: string;
  /** With stickers. */
  stickersImg: Flag;
  deliveryDate: Day;
  customerNo: string;
  /** "1.25m³" */
  cubicNumTotalShow: string;
  /** How much has come back: lines to return from have the second. */
  retreatCount: Quantity;
  fetchedNum: Quantity;
  rebateCostAmt: Money;
  costPrice: Money;
  salePrice: Money;
}

/** A line as it is saved: of its shelf, the area and the warehouse travel as records. */
type SavedLine<Line> = Omit<Line, 'wmsWarehouse'> & {
  wmsWarehouse: { id: string; parent: { id: string }; rootParent: { id: string } };
};

export interface SavedDelivery extends Omit<SalesDelivery, 'omOrderDetailList'> {
  omOrderDetailList: SavedLine<SalesDeliveryLine>[];
}

export interface SavedReturn extends Omit<SalesReturn, 'omReturnorderDetailList'> {
  omReturnorderDetailList: SavedLine<SalesReturnLine>[];
}

/** The orders of a delivery with their lines, and the lots that may serve them. */
export interface DeliverySources {
  allStockList?: StockLot[];
  omContractList?: {
    id: string;
    omContractDetailList: OrderedLine[];
    /** For lines that were just chosen: the batch that delivers them, alone. */
    omOrderBatchList: SalesDeliveryBatch[];
  }[];
}

/** 销售退货单 */
export interface SalesReturn extends Stamped, Contact {
  id: string;
  no: string;
  /** As with deliveries. */
  type: Code;
  status: Flag;
  dealDate: Day;
  customer: Customer;
  dealBy?: Named;
  /** The delivered batch that the goods come from, if any. Lists carry its number beside it. */
  orderBatch?: SalesDeliveryBatch;
  orderBatchNo: string;
  /** Whether spare parts may come back, too. */
  isAssist: Flag;
  /** Whether as much is delivered anew. */
  isUpdateOrder: Flag;
  /** Rebates: 0 不参与返利, 1 参与返利, 2 按销货日期参与返利. */
  isRebateCalc: Code;
  /** Where the goods go: 0 scrap, 1 stock for their order, 2 common stock. */
  returnManner: Code;
  /** What the customer gets back. */
  actualAmt: Money;
  fiAccount?: Named;
  remarks: string;
  amount: Money;
  /** "10箱(240只)" */
  numDisplay: string;
  omReturnorderDetailList: SalesReturnLine[];
}

export interface SalesReturnLine extends Omit<GoodsLine, 'unitType' | 'product'>, Units, FromOrder {
  /** Of a spare part: also how many come with one of the main product. */
  product?: Product & Pick<AssistProduct, 'composeNum'>;
  /** 0 goods, 1 a spare part that came with them. `type` says the same. */
  isAssist: Flag;
  type: Flag;
  /** What was delivered; with spare parts, the line of their main product. */
  omOrderDetail?: SalesDeliveryLine;
  /** Where the goods go. */
  wmsWarehouse: Shelf;
  /** The price of a whole box. */
  priceTwo: Money;
  /** The rebate that is taken back, with its sign, and how much of it is settled. */
  rebateCostSymbol: string;
  rebateCostAmt: Money;
  rebateFetchAmt: Money;
}

/** What the lists are asked by, beside fields of their records. */
export interface SalesDeliverySearch {
  pageStatus: Flag;
  beginDealDate: Day;
  endDealDate: Day;
  searchNo: string;
  /** A salesman in one of the batches. */
  dealByName: string;
}

export interface SalesReturnSearch extends PageStatus {
  beginDealDate: Day;
  endDealDate: Day;
  searchNo: string;
}

/** The document that asks for lines: what it has taken itself doesn't count. */
interface Asking {
  billId: string;
  billType: Code;
}

interface GoodsSearch {
  /** 品号 and 品名 of a line. */
  searchGoodNo: string;
  searchGoodName: string;
}

/** What order lines are asked by. */
export interface OrderedLineSearch extends Asking, GoodsSearch {
  /** Lines that the document holds already. */
  excIds: string;
  searchGoodMainNo: string;
  omContract: {
    customer: { id: string; name: string };
    type: Code;
    searchNo: string;
    beginStartdate: Day;
    endStartdate: Day;
    /** Leaves out what is delivered, or bought. */
    isExcludeFetch: boolean;
    isExcludeWmsPurchase: boolean;
  };
}

/** What delivered batches are asked by. */
export interface DeliveredSearch extends Asking, GoodsSearch {
  operate: string;
  customer: { id: string };
  omOrder: { no: string; type: string; beginDealDate: Day; endDealDate: Day };
  detailProduct: { searchMainNo: string };
}
