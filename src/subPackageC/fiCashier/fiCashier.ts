/** The cashier's book: what its list, search page, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import type { CashierEntry } from '@/records/finance';
import { bill } from '@/utils/bill';
import { exactAmount, type Operand } from '@/utils/numbers';
import type { PrintParams } from '@/utils/printing';
import { isBlank } from '@/utils/records';

const folder = '/subPackageC/fiCashier';
export const listPage: PageAddress = `${folder}/fiCashierList/fiCashierList`;
export const formPage: PageAddress = `${folder}/fiCashierForm`;
export const viewPage: PageAddress = `${folder}/fiCashierView`;
export const accountPicker: PageAddress = '/subPackage/fiFinanceAccount/fiFinanceAccountList';

export const state = auditTag<CashierEntry>('auditStatus');

export const print: PrintParams = {
  printUrl: '/fi/fiCashier/printPreview',
  printType: 'document',
  billType: bill.FI_CASHIER,
};

/** Amounts are entered, not worked out: each shows as it was booked, also with a tenth of a cent. */
export const booked = (amount: Operand) => (isBlank(amount) ? '' : `￥${exactAmount(amount)}`);

/** The kinds of entry by their code, `customizedType`. */
export const entryKinds = ['现金', '银行存款', '借贷款', '调拨款'];
/** The kind that a page was opened for, if it was for one. */
export const kindOf = (type?: string) => (type ? entryKinds[Number(type)] : undefined);

/** Whom money comes from or goes to, by `settleUintType`. */
export const unitTypes = ['客户', '供应商', '自定义', '借贷方'];
export const [CUSTOMER, SUPPLIER, CUSTOM, LENDER] = ['0', '1', '2', '3'];
export const unitTypeOption = (value: string) => ({ text: unitTypes[Number(value)]!, value });

export const reviewStates = ['未复核', '已复核'];
export const writeOffStates = ['未核销', '核销中', '已核销'];
