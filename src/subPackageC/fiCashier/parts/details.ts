/** What the view tells of a cashier entry, group by group. */
import { auditedBy, madeBy, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { endStates } from '@/records/codes';
import type { CashierEntry } from '@/records/finance';
import { isZero, linked } from '@/utils/records';
import { booked, entryKinds, reviewStates, unitTypes, writeOffStates } from '../fiCashier';

/**
 * A zero leaves the text empty, so an entry with 8.125 going out and 0 coming in shows a figure on
 * one side only.
 */
const amount = (name: 'borrowAmount' | 'loanAmount') => (entry: CashierEntry) =>
  isZero(entry[name]) ? '' : booked(entry[name]);

/**
 * Keys are the captions. A value is the name of a field, a function of the entry, or an object
 * with further settings, as for the long notes.
 */
export const details: CardLines<CashierEntry>[] = [
  { 摘要: { text: 'notes', isLongText: true } },
  {
    资金类别: ({ fiCostBase }) => linked(fiCostBase).name,
    结算账户: ({ fiFinanceAccount }) => linked(fiFinanceAccount).name,
    结算类型: ({ customizedType }) => stepText(entryKinds, customizedType),
    // `Number('')` is 0 and would show a blank code as the first type, so a blank turns into NaN,
    // which finds nothing. The string '0' is truthy and still gives 客户.
    结算单位类型: ({ settleUintType }) => unitTypes[Number(settleUintType || NaN)],
    结算单位: 'settleUnitName',
  },
  { '收入金额(借)': amount('borrowAmount'), '支出金额(贷)': amount('loanAmount') },
  {
    核销状态: ({ approvalStatus }) => stepText(writeOffStates, approvalStatus),
    已核销金额: ({ approvalAmount }) => booked(approvalAmount),
  },
  {
    // A blank must not read as 未复核, hence NaN here as well.
    复核状态1: ({ reviewStatus }) => reviewStates[Number(reviewStatus || NaN)],
    复核人1: 'reviewUser',
    复核时间1: 'reviewDate',
    复核状态2: ({ reviewStatus2 }) => reviewStates[Number(reviewStatus2 || NaN)],
    复核人2: 'reviewUser2',
    复核时间2: 'reviewDate2',
  },
  {
    结束状态: ({ endStatus }) => stepText(endStates, endStatus),
    结束人: ({ endBy }) => linked(endBy).name,
    结束时间: 'endDate',
    结束原因: 'endReason',
  },
  { ...madeBy(), ...auditedBy() },
];
