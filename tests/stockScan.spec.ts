/*
 * Drives the stock-in and stock-out forms in a browser as someone with a barcode scanner would,
 * and checks that a box counts once or is reported as not counted. Codes are typed as keystrokes,
 * the running total is read back from the cards on the page, and saved documents are checked by
 * their list items or quantities. Much of it is about timing: server answers and script chunks are
 * held, dropped or replaced by routes, which have to be in place before the scan or click that
 * triggers them. Totals are polled, because a scan returns before its lookup is answered. Each
 * test signs in first and scans codes in the TM series for boxes and in the CW series for shelves.
 */
import type { Page } from '@playwright/test';
import { expect, hearLate, holdBack, isInReach, signIn, test } from './support/app';
import { erp } from './support/erp';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const stockInForm = '/#/subPackageB/instockReal/commonInstockReal/commonInstockRealFormForSingleShelf';
const stockOutForm = '/#/subPackageB/outstockReal/commonOutstockReal/commonOutstockRealForm';

/** Types a code as a keyboard scanner does, wherever the focus is. */
async function scan(page: Page, ...codes: string[]) {
  // Codes follow each other without waiting for any answer, so a single call can leave several
  // lookups open at once. Enter ends a code; without it the next code would run into the same
  // input.
  for (const code of codes) {
    await page.keyboard.type(code);
    await page.keyboard.press('Enter');
  }
}
/**
 * Gives consecutive box codes padded to six digits: codesFrom(3, 2) is TM000003 and TM000004.
 * Tests overlap these ranges on purpose to produce repeats.
 */
const codesFrom = (first: number, count: number) =>
  Array.from({ length: count }, (_, i) => `TM${String(first + i).padStart(6, '0')}`);

/**
 * Picks one option in a bottom sheet. The button is matched only by the start of its name, since a
 * chosen value becomes part of that name, while the sheet must be called exactly like the field.
 * The field goes into a pattern unescaped, so it must hold no characters that are special there.
 * Waiting for the sheet to vanish keeps the next click from landing on it.
 */
async function choose(page: Page, field: string, option: string) {
  await page.getByRole('button', { name: new RegExp(`^${field}`) }).click();
  const sheet = page.getByRole('dialog', { name: field, exact: true });
  await sheet.getByText(option, { exact: true }).click();
  await sheet.getByRole('button', { name: '确定' }).click();
  await expect(sheet).toBeHidden();
}

/**
 * Ticks the checkbox at a position counted from 0 and confirms. It does not wait for the picker to
 * close, because what follows differs: the form, the shelving page or a question. Callers must
 * wait for the result they expect.
 */
async function chooseShelf(page: Page, at = 0) {
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  await page.getByRole('checkbox').nth(at).click();
  await button(page, '确定').click();
}

/** All pieces on the cards of the open page. */
const pieces = async (page: Page) =>
  (await page.locator('article b').filter({ visible: true }).allTextContents()).reduce(
    (sum, text) => sum + Number(text),
    0,
  );

test('every code of a scanner is counted once, under a dialog and over a network that drops calls', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(stockInForm);
  await expect(button(page, '提交')).toBeVisible();
  let calls = 0;
  // The promise below runs its callback at once, so this placeholder has been replaced by the real
  // resolver before any request can arrive.
  let answerAll = () => undefined as void;
  const isAnswering = new Promise<void>(resolve => (answerAll = resolve));
  await page.route('**/wmsBarcode/scanCode', async route => {
    // Only the second call is dropped; the first and all from the third on wait for answerAll. The
    // dropped code therefore has to be asked for again, or the total would stay below 8.
    if (calls++ === 1) return route.abort();
    await isAnswering;
    await route.continue();
  });
  await scan(page, ...codesFrom(1, 3));
  await page.getByRole('button', { name: /^入库车间/ }).click();
  const sheet = page.getByRole('dialog', { name: '入库车间' });
  await expect(sheet).toBeVisible();
  // These keystrokes arrive while the sheet is open. Together with the first three they make ten
  // scans: TM000001 to TM000008, TM000003 a second time, and TM999999.
  await scan(page, ...codesFrom(3, 6), 'TM999999');
  await expect(page.getByRole('status')).toContainText('待查询');
  await sheet.getByRole('button', { name: '取消' }).click();
  await button(page, '提交').click();
  // The message counts scans still waiting, so the repeat and TM999999 are among the ten.
  // Submitting must be held up until they are settled.
  await expect(page.getByText('还有10个条码在查询，请稍候')).toBeVisible();
  answerAll();
  // Ten scans leave eight pieces: the second TM000003 adds nothing and TM999999 does not count.
  // The longer timeout leaves room for the dropped call to be repeated.
  await expect.poll(() => pieces(page), { timeout: 20_000 }).toBe(8);
  await button(page, '记录').click();
  await expect(page.getByText('条码：')).toHaveCount(8);
});

