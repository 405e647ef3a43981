/**
 * Documents that change the stock: what comes in and goes out by scanning, counts, moves, changes of goods and locks.
 * Each changes the stock with its audit.
 */
import type { Code, Day, Flag, Money, Named, PageStatus, Quantity, Stamped } from './common';
import type { Partly } from './fields';
import type { AnyGoods, GoodsLine, Material, Product } from './goods';
import type { Shelf, StockLot, Warehouse } from './stock';

/** When a code was scanned. Several times of one code are joined by ",". */
export interface ScanTime {
  code: string;
  date: string;
}

/** A line of scanned goods on one shelf. */
export interface ScannedLine extends AnyGoods {
  num: Quantity;
  /** The codes that were scanned, joined by ",". They may be fewer than the pieces. */
  barcodes: string;
  warehouse?: Shelf;
  /** Kind of its goods. */
  type: Code;
  /** The name of their unit. */
  unitType: string;
  /** What lies of them on that shelf. */
  stock?: { totalStockNum: Quantity };
  omContractNo: string;
  omContractBatchNo: string;
}

/** A line as it is saved: its goods under one name, and the other one with empty texts. */
export interface SavedScannedLine extends Pick<ScannedLine, 'num' | 'barcodes' | 'type' | 'unitType'> {
  warehouse: { id: string };
  product: SavedItem;
  material: SavedItem;
}

interface SavedItem {
  id?: string;
  type?: Code;
  unitType?: Partly<Named> | '';
}

type ScannedLists = 'wmsInstockRealDetailList' | 'wmsOutstockRealDetailList';
/** A document with such lines. */
export type SavedScans<Of> = Partly<Omit<Of, ScannedLists>> & { [Name in ScannedLists]?: SavedScannedLine[] };

/** What 入库单 and 出库单 share. */
interface ScannedDocument extends Stamped {
  id: string;
  no: string;
  dealDate: Day;
  wmsWarehouse?: Warehouse;
  carLicenseNo: string;
  remarks: string;
  /** 0 made by the server from its plan, 1 by hand. */
  source: Code;
  /** "1": its goods were scanned. */
  way: Flag;
  /** Saved with the document; read by a call of its own. */
  codeWithScanDate: ScanTime[];
  auditStatus: Flag;
  /** How often it was printed. */
  print: Quantity;
}

/** 入库单 */
export interface StockIn extends ScannedDocument {
  /** A save carries the day under this name, and `dealDate` is what comes back. */
  dealData: Day;
  /** Entry of `instock_type`. */
  instockType: Code;
  /** The workshop that the goods come from. */
  inStockBy?: Named;
  driverUser?: Named;
  carFollowUser?: Named;
  /** The plan that it carries out. */
  wmsInstock?: { no: string };
  wmsInstockRealDetailList: ScannedLine[];
}

/** 出库单 */
export interface StockOut extends ScannedDocument {
  /** Entry of `outstock_type`, and its text. */
  outstockType: Code;
  outstockTypeShow: string;
  driverBy?: Named;
  carFollowBy?: Named;
  wmsOutstock?: { no: string };
  wmsOutstockRealDetailList: ScannedLine[];
}

/** What is to come in or go out, by an audited order. The server makes it; here it is only read. */
interface StockPlan {
  id: string;
  no: string;
  /** 0 nothing has come or gone yet, 1 a part has, 2 everything. */
  status: Code;
  dealDate: Day;
  createDate: string;
  /** The order that it follows from, and its kind: an entry of `bill_type`. */
  billNo: string;
  billType: Code;
}

export interface PlannedLine extends GoodsLine {
  /** How much is planned. */
  realNum: Quantity;
  /** Where the goods usually lie. */
  warehouse?: Shelf;
  wmsWarehouse?: Shelf;
  omContractNo: string;
  omContractBatchNo: string;
}

/** 入库计划 */
export interface StockInPlan extends StockPlan {
  instockType: Code;
  wmsInstockDetailList: PlannedLine[];
}

/** 出库计划 */
export interface StockOutPlan extends StockPlan {
  outstockType: Code;
  warehouse?: Named & { wholeName: string };
  wmsOutstockDetailList: PlannedLine[];
}

/** The type of counts and moves says which of a lot's quantities they change: 0 good, 1 defective, 2 waste. */
type Condition = Code;

/** The quantity of a counted or moved line stands under its condition; the others are empty texts. */
interface ByCondition {
  goodNum: Quantity;
  scrapNum: Quantity;
  badNum: Quantity;
}

