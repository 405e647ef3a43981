/** Finance: the cashier's book, settlement accounts, fund categories, and what customers and suppliers owe. */
import type { Reply } from '@/utils/calls';
import { cachedPost, post } from './endpoint';

const CASHIER = '/app/fi/fiCashier';

export const getFiCashierList = post(`${CASHIER}/listData`);
export const getFiCashierForm = post(`${CASHIER}/form`);
export const getFiCashierView = post(`${CASHIER}/view`);
export const fiCashierAudit = post(`${CASHIER}/ajaxAudit`);
export const fiCashierRevoke = post(`${CASHIER}/ajaxRevoke`);
export const fiCashierDelete = post(`${CASHIER}/ajaxDelete`);

const save = post(`${CASHIER}/save`);
export const saveFiCashier = (record: object, ok: Reply, fail?: Reply) =>
  save({ fiCashierJson: JSON.stringify(record) }, ok, fail);

export const getFiFinanceAccountList = cachedPost('/app/fi/fiFinanceAccount/getListForSingleTable');
export const getFiCostBaseTree = cachedPost('/app/fi/fiCostBase/treeData');

/** Receivables ("0") or payables ("1"), by `receiptPayment`. */
export const getStatementList = post('/app/fi/fiCost/listData');
