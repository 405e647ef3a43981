/** The cashier's book, the accounts and categories that it names, and what was written off against its entries. */
import type { Code, Day, Flag, Money, Named, Stamped } from './common';

export interface CashierEntry extends Stamped {
  id: string;
  no: string;
  /** Kind of entry: 0 现金, 1 银行存款, 2 借贷款, 3 调拨款. */
  customizedType: Code;
  dealDate: Day;
  notes: string;
  fiCostBase?: FundCategory;
  fiFinanceAccount?: Named;
  customer?: Named;
  /** Whom money comes from or goes to: 0 customer, 1 supplier, 2 anybody else, 3 lender. */
  settleUintType: Code;
  /** Of customers and suppliers alone. */
  settleUnitId: string;
  settleUnitName: string;
  /** The category of that customer or supplier. */
  settleUnitTypeName: string;
  /** Money that came in. */
  borrowAmount: Money;
  /** Money that went out. */
  loanAmount: Money;
  /** Lists alone: what moved, and 0 when it came in, 1 when it went out. */
  amount: Money;
  loanType: Code;
  auditStatus: Flag;
  /** 0 not written off, 1 in part, 2 wholly. */
  approvalStatus: Code;
  approvalAmount: Money;
  /** Two reviews, one after the other. */
  reviewStatus: Flag;
  reviewUser: string;
  reviewDate: string;
  reviewStatus2: Flag;
  reviewUser2: string;
  reviewDate2: string;
  /** 0 open, 1 ended, 2 ended by hand. */
  endStatus: Code;
  endBy?: Named;
  endDate: string;
  endReason: string;
  fiWriteoffDetailList: WriteOffLine[];
}

/** Which kinds of entry the company uses beside bank entries; loans need both of their settings. */
export interface CashierSettings {
  /** "1" is yes. */
  isCashierEnableCash: Flag;
  /** These are on when they have any text. */
  disburse: string;
  turnover: string;
  allocation: string;
}

/** What the list of entries is asked by, beside fields of the entries. */
export interface CashierSearch {
  beginDealDate: Day;
  endDealDate: Day;
  /** A category with all below it. */
  fiCostBase: { includIdOrParentId: string };
  /** An amount that came in or went out. */
  searchAmount: Money;
}

/** Money written off against an entry. */
export interface WriteOffLine {
  id: string;
  /** The receivable or payable; of one that was paid in advance `isBefore` is "1". */
  fiCost?: { id: string; no: string; isBefore: Flag };
  fiWriteoff?: { id: string; no: string };
  amount: Money;
  dealDate: string;
  createBy?: Named;
}

/** What money is for. */
export interface FundCategory extends Named {
  /** "0" at the top. */
  pId: string;
  /** Whether it takes money in ("0"), out ("1") or both (empty). */
  debitCredit?: Code;
}

/** What entries of one kind can be booked under: ids joined by ",", empty for all. */
export interface AllowedCategories {
  incCostBaseIds?: string;
  excCostBaseIds?: string;
}

/** An account that money is settled with. */
export interface FinanceAccount extends Named {
  bankName: string;
  bankcardNo: string;
}