test('what came in is saved, opened again, changed and audited; another shelf begins a new list', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await expect(button(page, '提交')).toBeVisible();
  // A stock-in may be scanned before its shelf is known; these two boxes are on the list once the
  // shelf is chosen.
  await scan(page, ...codesFrom(1, 2));
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page);
  await expect.poll(() => pieces(page)).toBe(2);
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page, 1);
  await expect(page.getByText('更换仓位会清空已有的明细')).toBeVisible();
  // Until that is answered, boxes go to the shelf that was chosen before.
  await scan(page, 'TM000003');
  await expect.poll(() => pieces(page)).toBe(3);
  // Declining keeps all three boxes on the old shelf. A card names a shelf only if it differs from
  // that of the document, so no such label may appear.
  await button(page, '取消').click();
  await expect(page.getByRole('article').getByText('仓位：')).toBeHidden();
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page, 1);
  // The picker has a 确定 of its own that may still be on the page, so the last one is taken, which
  // belongs to the question.
  await button(page, '确定').last().click();
  await expect.poll(() => pieces(page)).toBe(0);
  // The same codes are accepted again because changing the shelf emptied the list. Had old codes
  // been remembered, TM000001 and TM000002 would be turned away as repeats and the total would be
  // 1.
  await scan(page, ...codesFrom(1, 3));
  await expect.poll(() => pieces(page)).toBe(3);
  await button(page, '提交').click();
  await expect(page.getByText('请选择入库车间')).toBeVisible();
  await choose(page, '入库车间', '装配一车间');
  await choose(page, '入库类型', '其他入库');
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '入库详情' })).toBeVisible();
  await expect(page.getByRole('listitem')).toHaveCount(3);

  await button(page, '编辑').click();
  await expect.poll(() => pieces(page)).toBe(3);
  // With the 红冲 switch on, a scan takes a box off instead of adding it, so TM000001 brings the
  // total from 3 to 2.
  await page.getByRole('switch').first().click();
  await scan(page, 'TM000001');
  await expect.poll(() => pieces(page)).toBe(2);
  await button(page, '提交').click();
  await expect(page.getByRole('listitem')).toHaveCount(2);
  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText('审核成功')).toBeVisible();
  await button(page, '确定').click();
  await expect(button(page, '反审')).toBeVisible();
});

/**
 * The keys do more than select an address: they are put into test titles, field names and options,
 * as in 入库类型 and 其他入库. Renaming one breaks those lookups.
 */
const forms = { 入库: stockInForm, 出库: stockOutForm };

/**
 * Stores a document with the given number of boxes and ends on its view, whose address carries the
 * id that callers read. The shelf comes from a scanned label, and its name must show before the
 * boxes are scanned. Only a stock-in has a workshop to choose.
 */
async function save(page: Page, kind: keyof typeof forms, boxes: number) {
  await page.goto(forms[kind]);
  await expect(button(page, '提交')).toBeVisible();
  await scan(page, 'CW000003');
  await expect(page.getByRole('button', { name: /^仓位.*A-03/ })).toBeVisible();
  await scan(page, ...codesFrom(1, boxes));
  if (kind === '入库') await choose(page, '入库车间', '装配一车间');
  await choose(page, `${kind}类型`, `其他${kind}`);
  await button(page, '提交').click();
  await expect(button(page, '编辑')).toBeVisible();
}

