/*
 * Mounts the view of an order against a fake server and follows its audit: a tap, a question, a
 * new reading of the record, a comparison with what the user saw, then the audit call or a
 * message. `open` builds all of it, and the tests change `stored` behind the view's back to play a
 * colleague. Other tests hold a reading's answer back or let it fail, to settle which answer
 * counts. The page stack is shared between the tests, so each one ends by going back to the list
 * page.
 */
import { mount } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { h, nextTick } from 'vue';
import { hideToast, toast } from '@/platform/feedback';
import { goBack, openPage, pageKey, restart, startPages, topPage } from '@/platform/pageStack';
import { NoAnswer } from '@/utils/gateway';
import { deepCopy } from '@/utils/records';
import { useUnsavedWork } from '@/utils/unsavedWork';
import documentView, { type DocumentView } from './documentView.vue';

vi.mock('@/platform/feedback');
startPages({ pages: [], entryPage: '/fixtures/list', loginPage: '/fixtures/login' });

const order = {
  id: 'o1',
  no: 'XS000001',
  status: '0',
  remarks: '',
  printCount: 0,
  readings: 0,
  files: '图纸.pdf,3,pdf,/upload/a.pdf',
  customer: { id: 'c1', name: '向阳玩具' },
  crmContacter: { id: 'k1', name: '林女士', tel: '13300002762' },
  crmCustomerCredit: { amountTotal: 1000, amountUsed: 0 },
  lines: [{ id: 'l1', num: 10, price: 49.92, fetchedNum: 0, product: { id: 'p1', name: '小熊', costPrice: 30 } }],
};
type Order = typeof order;

/** A page with the view of an order, which is counted in it each time that it is read. */
async function open(more: Partial<DocumentView<Order>> = {}, slot: object = { render: () => null }) {
  openPage('/fixtures/view');
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/view'));
  const page = topPage.value!;
  const told: string[] = [];
  // Replaced by every message, so it answers the latest one, first confirming and then closing it
  // as a user's tap would.
  let agree = () => {};
  const show = (message: string, confirmed?: () => void, _isDouble?: boolean, closed?: () => void) => {
    told.push(message);
    agree = () => {
      confirmed?.();
      closed?.();
    };
  };
  page.$refs = { tipModal: { show }, loading: { show: vi.fn(), hide: vi.fn() } };
  // The server's record. The view gets deep copies, so a change made here stays unknown to it
  // until it reads again.
  const stored = deepCopy(order);
  const load = vi.fn<DocumentView<Order>['load']>(ok => {
    // A count that moves by itself must not pass for a change. Read as 1, 2 and 3 it also differs
    // between the later two readings, so `differs` in seen.ts answers false; a price that goes
    // from 49.92 to 6240 and stays there answers true.
    stored.readings++;
    ok({ data: deepCopy(stored) });
  });
  const audit = vi.fn((_fields: object, ok: (reply: object) => void) => ok({ code: 1, msg: '审核成功' }));
  // Status '0' gives step 0, an open order; '1' gives step 1, an audited one.
  const state = ({ status }: Order) => ({ text: status === '0' ? '未审核' : '已审核', step: Number(status) });
  const view = { load, audit, revoke: audit, ...more, state };
  let amend = (_change: Partial<Order>) => {};
  const wrapper = mount(documentView as any, {
    props: { view },
    slots: {
      default({ record, ...given }: { record: Order; amend: typeof amend }) {
        // The slot is how a page gets `amend`; it is kept here so that a test can call it as the
        // page's own content would.
        amend = given.amend;
        return [JSON.stringify(record), h(slot)];
      },
    },
    global: { provide: { [pageKey as symbol]: page }, stubs: { tl_icon: true } },
  });
  await vi.waitFor(() => expect(wrapper.text()).toContain('XS000001'));
  async function tapAudit() {
    // The audit button is the last one of the footer, and the edit button stands before it.
    await wrapper.findAll('button').at(-1)!.trigger('click');
    await vi.waitFor(() => expect(told.at(-1)).toBe('确定审核该单据吗？'));
  }
  // `agree` is wrapped because its variable changes with each message; handing out the variable
  // itself would fix the function that it holds now. `amend` can be passed as it is, since the
  // slot has been drawn by this point.
  return { stored, load, audit, told, wrapper, tapAudit, agree: () => agree(), amend };
}
type Opened = Awaited<ReturnType<typeof open>>;

