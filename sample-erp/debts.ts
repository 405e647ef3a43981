/** Receivables and payables: audits of deliveries, receipts and returns make them, revokes take them back. */
import type { Stamped } from '../src/records/common';
import type { Partly } from '../src/records/fields';
import type { Customer, Supplier } from '../src/records/partners';
import type { Debt } from '../src/records/reports';
import type { Context } from './calls';
import type { Entity } from './entity';
import { author, exact, sum } from './values';

/** A debt as it is kept: with the document that made it. */
export interface StoredDebt extends Debt, Pick<Stamped, 'createBy'> {
  id: string;
  billId: string;
  amount: number;
  actualAmtShow: number;
  diffAmt: number;
}

export interface Owed {
  /** "0" is owed by a customer, "1" to a supplier. */
  receiptPayment: '0' | '1';
  partner: Customer | Supplier;
  /** Below 0 for what comes back. */
  amount: number;
}

export const owedBy = (partner: Customer, amount: number): Owed => ({ receiptPayment: '0', partner, amount });
export const owedTo = (partner: Supplier, amount: number): Owed => ({ receiptPayment: '1', partner, amount });

/** What is read of any document. */
export interface Bill {
  id: string;
  no: string;
  dealDate: string;
}

function debtOf({ receiptPayment, partner, amount }: Owed, document: Bill, { company, user, now }: Context) {
  const isOwed = receiptPayment === '0';
  const { dealDate, no: billNo, id: billId } = document;
  return {
    receiptPayment,
    no: company.table('fiCost').number(isOwed ? 'YS' : 'YF'),
    billNo,
    billId,
    billDate: dealDate,
    dealDate,
    createBy: author(user),
    createDate: now,
    costType: amount < 0 ? '红字' : '蓝字',
    settleUnitId: partner.id,
    settleUnitName: partner.name,
    settleUintType: receiptPayment,
    settleUintTypeShow: isOwed ? '客户' : '供应商',
    settleAccountsMode: 'settlementMode' in partner ? partner.settlementMode : partner.settleAccountsMode,
    source: '0',
    amount,
    actualAmtShow: 0,
    diffAmt: amount,
    notes: amount < 0 ? '退货冲减' : '',
    receiptStatus: '0',
    state: '0',
    statementStatus: '0',
  } satisfies Partly<StoredDebt>;
}

const debtFrom = ({ id }: Bill, { company }: Context) =>
  company.table('fiCost').rows.find(({ billId }) => billId === id);

/** Books what an audited document makes owed, or no longer. */
export function bookDebt(entity: Entity, document: Bill, isAudited: boolean, context: Context) {
  const debts = context.company.table('fiCost');
  if (!entity.owes) return;
  if (isAudited) debts.add(debtOf(entity.owes(document), document, context));
  else debts.remove(debtFrom(document, context)!);
}

/** How much of his credit a customer uses: what he owes, less what he gets back. */
export const creditUsed = ({ id }: { id: string }, { company }: Context) => {
  const debts = company.table('fiCost').rows.filter(row => row.receiptPayment === '0' && row.settleUnitId === id);
  const owed = sum(debts, ({ diffAmt }) => diffAmt);
  return Math.max(owed, 0);
};

export const isPaid = ({ owes }: Entity, document: Bill, context: Context) =>
  !!owes && debtFrom(document, context)!.actualAmtShow !== 0;

export function pay(debt: StoredDebt, share: number) {
  const actualAmtShow = exact(Math.round(debt.amount * share * 100) / 100);
  const [receiptStatus, statementStatus] = share === 1 ? ['2', '2'] : ['1', '1'];
  const diffAmt = exact(debt.amount - actualAmtShow);
  const paid = { actualAmtShow, diffAmt, receiptStatus, statementStatus, state: statementStatus };
  Object.assign(debt, paid satisfies Partial<StoredDebt>);
}