for (const kind of ['入库', '出库'] as const) {
  test(`看新的 on a changed ${kind}单 shows the boxes of the others, and no more`, async ({ page, context }) => {
    await signIn(page);
    await save(page, kind, 3);
    // A second page of the same context shares the sign-in, so it can open the document directly.
    const other = await context.newPage();
    await other.goto(page.url());
    // Both pages must be editing before either one saves; otherwise the second would start from
    // the newer state and there would be no conflict.
    for (const form of [page, other]) {
      await button(form, '编辑').click();
      await expect.poll(() => pieces(form)).toBe(3);
    }
    await other.getByRole('switch').first().click();
    await scan(other, 'TM000001');
    await expect.poll(() => pieces(other)).toBe(2);
    await button(other, '提交').click();
    await expect(button(other, '编辑')).toBeVisible();

    // This page now holds 4 boxes while the stored document has 2. Its save is answered with 看新的,
    // and taking that offer gives 2, so its own TM000004 is dropped and not merged.
    await scan(page, 'TM000004');
    await expect.poll(() => pieces(page)).toBe(4);
    await button(page, '提交').click();
    await button(page, '看新的').click();
    await expect.poll(() => pieces(page)).toBe(2);
  });

  test(`boxes that are scanned while a stored ${kind}单 is loading count, and whoever leaves is asked`, async ({
    page,
  }) => {
    const stored = '**/find*StockHistoryView*';
    await signIn(page);
    await save(page, kind, 1);
    const { id } = /id=(?<id>\w+)/.exec(page.url())!.groups!;
    async function edit() {
      await page.goto(`${forms[kind]}?id=${id}`);
      await expect(page.getByRole('heading', { name: `修改通用${kind}` })).toBeVisible();
      await expect(page.getByText('正在加载...')).toBeVisible();
      await scan(page, ...codesFrom(2, 2));
    }
    async function leave(answer: string) {
      await button(page, '返回').click();
      await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
      await button(page, answer).click();
    }
    // Document and lookups are both held, so when 返回 is pressed nothing has been counted yet. The
    // question must come up for the waiting codes alone.
    const load = await holdBack(page, stored);
    const answerCodes = await holdBack(page, '**/wmsBarcode/scanCode');
    await edit();
    await leave('取消');
    load();
    answerCodes();
    // One stored box plus TM000002 and TM000003, scanned during loading, make 3. They must be
    // added to the loaded list, not overwritten by it.
    await expect.poll(() => pieces(page)).toBe(3);
    await leave('确定');
    if (kind === '入库') return;

    // Without the document, they have no shelf.
    await page.unroute(stored);
    // This time the load ends in a refusal: a normal reply with code 0 and a message, not a
    // network error. The waiting codes have no document to go to and must be listed as not
    // counted.
    const fail = await holdBack(page, stored, route => route.fulfill({ json: { code: 0, msg: '没有权限' } }));
    await edit();
    fail();
    const refused = page.getByRole('alert', { name: '2个条码没有计入' });
    await expect(refused).toContainText('TM000003 单据没有加载，没有计入');
  });
}

test('重置 of a stored 入库单 keeps what was shelved since, and what waits for a shelf', async ({ page }) => {
  await signIn(page);
  await save(page, '入库', 1);
  await button(page, '编辑').click();
  await expect.poll(() => pieces(page)).toBe(1);
  await choose(page, '上架模式', '边入边上');
  // Changing the mode of a form that already holds boxes takes this further 确定, which the empty
  // forms in other tests do not ask for.
  await button(page, '确定').click();
  await scan(page, 'TM000002');
  await chooseShelf(page);
  await button(page, '确定').click();
  // Leaving the picker without a choice must not lose TM000003. It stays out of the total, but the
  // form later offers to find it a shelf.
  await scan(page, 'TM000003');
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  await button(page, '返回').click();
  await button(page, '返回').click();
  await expect.poll(() => pieces(page)).toBe(1);
  await button(page, '重置').last().click();
  await button(page, '确定').click();
  // One piece showed before 重置 and two show after it: the stored TM000001 and TM000002, which was
  // shelved during this edit. TM000003 becomes the third once it gets a shelf, and all three are
  // saved.
  await expect.poll(() => pieces(page)).toBe(2);
  await button(page, '1个条码没有仓位，请选择').click();
  await chooseShelf(page, 1);
  await button(page, '确定').click();
  await expect.poll(() => pieces(page)).toBe(3);
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '入库详情' })).toBeVisible();
  await expect(page.getByRole('listitem')).toHaveCount(3);
});

