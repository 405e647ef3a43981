/** What happened with one customer, kind by kind, as his own documents tell it. */
import { Refusal, type Call, type Context, type Row } from './calls';
import { listRows } from './lists';

type History = (customer: Row, context: Context) => Row[];

const of =
  (table: string): History =>
  ({ id }, { company }) =>
    company.table(table).rows.filter(({ customer }) => customer?.id === id);

const debts: History = ({ id }, { company }) =>
  company
    .table('fiCost')
    .rows.filter(({ settleUnitId }) => settleUnitId === id)
    .map(row => ({ ...row, cashierAmt: row.actualAmtShow, inventoryStatus: row.receiptStatus }));

/** What he owes, and what he gets back for returned goods. */
const receivables: History = (customer, context) =>
  debts(customer, context)
    .filter(({ amount }) => amount >= 0)
    .map(row => ({ ...row, costBase: { name: '货款收入' }, actualAmt: row.amount }));
const refunds: History = (customer, context) =>
  debts(customer, context)
    .filter(({ amount }) => amount < 0)
    .map(row => ({ ...row, costBase: { name: '退货款' }, amount: -row.amount, cashierAmt: -row.cashierAmt }));

/** Kinds of documents in the log, by the codes of the dictionary "object_type". */
const logged: [objectType: string, table: string][] = [
  ['1', 'omContract'],
  ['2', 'omOrder'],
  ['3', 'omReturnorder'],
  ['4', 'crmQuote'],
];

const log: History = (customer, context) =>
  logged
    .flatMap(([objectType, table]) =>
      of(table)(customer, context).flatMap(({ id, no, createBy, createDate, auditBy, auditDate }) => {
        const target = { objectType, targetId: id, targetName: no };
        const written = { ...target, id: `${id}-0`, actionType: '0', createDate, userName: createBy.name };
        return auditBy
          ? [written, { ...target, id: `${id}-3`, actionType: '3', createDate: auditDate, userName: auditBy.name }]
          : [written];
      }),
    )
    .toSorted((one, other) => (one.createDate < other.createDate ? 1 : -1));

const histories: Record<string, History> = {
  contacter: ({ crmContacter }) => (crmContacter?.id ? [{ jobType: '采购', ...crmContacter }] : []),
  consignee: ({ crmConsignee }) => (crmConsignee?.id ? [{ jobType: '仓管', ...crmConsignee }] : []),
  credit: ({ creditChanges = [] }) => creditChanges,
  quote: of('crmQuote'),
  contract: of('omContract'),
  order: (customer, context) =>
    of('omOrder')(customer, context).flatMap(({ omOrderBatchList, numDisplay, totalAmt, ...omOrder }) =>
      omOrderBatchList.map((batch: Row) => ({ ...batch, omOrder, numDisplay, totalAmt })),
    ),
  returnOrder: (customer, context) =>
    of('omReturnorder')(customer, context).map(({ omReturnorderDetailList: [line], ...row }) => ({
      ...row,
      totalAmt: row.amount,
      fiAccountName: row.fiAccount?.name,
      omReturnorderDetailList: [{ ...line, returnorder: { no: row.no } }],
    })),
  receive: receivables,
  pay: refunds,
  /** A quote that nobody has ordered from yet may still become an order. */
  chance: (customer, context) =>
    of('crmQuote')(customer, context)
      .filter(({ endStatus }) => endStatus === '0')
      .map(({ id, no, amount, status }) => ({
        id,
        opportunityNumber: no,
        expectedAmount: amount,
        probability: status === '1' ? '60%' : '30%',
      })),
  record: (customer, context) =>
    of('crmQuote')(customer, context).map(({ id, no, startdate }) => ({
      id,
      recordDate: startdate,
      content: `已发送报价单 ${no}，待客户确认`,
    })),
  log,
};

export const customerHistory: Call = (fields, context) => {
  const { id, targetType, ...query } = fields;
  const customer = context.company.table('crmCustomer').get(id);
  if (!customer) throw new Refusal('客户不存在或已被删除');
  const history = histories[targetType];
  if (!history) throw new Refusal(`没有“${targetType}”的记录`);
  return { ...listRows(() => history(customer, context))(query, context), wmsSetting: { isDealByEmployee: '0' } };
};
