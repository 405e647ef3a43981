/** What happened with one customer, kind by kind, as his own documents tell it. */
import type { CreditChange, FollowUp, KnownPerson, LogEntry, Opportunity, Settled } from '@/records/history';
import type { Context, Row } from './calls';
import { deliveredBatches, logOf, returnedGoods, settled, type Histories } from './history';

const of =
  (table: string) =>
  ({ id }: Row, { company }: Context): Row[] =>
    company.table(table).rows.filter(({ customer }) => customer?.id === id);

const debts = ({ id }: Row, context: Context) => settled(({ settleUnitId }) => settleUnitId === id, context);

const quotes = of('crmQuote');

export const customerHistory: Histories = {
  contacter: ({ crmContacter }: Row): KnownPerson[] => (crmContacter?.id ? [{ jobType: '采购', ...crmContacter }] : []),
  consignee: ({ crmConsignee }: Row): KnownPerson[] => (crmConsignee?.id ? [{ jobType: '仓管', ...crmConsignee }] : []),
  credit: ({ creditChanges = [] }: Row): CreditChange[] => creditChanges,
  quote: quotes,
  contract: of('omContract'),
  order: (customer: Row, context: Context) => of('omOrder')(customer, context).flatMap(deliveredBatches),
  returnOrder: (customer: Row, context: Context) => of('omReturnorder')(customer, context).map(returnedGoods),
  /** What he owes. */
  receive: (customer: Row, context: Context): Settled[] =>
    debts(customer, context).filter(({ amount }) => Number(amount) >= 0),
  /** What he gets back for returned goods. */
  pay: (customer: Row, context: Context): Settled[] =>
    debts(customer, context)
      .filter(({ amount }) => Number(amount) < 0)
      .map(row => ({ ...row, amount: -row.amount, cashierAmt: -row.cashierAmt })),
  /** A quote that nobody has ordered from yet may still become an order. */
  chance: (customer: Row, context: Context): Opportunity[] =>
    quotes(customer, context)
      .filter(({ endStatus }) => endStatus === '0')
      .map(({ no, amount, status }) => ({
        opportunityNumber: no,
        expectedAmount: amount,
        probability: status === '1' ? '60%' : '30%',
      })),
  record: (customer: Row, context: Context): FollowUp[] =>
    quotes(customer, context).map(({ no, startdate }) => ({
      recordDate: startdate,
      content: `已发送报价单 ${no}，待客户确认`,
    })),
  log: (customer: Row, context: Context): LogEntry[] =>
    logOf({
      1: of('omContract')(customer, context),
      2: of('omOrder')(customer, context),
      3: of('omReturnorder')(customer, context),
      4: quotes(customer, context),
    }),
};