// A view left on top would satisfy the wait in the next `open` at once, and that test would work
// on the old page.
afterEach(async () => {
  goBack();
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/list'));
});

const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

const CHANGED = '单据已被修改，请核对后再审核';

// The first eight rows change what a reader of the order sees. Then come fields that seen.ts lists
// as moving: `printCount`, `fetchedNum` and `amountUsed`. `costPrice` isn't in that list, but it
// lies in `product`, which isn't among the records entered with the order: other goods count
// there, a new cost doesn't.
test.each<[string, (order: Order) => void, string]>([
  ['raises a price', ({ lines }) => (lines[0]!.price = 6240), CHANGED],
  ['adds a line', ({ lines }) => lines.push({ ...lines[0]!, id: 'l2' }), CHANGED],
  ['takes the line away', ({ lines }) => lines.pop(), CHANGED],
  ['orders other goods', ({ lines }) => (lines[0]!.product.id = 'p2'), CHANGED],
  ['adds a file', order => (order.files += ';报价.pdf,3,pdf,/upload/b.pdf'), CHANGED],
  ['writes a remark', order => (order.remarks = '周五前'), CHANGED],
  ["changes the contact's number", ({ crmContacter }) => (crmContacter.tel = '13900000000'), CHANGED],
  ['allows more credit', ({ crmCustomerCredit }) => (crmCustomerCredit.amountTotal = 5000), CHANGED],
  ['prints it', order => order.printCount++, '审核成功'],
  ['delivers from it', ({ lines }) => (lines[0]!.fetchedNum = 4), '审核成功'],
  ['sells on credit', ({ crmCustomerCredit }) => (crmCustomerCredit.amountUsed = 800), '审核成功'],
  ['buys its goods for less', ({ lines }) => (lines[0]!.product.costPrice = 28), '审核成功'],
  ['does nothing', () => undefined, '审核成功'],
  ['audits it', order => (order.status = '1'), '单据已审核'],
])('after a colleague %s, 审核 says so or goes on', async (_, act, said) => {
  const { stored, audit, told, wrapper, tapAudit, agree } = await open();
  await tapAudit();
  // Also while the question is open, and the app comes back to the front over it.
  act(stored);
  comeBack();
  agree();
  await vi.waitFor(() => expect(told.at(-1)).toBe(said));
  // The message alone wouldn't prove that the server was spared, so the calls are counted as well.
  expect(audit).toHaveBeenCalledTimes(said === '审核成功' ? 1 : 0);
  if (said !== CHANGED) return;
  expect(wrapper.text()).toContain(JSON.stringify(stored.lines));

  // The view now shows the colleague's change, so the second confirmation is compared with that
  // and goes through.
  await tapAudit();
  agree();
  await vi.waitFor(() => expect(told.at(-1)).toBe('审核成功'));
});

test.each<[string, (opened: Opened) => void]>([
  [
    'has added a file himself',
    ({ stored, amend }) => {
      // The server and the view get the same file list, as after an upload of the user's own, so
      // the new reading holds nothing that he hasn't seen.
      stored.files += ';报价.pdf,3,pdf,/upload/b.pdf';
      amend({ files: stored.files });
    },
  ],
  ['has left', () => goBack()],
])('an order is audited as confirmed, though its user %s meanwhile', async (_, act) => {
  const opened = await open();
  await opened.tapAudit();
  act(opened);
  opened.agree();
  await vi.waitFor(() => expect(opened.audit).toHaveBeenCalledTimes(1));
});

test('nothing is audited for who has signed out before it was read', async () => {
  const { load, audit, tapAudit, agree, stored } = await open();
  await tapAudit();
  let answer = () => {};
  // Keeps the answer of the reading before the audit in hand, so that it can arrive after the user
  // has signed out.
  load.mockImplementationOnce(ok => (answer = () => ok({ data: stored })));
  agree();
  restart('/fixtures/login');
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/login'));
  answer();
  expect(audit).not.toHaveBeenCalled();
});

