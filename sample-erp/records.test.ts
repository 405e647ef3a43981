// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from './calls';
import { caller, signIn } from './client';
import { createServer } from './server';
import { day } from './values';

/**
 * All tests here share this one server, so what one of them saves or deletes is still so for the
 * next.
 */
const server = createServer();
const cashier = '/app/fi/fiCashier';
let call: ReturnType<typeof caller>;

// `call` has no value until this sign-in is done, so it may be used only inside tests, not while
// the file loads.
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/**
 * A complete entry with just one of the two amounts filled, so that each refused case below needs
 * to break only one thing.
 */
const entry = { dealDate: day(), settleUintType: '2', settleUnitName: '文具店', borrowAmount: '', loanAmount: '12.5' };
/**
 * The name is left empty on purpose: the test of the audited record expects a name back, which can
 * only come from the record that the id stands for.
 */
const category = { id: 'fiCostBase2', name: '' };

/**
 * `changes` come last and so overrule the valid entry; with an `id` among them the call edits that
 * record instead of adding one.
 */
const save = (changes: Row) =>
  call(`${cashier}/save`, {
    fiCashierJson: JSON.stringify({ fiCashierList: [{ ...entry, fiCostBase: category, ...changes }] }),
  });
const stored = async (id: string) => (await call(`${cashier}/view`, { id })).data;

test('pages through a query without a gap or a repeated row', async () => {
  const query = { auditStatus: '1', beginDealDate: day(-40), endDealDate: day(-20), pageSize: '20' };
  const ids = new Set<string>();
  let reply: Row;
  // Counted up before it is sent, so the first page asked for is 1.
  let pageNo = 0;
  do {
    reply = await call(`${cashier}/listData`, { ...query, pageNo: String(++pageNo) });
    for (const row of reply.data) {
      ids.add(row.id);
      expect(row.auditStatus === '1' && row.dealDate >= day(-40) && row.dealDate <= day(-20)).toBe(true);
    }
  } while (!reply.lastPage);
  // With a single page the loop would prove nothing about the seams between pages.
  expect(pageNo).toBeGreaterThan(1);
  // A repeated row adds nothing to the set and a skipped one is missing from it, so either leaves
  // the size below the count.
  expect(ids.size).toBe(reply.count);
});

test.each([
  ['a missing fact', { settleUnitName: ' ' }, '结算单位不能为空'],
  ['two amounts', { borrowAmount: '3' }, '收入金额与支出金额须填写其中一个'],
  ['an unknown category', { fiCostBase: { id: 'gone', name: '旧类别' } }, '“旧类别”不存在或已被删除'],
  ['an unknown record', { id: 'gone' }, '出纳记账不存在或已被删除'],
])('refuses to save %s', async (_what, changes, msg) => {
  expect(await save(changes)).toMatchObject({ code: 0, msg });
});

test('an audited record can be neither changed, audited nor deleted until it is revoked', async () => {
  const { id } = await save({});
  expect(await stored(id)).toMatchObject({ auditStatus: '0', fiCostBase: { name: '货款收入' } });
  const act = (action: string, ids = id) => call(`${cashier}/${action}`, { ids });

  expect(await act('ajaxRevoke')).toMatchObject({ code: 0 });
  expect(await act('ajaxAudit')).toMatchObject({ code: 1, msg: '审核成功' });
  expect(await act('ajaxAudit')).toMatchObject({ code: 0 });
  expect(await act('ajaxDelete')).toMatchObject({ code: 0 });
  expect(await save({ id, notes: '改' })).toMatchObject({ code: 0, msg: '该出纳记账已审核，不能修改' });

  // The draft stands first in the list of ids: it must survive the refusal of the second, which
  // shows that all records are checked before the first is removed.
  const other = (await save({})).id;
  const { no } = await stored(id);
  const refused = await act('ajaxDelete', `${other},${id}`);
  expect(refused.msg).toBe(`出纳记账“${no}”已审核，不能删除`);
  expect(await stored(other)).toBeDefined();

  await act('ajaxRevoke');
  // No number is sent along, yet the record must keep the one it had.
  expect(await save({ id, notes: '改' })).toMatchObject({ code: 1, id });
  expect(await stored(id)).toMatchObject({ no, notes: '改' });
  expect(await act('ajaxDelete', `${other},${id}`)).toMatchObject({ code: 1 });
  expect(await stored(id)).toBeUndefined();
});
