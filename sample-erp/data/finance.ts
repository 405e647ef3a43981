/*
 * Fills the books of the sample company: accounts, fund categories, two months of cashier entries,
 * and write-offs of some of them. seedFinance writes accounts and categories first, because
 * cashierEntry looks both up in their tables. Customers, suppliers and two users must already be
 * there. seedWriteOffs is a separate step: it needs the audited entries as well as customer debts
 * with a paid amount, and it changes the stored entries in place.
 */
import type { CashierEntry, WriteOffLine } from '../../src/records/finance';
import type { Partly } from '../../src/records/fields';
import { author, day } from '../values';
import type { Company } from '../company';
import type { StoredDebt } from '../debts';
import type { Random } from '../random';

const accounts: [name: string, bankName: string, bankcardNo: string][] = [
  ['现金', '', ''],
  ['工行基本户', '工商银行澄海支行', '2003 0216 0900 0001'],
  ['建行一般户', '建设银行澄海支行', '4405 0165 0500 0002'],
  ['农商行备用户', '农村商业银行', '8002 0000 0113 0003'],
  ['中行外币户', '中国银行汕头分行', '7100 5774 0000 0004'],
  ['线上收款账户', '网商银行', '8888 8860 0000 0005'],
];

/** Fund categories below their heading; "0" takes money in, "1" pays it out, an empty code does both. */
const categories: [name: string, debitCredit: string, below: string][] = [
  ['销售收入', '0', '货款收入,定金收入,运费收入'],
  ['其他收入', '0', '利息收入,废料收入'],
  ['采购支出', '1', '材料货款,包装货款,委外加工费'],
  ['经营费用', '1', '工资,水电费,运输费,办公费,差旅费'],
  ['借贷往来', '', '银行贷款,个人借款'],
  ['内部调拨', '', '账户互转,备用金'],
];

function seedBooks(company: Company) {
  // cashierEntry takes the first row of this table as cash and the rest as banks, so the order of
  // adding matters. An account without a card number opens with 5,000, the others with 200,000.
  for (const [name, bankName, bankcardNo] of accounts.toReversed()) {
    company.table('fiFinanceAccount').add({ name, bankName, bankcardNo, openingAmt: bankcardNo ? 200_000 : 5_000 });
  }
  const table = company.table('fiCostBase');
  for (const [name, debitCredit, below] of categories) {
    // A heading has to be added before its children, since they store its id as pId; a heading
    // itself has "0" there.
    const top = table.add({ name, debitCredit, pId: '0' });
    for (const child of below.split(',')) table.add({ name: child, debitCredit, pId: top.id });
  }
}

/** How an entry of each fund category reads, and whom it concerns: customers "0", suppliers "1", others "2". */
const entries: [category: string, unitType: string, notes: string, others?: string][] = [
  ['货款收入', '0', '收货款'],
  ['货款收入', '0', '收上月货款'],
  ['定金收入', '0', '收订单定金'],
  ['废料收入', '2', '卖废纸箱', '废品回收站'],
  ['材料货款', '1', '付原料款'],
  ['包装货款', '1', '付彩盒货款'],
  ['委外加工费', '1', '付喷油加工费'],
  ['水电费', '2', '交电费', '供电局'],
  ['运输费', '2', '付送货运费', '顺路物流'],
  ['办公费', '2', '买打印纸和标签纸', '文具店'],
  ['差旅费', '2', '报销差旅费', '陈志强'],
];

