/** Quotes, for customers and for those who may become one. */
import type { Code, Day, Flag, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { GoodsLine, Product } from './goods';
import type { Customer, Lead } from './partners';

export interface Quote extends Stamped {
  id: string;
  no: string;
  /** The first day on which it holds, and the last. */
  startdate: Day;
  enddate: Day;
  /** Whom it is for: 0 the customer, 1 the lead. Some servers send it as a number. */
  isFormalCustomer: Code;
  customer?: Customer;
  crmClue?: Lead;
  /** Lists alone: the name of either. */
  customerName: string;
  dealBy?: Salesman;
  /** Names him instead where salesmen are employees. */
  ownBy?: Named;
  remarks: string;
  status: Flag;
  /** 0 open, 1 ended. */
  endStatus: Code;
  /** "10箱(240只)" */
  numDisplay: string;
  amount: Money;
  crmQuoteDetailList: QuoteLine[];
}

export interface Salesman extends Named {
  tel: string;
}

export interface QuoteLine extends GoodsLine {
  /** The least quantity that can be ordered. */
  revisionMinmum: Quantity;
  /** Its price, as orders take it over, and as the customer's own page gets it. */
  priceTwo: Money;
  priceTwoShow: Money;
  /** Entry of `yes_no`: whether the product is new. */
  newProduct: Code;
}

/** What the list of quotes is asked by, beside fields of the quotes. */
export interface QuoteSearch extends PageStatus {
  noOrCustomerName: string;
  searchNo: string;
  beginStartdate: Day;
  endStartdate: Day;
}

/** A product to choose, at the customer's price. */
export interface OfferedProduct {
  id: string;
  product: Product;
  /** The name of its unit. */
  unitType: string;
  salePrice: Money;
}

/** What they are asked by. */
export interface ProductSearch {
  searchNoAndNameAndMainNo: string;
  /** Whose prices count. */
  customerId: string;
  productTypeId: string;
  printedVersion: Code;
  minSalePrice: Money;
  maxSalePrice: Money;
  brand: string;
  circulationType: Code;
  orderBy: string;
  sortType: string;
}

/** Without a type, products are offered in groups. */
export interface OfferedGroup {
  productType?: Named;
  productList: OfferedProduct[];
}

/** How many products there are of a type; the first entry counts all, and has no id. */
export interface ProductTypeCount extends Partial<Named> {
  productNum: Quantity;
}

/** A quote to read, also without a login. */
export interface QuoteReply {
  crmQuote: Quote;
  /** The company that quotes. */
  sysAccount: string;
}