test('看新的 while a box is being looked up for the shelves tells that it does not count', async ({
  page,
  context,
}) => {
  await signIn(page);
  await save(page, '入库', 2);
  const view = page.url();
  await button(page, '编辑').click();
  await expect.poll(() => pieces(page)).toBe(2);
  await choose(page, '上架模式', '边入边上');
  await button(page, '确定').click();
  await scan(page, 'TM000003');
  await chooseShelf(page);
  await button(page, '确定').click();

  // The second page adds TM000004 and saves 3 boxes while the first still edits the older state
  // with TM000003 on it. That makes the first page's save fail.
  const other = await context.newPage();
  await other.goto(view);
  await button(other, '编辑').click();
  await expect.poll(() => pieces(other)).toBe(2);
  await scan(other, 'TM000004');
  await expect.poll(() => pieces(other)).toBe(3);
  await button(other, '提交').click();
  await expect(button(other, '编辑')).toBeVisible();
  await other.close();

  await button(page, '提交').click();
  await expect(button(page, '看新的')).toBeVisible();
  // A handler that neither answers nor continues leaves the request hanging for good, so TM000005
  // is still being looked up when the newer document is taken.
  await page.route('**/wmsBarcode/scanCode', () => undefined);
  await scan(page, 'TM000005');
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await button(page, '返回').click();
  await button(page, '看新的').click();
  // The three pieces are TM000001, TM000002 and TM000004 as the other page saved them. TM000003
  // goes with the old state, and TM000005 is reported instead of slipping into the new one.
  await expect.poll(() => pieces(page)).toBe(3);
  await expect(page.getByRole('alert', { name: /条码没有计入/ })).toContainText('TM000005 单据已更新，没有计入');
});
test('whoever leaves a stored document while a box is still being looked up is asked', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  // What this returns is not kept, so the lookups are never let go. Both call names are covered
  // because the four forms share one loop.
  await holdBack(page, '**/{getStockList,scanCode}');
  for (const [list, form, only] of [
    ['/wms/wmsAdjustStock/findAdjustStockHistory', '/#/subPackage/wmsAdjustStock/wmsAdjustStockForm'],
    ['/wms/wmsMoveStock/findMoveStockHistory', '/#/subPackage/wmsMoveStock/wmsMoveStockForm'],
    ['/wmsInstock/findInStockHistory', stockInForm, { queryType: 1 }],
    ['/wmsOutstock/findOutStockHistory', stockOutForm, { queryType: 1 }],
  ] as const) {
    // The third entry of a row is optional; spreading undefined adds nothing to the query.
    const { data } = await ask(list, { pageSize: 99, pageNo: 1, ...only });
    // Takes the first record whose status is '0'. Where a record has no auditStatus, its state is
    // used instead. If none matches, reading the id throws and the test fails here.
    const { id } = data.find(({ state, auditStatus = state }: Record<string, string>) => auditStatus === '0');
    await page.goto(`${form}?id=${id}`);
    await expect(page.getByText('正在加载...')).toBeHidden();
    await scan(page, 'TM000001');
    await expect(page.getByText('1个条码待查询')).toBeVisible();
    await button(page, '返回').click();
    await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
    await button(page, '确定').click();
    // Must be gone before the next form opens, or the next round could mistake the old notice for
    // its own.
    await expect(page.getByText('1个条码待查询')).toBeHidden();
  }
});

