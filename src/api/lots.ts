/** The rows of the stock, and the documents that count, move, change and lock them. */
import { change, post, save, shortPost } from './endpoint';

export const getStockList = shortPost('/app/wms/wmsStock/getStockList');

const COUNTS = '/app/wms/wmsAdjustStock';

export const wmsAdjustStockSave = save(`${COUNTS}/save`, 'adjustReal');
export const getWmsAdjustStockHistory = post(`${COUNTS}/findAdjustStockHistory`);
export const findAdjustStockHistoryView = post(`${COUNTS}/findAdjustStockHistoryView`);
export const adjustAudit = change(`${COUNTS}/adjustStockAudit`);
export const adjustRevoke = change(`${COUNTS}/adjustStockRevoke`);
export const adjustDelete = change(`${COUNTS}/adjustStockDelete`);

const MOVES = '/app/wms/wmsMoveStock';

export const wmsMoveStockSave = save(`${MOVES}/save`, 'adjustReal');
export const getWmsMoveStockHistory = post(`${MOVES}/findMoveStockHistory`);
export const findMoveStockHistoryView = post(`${MOVES}/findMoveStockHistoryView`);
export const moveAudit = change(`${MOVES}/moveStockAudit`);
export const moveRevoke = change(`${MOVES}/moveStockRevoke`);
export const moveDelete = change(`${MOVES}/moveStockDelete`);

const CHANGES = '/app/wms/wmsUpdateStock';

export const wmsUpdateStockSave = save(`${CHANGES}/save`, 'updateStock');
export const getWmsUpdateStockList = post(`${CHANGES}/getData`);
export const getWmsUpdateStockForm = post(`${CHANGES}/form`);
export const getWmsUpdateStockView = post(`${CHANGES}/view`);
export const wmsUpdateStockAudit = change(`${CHANGES}/ajaxAudit`);
export const wmsUpdateStockRevoke = change(`${CHANGES}/ajaxRevoke`);
export const wmsUpdateStockDelete = change(`${CHANGES}/ajaxDelete`);

const LOCKS = '/app/wms/wmsLockStock';

export const wmsLockStockSave = save(`${LOCKS}/save`, 'lockStock');
export const getWmsLockStockList = post(`${LOCKS}/getData`);
export const getWmsLockStockForm = post(`${LOCKS}/form`);
export const getWmsLockStockView = post(`${LOCKS}/view`);
export const wmsLockStockAudit = change(`${LOCKS}/ajaxAudit`);
export const wmsLockStockRevoke = change(`${LOCKS}/ajaxRevoke`);
export const wmsLockStockDelete = change(`${LOCKS}/ajaxDelete`);
