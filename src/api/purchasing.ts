/** Purchasing: orders, receipts and returns. */
import type { Partly } from '@/records/fields';
import type { Followed } from '@/records/history';
import type {
  LineToBuy,
  PurchaseOrder,
  PurchaseOrderLine,
  PurchasePlan,
  PurchasePlanLine,
  PurchaseReceipt,
  PurchaseReturn,
  ReceiptBatch,
  SavedPurchaseOrder,
  SavedReceipt,
  SavedReturn,
  StockToReturn,
} from '@/records/purchasing';
import type { SalesOrder } from '@/records/sales';
import { cachedPost, change, post, save, type One, type Rows, type TakenBy } from './endpoint';

/** Documents and their lines, which one of purchasing takes. */
type Chosen = TakenBy | 'includeIds' | 'includeDetailIds';

const PURCHASE = '/app/wms/wmsPurchase';

export const getWmsPurchaseList = post<Rows<PurchaseOrder>>(`${PURCHASE}/listData`);
export const getWmsPurchaseForm = post<One<PurchaseOrder>>(`${PURCHASE}/form`);
export const getWmsPurchaseView = post<One<PurchaseOrder>>(`${PURCHASE}/view`);
export const wmsPurchaseSave = save<Partly<SavedPurchaseOrder>>(`${PURCHASE}/save`, 'wmsPurchaseJson');
export const wmsPurchaseDelete = change(`${PURCHASE}/ajaxDelete`);
export const wmsPurchaseAudit = change(`${PURCHASE}/ajaxAudit`);
export const wmsPurchaseRevoke = change(`${PURCHASE}/ajaxRevoke`);
/** What followed from an order, by `targetType`. */
export const wmsPurchaseTrackList = post<Rows<Followed>>(`${PURCHASE}/getInfoByPurchase`);

/** What is to be bought for sales orders, and their numbers. */
export const getContractDetail = post<
  One<{ omContractDetailList?: LineToBuy[] }>,
  'billId' | 'billType' | 'moudelUnit' | 'containIds'
>('/app/om/omContract/getContractDetail');
export const getContractNoList = cachedPost<
  { list?: SalesOrder[]; lastPage: boolean },
  'rollBackId' | 'includeOrIdList'
>('/app/om/omContract/getListForSingleTable');

/** Open lines of purchase plans; then the plans of chosen ones. */
export const getReportPurchasePlan = post<Rows<PurchasePlanLine>>('/app/wms/wmsPurchasePlan/selectListDetail');
export const getReportPlanDetail = post<{ data?: PurchasePlan[] }, Chosen | 'moduleUnit'>(
  '/app/wms/wmsPurchasePlan/getListData',
);

const RECEIPT = '/app/wms/wmsPurchaseIn';

export const getWmsPurchaseInList = post<Rows<PurchaseReceipt>>(`${RECEIPT}/listData`);
export const getWmsPurchaseInForm = post<One<PurchaseReceipt>>(`${RECEIPT}/form`);
export const getWmsPurchaseInView = post<One<PurchaseReceipt>>(`${RECEIPT}/view`);
export const wmsPurchaseInSave = save<Partly<SavedReceipt>>(`${RECEIPT}/save`, 'wmsPurchaseInJson');
export const wmsPurchaseInDelete = change(`${RECEIPT}/ajaxDelete`);
export const wmsPurchaseInAudit = change(`${RECEIPT}/ajaxAudit`);
export const wmsPurchaseInRevoke = change(`${RECEIPT}/ajaxRevoke`);

/** Open lines of purchase orders; then the orders of chosen ones. */
export const selectListDetail = post<Rows<PurchaseOrderLine>>(`${PURCHASE}/selectListDetail`);
export const getListData = post<{ data?: PurchaseOrder[] }, Chosen>(`${PURCHASE}/getListData`);

const RETURN = '/app/wms/wmsPurchaseCancel';

export const getwmsPurchaseCancelList = post<Rows<PurchaseReturn>>(`${RETURN}/listData`);
/** `numMap` says how much of each receipt line it has taken itself. */
export const getwmsPurchaseCancelForm = post<One<PurchaseReturn> & { numMap?: Record<string, number> }>(
  `${RETURN}/form`,
);
export const getwmsPurchaseCancelView = post<One<PurchaseReturn>>(`${RETURN}/view`);
export const wmsPurchaseCancelSave = save<Partly<SavedReturn>>(`${RETURN}/save`, 'wmsPurchaseCancelJson');
export const wmsPurchaseCancelDelete = change(`${RETURN}/ajaxDelete`);
export const wmsPurchaseCancelAudit = change(`${RETURN}/ajaxAudit`);
export const wmsPurchaseCancelRevoke = change(`${RETURN}/ajaxRevoke`);

/** The received batches of a supplier; then chosen lines of one, with their stock. */
export const wmsPurchaseCancelSelectBatchList = post<Rows<ReceiptBatch>, 'dealBy.name'>(`${RECEIPT}/selectBatchList`);
export const getWmsPurchaseInBatchByStock = post<{ wmsPurchaseInBatchList?: ReceiptBatch[] }, 'containIds'>(
  `${RECEIPT}/getWmsPurchaseInBatchByStock`,
);
export const getStockInfoListData = post<
  { data?: StockToReturn[] },
  'isPurchase' | 'billId' | 'billType' | 'incIds' | 'containIds' | 'includeIds'
>('/app/wms/wmsStock/getListData');
