/** Finance: the cashier's book, settlement accounts, fund categories, and what customers and suppliers owe. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

const cashierCall = (action: string) => (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost(`/app/fi/fiCashier/${action}`, fields, ok, fail);

export const getFiCashierList = cashierCall('listData');
export const getFiCashierForm = cashierCall('form');
export const getFiCashierView = cashierCall('view');
export const fiCashierAudit = cashierCall('ajaxAudit');
export const fiCashierRevoke = cashierCall('ajaxRevoke');
export const fiCashierDelete = cashierCall('ajaxDelete');

export const saveFiCashier = (record: object, ok: Reply, fail?: Reply) =>
  cashierCall('save')({ fiCashierJson: JSON.stringify(record) }, ok, fail);

export const getFiFinanceAccountList = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost('/app/fi/fiFinanceAccount/getListForSingleTable', fields, ok, fail);

export const getFiCostBaseTree = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost('/app/fi/fiCostBase/treeData', fields, ok, fail);

/** Receivables ("0") or payables ("1"), by `receiptPayment`. */
export const getStatementList = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost('/app/fi/fiCost/listData', fields, ok, fail);
