/** What followed from a customer or an order, as track pages list it: one kind of record at a time. */
import type { Code, Day, Flag, Money, Named, Quantity, Stamped } from './common';
import type { SalesDeliveryBatch, SalesReturn } from './deliveries';
import type { AnyGoods, Product } from './goods';
import type { Person } from './partners';
import type { PurchaseOrder } from './purchasing';
import type { Debt, StockMovement } from './reports';

/** What the server calls the kinds: those that follow from orders, from purchase orders, and those about a customer. */
export type HistoryName =
  | 'salesOrder'
  | 'salesReturn'
  | 'workOrder'
  | 'consignOrder'
  | 'injectionConsignOrder'
  | 'inventoryDetail'
  | 'productInventory'
  | 'salesReminder'
  | 'purchaseOrder'
  | 'returnOrder'
  | 'inventoryOutDetail'
  | 'inventoryInDetail'
  | 'receivablesOpen'
  | 'payablesOpen'
  | 'operationLog'
  | 'contacter'
  | 'consignee'
  | 'credit'
  | 'quote'
  | 'contract'
  | 'order'
  | 'receive'
  | 'pay'
  | 'chance'
  | 'record'
  | 'log';

/** Each batch of a delivery, with what it comes to. */
export interface DeliveredBatch extends SalesDeliveryBatch {
  numDisplay: string;
  totalAmt: Money;
}

export interface ReturnedGoods extends Omit<SalesReturn, 'omReturnorderDetailList'> {
  /** Each names the return that it stands in: that alone has the number. */
  omReturnorderDetailList: { returnorder: { no: string } }[];
  fiAccountName: string;
  otherAmt: Money;
  totalAmt: Money;
}

/** What work orders and those that are given out have in common. */
interface Production {
  date: Day;
  wmsProduct?: Product;
  customer?: Named;
  /** The document that it follows from. */
  billNo: string;
  status: Flag;
}

export interface WorkOrdered extends Production {
  code: string;
  productionNum: Quantity;
  planDateStart: Day;
  planDateEnd: Day;
}

/** Work that a supplier does. */
export interface WorkGivenOut extends Production {
  no: string;
  wmsSupplier?: Named;
  num: Quantity;
  numScrap: Quantity;
}

/** Parts that a supplier presses with a mould. */
export interface MouldingGivenOut {
  no: string;
  date: Day;
  customer?: Named;
  source: Code;
  /** Entry of `settlement_mode`. */
  settlementMode: Code;
  mould?: { no: string; name: string; repeatNo: string };
  /** How often the mould was pressed. */
  producedNum: Quantity;
  /** How far it is planned, and since when. */
  arrangeStatus: string;
  arrangeDate: string;
}

export interface GoodsBought extends PurchaseOrder {
  /** Who ended it by hand, and why. */
  endBy?: Named;
  endReason: string;
}

/** A receivable or a payable with all that was settled of it. */
export interface Settled extends Debt, Pick<Stamped, 'createBy'> {
  costBase?: { name: string };
  /** Of receivables: what is to come in. Payables have it as `amount`. */
  actualAmt: Money;
  cashierAmt: Money;
  beforeAmt: Money;
  /** Of receivables: the last day to pay them. */
  expireDate: Day;
  /** Settled against what the other side owes. */
  oppositeAmt: Money;
  reverseAmt: Money;
  /** Entry of `fi_cost_status`. */
  inventoryStatus: Code;
  /** How far the exchange of the bills is. */
  exchangeStatus: string;
  auditStatus: Flag;
}

/** A movement of the stock, with whom the goods came from or went to. */
export interface GoodsMoved extends StockMovement, Pick<Debt, 'settleUintTypeShow' | 'settleUnitName'> {
  packingAndinnerBoxCountShow: string;
}

/** Somebody asked the customer to take his goods. */
export interface Reminder extends AnyGoods {
  no: string;
  createDate: string;
  depositTotal: Money;
  /** What is to be sent. */
  content: string;
  omContractNo: string;
  customer?: Named;
  deliveryDate: Day;
  num: Quantity;
  /** How much of it was delivered. */
  fetchedNum: Quantity;
}

/** Somebody did something with a record. */
export interface LogEntry {
  createDate: string;
  userName: string;
  /** Entry of `action_type`. */
  actionType: Code;
  /** Entry of `object_type`. */
  objectType: Code;
  targetName: string;
}

/** One of a customer's people, with all that is known of him. */
export interface KnownPerson extends Person {
  jobType: string;
  email: string;
  qq: string;
  wx: string;
}

/** What a customer may owe was changed. */
export interface CreditChange extends Pick<Stamped, 'createBy' | 'createDate'> {
  beforeChangeAmtTotal: Money;
  beforeChangeAmtUsed: Money;
  afterChangeAmtTotal: Money;
  afterChangeAmtUsed: Money;
  creditChangeAmount: Money;
  creditChangeReason: string;
  remarks: string;
}

/** A quote that nobody has ordered from yet. */
export interface Opportunity {
  opportunityNumber: string;
  /** "60%" */
  probability: string;
  expectedAmount: Money;
}

/** What was talked about with a customer. */
export interface FollowUp {
  recordDate: Day;
  content: string;
}

/** Any of them. */
export type Followed =
  | DeliveredBatch
  | ReturnedGoods
  | WorkOrdered
  | WorkGivenOut
  | MouldingGivenOut
  | GoodsBought
  | Settled
  | GoodsMoved
  | Reminder
  | LogEntry
  | KnownPerson
  | CreditChange
  | Opportunity
  | FollowUp;
