/** What happened with one customer, kind by kind, as his own documents tell it. */
import type { Partly } from '@/records/fields';
import type { CreditChange, FollowUp, KnownPerson, LogEntry, Opportunity, Settled } from '@/records/history';
import type { Context } from './calls';
import type { StoredCustomer } from './partners';
import type { Tables } from './tables';
import { deliveredBatches, logOf, returnedGoods, settled, type Histories } from './history';

/**
 * Takes the table first and the customer later, so one filter serves four kinds of document.
 * Documents without a customer are passed over, and the table's order, newest first, is kept.
 */
const of =
  <Name extends 'crmQuote' | 'omContract' | 'omOrder' | 'omReturnorder'>(table: Name) =>
  ({ id }: StoredCustomer, { company }: Context): Tables[Name][] =>
    company.table(table).rows.filter(({ customer }) => customer?.id === id);

/**
 * Money is matched by `settleUnitId`, not by a nested customer. `receive` and `pay` split these
 * rows by sign: zero counts as owed, and -50 appears under `pay` as 50.
 */
const debts = ({ id }: StoredCustomer, context: Context) => settled(({ settleUnitId }) => settleUnitId === id, context);

const quotes = of('crmQuote');

/**
 * Each entry derives its rows anew from the documents at every call, so nothing has to be kept in
 * step. For `chance`, a quote counts while its `endStatus` is "0", at 60% with status "1" and 30%
 * otherwise.
 */
export const customerHistory: Histories<StoredCustomer> = {
  // The job stands before the spread as a default: a person's own `jobType` replaces it. Without
  // an id there is nobody to show, and the list is empty.
  contacter: ({ crmContacter }): Partial<KnownPerson>[] =>
    crmContacter?.id ? [{ jobType: '采购', ...crmContacter }] : [],
  consignee: ({ crmConsignee }): Partial<KnownPerson>[] =>
    crmConsignee?.id ? [{ jobType: '仓管', ...crmConsignee }] : [],
  credit: ({ creditChanges = [] }): CreditChange[] => creditChanges,
  quote: quotes,
  contract: of('omContract'),
  // One order can yield several rows, one list per order, hence `flatMap`; returns below map one
  // to one.
  order: (customer, context) => of('omOrder')(customer, context).flatMap(deliveredBatches),
  returnOrder: (customer, context) => of('omReturnorder')(customer, context).map(returnedGoods),
  /** What he owes. */
  receive: (customer, context): Partly<Settled>[] =>
    debts(customer, context).filter(({ amount }) => Number(amount) >= 0),
  /** What he gets back for returned goods. */
  pay: (customer, context): Partly<Settled>[] =>
    debts(customer, context)
      .filter(({ amount }) => Number(amount) < 0)
      .map(row => ({ ...row, amount: -row.amount, cashierAmt: -row.cashierAmt })),
  /** A quote that nobody has ordered from yet may still become an order. */
  chance: (customer, context): Opportunity[] =>
    quotes(customer, context)
      .filter(({ endStatus }) => endStatus === '0')
      .map(({ no, amount, status }) => ({
        opportunityNumber: no,
        expectedAmount: amount,
        probability: status === '1' ? '60%' : '30%',
      })),
  // Follow-ups aren't stored: each quote is told as one, dated at its start.
  record: (customer, context): FollowUp[] =>
    quotes(customer, context).map(({ no, startdate }) => ({
      recordDate: startdate,
      content: `已发送报价单 ${no}，待客户确认`,
    })),
  // The keys tell `logOf` which kind of document each list holds, so they must stay with their
  // tables.
  log: (customer, context): LogEntry[] =>
    logOf({
      1: of('omContract')(customer, context),
      2: of('omOrder')(customer, context),
      3: of('omReturnorder')(customer, context),
      4: quotes(customer, context),
    }),
};