/** 盘点单: the audit adds the differences that were found. */
export interface StockCount extends Stamped {
  id: string;
  no: string;
  date: Day;
  /** The warehouse of the shelf that was counted. */
  wmsWarehouse?: Warehouse;
  /** A save carries it as `adjustType`. */
  type: Condition;
  adjustType: Condition;
  why: string;
  remarks: string;
  /** 0 made from a stocktaking of the server, 1 by hand. */
  source: Code;
  state: Flag;
  num: Quantity;
  wmsAdjustStockDetailList: CountedLine[];
}

export interface CountedLine extends ByCondition {
  /** The lot. Its own quantity is today's; `oldNum` is what it was when it was counted. */
  wmsStock: StockLot;
  oldNum: Quantity;
  /** The same by condition. */
  oldGoodNum: Quantity;
  oldScrapNum: Quantity;
  oldBadNum: Quantity;
  /** The difference, and how a save carries it: by condition. */
  adjustNum: Quantity;
  adjustNum1: Quantity;
  adjustNum2: Quantity;
  adjustNum3: Quantity;
  /** Prices before and after, and by how much they change. A price that the lot lacks is not sent. */
  oldGoodPrice?: Money;
  goodPrice?: Money;
  adjustPrice?: Money;
  oldGoodCostPrice?: Money;
  goodCostPrice?: Money;
  adjustCostPrice?: Money;
  /** Names the shelf. */
  wmsAdjust?: { wmsWarehouse: Shelf };
  remarks: string;
}

/** 调仓单: lots go to another shelf. */
export interface StockMove extends Stamped {
  id: string;
  no: string;
  moveDate: Day;
  outWarehouse?: Warehouse;
  inWarehouse?: Warehouse;
  type: Condition;
  remarks: string;
  state: Flag;
  num: Quantity;
  wmsMoveStockDetailList: MovedLine[];
}

export interface MovedLine extends ByCondition {
  /** Its `scrapNum` and `badNum` are what other lots call `numScrap` and `numBad`. */
  wmsStock: StockLot & { scrapNum: Quantity; badNum: Quantity };
  /** How much goes; a save calls it `moveNum`. */
  num: Quantity;
  moveNum: Quantity;
  inPosition: Shelf;
  remarks: string;
}

/** What counts and moves save of a lot: its goods under one name, and the other one with empty texts. */
export interface SavedLot {
  id: string;
  product: SavedGoods & { no: string };
  material: SavedGoods & { code: string };
  /** Kind of its goods. */
  type: Code;
}

interface SavedGoods {
  id: string;
  name: string;
  type: Code;
  unitType: Named | string;
}

/** A line of a count or a move as it is saved. */
export type SavedLine<Line> = Omit<Line, 'wmsStock'> & { wmsStock: SavedLot };

export interface SavedCount extends Omit<StockCount, 'wmsAdjustStockDetailList'> {
  wmsAdjustStockDetailList: SavedLine<CountedLine>[];
}

export interface SavedMove extends Omit<StockMove, 'wmsMoveStockDetailList'> {
  wmsMoveStockDetailList: SavedLine<MovedLine>[];
}

/** 改货单: stock of some goods becomes stock of others, for order lines or for anybody. */
export interface GoodsChange extends Stamped {
  id: string;
  no: string;
  date: Day;
  why: string;
  remarks: string;
  /** "0" */
  type: Code;
  /** 0 made by the server for another document, 1 by hand. */
  source: Code;
  billType: Code;
  billNo: string;
  state: Flag;
  endStatus: Code;
  /** How often it was printed. */
  print: Quantity;
  /** What is taken, and what it becomes. */
  wmsUpdateStockDetailList: ChangedLine[];
  inOrderStockList: ChangedLine[];
  inCommonStockList: ChangedLine[];
}

export interface ChangedLine {
  id: string;
  product?: Product;
  /** A lot that is there, or what is known of the one to come. */
  wmsStock: StockLot;
  customerName: string;
  num: Quantity;
  remarks: string;
}

/** 冻结单 and 解冻单: stock is set aside, and given free again. */
export interface StockLock extends Stamped {
  id: string;
  no: string;
  date: Day;
  /** 0 locks, 1 unlocks. Lists carry "冻结单" and "解冻单". */
  lockType: Code;
  /** Entry of `lock_type`: 0 made by the server, 1 by hand. */
  type: Code;
  wmsWarehouse?: Warehouse;
  remarks: string;
  state: Flag;
  endStatus: Code;
  print: Quantity;
  /** Lists alone: who audited it, and when. */
  auditor?: Named;
  audit_date: string;
  wmsLockDetailStockList: LockedLine[];
}