function cashierEntry(company: Company, { pick, between }: Random, daysAgo: number) {
  const [category, settleUintType, notes, others] = pick(entries);
  const fiCostBase = company.table('fiCostBase').rows.find(({ name }) => name === category)!;
  const customer = settleUintType === '0' ? pick(company.table('crmCustomer').rows.slice(-40)) : undefined;
  const supplier = settleUintType === '1' ? pick(company.table('wmsSupplier').rows.slice(-40)) : undefined;
  const partner = customer ?? supplier;
  const amount = between(50, partner ? 30_000 : 2_000) + pick([0, 0, 0.5, 0.8]);
  const isIncome = fiCostBase.debitCredit === '0';
  const customizedType = pick(['0', '1', '1']);
  const [cash, ...banks] = company.table('fiFinanceAccount').rows;
  const [me, other] = company.table('sysUser').rows.map(author);
  const dealDate = day(-daysAgo);
  // Entries from today back to three days ago stay unaudited. Older ones are audited unless the
  // draw is 0, and only audited ones carry auditBy and auditDate.
  const isAudited = daysAgo > 3 && between(0, 9) > 0;
  return {
    no: company.table('fiCashier').number('CN'),
    customizedType,
    dealDate,
    notes,
    fiCostBase,
    fiFinanceAccount: customizedType === '0' ? cash : pick(banks),
    settleUintType,
    settleUnitId: partner?.id ?? '',
    settleUnitName: partner?.name ?? others,
    settleUnitTypeName: (customer?.customerType ?? supplier?.supplierType)?.name ?? '',
    borrowAmount: isIncome ? amount : '',
    loanAmount: isIncome ? '' : amount,
    approvalStatus: '0',
    reviewStatus: '0',
    reviewStatus2: '0',
    endStatus: '0',
    createBy: other,
    createDate: `${dealDate} ${between(10, 17)}:${between(10, 59)}:00`,
    auditStatus: isAudited ? '1' : '0',
    ...(isAudited && { auditBy: me, auditDate: `${dealDate} 18:05:00` }),
  } satisfies Partly<CashierEntry>;
}

/** Entries that were written off against what their customers have paid: most as a whole, some by half so far. */
export function seedWriteOffs(company: Company) {
  // The customer entries seeded above all fall in income categories, so borrowAmount holds a
  // number here, not an empty string.
  const settled = company.table('fiCashier').rows.filter(row => row.auditStatus === '1' && row.settleUintType === '0');
  for (const [i, entry] of settled.slice(0, 12).entries()) {
    const { borrowAmount, settleUnitId, dealDate, auditBy: createBy } = entry;
    // Positions 0, 3, 6 and 9 are written off by half with status "1", the others in full with
    // "2": an entry of 1,000 gives 500 at position 0 and 1,000 at position 1.
    const [approvalStatus, amount] = i % 3 ? ['2', Number(borrowAmount)] : ['1', Number(borrowAmount) / 2];
    // A debt starts with actualAmtShow 0 and gets more through pay, so payments must be booked
    // before this runs, or no entry finds a debt.
    const isCovered = (row: StoredDebt) => row.settleUnitId === settleUnitId && row.actualAmtShow >= amount;
    const fiCost = company.table('fiCost').rows.find(isCovered);
    // Such an entry keeps approvalStatus "0", but still uses up one of the 12 places.
    if (!fiCost) continue;
    const { id, no } = fiCost;
    const fiWriteoff = { id: `fiWriteoff${entry.id}`, no: company.table('fiWriteoff').number('HX') };
    const line = { fiCost: { id, no, isBefore: '0' }, fiWriteoff, amount, dealDate, createBy } as WriteOffLine;
    const written = { approvalStatus, approvalAmount: amount, fiWriteoffDetailList: [line] };
    Object.assign(entry, written satisfies Partial<CashierEntry>);
  }
}

export function seedFinance(company: Company, random: Random, rows: number) {
  seedBooks(company);
  const entryCount = Math.max(210, rows);
  for (let index = 0; index < entryCount; index++) {
    // Runs from old to new: with 210 entries the first gives floor(61 * 209 / 210) = 60 days ago
    // and the last gives 0, so dates never go back as entries are added.
    const daysAgo = Math.floor((61 * (entryCount - 1 - index)) / entryCount);
    company.table('fiCashier').add(cashierEntry(company, random, daysAgo));
  }
}
