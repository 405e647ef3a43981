/** Receipts and issues of scanned goods, and the plans behind them: `queryType` 1 asks for documents, 0 for plans. */
import { post, postJson } from './endpoint';

const RECEIPTS = '/app/wms/wmsInstockReal';

export const wmsInstockRealSave = postJson(`${RECEIPTS}/save`, 'wmsInstockRealStr');
export const inStockAudit = post(`${RECEIPTS}/ajaxAudit`);
export const inStockRevoke = post(`${RECEIPTS}/ajaxRevoke`);
export const inStockDelete = post(`${RECEIPTS}/ajaxDelete`);
export const getWmsInstockHistory = post('/app/wmsInstock/findInStockHistory');
export const queryWmsInstockReal = post('/app/wmsInstock/findInStockHistoryView');

const ISSUES = '/app/wmsOutstock';

export const saveOutStock = postJson(`${ISSUES}/saveOutStock`, 'outstockReal');
export const outStockAudit = post(`${ISSUES}/ajaxAudit`);
export const outStockRevoke = post(`${ISSUES}/ajaxRevoke`);
export const outStockDelete = post(`${ISSUES}/ajaxDelete`);
export const getWmsOutstockHistory = post(`${ISSUES}/findOutStockHistory`);
export const getWmsOutstockDetail = post(`${ISSUES}/findOutStockHistoryView`);
