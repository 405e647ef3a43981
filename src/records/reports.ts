/** What reports answer: lines of documents, what they come to, and figures over time. */
import type { Code, Day, Flag, Money, Quantity } from './common';
import type { AnyGoods } from './goods';
import type { Shelf } from './stock';

/** What is asked for of all lines, beside the days. */
export interface DaysAsked {
  startTime: Day;
  endTime: Day;
}

/** A line of a delivery ("0") or of a sales return ("1"), by `type`. */
export interface SoldLine extends AnyGoods {
  type: Code;
  /** Number of its document. */
  no: string;
  customerName: string;
  wmsWarehouse?: Shelf;
  packingAndinnerBoxCountShow: string;
  num: Quantity;
  price: Money;
  /** Per cent of the price that is paid. */
  discount: Quantity;
  amount: Money;
}

/** Over all pages; returns count against deliveries. */
export interface SoldTotals {
  /** Documents. */
  orderNum: Quantity;
  productCount: Quantity;
  totalAmt: Money;
}

/** A line of a purchase ("0") or of goods sent back ("1"), by `type`; or several, put together. */
export interface PurchasedLine extends AnyGoods {
  type: Code;
  num: Quantity;
  price: Money;
  discountRate: Quantity;
  amount: Money;
}

/** Goods that came onto a shelf or left it. */
export interface StockMovement extends AnyGoods {
  uniqueCode: string;
  /** Below 0 for what left. */
  incNum: Quantity;
  /** Entry of `stock_deal_type`. */
  dealType: Code;
  /** Entry of `bill_type`: the kind of document that moved them, then its number, and that of the one behind it. */
  billType: Code;
  billNo: string;
  billRelationNo: string;
  billDate: Day;
  omContractNo: string;
  warehouse: Shelf;
  /** 0 订单库存, 1 通用库存, 2 销退库存, 3 采购库存, 4 工单库存. */
  wmsStock?: { isCommon: Code; customerName: string };
}

export interface MovementTotals {
  count: number;
  productCount: Quantity;
  inStockNum: Quantity;
  outStockNum: Quantity;
}

/** A month of one product, or of all together: quantities or amounts, as they were asked for. */
export interface ProductMonth extends AnyGoods {
  omContractNum: Quantity;
  omOrderNum: Quantity;
  omReturnNum: Quantity;
  /** In stock when the month began, and when it ended. */
  openNum: Quantity;
  closeNum: Quantity;
  inStockNum: Quantity;
  /** Ordered and not delivered yet. */
  omContractReportNum: Quantity;
  omContractAmt: Money;
  omOrderAmt: Money;
  omReturnAmt: Money;
  /** What was made. */
  instockRealDetailAmt: Money;
}

export interface RankedCustomer {
  customerName: string;
  omContractCount: Quantity;
  totalAmt: Money;
}

/** What a customer owes, or what a supplier is owed. */
export interface Debt {
  no: string;
  /** "0" is owed by a customer, "1" to a supplier. */
  receiptPayment: Flag;
  /** The document that made it, and its day. */
  billNo: string;
  billDate: Day;
  dealDate: Day;
  createDate: string;
  /** 蓝字, or 红字 for what takes away. */
  costType: string;
  /** Entry of `settle_uint_type`, with its text. */
  settleUintType: Code;
  settleUintTypeShow: string;
  settleUnitId: string;
  settleUnitName: string;
  settleAccountsMode: Code;
  amount: Money;
  /** What was paid of it, and what remains. */
  actualAmtShow: Money;
  diffAmt: Money;
  /** "-1" until somebody has begun to pay. */
  receiptStatus: Code;
  /** Entry of `statement_status`; customers' debts have it as `state`, too. */
  statementStatus: Code;
  state: Code;
  /** 0 made by a document, 1 by hand. */
  source: Code;
  notes: string;
}

/** What the statements are asked by, beside fields of their debts. */
export interface DebtSearch {
  beginDealDate: Day;
  endDealDate: Day;
  searchNo: string;
  /** The partner's name, as payables call it. */
  goodsName: string;
}

export interface DebtTotals {
  settleUnitIdCount: Quantity;
  totalDiffAmt: Money;
}

/** Amounts beside those of the year before, and per cent of growth over that year and the period before, if it had any. */
export interface Comparison<Value> {
  yearAmt: Value;
  lastYearAmt: Value;
  yearOnYearRatio: Value;
  monthOnMonthRatio: Value;
}

/** Months or days, with a value or a record for each. */
export interface OrdersCompared {
  categories: string[];
  series: Comparison<(Money | undefined)[]>;
}

export interface SalesCompared {
  dateTitleList: string[];
  mapList: Comparison<Money | undefined>[];
}

export interface SalesTrend {
  dateTitleList: string[];
  omSalesTrendReportList: Pick<ProductMonth, 'omOrderAmt' | 'omReturnAmt' | 'omContractAmt' | 'instockRealDetailAmt'>[];
}

export interface DebtsOverTime {
  dateTitleList: string[];
  amountList: Money[];
  receivedAmtList: Money[];
  uncollectedAmtList: Money[];
  deductAmtList: Money[];
  badAmtList: Money[];
}

/** What is in the accounts, and what customers and the company owe. */
export interface Balance {
  accountAmt: Money;
  totalAmountRec: Money;
  totalAmountPay: Money;
}

export interface StockWorth {
  stockCostAmt: Money;
  stockNum: Quantity;
  /** Goods that run short. */
  wmsStockWarnNum: Quantity;
}

export interface RecentSales {
  ToDayAmt: Money;
  LastOneDayAmt: Money;
  LastSevenDayAmt: Money;
  LastThirtyDayAmt: Money;
}

/** Money that came in is called a loan here, and what went out borrowed: in the cashier's book it is the reverse. */
export interface Payments {
  LoanAmount: Money;
  borrowAmount: Money;
}

/** What comes in is called red, and what goes out blue. */
export interface Turnover {
  redTotalAmt: Money;
  blueTotalAmt: Money;
}

/** What was ordered, delivered and returned today. */
export interface Today {
  omContractAmt: Money;
  /** Orders. */
  contractNum: Quantity;
  omOrderAmt: Money;
  omReturnAmt: Money;
}
