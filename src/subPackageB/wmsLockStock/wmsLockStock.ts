/** Locks and unlocks: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import { isEnded } from '@/records/codes';
import type { StockLock } from '@/records/stockDocuments';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageB/wmsLockStock';
export const formPage: PageAddress = `${folder}/wmsLockStockForm`;
export const viewPage: PageAddress = `${folder}/wmsLockStockView`;

/**
 * Whether a document has ended is worked out from its `endStatus`.
 */
export const state = auditTag<StockLock>('state', ({ endStatus }) => isEnded(endStatus));

/** "0" locks, "1" unlocks. Lists give the text, records the code. */
export type LockType = '0' | '1';
/**
 * Takes the code or the list's text. Going through `String` lets the number 1 count as "1";
 * whatever else is given, even undefined, becomes a lock.
 */
export const lockTypeOf = (given: unknown): LockType => (['1', '解冻单'].includes(String(given)) ? '1' : '0');
export const wordOf = (type: LockType) => (type === '1' ? '解冻' : '冻结');

export const billTypeOf = (type: LockType) => (type === '1' ? bill.WMS_UNLOCK_STOCK : bill.WMS_LOCK_STOCK);

/**
 * The type passes through `lockTypeOf`, so a list row with 解冻单 and a record with "1" both print as
 * an unlock, and one without a type prints as a lock.
 */
export const print = ({ lockType }: { lockType?: unknown }): PrintParams => ({
  printUrl: '/wms/wmsLockStock/printPreview',
  printType: 'document',
  billType: billTypeOf(lockTypeOf(lockType)),
});
