/** Purchasing: orders, receipts and returns. */
import { cachedPost, change, post, save } from './endpoint';

const PURCHASE = '/app/wms/wmsPurchase';

export const getWmsPurchaseList = post(`${PURCHASE}/listData`);
export const getWmsPurchaseForm = post(`${PURCHASE}/form`);
export const getWmsPurchaseView = post(`${PURCHASE}/view`);
export const wmsPurchaseSave = save(`${PURCHASE}/save`, 'wmsPurchaseJson');
export const wmsPurchaseDelete = change(`${PURCHASE}/ajaxDelete`);
export const wmsPurchaseAudit = change(`${PURCHASE}/ajaxAudit`);
export const wmsPurchaseRevoke = change(`${PURCHASE}/ajaxRevoke`);
export const wmsPurchaseTrackList = post(`${PURCHASE}/getInfoByPurchase`);

/** What is to be bought for sales orders, and their numbers. */
export const getContractDetail = post('/app/om/omContract/getContractDetail');
export const getContractNoList = cachedPost('/app/om/omContract/getListForSingleTable');

/** Open lines of purchase plans; then the plans of chosen ones. */
export const getReportPurchasePlan = post('/app/wms/wmsPurchasePlan/selectListDetail');
export const getReportPlanDetail = post('/app/wms/wmsPurchasePlan/getListData');

const RECEIPT = '/app/wms/wmsPurchaseIn';

export const getWmsPurchaseInList = post(`${RECEIPT}/listData`);
export const getWmsPurchaseInForm = post(`${RECEIPT}/form`);
export const getWmsPurchaseInView = post(`${RECEIPT}/view`);
export const wmsPurchaseInSave = save(`${RECEIPT}/save`, 'wmsPurchaseInJson');
export const wmsPurchaseInDelete = change(`${RECEIPT}/ajaxDelete`);
export const wmsPurchaseInAudit = change(`${RECEIPT}/ajaxAudit`);
export const wmsPurchaseInRevoke = change(`${RECEIPT}/ajaxRevoke`);

/** Open lines of purchase orders; then the orders of chosen ones. */
export const selectListDetail = post(`${PURCHASE}/selectListDetail`);
export const getListData = post(`${PURCHASE}/getListData`);

const RETURN = '/app/wms/wmsPurchaseCancel';

export const getwmsPurchaseCancelList = post(`${RETURN}/listData`);
export const getwmsPurchaseCancelForm = post(`${RETURN}/form`);
export const getwmsPurchaseCancelView = post(`${RETURN}/view`);
export const wmsPurchaseCancelSave = save(`${RETURN}/save`, 'wmsPurchaseCancelJson');
export const wmsPurchaseCancelDelete = change(`${RETURN}/ajaxDelete`);
export const wmsPurchaseCancelAudit = change(`${RETURN}/ajaxAudit`);
export const wmsPurchaseCancelRevoke = change(`${RETURN}/ajaxRevoke`);

/** The received batches of a supplier; then chosen lines of one, with their stock. */
export const wmsPurchaseCancelSelectBatchList = post(`${RECEIPT}/selectBatchList`);
export const getWmsPurchaseInBatchByStock = post(`${RECEIPT}/getWmsPurchaseInBatchByStock`);
export const getStockInfoListData = cachedPost('/app/wms/wmsStock/getListData');
