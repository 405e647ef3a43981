/** What the company's tables hold, by their names. Lines of documents are found in a table of their own, too. */
import type { Category, Named } from '../src/records/common';
import type { SalesDelivery, SalesDeliveryBatch, SalesDeliveryLine, SalesReturn } from '../src/records/deliveries';
import type { CashierEntry, FinanceAccount, FundCategory } from '../src/records/finance';
import type { FoundMould, Material, Product } from '../src/records/goods';
import type { Car, CarModel } from '../src/records/logistics';
import type { User } from '../src/records/login';
import type { CustomerCategory, Lead, Supplier } from '../src/records/partners';
import type { Employee } from '../src/records/people';
import type { Technology } from '../src/records/production';
import type {
  PurchaseOrder,
  PurchaseOrderLine,
  PurchasePlanLine,
  PurchaseReturn,
  ReceiptBatch,
  ReceiptLine,
  SavedReceipt,
} from '../src/records/purchasing';
import type { Quote } from '../src/records/quotes';
import type { Shelf, StockLot, Warehouse } from '../src/records/stock';
import type { GoodsChange, StockCount, StockIn, StockLock, StockMove, StockOut } from '../src/records/stockDocuments';
import type { StoredCode } from './barcodes';
import type { StoredDebt } from './debts';
import type { StoredDispatch, StoredDispatchLine } from './documents/mesWork';
import type { StoredReport } from './documents/mesWorkIn';
import type { StoredOrder, StoredOrderLine } from './documents/omContract';
import type { StoredStep, StoredWork } from './documents/pdmWork';
import type { StoredCarry } from './documents/tmsCarry';
import type { StoredPlan } from './documents/wmsPurchase';
import type { StoredCustomer } from './partners';
import type { StoredTemplate } from './templates';

/** A category of goods says of which kind they are. */
export interface GoodsCategory extends Category {
  /**
   * Optional, so code that reads it must cope with categories that name no kind.
   */
  type?: string;
}

/**
 * Ties each table name to the type of its rows, so that `company.table('omOrder')` can be typed by
 * its name alone. These are types only and create no data. A new table starts with an entry here.
 */
export interface Tables {
  sysUser: User;
  /** Who has scanned the code of a web login, by its key. */
  webLogin: { id: string; user: User };
  sysPrintTemplate: StoredTemplate;

  /**
   * Reports look customers up here by id to learn their category, instead of relying on the copy
   * in a document.
   */
  crmCustomer: StoredCustomer;
  crmCustomerType: CustomerCategory;
  crmClue: Lead;
  crmConsignee: Employee;
  hrEmployee: Named;
  wmsSupplier: Supplier;
  wmsSupplierType: Category;

  /**
   * The sales report by product looks up finished goods here by their id.
   */
  wmsProduct: Product;
  /**
   * Categories of products and materials carry a kind, unlike the plain `Category` used for
   * suppliers, warehouses and cars.
   */
  wmsProductType: GoodsCategory;
  wmsMaterial: Material;
  wmsMaterialType: GoodsCategory;
  pdmMouldDetail: FoundMould;
  wmsBarcode: StoredCode;

  wmsWarehouse: Warehouse;
  wmsWarehouseType: Category;
  wmsArea: Named;
  wmsPosition: Shelf;
  /**
   * What lies on the shelves now, lot by lot. The stock journal is not derived from these rows but
   * from the audits of documents.
   */
  wmsStock: StockLot;

  crmQuote: Quote;
  omContract: StoredOrder;
  /**
   * The order's lines as a table; reports reach the same kind of line through
   * `omContractDetailList` of the order.
   */
  omContractDetail: StoredOrderLine;
  omOrder: SalesDelivery;
  omOrderBatch: SalesDeliveryBatch;
  omOrderDetail: SalesDeliveryLine;
  omReturnorder: SalesReturn;

  wmsPurchasePlan: StoredPlan;
  wmsPurchasePlanDetail: PurchasePlanLine;
  wmsPurchase: PurchaseOrder;
  wmsPurchaseDetail: PurchaseOrderLine;
  wmsPurchaseIn: SavedReceipt;
  wmsPurchaseInBatch: ReceiptBatch;
  wmsPurchaseInDetail: ReceiptLine;
  wmsPurchaseCancel: PurchaseReturn;

  /**
   * This table and the four after it are listed in `kinds` of the stock report, so their audited
   * changes appear in the journal.
   */
  wmsInstockReal: StockIn;
  wmsOutstockReal: StockOut;
  wmsAdjustStock: StockCount;
  wmsMoveStock: StockMove;
  wmsUpdateStock: GoodsChange;
  /**
   * Not among those kinds: locking stock adds no movement to the journal.
   */
  wmsLockStock: StockLock;

  pdmTechnology: Technology;
  wmsEquipment: Named;
  pdmWork: StoredWork;
  pdmWorkTechnologyDetail: StoredStep;
  mesWork: StoredDispatch;
  mesWorkDetail: StoredDispatchLine;
  mesWorkIn: StoredReport;

  tmsCarModel: CarModel;
  tmsCar: Car;
  tmsCarCategory: Category;
  tmsAddressCategory: Named;
  tmsCarry: StoredCarry;

  fiCashier: CashierEntry;
  fiCostBase: FundCategory;
  /**
   * Adds the balance an account starts with, as a number, to the record type that the app shares.
   */
  fiFinanceAccount: FinanceAccount & { openingAmt: number };
  fiCost: StoredDebt;
  fiWriteoff: Named;
}

/**
 * Union of all keys above. Maps keyed by it, such as `kinds` in the stock report, fail to compile
 * when a table name is misspelled.
 */
export type TableName = keyof Tables;
