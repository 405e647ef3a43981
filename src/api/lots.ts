/** Lots of the stock, and the documents that count, move, change and lock them. */
import type { Partly } from '@/records/fields';
import type { StockLot } from '@/records/stock';
import type {
  GoodsChange,
  SavedCount,
  SavedLock,
  SavedMove,
  StockCount,
  StockLock,
  StockLotSearch,
  StockMove,
} from '@/records/stockDocuments';
import { change, post, save, shortPost, type One, type Rows } from './endpoint';

/**
 * Takes an `AbortSignal` as its fourth argument, so that a new search can end the one still under
 * way. `keyof` lends only the field names: the values go unchecked.
 */
export const getStockList = shortPost<Rows<StockLot>, keyof StockLotSearch>('/app/wms/wmsStock/getStockList');

const COUNTS = '/app/wms/wmsAdjustStock';

/**
 * The record travels as JSON text in the field `adjustReal`, and the answer is typed to bring the
 * `id` of the saved document.
 */
export const wmsAdjustStockSave = save<Partly<SavedCount>>(`${COUNTS}/save`, 'adjustReal');
export const getWmsAdjustStockHistory = post<Rows<StockCount>>(`${COUNTS}/findAdjustStockHistory`);
export const findAdjustStockHistoryView = post<One<StockCount>>(`${COUNTS}/findAdjustStockHistoryView`);
/**
 * Takes `id` for one document or `ids` for several. Like the other calls made with `change`, it
 * lets those who keep or follow such records know even when the answer was lost, so they don't go
 * on with an old state.
 */
export const adjustAudit = change(`${COUNTS}/adjustStockAudit`);
export const adjustRevoke = change(`${COUNTS}/adjustStockRevoke`);
export const adjustDelete = change(`${COUNTS}/adjustStockDelete`);

const MOVES = '/app/wms/wmsMoveStock';

/**
 * The same field name as for counts: only the path tells the two kinds of document apart.
 */
export const wmsMoveStockSave = save<Partly<SavedMove>>(`${MOVES}/save`, 'adjustReal');
export const getWmsMoveStockHistory = post<Rows<StockMove>>(`${MOVES}/findMoveStockHistory`);
export const findMoveStockHistoryView = post<One<StockMove>>(`${MOVES}/findMoveStockHistoryView`);
export const moveAudit = change(`${MOVES}/moveStockAudit`);
export const moveRevoke = change(`${MOVES}/moveStockRevoke`);
export const moveDelete = change(`${MOVES}/moveStockDelete`);

const CHANGES = '/app/wms/wmsUpdateStock';

/**
 * Saves the same type that `getWmsUpdateStockForm` answers, whereas counts, moves and locks each
 * have a separate type for saving.
 */
export const wmsUpdateStockSave = save<Partly<GoodsChange>>(`${CHANGES}/save`, 'updateStock');
/**
 * From here on the paths end in other words than those of counts and moves, such as `ajaxAudit`
 * for `adjustStockAudit`, so exchanging the stem alone doesn't lead from one kind to another.
 */
export const getWmsUpdateStockList = post<Rows<GoodsChange>>(`${CHANGES}/getData`);
export const getWmsUpdateStockForm = post<One<GoodsChange>>(`${CHANGES}/form`);
export const getWmsUpdateStockView = post<One<GoodsChange>>(`${CHANGES}/view`);
export const wmsUpdateStockAudit = change(`${CHANGES}/ajaxAudit`);
export const wmsUpdateStockRevoke = change(`${CHANGES}/ajaxRevoke`);
export const wmsUpdateStockDelete = change(`${CHANGES}/ajaxDelete`);

const LOCKS = '/app/wms/wmsLockStock';

/**
 * `SavedLock` is not the `StockLock` that the form answers: check the fields before sending a
 * loaded lock back as it is.
 */
export const wmsLockStockSave = save<Partly<SavedLock>>(`${LOCKS}/save`, 'lockStock');
export const getWmsLockStockList = post<Rows<StockLock>>(`${LOCKS}/getData`);
export const getWmsLockStockForm = post<One<StockLock>>(`${LOCKS}/form`);
export const getWmsLockStockView = post<One<StockLock>>(`${LOCKS}/view`);
export const wmsLockStockAudit = change(`${LOCKS}/ajaxAudit`);
export const wmsLockStockRevoke = change(`${LOCKS}/ajaxRevoke`);
export const wmsLockStockDelete = change(`${LOCKS}/ajaxDelete`);
