/** Goods that are scanned in and out, and the plans behind them: `queryType` 1 asks for documents, 0 for plans. */
import { change, post, save } from './endpoint';

const RECEIPTS = '/app/wms/wmsInstockReal';

export const wmsInstockRealSave = save(`${RECEIPTS}/save`, 'wmsInstockRealStr');
export const inStockAudit = change(`${RECEIPTS}/ajaxAudit`);
export const inStockRevoke = change(`${RECEIPTS}/ajaxRevoke`);
export const inStockDelete = change(`${RECEIPTS}/ajaxDelete`);
export const getWmsInstockHistory = post('/app/wmsInstock/findInStockHistory');
export const queryWmsInstockReal = post('/app/wmsInstock/findInStockHistoryView');

const ISSUES = '/app/wmsOutstock';

export const saveOutStock = save(`${ISSUES}/saveOutStock`, 'outstockReal');
export const outStockAudit = change(`${ISSUES}/ajaxAudit`);
export const outStockRevoke = change(`${ISSUES}/ajaxRevoke`);
export const outStockDelete = change(`${ISSUES}/ajaxDelete`);
export const getWmsOutstockHistory = post(`${ISSUES}/findOutStockHistory`);
export const getWmsOutstockDetail = post(`${ISSUES}/findOutStockHistoryView`);