export interface LockedLine {
  wmsStock: StockLot;
  lockNum: Quantity;
  remarks: string;
}

/** Lines of changes and locks are saved anew each time, in their order. */
interface Renewed {
  id: '';
  delFlag: 0;
  sort: number;
}

export interface SavedLockedLine extends LockedLine, Renewed {
  lockType: '';
  cubicNum: Quantity;
  unitType: string;
}

export interface SavedLock extends Omit<StockLock, 'wmsLockDetailStockList'> {
  wmsLockDetailStockList: SavedLockedLine[];
}

export interface SavedChangedLine extends Omit<ChangedLine, 'id' | 'product'>, Renewed {
  product: { id: string };
  /** Of which list it is: 0 for anybody, 1 what is taken, 2 for order lines. */
  type: Code;
  price: 0;
  costPrice: 0;
}

/** What a scanned code stands for, and how much of it lies on the shelf that was asked for. */
export interface ScannedGoods {
  wmsProduct?: Product | Material;
  wmsStock?: { totalStockNum: Quantity };
}

/** What the lists are asked by, beside fields of their records. */
export interface StockCountSearch {
  pageStatus: Flag;
  beginDate: Day;
  endDate: Day;
  /** The document that it follows from. */
  inventoryId: string;
  /** Name of a shelf, and its id. */
  warehouse: string;
  warehouseIds: string;
}

export interface StockMoveSearch {
  pageStatus: Flag;
  beginMoveDate: Day;
  endMoveDate: Day;
  searchNo: string;
  /** 货号 and order of a line. */
  detailMainNo: string;
  detailContractNo: string;
  /** Names of shelves, and their ids. */
  inWarehouse: string;
  inWarehouseIds: string;
  outWarehouse: string;
  outWarehouseIds: string;
}

export interface GoodsChangeSearch extends PageStatus {
  beginDate: Day;
  endDate: Day;
  searchNo: string;
  detailContractNo: string;
  detailMainNo: string;
}

export interface StockLockSearch extends PageStatus {
  beginDate: Day;
  endDate: Day;
  /** Name of a shelf, and the id of its warehouse. */
  warehouse: { name: string };
  warehouseIds: string;
}

/** Documents and plans are asked for by one call: `queryType` 1 asks for documents, 0 for plans. */
interface QueryType {
  queryType: Flag;
}

/** Of documents. */
export interface ScannedSearch extends QueryType {
  beginDealDate: Day;
  endDealDate: Day;
  searchNo: string;
  /** Number of an order in the lines. */
  detailContractNo: string;
  wmsInstock: { searchNo: string };
  /** Name of a shelf, and the id of its warehouse. */
  wholeName: string;
  warehouseIdList: string;
}

/** Of plans: their fields stand under `wmsInstock` or `wmsOutstock`. */
export interface StockInPlanSearch extends QueryType {
  wmsInstock: {
    status: Code;
    beginDealDate: Day;
    endDealDate: Day;
    searchNo: string;
    billNo: string;
    instockType: Code;
    supplierId: string;
    /** The customer or the supplier. */
    settleUintId: string;
  };
  /** Their names. */
  custom: string;
  supplier: string;
}

export interface StockOutPlanSearch extends QueryType {
  wmsOutstock: {
    status: Code;
    beginDealDate: Day;
    endDealDate: Day;
    no: string;
    billNo: string;
    outstockType: Code;
    warehouse: { id: string };
    goodNo: string;
    goodMainNo: string;
    goodName: string;
  };
}

/** What rows of the stock are asked by. */
export interface StockLotSearch {
  searchType: number;
  bomLevel: string;
  /** "true" asks for locked stock alone. */
  isLock: string;
  warehouseType: string;
  stockType: string;
  excludeIds: string;
  billType: Code;
  searchNoAndNameAndMainNo: string;
  /** A scanned code; some calls name it `productId`. */
  goodsIds: string;
  productId: string;
  productNo: string;
  productName: string;
  product: { searchMainNo: string };
  searchContractNo: string;
  /** "0" positive stock, "1" negative stock, "2" none; several are joined by ",". */
  stockNumTypes: string;
  /** A shelf or a warehouse. */
  searchWarehouse: string;
  warehouseId: string;
}
