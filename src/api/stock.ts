/** Goods that are scanned in and out, and the plans behind them: `queryType` 1 asks for documents, 0 for plans. */
import type { SavedScans, StockIn, StockInPlan, StockOut, StockOutPlan } from '@/records/stockDocuments';
import { change, post, save, type One, type Rows } from './endpoint';

/**
 * Prefix for what changes a document; both history lookups lie under `/app/wmsInstock` and are
 * written out, so a change here doesn't reach them.
 */
const STOCK_IN = '/app/wms/wmsInstockReal';

export const wmsInstockRealSave = save<SavedScans<StockIn>>(`${STOCK_IN}/save`, 'wmsInstockRealStr');
export const inStockAudit = change(`${STOCK_IN}/ajaxAudit`);
export const inStockRevoke = change(`${STOCK_IN}/ajaxRevoke`);
export const inStockDelete = change(`${STOCK_IN}/ajaxDelete`);
export const getWmsInstockHistory = post<Rows<StockIn | StockInPlan>>('/app/wmsInstock/findInStockHistory');
/**
 * One path answers with either kind, so the caller has to know from the `queryType` it sent
 * whether it holds a `StockIn` (1) or a `StockInPlan` (0).
 */
export const queryWmsInstockReal = post<One<StockIn | StockInPlan>, 'queryType'>(
  '/app/wmsInstock/findInStockHistoryView',
);

/**
 * Here changes and history share one prefix, unlike for goods that come in.
 */
const STOCK_OUT = '/app/wmsOutstock';

/** Answers the id as `data`. */
export const saveOutStock = save<SavedScans<StockOut>, One<string>>(`${STOCK_OUT}/saveOutStock`, 'outstockReal');
export const outStockAudit = change(`${STOCK_OUT}/ajaxAudit`);
export const outStockRevoke = change(`${STOCK_OUT}/ajaxRevoke`);
export const outStockDelete = change(`${STOCK_OUT}/ajaxDelete`);
export const getWmsOutstockHistory = post<Rows<StockOut | StockOutPlan>>(`${STOCK_OUT}/findOutStockHistory`);
export const getWmsOutstockDetail = post<One<StockOut | StockOutPlan>, 'queryType'>(
  `${STOCK_OUT}/findOutStockHistoryView`,
);
