/** Codes on labels, each for goods, and what is asked for when they are made. */
import type { Code, Day, Flag, Named, Quantity } from './common';
import type { Product } from './goods';

/** Where some goods lie. Here the server names fields like its tables. */
interface LabelledStock {
  warehouse?: { whole_name: string };
  /** The text of whom it is kept for. */
  stock?: { is_common: string };
}

export interface Barcode extends LabelledStock {
  id: string;
  code: string;
  /** The text: 未结束, 正常结束. */
  endStatus: string;
  product?: Pick<Product, 'id' | 'no' | 'name' | 'spec' | 'packingAndinnerBoxCountShow'> & {
    main_no: string;
    printed_version: string;
    /** The text of its kind. */
    typeName: string;
  };
  print_count: Quantity;
  usageStatus: string;
  /** Views alone, like all that follows. */
  typeName: string;
  sysCodeRule?: Named;
  businessTypeShow: string;
  businessEntityTypeShow: string;
  billNo: string;
  /** The codes that it stands for, such as those in a box. */
  includeCodeList: IncludedCode[];
}

export interface BarcodeSearch {
  /** In the code. */
  name: string;
  searchNo: string;
  searchName: string;
}

export interface IncludedCode extends LabelledStock {
  id: string;
  product?: Named;
  inNum: Quantity;
  outNum: Quantity;
  /** What is left. */
  num: Quantity;
}

/** What codes are made for. */
export interface BarcodeRequest {
  id: string;
  /** Entry of `business_type`. */
  businessType: Code;
  /** Entry of `business_entity_type`; its first digit is the business. */
  businessEntityType: Code;
  /** Whether they take the place of codes of an earlier day. */
  isBreakCompensate: Flag;
  breakCompensateDate: Day;
  wmsBarcodeList: LabelledGoods[];
}

export interface LabelledGoods {
  /** Of the goods, or of the line that was chosen. */
  id: string;
  goodsId: string;
  goodsType: Code;
  billNo: string;
  billDate: Day;
  /** How many codes. */
  genNum: Quantity;
}
