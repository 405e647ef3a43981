/** Sales orders. */
import type { Attachments, Code, Day, Flag, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { GoodsLine, Product } from './goods';
import type { Mark } from './marks';
import type { Customer } from './partners';

export interface SalesOrder extends Stamped {
  id: string;
  no: string;
  /** Kind of its goods: 0 成品, 1 半成品, 2 原材料, 3 胶件. */
  type: Code;
  /** 0 未审核, 1 已审核; lists carry the text. */
  status: Code;
  /** 0 open, 1 ended, 2 ended by hand; lists carry the text. */
  endStatus: Code;
  /** Entry of `order_status`. */
  orderStatus: Code;
  /** Its day. A saved order names it `startDate`. */
  dealDate: Day;
  startDate: Day;
  deliverDate: Day;
  customer: Customer;
  dealBy?: Named;
  /** Number of the order at the customer's. */
  customerOrderNo: string;
  depositTotal: Money;
  settlementMode: Code;
  contacterId: string;
  contacterName: string;
  contacterMobile: string;
  consigneeId: string;
  consigneeName: string;
  consigneeMobile: string;
  deliveryAddr: string;
  remarks: string;
  secondRemarks: string;
  files: Attachments;
  /** The quote that it was taken from. */
  quote?: { id: string };
  num: Quantity;
  /** "10箱(240只)" */
  numDisplay: string;
  totalAmt: Money;
  markList: Mark[];
  omContractDetailList: SalesOrderLine[];
}

export interface SalesOrderLine extends GoodsLine {
  id: string;
  /** Its mark unit. */
  omMark: { id: string };
  crmQuoteDetail?: { id: string };
  omContractBatchNo: string;
  /** Freight, change of plates, others. */
  otherInAmt1: Money;
  otherInAmt2: Money;
  otherInAmt3: Money;
  companyNo: string;
  customerNo: string;
  deliveryDate: Day;
  /** With stickers. */
  stickersImg: Flag;
  /** "1.25m³" */
  cubicNumTotalShow: string;
  remarks: string;
}

/** An order as it is saved. */
export interface SavedOrder extends Omit<SalesOrder, 'omContractDetailList'> {
  omContractDetailList: SavedOrderLine[];
}

/** A line as it is saved: with what the server needs to count in other units, too. */
export interface SavedOrderLine extends Omit<SalesOrderLine, 'product'> {
  product: Omit<Product, 'orderUnit' | 'isPriceControl'> & {
    isPriceControl: 0;
    orderUnit: LineUnit;
    stockUnit: LineUnit;
    referenceUnit: LineUnit;
  };
  costPrice: Money;
  basicUnit: LineUnit;
  basicRatio: string;
  stockRatio: string;
  basicScaleStrategy: ScaleStrategy;
  assistScaleStrategy: ScaleStrategy;
  /** Position of its mark unit: new ones have no id yet. */
  markIndex: number;
}

interface LineUnit {
  name: string;
  /** Pieces in it. */
  baseNum: Quantity;
  composeNum: Quantity;
}

interface ScaleStrategy {
  roundRules: Code;
  roundType: Code;
  scale: string;
}

/** What the list of orders is asked by, beside fields of the orders. */
export interface SalesOrderSearch extends PageStatus {
  /** Number or customer. */
  keywords: string;
  searchNo: string;
  /** Number of goods in the lines. */
  searchMainNo: string;
  beginStartdate: Day;
  endStartdate: Day;
}
