/** The rows of the stock, and the documents that count, move, change and lock them. */
import { post, postJson, shortPost } from './endpoint';

export const getStockList = shortPost('/app/wms/wmsStock/getStockList');

const COUNTS = '/app/wms/wmsAdjustStock';

export const wmsAdjustStockSave = postJson(`${COUNTS}/save`, 'adjustReal');
export const getWmsAdjustStockHistory = post(`${COUNTS}/findAdjustStockHistory`);
export const findAdjustStockHistoryView = post(`${COUNTS}/findAdjustStockHistoryView`);
export const adjustAudit = post(`${COUNTS}/adjustStockAudit`);
export const adjustRevoke = post(`${COUNTS}/adjustStockRevoke`);
export const adjustDelete = post(`${COUNTS}/adjustStockDelete`);

const MOVES = '/app/wms/wmsMoveStock';

export const wmsMoveStockSave = postJson(`${MOVES}/save`, 'adjustReal');
export const getWmsMoveStockHistory = post(`${MOVES}/findMoveStockHistory`);
export const findMoveStockHistoryView = post(`${MOVES}/findMoveStockHistoryView`);
export const moveAudit = post(`${MOVES}/moveStockAudit`);
export const moveRevoke = post(`${MOVES}/moveStockRevoke`);
export const moveDelete = post(`${MOVES}/moveStockDelete`);

const CHANGES = '/app/wms/wmsUpdateStock';

export const wmsUpdateStockSave = postJson(`${CHANGES}/save`, 'updateStock');
export const getWmsUpdateStockList = post(`${CHANGES}/getData`);
export const getWmsUpdateStockForm = post(`${CHANGES}/form`);
export const getWmsUpdateStockView = post(`${CHANGES}/view`);
export const wmsUpdateStockAudit = post(`${CHANGES}/ajaxAudit`);
export const wmsUpdateStockRevoke = post(`${CHANGES}/ajaxRevoke`);
export const wmsUpdateStockDelete = post(`${CHANGES}/ajaxDelete`);

const LOCKS = '/app/wms/wmsLockStock';

export const wmsLockStockSave = postJson(`${LOCKS}/save`, 'lockStock');
export const getWmsLockStockList = post(`${LOCKS}/getData`);
export const getWmsLockStockForm = post(`${LOCKS}/form`);
export const getWmsLockStockView = post(`${LOCKS}/view`);
export const wmsLockStockAudit = post(`${LOCKS}/ajaxAudit`);
export const wmsLockStockRevoke = post(`${LOCKS}/ajaxRevoke`);
export const wmsLockStockDelete = post(`${LOCKS}/ajaxDelete`);
