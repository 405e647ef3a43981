/** What all records have in common. */

/** Numbers may come as their texts. */
export type Quantity = number | string;
export type Money = number | string;
/** "2027-01-31", in places with a time. */
export type Day = string;
/**
 * What the server has a list of: the entry of a dictionary by its value, or the step that a document has reached.
 * Servers may write it as a number, too: `codeNames` has its name.
 */
export type Code = string & { readonly code?: never };
/** "1" or "0". */
export type Flag = Code;
/** Paths of pictures, joined by ";". */
export type Pictures = string;
/** "name,size,type,path", joined by ";". */
export type Attachments = string;

export interface Named {
  id: string;
  name: string;
}

/** Who made a record, and who audited it: a revoked one may keep the day of its audit. */
export interface Stamped {
  createBy: Named;
  createDate: string;
  auditBy?: Named;
  auditDate?: string;
  printCount: Quantity;
}

/** A node in the tree of categories that goods, partners or warehouses belong to. */
export interface Category extends Named {
  /** Its parent, "0" at the top. */
  pId: string;
  /** All that it lies in, joined by ",". */
  pIds: string;
  sort: Quantity;
}

/** A category as it is saved. */
export interface SavedCategory extends Named {
  sort: Quantity;
  parent: Named;
  /** Of goods: their kind. */
  type?: Code;
  readonly?: string;
  /** Of customers: entry of `customer_type`. */
  saleType?: Code;
}

/** The open tab of a list: which of them are asked for. */
export interface PageStatus {
  page: { pageStatus: Code };
}