for (const [kind, address] of Object.entries(forms))
  test(`the last box of an ${kind}单 that 红冲 takes off is no new one when a slow network lets it be read twice`, async ({
    page,
  }) => {
    await signIn(page);
    await page.goto(address);
    await expect(button(page, '提交')).toBeVisible();
    await scan(page, 'CW000003', 'TM000001');
    await expect.poll(() => pieces(page)).toBe(1);
    await page.getByRole('switch').click();
    const letGo = await holdBack(page, '**/wmsBarcode/scanCode');
    // Both scans are read while TM000001 is still on the list. Once the answers come, the first
    // takes it off and the second finds nothing to take. It has to be refused, since counting it
    // as a new box would end at 1 instead of 0.
    await scan(page, 'TM000001', 'TM000001');
    letGo();
    await expect(page.getByRole('alert', { name: '1个条码没有计入' })).toContainText('当前条码未记录，无法红冲！');
    await expect.poll(() => pieces(page)).toBe(0);
  });

test('重置 of a new 入库单 takes boxes along to the next shelf that were still being looked up', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await expect(button(page, '提交')).toBeVisible();
  await scan(page, 'CW000003', 'TM000001');
  await expect.poll(() => pieces(page)).toBe(1);
  // Only TM000002 is caught by this, as TM000001 has already been counted. The answer comes after
  // both 重置 and the choice of the next shelf, and the total of 2 needs both boxes.
  const letGo = await holdBack(page, '**/wmsBarcode/scanCode');
  await scan(page, 'TM000002');
  await button(page, '重置').last().click();
  await button(page, '确定').click();
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page, 5);
  letGo();
  await expect.poll(() => pieces(page)).toBe(2);
  // Whose shelf is another than that of the document says so.
  await expect(page.getByRole('article').getByText('仓位：')).toBeHidden();
});

test('goods are received onto several shelves at once; what was scanned without a shelf waits for one', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  await choose(page, '入库车间', '装配一车间');
  await choose(page, '入库类型', '其他入库');
  await scan(page, ...codesFrom(1, 3));
  await chooseShelf(page);
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(3);
  await page.getByRole('button', { name: /^当前仓位/ }).click();
  await chooseShelf(page, 1);
  // TM000003 is already on the first shelf and is put on the second as well. The page shows the
  // current shelf only, hence 2, while the summary adds 3 and 2 to 5.
  await scan(page, ...codesFrom(3, 2));
  await expect.poll(() => pieces(page)).toBe(2);
  await page.getByRole('tab', { name: '上架汇总' }).click();
  await expect.poll(() => pieces(page)).toBe(5);
  // One shelf goes onto the other: the code on both counts once.
  await page
    .getByRole('button', { name: /^仓位 / })
    .first()
    .click();
  await chooseShelf(page, 1);
  await expect(page.getByText('当前上架仓位已存在，继续修改则将商品合并在一块，是否继续？')).toBeVisible();
  // Confined to the dialog because the page below has its own 确定. After merging, TM000003 counts
  // once, so 5 becomes 4, and 4 boxes are saved.
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect.poll(() => pieces(page)).toBe(4);
  await button(page, '确定').click();
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();
  await button(page, '提交').click();
  await expect(page.getByRole('listitem')).toHaveCount(4);
});

test('what goes out needs its shelf before the first scan, and tells what remains there', async ({ page }) => {
  await signIn(page);
  await page.goto(stockOutForm);
  await expect(button(page, '提交')).toBeVisible();
  // Unlike a stock-in, a stock-out takes nothing before its shelf is known. This scan is dropped,
  // so TM000001 is not a repeat when it comes again.
  await scan(page, 'TM000001');
  await expect(page.getByText('请先选择仓位!')).toBeVisible();
  // The label of a shelf, and two boxes before the server knows it.
  await scan(page, 'CW000003', 'TM000001', 'TM000001');
  await expect(page.getByRole('button', { name: /^仓位.*A-03/ })).toBeVisible();
  await expect(page.getByText('该条形码已记录，请勿重复扫码')).toBeVisible();
  await expect(page.getByText(/已出：1/)).toBeVisible();
  // The first label chose the shelf; once a shelf is set, a second label is only reported and
  // changes nothing.
  await scan(page, 'CW000004');
  await expect(page.getByText('CW000004 这是仓位标签，仓位没有更换')).toBeVisible();
  await choose(page, '出库类型', '其他出库');
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '出库详情' })).toBeVisible();
  await expect(page.getByText('出库量：1箱')).toBeVisible();
});

