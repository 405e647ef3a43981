/** What is in the accounts, what is owed, and what came in and went out. */
import type { Balance, DebtsOverTime, Payments, Turnover } from '@/records/reports';
import type { CashierEntry } from '@/records/finance';
import type { Calls, Context } from '../calls';
import type { StoredDebt } from '../debts';
import { day, sum } from '../values';
import { amountsIn, periodsOf, within } from './sales';

/**
 * The side is "0" for what is to be received and "1" for what is to be paid, as the two totals of
 * the balance show.
 */
const owed = ({ company }: Context, receiptPayment = '') =>
  company.table('fiCost').rows.filter(row => row.receiptPayment === receiptPayment);

const isRed = ({ costType }: StoredDebt) => costType === '红字';

/**
 * Amounts are kept as text and one of the two is usually empty. Whatever is no number counts as 0,
 * since a single NaN would spoil the whole sum.
 */
const booked = (rows: CashierEntry[], field: 'borrowAmount' | 'loanAmount') =>
  sum(rows, row => Number(row[field]) || 0);

export const moneyCalls: Calls = {
  '/app/om/omReport/getFinanceCount': (_fields, context): Balance => {
    const entries = context.company.table('fiCashier').rows;
    const opening = sum(context.company.table('fiFinanceAccount').rows, ({ openingAmt }) => openingAmt);
    // In the stored entries `borrowAmount` adds to the accounts and `loanAmount` takes from them:
    // an opening of 100, 30 borrowed and 12.5 loaned make "117.50".
    return {
      accountAmt: (opening + booked(entries, 'borrowAmount') - booked(entries, 'loanAmount')).toFixed(2),
      totalAmountRec: sum(owed(context, '0'), ({ diffAmt }) => diffAmt).toFixed(2),
      totalAmountPay: sum(owed(context, '1'), ({ diffAmt }) => diffAmt).toFixed(2),
    };
  },
  // What was taken in is called a loan here, and what was paid out borrowed.
  '/app/fi/fiCashier/borrowAndLoanAmtCount': ({ beginDealDate, endDealDate }, { company }): Payments => {
    // A missing day is replaced by today, each on its own, so a call without days reports on today
    // alone.
    const entries = company.table('fiCashier').rows.filter(within(beginDealDate || day(), endDealDate || day()));
    return {
      LoanAmount: booked(entries, 'borrowAmount').toFixed(2),
      borrowAmount: booked(entries, 'loanAmount').toFixed(2),
    };
  },
  // What comes in is called red here, and what goes out blue: sales and the goods sent back to suppliers come in.
  '/app/fi/fiCost/findblueAndRedAmt': ({ beginDealDate, endDealDate, receiptPayment }, context): Turnover => {
    const rows = owed(context, receiptPayment).filter(within(beginDealDate || day(), endDealDate || day()));
    const total = (some: StoredDebt[]) => sum(some, ({ amount }) => amount).toFixed(2);
    // Red rows come in on the paying side, all others on the receiving side. With "0", a red row
    // gives true === false and so lands in the blue total, which a customer's return makes
    // smaller.
    const comesIn = (row: StoredDebt) => isRed(row) === (receiptPayment === '1');
    return { redTotalAmt: total(rows.filter(comesIn)), blueTotalAmt: total(rows.filter(row => !comesIn(row))) };
  },
  '/app/fi/fiReport/findFiCostAmtList': (_fields, context): DebtsOverTime => {
    // The length of the first period's text serves for all of them, so they must be written alike.
    const periods = periodsOf('0').slice(1);
    const rows = owed(context, '0');
    // Every list runs over the same periods, so its places match those of `dateTitleList`; a row
    // that doesn't belong in a list counts as 0 there.
    const list = (value: (row: StoredDebt) => number) => periods.map(amountsIn(rows, periods[0]!.length, value));
    return {
      dateTitleList: periods,
      amountList: list(row => (isRed(row) ? 0 : row.amount)),
      receivedAmtList: list(row => (isRed(row) ? 0 : row.actualAmtShow)),
      uncollectedAmtList: list(row => row.diffAmt),
      deductAmtList: list(row => (isRed(row) ? -row.amount : 0)),
      badAmtList: list(() => 0),
    };
  },
};
