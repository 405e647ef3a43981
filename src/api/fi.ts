/** Finance: the cashier's book, settlement accounts, fund categories, and what customers and suppliers owe. */
import type { Partly } from '@/records/fields';
import type { AllowedCategories, CashierEntry, CashierSettings, FinanceAccount, FundCategory } from '@/records/finance';
import type { Debt, DebtTotals } from '@/records/reports';
import { cachedPost, change, post, save, type One, type Rows } from './endpoint';

const CASHIER = '/app/fi/fiCashier';

export const getFiCashierList = post<Rows<CashierEntry> & { wmsSetting?: CashierSettings }>(`${CASHIER}/listData`);
/** Without an id, what a new entry of this kind may be booked under. */
export const getFiCashierForm = post<One<CashierEntry> & AllowedCategories, 'customizedType'>(`${CASHIER}/form`);
export const getFiCashierView = post<One<CashierEntry>>(`${CASHIER}/view`);
export const fiCashierAudit = change(`${CASHIER}/ajaxAudit`);
export const fiCashierRevoke = change(`${CASHIER}/ajaxRevoke`);
export const fiCashierDelete = change(`${CASHIER}/ajaxDelete`);
export const saveFiCashier = save<{ fiCashierList: Partly<CashierEntry>[] }>(`${CASHIER}/save`, 'fiCashierJson');

export const getFiFinanceAccountList = cachedPost<Rows<FinanceAccount>>(
  '/app/fi/fiFinanceAccount/getListForSingleTable',
);
export const getFiCostBaseTree = cachedPost<{ data?: FundCategory[] }, 'incIds' | 'extIds'>(
  '/app/fi/fiCostBase/treeData',
);

/** Receivables ("0") or payables ("1"), by `receiptPayment`. */
export const getStatementList = post<Partial<{ list: Debt[] } & DebtTotals>>('/app/fi/fiCost/listData');