test('of six boxes the first one hangs: the others count meanwhile, and it is asked for again', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await expect(button(page, '提交')).toBeVisible();
  // Counts down only for TM000001, because the left side of the condition is tested first. Its
  // first two requests hang and the third goes through, so the total passes 5 before it reaches 6.
  let hanging = 2;
  await page.route('**/wmsBarcode/scanCode', route => {
    const isFirst = route.request().postData()!.includes('TM000001');
    return isFirst && hanging-- > 0 ? undefined : route.continue();
  });
  await scan(page, ...codesFrom(1, 6));
  await expect.poll(() => pieces(page)).toBe(5);
  await expect(button(page, '放弃')).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(6);
  await expect(page.getByRole('status')).toBeHidden();
  // The quantity of the last one lies before its user.
  await expect.poll(() => isInReach(page.locator('article b').last())).toBe(true);
});

test('what is still being looked up when the shelf changes belongs to neither list, and its user hears of it', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(stockOutForm);
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page);
  // No answer ever comes, so the box is certain to be open when the shelf changes.
  await page.route('**/wmsBarcode/scanCode', () => undefined);
  await scan(page, 'TM000001');
  await expect(page.getByRole('status')).toContainText('1个条码待查询');
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page, 1);
  const refused = page.getByRole('alert', { name: /条码没有计入/ });
  await expect(refused).toContainText('TM000001 仓位已更换，没有计入');
  // A refused code must also leave the waiting count, or the form would go on waiting for it.
  await expect(page.getByRole('status')).toBeHidden();
  await refused.getByRole('button', { name: '知道了' }).click();
  await expect(refused).toBeHidden();
});

test('the label of a shelf chooses it; 红冲 takes a box off the shelf that holds it', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  await scan(page, 'TM000001');
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  // The next box comes before the shelf.
  await scan(page, 'TM000002');
  // Set up before the label is scanned, so a quick reply cannot be missed. Only a request with CW
  // in its body is meant, as boxes are being looked up too.
  const shelves = page.waitForResponse(
    reply => reply.url().includes('getDetail') && /CW/.test(reply.request().postData()!),
  );
  await scan(page, 'CW000012');
  const { list } = await (await shelves).json();
  await expect(page.getByText(`仓位 ${list[0].wholeName}`)).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(2);
  await button(page, '确定').click();
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();

  const reversal = page.getByRole('switch');
  await reversal.first().click();
  await scan(page, 'TM000001');
  // The box is found on its shelf without asking for one, so the form stays open and the total
  // drops from 2 to 1.
  await expect.poll(() => pieces(page)).toBe(1);
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();

  // Meanwhile a new box comes, which lies nowhere yet.
  await reversal.first().click();
  await scan(page, 'TM000003');
  await chooseShelf(page);
  await button(page, '确定').click();
  await expect.poll(() => pieces(page)).toBe(2);
});

test('who takes boxes off the sum of all shelves may scan a label between them', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  // Three boxes of the same goods.
  await scan(page, 'TM000001');
  await chooseShelf(page);
  await scan(page, 'TM000040', 'TM000079');
  await expect.poll(() => pieces(page)).toBe(3);
  await button(page, '确定').click();
  await page.getByRole('switch').click();
  // The label comes between two boxes that are taken off. Only one of three may be left, so
  // TM000040 must come off as well, whatever the label's answer does.
  await hearLate(page, '**/getDetail', () => scan(page, 'TM000001', 'CW000012'));
  await scan(page, 'TM000040');
  await expect.poll(() => pieces(page)).toBe(1);
  // A tap on the goods shows where they lie, not the shelf of the label.
  await page.getByRole('article').getByRole('heading').click();
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(1);
});

