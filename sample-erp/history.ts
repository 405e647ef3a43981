/** What followed from a record, kind by kind, as the documents behind it tell it. */
import { AUDITED } from '@/records/codes';
import type { Stamped } from '@/records/common';
import type { SalesDelivery, SalesReturn } from '@/records/deliveries';
import type { Partly } from '@/records/fields';
import type { HistoryName, LogEntry, Settled } from '@/records/history';
import { Refusal, type Call, type Context } from './calls';
import type { StoredDebt } from './debts';
import type { Entity } from './entity';
import { quantityText } from './lines';
import { listRows } from './lists';
import { find } from './records';
import { stockLines, stockRow } from './reports/stock';
import type { TableName, Tables } from './tables';
import { sum } from './values';

/** How to find each kind of what may follow from a record. */
export type Histories<Of> = { [Name in HistoryName]?: (record: Of, context: Context) => object[] };

/** Answers one kind of what followed from a record, page by page. */
export const historyOf =
  <Of extends object>(entity: Entity<Of>, histories: Histories<Of>): Call =>
  ({ id, targetType, ...query }, context) => {
    const record = find(entity, id, context);
    const history = histories[targetType as HistoryName];
    if (!history) throw new Refusal(`没有“${targetType}”的记录`);
    return listRows(() => history(record, context))(query, context);
  };

/** The documents in a table that take from lines of these ones, which stand in the table `source`. */
export function followers<Name extends TableName>(
  table: Name,
  source: TableName,
  documents: { id: string }[],
  { company }: Context,
): Tables[Name][] {
  const ids = new Set(documents.map(({ id }) => id));
  return company.table(table).rows.filter(({ id }) => company.takings.of(id).some(({ to }) => ids.has(to[source]?.id)));
}

/** Each batch of a delivery with what its own lines come to. */
export const deliveredBatches = ({ omOrderBatchList, omOrderDetailList, ...omOrder }: SalesDelivery) =>
  omOrderBatchList.map(batch => {
    const lines = omOrderDetailList.filter(line => line.omOrderBatch.id === batch.id);
    return { ...batch, omOrder, numDisplay: quantityText(lines), totalAmt: sum(lines, line => line.amount) };
  });

export const returnedGoods = ({ omReturnorderDetailList: [line], ...row }: SalesReturn) => ({
  ...row,
  totalAmt: row.amount,
  fiAccountName: row.fiAccount?.name,
  omReturnorderDetailList: [{ ...line, returnorder: { no: row.no } }],
});

/** What is owed by these documents: what is to come in, and what is to be paid. */
export function settled(isWanted: (debt: StoredDebt) => boolean, { company }: Context) {
  return company
    .table('fiCost')
    .rows.filter(isWanted)
    .map(debt => ({
      ...debt,
      costBase: { name: debt.receiptPayment === '0' ? (debt.amount < 0 ? '退货款' : '货款收入') : '货款支出' },
      actualAmt: debt.amount,
      cashierAmt: debt.actualAmtShow,
      inventoryStatus: debt.receiptStatus,
      // Nothing is owed by a draft.
      auditStatus: AUDITED,
    })) satisfies Partly<Settled>[];
}

export const owedFor = (documents: { id: string }[], context: Context) => {
  const ids = new Set(documents.map(({ id }) => id));
  return settled(({ billId }) => ids.has(billId), context);
};

/** What the audits of these documents have changed in the stock. */
export function movements(documents: { no: string }[], context: Context) {
  const numbers = new Set(documents.map(({ no }) => no));
  return stockLines(context)
    .filter(({ billNo }) => numbers.has(billNo))
    .map(stockRow);
}

/** Who wrote and who audited these documents, which come by their codes in the dictionary "object_type". */
export const logOf = (documents: Record<string, (Stamped & { no: string })[]>): LogEntry[] =>
  Object.entries(documents)
    .flatMap(([objectType, rows]) =>
      rows.flatMap(({ no: targetName, createBy, createDate, auditBy, auditDate }) => {
        const target = { objectType, targetName };
        const written = { ...target, actionType: '0', createDate, userName: createBy.name };
        return auditBy && auditDate
          ? [written, { ...target, actionType: '3', createDate: auditDate, userName: auditBy.name }]
          : [written];
      }),
    )
    .toSorted((one, other) => (one.createDate < other.createDate ? 1 : -1));
