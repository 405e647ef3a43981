/** Finance: the cashier's book, settlement accounts, fund categories, and what customers and suppliers owe. */
import type { Partly } from '@/records/fields';
import type { Debt, DebtTotals } from '@/records/reports';
import { cachedPost, post, postJson } from './endpoint';

const CASHIER = '/app/fi/fiCashier';

export const getFiCashierList = post(`${CASHIER}/listData`);
export const getFiCashierForm = post(`${CASHIER}/form`);
export const getFiCashierView = post(`${CASHIER}/view`);
export const fiCashierAudit = post(`${CASHIER}/ajaxAudit`);
export const fiCashierRevoke = post(`${CASHIER}/ajaxRevoke`);
export const fiCashierDelete = post(`${CASHIER}/ajaxDelete`);
export const saveFiCashier = postJson(`${CASHIER}/save`, 'fiCashierJson');

export const getFiFinanceAccountList = cachedPost('/app/fi/fiFinanceAccount/getListForSingleTable');
export const getFiCostBaseTree = cachedPost('/app/fi/fiCostBase/treeData');

/** Receivables ("0") or payables ("1"), by `receiptPayment`. */
export const getStatementList = post<Partly<{ list: Debt[] } & DebtTotals>>('/app/fi/fiCost/listData');
