/** Goods of all four kinds. Products are finished (0) or half-finished (1), materials raw (2) or moulded parts (3). */
import type { Attachments, Code, Flag, Money, Named, Pictures, Quantity, Stamped } from './common';
import type { Customer, Supplier } from './partners';
import type { Shelf } from './stock';

/** What products and materials have in common. */
export interface Goods extends Named, Stamped {
  /** Which of the four kinds. */
  type: Code;
  auditStatus: Flag;
  spec: string;
  weight: Quantity;
  /** Entry of `weight`, as those of the other weights. */
  weightUnit: Code;
  weightShow: string;
  netWeight: Quantity;
  netWeightUnit: Code;
  netWeightShow: string;
  roughWeight: Quantity;
  roughWeightUnit: Code;
  roughWeightShow: string;
  /** Both: "1.2kg/1.5kg". */
  netWeightAndRoughWeightShow: string;
  /** What they are made of. */
  productMaterial: string;
  color: string;
  /** Per cent that get lost in production. */
  attritionRate: Quantity;
  attritionRateShow: string;
  securityStock: Quantity;
  /** Where they lie unless told otherwise. */
  warehouse?: Shelf;
  /** Whether more may go out than is there. */
  isNegativeStock: Flag;
  isNegativeStockShow: string;
  /** What a unit of it is bought and sold for, such as a box. Products save 基本报价 as `salePrice`, too. */
  price: Money;
  costPrice: Money;
  salePrice: Money;
  /** 基本报价 and 标准进价 of products: the prices of a piece. */
  priceTwo: Money;
  pricePurchaseStandard: Money;
  pricePurchaseRecently: Money;
  standardFee: Money;
  standardManual: Money;
  standardMaterial: Money;
  outsourcingFee: Money;
  wmsSupplierList: Supplier[];
  /** The main one of them. */
  wmsSupplier?: { id: string };
  /** Entry of `supplier_way`: how the supplier is chosen. */
  supplierWay: Code;
  purchaseWay: Code;
  remarks: string;
  files: Attachments;
  /** Cubic metres of a box. */
  cubicNum: Quantity;
  cubicNumShow: string;
}

export interface Product extends Goods {
  no: string;
  /** Counts in this unit. */
  unitType: Named;
  /** 货号, by which customers call it. */
  mainNo: string;
  productType?: Named;
  productTypeName: string;
  productImg: Pictures;
  productThumImg: Pictures;
  /** Entry of `printed_version`, in places its text, like the five below. */
  printedVersion: Code;
  /** Entry of `product_attributes`; "1" was made for one customer. */
  productAttributes: Code;
  sources: Code;
  /** Entry of `product_brand`. */
  brand: Code;
  packagingType: Code;
  ageStage: Code;
  circulationType: Code;
  particlesNum: Quantity;
  minStock: Quantity;
  maxStock: Quantity;
  /** "0" is yes. */
  isBattery: Flag;
  isBatteryShow: string;
  boxSpec: string;
  productRemarks: string;
  /** A text that introduces it. */
  productContent: string;
  /** Pieces in a box, and inner boxes: "24PCS/2CTNS". */
  packingCount: Quantity;
  innerBoxCount: Quantity;
  packingAndinnerBoxCountShow: string;
  outerBoxMaterial: string;
  /** Centimetres, joined by "*". */
  outerBoxSpecs: string;
  inerBoxSpecs: string;
  /** What lies in the box beside it, and goes back with it. */
  assistProductList: AssistProduct[];
  /** The same in short: "id:composeNum", joined by ",". */
  assistProductIds: string;
  /** The customer for whom it was made, and what he calls it. */
  customer?: Customer;
  customerNo: string;
  customerRemarks: string;
  minPrice: Money;
  /** Below that price: 0 nothing, 1 a warning, 2 a refusal. */
  isPriceControl: Code;
  isPriceControlShow: string;
  orderUnit?: Named;
}

/** A product to edit. */
export interface ProductToEdit extends Omit<Product, 'unitType'> {
  /** Entry of `product_unit_type`, of half-finished ones of `semi_unit_type`. */
  unitType: Code;
}