test('红冲 stays on for who goes back to the form, and ends where no shelf shows', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  await scan(page, 'TM000001');
  await chooseShelf(page);
  await expect.poll(() => pieces(page)).toBe(1);
  await button(page, '确定').click();
  // Locators are resolved anew at each use, so these two serve the form and the shelving page
  // alike.
  const reversal = page.getByRole('switch');
  const goods = page.getByRole('article').getByRole('heading');
  await goods.click();
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await reversal.click();
  await button(page, '返回').click();
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();
  await expect(reversal).toBeChecked();
  await goods.click();
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await button(page, '记录').click();
  await button(page, '返回').click();
  await expect(page.getByText('请扫描商品条码')).toBeVisible();
  // No shelf shows any more after the detour through 记录, so 红冲 must have ended. TM000040 is asked
  // for a shelf and added, making 2; still taking off would have left no more than 1.
  await scan(page, 'TM000040');
  await chooseShelf(page);
  await button(page, '确定').click();
  await expect.poll(() => pieces(page)).toBe(2);
});

test('红冲 on the form goes on for who is asked for the shelf of other goods, and chooses none', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  await scan(page, 'TM000001');
  await chooseShelf(page);
  await scan(page, 'TM000040', 'TM000079');
  await expect.poll(() => pieces(page)).toBe(3);
  await button(page, '确定').click();
  await page.getByRole('switch').click();
  // TM000002 is on no shelf, so there is nothing to take off and the picker opens. Going back must
  // leave 红冲 on: TM000001 then comes off and 3 becomes 2.
  await scan(page, 'TM000002');
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByRole('heading', { name: '入库上架' })).toBeVisible();
  await hearLate(page, '**/wmsBarcode/scanCode', () => scan(page, 'TM000001'));
  await button(page, '返回').click();
  await expect(page.getByRole('switch')).toBeChecked();
  await expect.poll(() => pieces(page)).toBe(2);
});

test('a box without a shelf of its own waits for one while another shows: 确定 asks for it, and a label chooses it', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  await scan(page, 'TM000001');
  await chooseShelf(page);
  await choose(page, '匹配仓位', '商品默认匹配');
  // Passes the real reply on but removes the product's shelf for TM000002. Spreading false adds
  // nothing, so TM000003 keeps its own and only one box is left waiting.
  await page.route('**/wmsBarcode/scanCode', async route => {
    const reply = await route.fetch();
    const { wmsProduct, ...rest } = await reply.json();
    const isHomeless = route.request().postData()!.includes('TM000002');
    await route.fulfill({ json: { ...rest, wmsProduct: { ...wmsProduct, ...(isHomeless && { warehouse: null }) } } });
  });
  await scan(page, 'TM000002', 'TM000003');
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByText(/^仓位 成品/)).toBeVisible();
  await button(page, '确定').click();
  await expect(page.getByRole('alert').getByText('1个条码没有仓位，请选择')).toBeVisible();
  // Waits for the shelves to be listed first. On an empty list the next check, that none is
  // ticked, would pass without proving anything.
  await expect(page.getByRole('checkbox')).not.toHaveCount(0);
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
  await button(page, '返回').click();
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeHidden();
  await scan(page, 'CW000012');
  await expect(page.getByRole('button', { name: /^匹配仓位.*自选上架/ })).toBeVisible();
  // The label's shelf holds just the waiting TM000002. The form then adds up all shelves:
  // TM000001, TM000002 and TM000003.
  await expect.poll(() => pieces(page)).toBe(1);
  await button(page, '确定').click();
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(3);
});

test('the label of a shelf that is scanned while the picker is still on its way closes it', async ({ page }) => {
  await signIn(page);
  await page.goto(stockInForm);
  await choose(page, '上架模式', '边入边上');
  // Holds the picker's script, so its heading is there while its list is not. The label settles
  // the shelf in that gap.
  const arrive = await holdBack(page, '**/warehouseSelectList*.js');
  await scan(page, 'TM000001');
  await expect(page.getByRole('heading', { name: '选择仓位' })).toBeVisible();
  await scan(page, 'CW000012');
  await expect.poll(() => pieces(page)).toBe(1);
  arrive();
  // The script arrives only now and must not bring the picker back; this 确定 has to lead to the
  // form.
  await button(page, '确定').click();
  await expect(page.getByRole('heading', { name: '通用入库' })).toBeVisible();
});

