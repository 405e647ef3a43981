import type { Money, Named, Quantity } from './common';

export interface Product extends Named {
  no: string;
  /** 0 成品, 1 半成品. */
  type: string;
  mainNo: string;
  /** A code of `printed_version`, or its text. */
  printedVersion: string;
  packingAndinnerBoxCountShow: string;
  packingCount: Quantity;
  unitType: Named;
  productImg: string;
  salePrice: Money;
}

export interface Material extends Named {
  code: string;
  materialImg: string;
  unitType: Named;
  wmsMaterialTypeName: string;
}

/** A line of a document: one of its goods is there. */
export interface GoodsLine {
  product?: Product;
  material?: Material;
  num: Quantity;
  numDisplay: string;
  price: Money;
  /** Per cent of the price that is paid. */
  discount: Quantity;
  amount: Money;
  unitType: string;
  packingCount: Quantity;
}
