/** The cashier's book, settlement accounts, fund categories, and what customers and suppliers owe. */
import { Refusal, type Calls, type Context, type Row } from './calls';
import { sum } from './values';
import { labelOf } from './dictionaries';
import { has, is } from './filters';
import { form, list, recordCalls, save, type Entity } from './records';

/**
 * An entry has its amount in `borrowAmount` or in `loanAmount`, never in both; `complete` sees to
 * that, and the rows and totals build on it.
 */
const cashier: Entity = {
  name: '出纳记账',
  table: 'fiCashier',
  prefix: 'CN',
  status: 'auditStatus',
  required: { dealDate: '记账日期', 'fiCostBase.id': '资金类别', settleUnitName: '结算单位' },
  links: { fiCostBase: 'fiCostBase', fiFinanceAccount: 'fiFinanceAccount' },
  filters: {
    auditStatus: is('auditStatus'),
    'fiFinanceAccount.id': is('fiFinanceAccount.id'),
    fiFinanceAccount: has('fiFinanceAccount.name'),
    settleUintType: is('settleUintType'),
    settleUnitName: has('settleUnitName'),
    reviewStatus: is('reviewStatus'),
    reviewStatus2: is('reviewStatus2'),
    'fiCostBase.includIdOrParentId': ({ fiCostBase }, id) => fiCostBase?.id === id || fiCostBase?.pId === id,
    searchAmount: (row, amount) => Number(row.borrowAmount || row.loanAmount) === Number(amount),
    notes: has('notes'),
  },
  // Derives one amount and its direction: 200 in `borrowAmount` gives `loanType` "0" and amount
  // 200, while 50 in `loanAmount` gives "1" and 50.
  row: record => ({
    ...record,
    type: record.customizedType,
    loanType: Number(record.borrowAmount) ? '0' : '1',
    amount: Number(record.borrowAmount) || Number(record.loanAmount),
  }),
  // The balance of the rows: 200 borrowed and 50 loaned give 150.
  totals: rows => ({
    totalAmt: sum(rows, row => Number(row.borrowAmount) - Number(row.loanAmount)),
    wmsSetting: { isCashierEnableCash: '1', allocation: '1', disburse: '1', turnover: '1' },
  }),
  complete: (record, { company }) => {
    // An empty text becomes 0, but a missing field becomes NaN and is refused.
    const amounts = [record.borrowAmount, record.loanAmount].map(Number);
    if (amounts.some(isNaN)) throw new Refusal('金额有误');
    // Zeros are dropped before counting, so both amounts filled in is refused just as neither is.
    if (amounts.filter(Boolean).length !== 1) throw new Refusal('收入金额与支出金额须填写其中一个');
    // The type says which table holds the partner. For other types there is none to look up, and
    // the type name stays empty.
    const partners = { 0: 'crmCustomer', 1: 'wmsSupplier' }[record.settleUintType as string];
    const partner = partners && company.table(partners).get(record.settleUnitId);
    if (partners && !partner) throw new Refusal('结算单位不存在，请重新选择');
    record.settleUnitTypeName = (partner && (partner.customerType ?? partner.supplierType)?.name) ?? '';
    // The states are the server's to set: whatever the form sent for them is overwritten.
    Object.assign(record, { approvalStatus: '0', reviewStatus: '0', reviewStatus2: '0', endStatus: '0' });
  },
  // An approval state other than "0" settles the entry.
  settled: ({ approvalStatus }) => approvalStatus !== '0' && '已核销',
};

/** The two top categories that only loans and transfers use, and every other kind of entry lacks. */
const ownCategories: Record<string, string> = { 2: '借贷往来', 3: '内部调拨' };

/**
 * Kind "2" includes only its own top category. A kind without one gets no list to include, and
 * both top categories to leave out.
 */
function categoriesOf(kind: string, { company }: Context) {
  // Ids are looked up by name and joined by commas, the form in which `treeData` reads its lists.
  const idsOf = (names: string[]) =>
    company
      .table('fiCostBase')
      .rows.filter(({ name }) => names.includes(name))
      .map(({ id }) => id)
      .join(',');
  const own = ownCategories[kind];
  return {
    incCostBaseIds: own ? idsOf([own]) : '',
    excCostBaseIds: own ? '' : idsOf(Object.values(ownCategories)),
  };
}

const account: Entity = { name: '结算账户', table: 'fiFinanceAccount' };

/**
 * Has no `complete` or links, as it is only listed here.
 */
const statement: Entity = {
  name: '应收应付款',
  table: 'fiCost',
  filters: {
    receiptPayment: is('receiptPayment'),
    settleUintType: is('settleUintType'),
    settleUnitName: has('settleUnitName'),
    goodsName: has('settleUnitName'),
    settleAccountsMode: is('settleAccountsMode'),
    source: is('source'),
    // Rows keep the label, while the field sends the code, so the code is translated before
    // comparing.
    costType: (row, code) => row.costType === labelOf('cost_direction', code),
    statementStatus: is('statementStatus'),
    billNo: has('billNo'),
  },
  // Counts partners, not rows, and only where a difference is left: A with 5, A with 3 and B with
  // 0 count as 1.
  totals: rows => ({
    totalDiffAmt: sum(rows, row => row.diffAmt).toFixed(2),
    settleUnitIdCount: new Set(rows.filter(row => row.diffAmt).map(row => row.settleUnitId)).size,
  }),
};

export const financeCalls: Calls = {
  ...recordCalls(
    '/app/fi/fiCashier',
    cashier,
    {},
    {
      // The record's own fields come last and win over the category lists.
      form: (fields, context) => ({
        ...categoriesOf(fields.customizedType, context),
        ...form(cashier)(fields, context),
      }),
      save: save(cashier, 'fiCashierJson', sent => sent.fiCashierList?.[0] ?? {}),
    },
  ),
  '/app/fi/fiFinanceAccount/getListForSingleTable': list(account),
  '/app/fi/fiCostBase/treeData': ({ incIds, extIds }, { company }) => {
    // Matches a category itself or its direct children; anything deeper is not reached.
    const within = (row: Row, ids: string) => ids.split(',').some(id => id === row.id || id === row.pId);
    // A reversed copy, so the table keeps its order.
    const rows = company.table('fiCostBase').rows.toReversed();
    // An empty or missing list sets no limit. A category that is in both lists is left out.
    return { data: rows.filter(row => (!incIds || within(row, incIds)) && !(extIds && within(row, extIds))) };
  },
  '/app/fi/fiCost/listData': list(statement, { under: 'list' }),
};
