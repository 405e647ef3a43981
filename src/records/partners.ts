/** Customers and suppliers. */
import type { Category, Code, Flag, Money, Named, Quantity, Stamped } from './common';

/** One of a customer's people. Only one with an `id` counts. */
export interface Person extends Named {
  tel: string;
  mobile: string;
  address: string;
}

/** One of a customer's people to choose from. What is known of him stands under the title that forms show. */
export type TitledPerson = { id: string } & {
  [Field in `${'联系人' | '收货人'}${'' | '电话' | '手机'}`]?: string;
};

/** When money is due, by the way in which it is settled. All of them travel, whatever the way is. */
interface Terms {
  /** Single deliveries: so many days after the exchange of the bills. */
  settleAccountsSinglePayment: Quantity;
  /** By the month: 0 this month, 1 the next, up to 5. */
  settleAccountsMonth: Code;
  /** The day of that month. */
  settleAccountsMonthPayment: Quantity;
}

/**
 * On which weekdays bills are exchanged: 0 all day, 1 in the morning, 2 in the afternoon, empty not at all. The server
 * keeps Saturday under `singleSunday` and Sunday under `singleSaturday`.
 */
interface BillDays {
  singleMonday: Code;
  singleTuesday: Code;
  singleWednesday: Code;
  singleThursday: Code;
  singleFriday: Code;
  singleSunday: Code;
  singleSaturday: Code;
}

export interface Customer extends Named, Stamped, Terms, BillDays {
  /** His number. */
  code: string;
  pinyinAbbreviation: string;
  customerType?: Named;
  /** Entry of `customer_type`, which his category has. Lists carry the text. */
  customerClass: Code;
  /** Entry of `customer_level`. Lists carry the text. */
  customerLevel: Code;
  /** Entry of `cooperate_state`. Lists carry the text. */
  cooperateState: Code;
  /** The salesman who looks after him. */
  dealBy?: Named;
  crmContacter?: Person;
  crmConsignee?: Person;
  /** Lists alone: his contact. */
  contacterName: string;
  contacterTel: string;
  /** Whether he may owe money, and how much. */
  isCustomerCredit: Flag;
  isCustomerCreditShow: string;
  crmCustomerCredit?: { amountTotal: Money; amountUsed: Money };
  /** Entry of `retreat_dot_law`: the least discount that his rebate allows. */
  retreatDotLaw: Code;
  salesArea: string;
  /** Where goods go. */
  address: string;
  companyAddress: string;
  remarks: string;
  /** Entry of `settlement_mode`. */
  settlementMode: Code;
  /** Whether statements and rebates are made by themselves, and on which day of the month. */
  isGenStatement: Flag;
  statementDay: Quantity;
  isGenRebate: Flag;
  genRebateDay: Quantity;
  /** Single deliveries: so many days until the bill falls due. */
  settleAccountsSingleExpire: Quantity;
  /** Cash on delivery: so many days until it is asked for. */
  cashDeliveryDay: Quantity;
  /** 0 not audited, 1 audited. Lists carry the text. */
  status: Code;
  /** "1" for one who was given up. */
  delFlag: Flag;
}

/** What the list of customers is asked by, beside their fields. */
export interface CustomerSearch {
  searchCode: string;
  searchName: string;
}

/** Someone who may become a customer. */
export interface Lead extends Named {
  customerType?: Named;
  contacterName: string;
  contacterTel: string;
}

export interface CustomerCategory extends Category {
  /** Entry of `customer_type`, for every customer in it. */
  saleType: Code;
}

export interface Supplier extends Named, Stamped, Terms {
  no: string;
  pinyinAbbreviation: string;
  supplierType?: Named;
  /** Lists alone: the name of that. */
  supplierTypeName: string;
  /** Entry of `supplier_level`. */
  supplierLevel: Code;
  juridicalPerson: string;
  contactName: string;
  phone: string;
  accounting: string;
  accountingPhone: string;
  /** The name of who buys there. */
  purchaser: string;
  fax: string;
  email: string;
  wx: string;
  qq: string;
  skype: string;
  website: string;
  province: string;
  city: string;
  /** The district. */
  region: string;
  openAddress: string;
  openZipCode: string;
  billAddress: string;
  billZipCode: string;
  /** Entry of `purchase_mode`. Who is bought from directly ("1") has no warehouse for work that is given out. */
  purchaseMode: Code;
  outsideWarehouse?: Named;
  remarks: string;
  /** Entry of `currency`. */
  currency: Code;
  /** Entry of `invoice_type`. */
  invoiceType: Code;
  /** Per cent. */
  taxRate: Quantity;
  /** Entry of `settlement_mode`. */
  settleAccountsMode: Code;
  /** Paid in advance: goods come so many days after the money. */
  settleAccountsAfterIntoDay: Quantity;
  fiBankCardList: BankCard[];
  auditStatus: Flag;
  /** "1" for one who was given up. */
  delFlag: Flag;
}

/** What the list of suppliers is asked by, beside fields of the suppliers. */
export interface SupplierSearch {
  searchName: string;
  searchCode: string;
}

export interface BankCard {
  id: string;
  /** Its place in the list, from 1. */
  accountId: string;
  bankName: string;
  bankAccount: string;
  payee: string;
  remarks: string;
  isDefault: Flag;
}