/**
 * A lost answer carries no text, so the view has to say itself that nothing was audited; a refusal
 * brings the server's own message, which is shown as it came.
 */
const lose = (_ok: unknown, fail: (reply: any) => void) => fail(new NoAnswer());
const refuse = (_ok: unknown, fail: (reply: any) => void) => fail({ code: 0, msg: '订单已被删除' });
test.each<[string, (opened: Opened) => void, string]>([
  ['is lost', ({ load }) => load.mockImplementationOnce(lose), '没有收到服务器的答复，还没有审核，请再试一次。'],
  ['is refused', ({ load }) => load.mockImplementationOnce(refuse), '订单已被删除'],
])('nothing is audited when the answer of the reading before it %s', async (_, act, said) => {
  const opened = await open();
  await opened.tapAudit();
  act(opened);
  opened.agree();
  await vi.waitFor(() => expect(opened.told.at(-1)).toBe(said));
  expect(opened.audit).not.toHaveBeenCalled();
  expect(opened.wrapper.text()).toContain('XS000001');
});

test('a view that comes back to the front shows what others have changed, and keeps it when no answer comes', async () => {
  const { stored, load, wrapper } = await open();
  stored.remarks = '周五前';
  comeBack();
  await vi.waitFor(() => expect(wrapper.text()).toContain('周五前'));
  load.mockImplementationOnce(lose);
  // Forgets the calls made so far; only one caused by the lost reading may satisfy the check
  // below.
  vi.mocked(hideToast).mockClear();
  comeBack();
  expect(wrapper.text()).toContain('周五前');
  // The gateway has told of a failure by then.
  expect(hideToast).toHaveBeenCalled();
});

test('of two readings that are on their way, the last one counts', async () => {
  const { stored, load, wrapper } = await open();
  // Both readings are under way before either is answered. `answer` is returned after `comeBack`,
  // because it is the call of `load` that puts the real function into it.
  const answers = ['周五前', '周四前'].map(remarks => {
    let answer = () => {};
    load.mockImplementationOnce(ok => (answer = () => ok({ data: { ...deepCopy(stored), remarks } })));
    comeBack();
    return answer;
  });
  answers.forEach(answer => answer());
  await nextTick();
  expect(wrapper.text()).toContain('周四前');
});

test('a reading that an audit has overtaken does not bring the open record back', async () => {
  const { stored, load, told, wrapper, tapAudit, agree } = await open();
  let answer = () => {};
  // What the server held before the audit: status '0', with a remark that nobody else sets here.
  const old = deepCopy({ ...stored, remarks: '周五前' });
  load.mockImplementationOnce(ok => (answer = () => ok({ data: old })));
  comeBack();
  await tapAudit();
  agree();
  await vi.waitFor(() => expect(told.at(-1)).toBe('审核成功'));
  // The server's status has to change before the success message is closed, as the record read
  // after that must be the audited one.
  stored.status = '1';
  agree();
  await vi.waitFor(() => expect(wrapper.text()).toContain('反审'));
  // The early reading answers last, with status '0'. If it were taken, the footer would offer 审核
  // again.
  answer();
  await nextTick();
  expect(wrapper.text()).toContain('反审');
});

test('a form that refuses the record says so before its user is asked to give an upload up', async () => {
  // Stands for an upload that is still pending: one piece of unsaved work, held by the content of
  // the slot.
  const setup = () => useUnsavedWork(() => 1, '有文件还没有上传').hold();
  const refuse = ({ no }: Order) => no === 'XS000001' && '系统生成的单据不能修改';
  const { told, wrapper } = await open({ form: () => '/fixtures/form', refuse }, { setup, render: () => null });
  await wrapper.findAll('button').at(-2)!.trigger('click');
  await nextTick();
  expect(vi.mocked(toast).mock.lastCall![0]).toBe('系统生成的单据不能修改');
  // No question was put, so the refusal came before the one about the upload.
  expect(told).toEqual([]);
});