export interface AssistProduct extends Pick<
  Product,
  'no' | 'mainNo' | 'unitType' | 'spec' | 'productImg' | 'salePrice' | 'costPrice'
> {
  id: string;
  name: string;
  /** How many belong to one product. */
  composeNum: Quantity;
}

export interface Material extends Goods {
  /** What products call `no`. */
  code: string;
  /** Counts in this unit. */
  unitType: Named;
  wmsMaterialType?: Named;
  wmsMaterialTypeName: string;
  materialImg: Pictures;
  /** Entry of `sources`, to read its text. */
  source: Code;
  minExpendNum: Quantity;
  minPurchaseNum: Quantity;
  minimumStock: Quantity;
  maximumStock: Quantity;
  /** The units that it is sold, bought, made and planned in, each an entry of `material_unit_type`. */
  orderUnit: Code;
  purchaseUnit: Code;
  produceUnit: Code;
  bomUnit: Code;
  unitList: MaterialUnit[];
  /** The same units, joined by ",". */
  unitNames: string;
  unitRelationes: string;
  standardPriceUntax: Money;
  /** Whether quantities are rounded, and how. */
  isRound: Flag;
  roundRules: Code;
  roundType: Code;
  scale: Quantity;
  /** Of moulded parts: the moulds that press them, and which of them is the usual one. */
  pdmMouldCombineBatchList: Mould[];
  mouldDetail?: { id: string };
  mould?: { id: string };
  colorName: string;
}

/** A material to edit. */
export interface MaterialToEdit extends Omit<Material, 'unitType' | 'wmsMaterialType'> {
  /** Entry of `material_unit_type`, as the other units. */
  unitType: Code;
  /** The id of its category. */
  wmsMaterialType: string;
}

/** A material as its view tells it: the texts of its units. */
export interface MaterialToRead extends Omit<Material, 'unitType'> {
  unitType: string;
}

export interface MaterialUnit {
  sort: number;
  /** Entry of `material_unit_type`. */
  name: Code;
  /** How many of them the first unit is. */
  relation: Quantity;
}

/** A piece of a mould. */
export interface Mould {
  id: string;
  no: string;
  name: string;
  detailNo: string;
  detailName: string;
  mouldBatch: string;
  repeatNo: string;
  mouldBaseSequence: string;
  version: string;
  /** Pieces that come out at once. */
  composeNum: Quantity;
  weight: Quantity;
  desMaterial: string;
  madePrice: Money;
  materialPrice: Money;
  remarks: string;
  /** The whole mould that it is part of. */
  mould?: { id: string };
}

/** The same as the search for moulds finds it. */
export interface FoundMould extends Pick<
  Mould,
  'id' | 'no' | 'name' | 'detailNo' | 'repeatNo' | 'mouldBaseSequence' | 'version' | 'desMaterial'
> {
  mould: { id: string };
  mouldBase: { no: string };
  detailComposeNum: Quantity;
  composeWeight: Quantity;
  composeMadeCost: Money;
  composeMaterialCost: Money;
}

/** How much of the goods is there, on all shelves together. */
export interface TotalStock {
  totalStockNum: Quantity;
  /** With its unit. */
  totalStockNumShow: string;
}

/** Goods of any kind with what is there of them. */
export type GoodsInStock = (Product | Material) & { wmsStock?: TotalStock };

/** What their list is asked by. */
export interface GoodsSearch {
  type: Code;
  searchNoAndNameAndMainNo: string;
  productNo: string;
  productName: string;
  product: { searchMainNo: string };
  page: { orderBy: string };
}

export interface Equipment extends Named {
  no: string;
}

/** Where a record names goods, one of these is there. */
export interface AnyGoods {
  product?: Product;
  material?: Material;
  equipment?: Equipment;
}

/** A line of a document. */
export interface GoodsLine extends AnyGoods {
  id: string;
  num: Quantity;
  /** "10箱(240只)" */
  numDisplay: string;
  price: Money;
  /** Per cent of the price that is paid. */
  discount: Quantity;
  amount: Money;
  /** The name of its unit. */
  unitType: string;
  packingCount: Quantity;
  remarks: string;
}
