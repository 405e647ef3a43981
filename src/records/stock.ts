/** Warehouses, their shelves, and what lies there. */
import type { Code, Flag, Money, Named, Quantity, Stamped } from './common';
import type { AnyGoods } from './goods';

/** What warehouses and shelves allow. "1" is yes; a warehouse may hold an empty text for no. */
interface Uses {
  /** Whether more may go out than is there. */
  isNegativeStock: Flag;
  /** For sales, purchasing and production. */
  omScope: Flag;
  wmsScope: Flag;
  pdmScope: Flag;
  /** Goods are put together there. */
  isScene: Flag;
  /** Kept by who works for the company elsewhere. */
  isConsign: Flag;
  isSample: Flag;
  /** What lies there is not available. */
  considerNoCalNum: Flag;
  /** Cubic metres. */
  cubic: Quantity;
  remarks: string;
}

export interface Warehouse extends Named, Uses, Stamped {
  no: string;
  wholeName: string;
  warehouseType?: Named;
  /** Its keeper. */
  ownBy?: Named;
  usableCubic: Quantity;
  mobile: string;
  wmsAddr: string;
  /** "1" for one that was given up. */
  delFlag: Flag;
  childWarehouseList: Area[];
}

/** A warehouse as it is saved. */
export interface SavedWarehouse extends Warehouse {
  parent: { id: string };
  warehouseTypeId: string;
  pinyinAbbreviation: string;
  contactName: string;
  phone: string;
}

/** With the warehouses of this type, where they are asked for. */
export interface WarehouseType extends Named {
  warehouseList?: Warehouse[];
}

/** What the list of warehouses is asked by, beside their fields. */
export interface WarehouseSearch {
  searchNo: string;
  /** Entry of `suit_scope`: what it is there for. */
  suitScope: Code;
  /** A type with all below it. */
  containTypeParentIds: string;
}

/** What the list of shelves is asked by. */
export interface ShelfSearch {
  /** In the name, or the code. */
  keywords: string;
  /** The type of their warehouse, "0" for all. */
  warehouseTypeId: string;
}

/** A part of a warehouse. Its shelves come as `children`, and are saved as `childWarehouseList`. */
export interface Area extends Named {
  remarks: string;
  children: Shelf[];
  childWarehouseList: Shelf[];
}

/** Where stock lies. Documents call it `warehouse`. */
export interface Shelf extends Named, Uses {
  no: string;
  /** With the names of its warehouse and area: "成品一仓-A区-A-01". */
  wholeName: string;
  /** Its area. */
  parentId: string;
  /** Its warehouse. */
  rootParent: Named;
}

/** A row of the stock: goods on one shelf that are kept for one order, or for anybody. */
export interface StockLot extends AnyGoods {
  id: string;
  /** Entry of `WmsStock.CommonEnum`: whom it is kept for. */
  isCommon: Code;
  warehouse: Shelf;
  /** The warehouse of that shelf. */
  warehouseParent: Named;
  /** The order that it is kept for, and its line. */
  omContractId: string;
  omContractNo: string;
  omContractBatchNo: string;
  omContractDetailId: string;
  customerName: string;
  omReturnorderId: string;
  workOrderId: string;
  /** What is there, without what is locked. */
  num: Quantity;
  /** What is there. */
  stockNum: Quantity;
  lockNum: Quantity;
  /** Defective goods, and waste. */
  numScrap: Quantity;
  numBad: Quantity;
  /** On its way in and out, each in two parts: planned, and not yet audited. */
  preInstock: Quantity;
  preInstockReal: Quantity;
  preOutstock: Quantity;
  preOutstockReal: Quantity;
  /** What the document that asks may take of it, "12箱". */
  billNum: Quantity;
  billNumShow: string;
  billUnit: string;
  unit?: Named;
  packingCount: Quantity;
  salePrice: Money;
  costPrice: Money;
  /** "0": nothing beyond `billNum` may be taken. */
  isRelaNegative: Flag;
  negativeRemarks: string;
  /** Cubic metres of a box, and of all that is there. */
  cubicNum: Quantity;
  cubicNumShow: string;
  cubicNumTotalShow: string;
}