test('a code that is scanned while its document is on the way is refused, and stays listed over the view', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(stockInForm);
  await page.getByRole('button', { name: /^仓位/ }).click();
  await chooseShelf(page);
  await choose(page, '入库车间', '装配一车间');
  await choose(page, '入库类型', '其他入库');
  await scan(page, 'TM000001');
  await expect.poll(() => pieces(page)).toBe(1);
  // The save is held, so the second box falls between sending and the answer. It is in neither the
  // sent data nor a new list, and has to be refused.
  const answer = await holdBack(page, '**/wmsInstockReal/save');
  await button(page, '提交').click();
  await expect(page.getByText('正在提交中...')).toBeVisible();
  await scan(page, 'TM000002');
  const refused = page.getByRole('alert', { name: /条码没有计入/ });
  await expect(refused).toContainText('TM000002 单据正在提交，没有计入');
  answer();
  await expect(page.getByRole('heading', { name: '入库详情' })).toBeVisible();
  // The alert is still open over the view, so only list items that carry 入库量 are counted as boxes.
  await expect(page.getByRole('listitem').filter({ hasText: '入库量' })).toHaveCount(1);
  await expect(refused).toContainText('TM000002');
});

test('a stock-in that was left while it was sent keeps its boxes, and takes none of the next one', async ({ page }) => {
  await signIn(page);
  const refuse = await holdBack(page, '**/wmsInstockReal/save', route =>
    route.fulfill({ json: { code: 0, msg: '仓库正在盘点' } }),
  );
  // Fills a new stock-in up to the point of submitting. The codes must differ from each other, as
  // the expected total is simply their number.
  async function receive(...codes: string[]) {
    await page.goto(stockInForm);
    await choose(page, '上架模式', '边入边上');
    await choose(page, '入库车间', '装配一车间');
    await choose(page, '入库类型', '其他入库');
    await scan(page, ...codes);
    await chooseShelf(page);
    await expect.poll(() => pieces(page)).toBe(codes.length);
    await button(page, '确定').click();
    await expect(button(page, '提交')).toBeVisible();
  }
  await receive(...codesFrom(1, 3));
  await button(page, '提交').click();
  await button(page, '返回').click();
  // A second stock-in with TM000004 is under way when the refusal of the first arrives. Its single
  // box must stay as it is until the user chooses to go back.
  await receive(...codesFrom(4, 1));
  refuse();
  await expect(page.getByRole('alert').filter({ hasText: '仓库正在盘点' })).toBeVisible();
  await expect.poll(() => pieces(page)).toBe(1);
  await button(page, '回去处理').click();
  await button(page, '确定').click();
  // The three boxes of the refused document are back without TM000004. TM000005 then makes 4,
  // which shows that the restored list can be worked on.
  await expect.poll(() => pieces(page)).toBe(3);
  await scan(page, 'TM000005');
  await chooseShelf(page);
  await expect.poll(() => pieces(page)).toBe(4);
});

test('boxes that are scanned before a form is there are told, and count when they are scanned again', async ({
  page,
}) => {
  await signIn(page);
  // The script of the form is held and later fails, giving two stages without a form: loading and
  // load error. Codes from both are gathered in one alert, 2 and then 3.
  const fail = await holdBack(page, '**/commonOutstockRealForm*.js', route => route.abort());
  await page.goto(stockOutForm);
  const refused = page.getByRole('alert').filter({ hasText: '页面还没有打开，没有计入' });
  await expect(page.getByText('正在加载...')).toBeVisible();
  await scan(page, 'TM000001', 'TM000002');
  await expect(refused).toHaveAccessibleName('2个条码没有计入');
  fail();
  await expect(page.getByText('页面加载失败，请检查网络')).toBeVisible();
  await scan(page, 'TM000003');
  await expect(refused).toHaveAccessibleName('3个条码没有计入');
  // Without this the reload would run into the same route again.
  await page.unroute('**/commonOutstockRealForm*.js');
  await button(page, '重新加载').click();
  await expect(button(page, '提交')).toBeVisible();
  await scan(page, 'CW000003', ...codesFrom(1, 3));
  await expect.poll(() => pieces(page)).toBe(3);
  // The alert goes away by itself once all the codes it lists have been counted.
  await expect(refused).toBeHidden();
});
