/*
 * Takes cashier entries from the empty form through saving, auditing and leaving, and reads the
 * customer and supplier statements. Many tests start with `openNew` and `fillIn`, then bend the
 * server's replies by routes: a fulfilled route refuses without reaching the server, an aborted
 * one loses the answer, and a fetch before the abort lets the server act first. Routes limited to
 * one use let the next attempt through. The amount of 88.5 paid out by `fillIn` is what later
 * steps look for, as -88.5 in the list.
 */
import type { Page } from '@playwright/test';
import { expect, holdBack, placeToTap, signIn, test } from './support/app';

const form = '/#/subPackageC/fiCashier/fiCashierForm';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Ends with the tap on the answer. Where a picker wants its 确定 as well, the caller presses it, as
 * after 经营费用 or 客户.
 */
async function choose(page: Page, field: string, answer: string) {
  await page.getByRole('button', { name: field }).click();
  await page.getByRole('dialog').getByText(answer, { exact: true }).first().click();
}

async function openNew(page: Page) {
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  await button(page, '新增').click();
  await page.getByRole('menuitem', { name: '银行存款' }).click();
  await expect(page.getByRole('heading', { name: '新增 银行存款' })).toBeVisible();
}

/** A bank entry of money going out to a typed unit. */
async function fillIn(page: Page) {
  // The date picker is confirmed as it opens, so the entry gets the date offered there.
  await page.getByRole('button', { name: '记账日期' }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await choose(page, '资金类别', '运输费');
  await page.getByRole('textbox', { name: '结算单位', exact: true }).fill('顺路物流');
  await page.getByLabel('支出金额(贷)').fill('88.5');
}

test('an entry is booked once, audited from its view, and shows in the list', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  // An entry goes one way: with 88.5 typed as paid out, the field for money received is locked.
  await expect(page.getByLabel('收入金额(借)')).toBeDisabled();

  let saves = 0;
  // The save is held until `answer()` is called, so the second click of the double click falls
  // while the first is still unanswered. Without the delay a quick reply could hide a second save.
  const answer = await holdBack(page, '**/fiCashier/save', route => {
    saves++;
    return route.continue();
  });
  await button(page, '提交').dblclick();
  answer();
  await expect(page.getByRole('heading', { name: '出纳记账 (银行存款)' })).toBeVisible();
  expect(saves).toBe(1);

  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText('审核成功')).toBeVisible();
  // The back key closes the answer as well.
  await page.goBack();
  await expect(button(page, '反审')).toBeVisible();
  await expect(button(page, '编辑')).toBeHidden();

  await button(page, '返回').click();
  const card = page.getByRole('listitem').first();
  await expect(card).toContainText('已审核');
  await expect(card).toContainText('-88.5');
});

test('the form that the forward button brings back from the view of its entry asks about what is typed then', async ({
  page,
}) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await button(page, '提交').click();
  await expect(button(page, '审核')).toBeVisible();
  await page.goForward();
  await page.getByLabel('摘要').fill('写到一半');
  // Typing lays a cover over the page, which takes a moment to reach the browser's history. Going
  // back before it is there would leave the form without the question.
  await expect.poll(() => page.evaluate(() => history.state.covers)).toBe(1);
  await page.goBack();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
});

test('a double tap on the 确定 of a picker does not press the 提交 that comes to light below it', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await page.getByRole('button', { name: '结算账户' }).click();
  await page.getByRole('checkbox').first().click();
  // The place is measured while the picker is open, because the second tap has to land on the same
  // spot after the picker has gone.
  const { centre: place } = await placeToTap(button(page, '确定'));
  // Splits a double click into its two halves, with `clickCount` 1 and 2, so that the test can
  // wait between them until 提交 lies under the pointer.
  const tap = async (clickCount: number) => {
    await page.mouse.down({ clickCount });
    await page.mouse.up({ clickCount });
  };
  // Waits from before the taps. Had the second tap pressed 提交, this would catch that early save,
  // whose body lacks 补充, and the last check would fail.
  const save = page.waitForRequest('**/fiCashier/save');
  await page.mouse.move(...place);
  await tap(1);
  const touched = () => page.evaluate(([x, y]) => document.elementFromPoint(x, y)?.textContent?.trim(), place);
  await expect.poll(touched).toBe('提交');
  await tap(2);
  await page.getByLabel('摘要').fill('补充');
  await button(page, '提交').click();
  expect(new URLSearchParams((await save).postData()!).get('fiCashierJson')).toContain('补充');
});

test('leaving an empty amount opens no dialog, which would swallow the next tap: only 提交 asks for one', async ({
  page,
}) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  const [notes, amount] = [page.getByLabel('摘要'), page.getByLabel('支出金额(贷)')];
  await amount.fill('');
  await notes.click();
  await expect(notes).toBeFocused();
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, '提交').click();
  await expect(page.getByText('请至少填写一个借贷金额')).toBeVisible();
  await button(page, '确定').click();
  await expect(amount).toBeFocused();
});

test('entries are found by a fund category with all below it, once the categories have come', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  // Just the first request for the categories fails, so the field shows its error once and a later
  // request gets through.
  await page.route('**/fiCostBase/treeData', route => route.abort(), { times: 1 });
  await button(page, '筛选').click();
  await expect(page.getByRole('button', { name: '资金类别' })).toContainText('加载失败，点此重试');
  await button(page, '重置').click();
  await choose(page, '资金类别', '经营费用');
  await button(page, '确定').click();
  await button(page, '查询').click();
  await expect(page.getByText('资金类别 经营费用')).toBeVisible();
  const cards = page.getByRole('listitem');
  // Cards bear the names of categories below 经营费用, which shows that the filter takes in the whole
  // branch and not the chosen name alone.
  await expect(cards.first()).toContainText(/资金类型：(水电费|运输费|办公费|差旅费)/);
  await expect(cards.filter({ hasText: /收入|货款/ })).toHaveCount(0);
});

test('an audit whose answer is lost shows what the server did', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await button(page, '提交').click();
  await page.route('**/fiCashier/ajaxAudit', async route => {
    // The server carries out the audit before the answer is dropped. The page can't know that from
    // the reply, so the 反审 button at the end proves that it took the state from the server.
    await route.fetch();
    await route.abort();
  });
  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText(/操作可能已经完成/)).toBeVisible();
  await button(page, '确定').click();
  await expect(button(page, '反审')).toBeVisible();
});

test('who leaves an entry while it is audited hears how that went', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await button(page, '提交').click();
  // Replaced by the route below at each audit with the function that lets that one go on.
  let answer = () => {};
  let isClosed = true;
  await page.route('**/fiCashier/ajaxAudit', async route => {
    await new Promise<void>(resolve => (answer = resolve));
    // The first audit is refused without reaching the server; once `isClosed` is false the next
    // one really happens.
    if (isClosed) await route.fulfill({ json: { code: 0, msg: '期间已结账' } });
    else await route.continue();
  });
  async function auditAndLeave() {
    const sent = page.waitForRequest('**/fiCashier/ajaxAudit');
    await button(page, '审核').click();
    await button(page, '确定').click();
    // The request must be out before the page is left, and `answer` is called when the list
    // already shows, so the outcome arrives on another page than the one that asked for it.
    await sent;
    await button(page, '返回').click();
    await expect(page.getByRole('listitem').first()).toBeVisible();
    answer();
  }
  await auditAndLeave();
  await expect(page.getByRole('alert').filter({ hasText: '期间已结账' })).toBeVisible();
  await button(page, '回去处理').click();
  await button(page, '确定').click();
  isClosed = false;
  await auditAndLeave();
  await expect(page.getByText('审核成功')).toBeVisible();
  await expect(page.getByRole('listitem').first()).toContainText('已审核');
});

test('after a list that failed to load, a new entry waits until its kinds are known', async ({ page }) => {
  await signIn(page);
  await page.route('**/fiCashier/listData', route => route.abort(), { times: 1 });
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  const again = button(page, '重新加载');
  await expect(again).toBeVisible();
  // The menu of kinds depends on the list's reply, so the button stays locked until a load
  // succeeds.
  await expect(button(page, '新增')).toBeDisabled();
  await again.click();
  await button(page, '新增').click();
  await expect(page.getByRole('menuitem', { name: '银行存款' })).toBeVisible();
});

test('a new entry is typed into while its categories are missing, and keeps that when they come', async ({ page }) => {
  await signIn(page);
  await page.route('**/fiCostBase/treeData', route => route.abort(), { times: 1 });
  await openNew(page);
  const category = page.getByRole('button', { name: '资金类别' });
  await expect(category).toContainText('加载失败，点此重试');
  const notes = page.getByLabel('摘要');
  await notes.fill('油费');
  // A tap on the failed field loads the categories again instead of opening a picker; the next
  // tap, in `choose`, opens it.
  await category.click();
  await expect(category).toContainText('请选择');
  await choose(page, '资金类别', '运输费');
  await expect(notes).toHaveValue('油费');
  await button(page, '返回').click();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
});

test('an entry of a kind that has no name here is asked for and saved as that kind', async ({ page }) => {
  await signIn(page);
  // The wait is set up before the page opens, since the form sends this request while loading.
  const asked = page.waitForRequest('**/fiCashier/form');
  await page.goto(`${form}?type=4`);
  expect(new URLSearchParams((await asked).postData()!).get('customizedType')).toBe('4');
  await fillIn(page);
  const save = page.waitForRequest('**/fiCashier/save');
  await button(page, '提交').click();
  const { fiCashierList } = JSON.parse(new URLSearchParams((await save).postData()!).get('fiCashierJson')!);
  // Matching against an array also compares its length, so exactly one entry may be sent.
  expect(fiCashierList).toMatchObject([{ customizedType: '4' }]);
});

test('a form whose entry did not load says why and cannot be saved until it has', async ({ page }) => {
  await signIn(page);
  await page.route('**/fiCashier/form', route => route.fulfill({ json: { code: 0, msg: '单据正在结转' } }), {
    times: 1,
  });
  await page.goto(`${form}?type=1&id=fiCashier210`);
  await expect(page.getByText('加载失败：单据正在结转')).toBeVisible();
  // Pressing 提交 on a form without its entry repeats the reason for the failed load and saves
  // nothing.
  await button(page, '提交').click();
  await expect(page.locator('.van-toast')).toContainText('单据正在结转');
  await button(page, '重新加载').click();
  await expect(page.getByText('加载失败')).toBeHidden();

  // Entries aren't copied: an address that asks for a copy opens the entry itself.
  for (const asked of ['', '&copy=true']) {
    await page.goto(`${form}?type=1&id=fiCashier1${asked}`);
    await expect(page.getByText('加载失败：已审核，不能修改')).toBeVisible();
    // Both addresses differ only behind the `#`, which the browser would take as a move within the
    // same document. The blank page in between makes the second one load the app anew.
    await page.goto('about:blank');
  }
});

test('a refused save keeps what was typed; one without an answer is not called a failure, and the list tells', async ({
  page,
}) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await page.route('**/fiCashier/save', route => route.fulfill({ json: { code: 0, msg: '期间已结账' } }), { times: 1 });
  await button(page, '提交').click();
  await expect(page.getByText('保存失败!!!   期间已结账')).toBeVisible();
  await button(page, '确定').click();

  // From here on, each save that gets this far is carried out and its answer lost. A second
  // submission would therefore add a second card of -88.5, which the count at the end would show.
  await page.route('**/fiCashier/save', async route => {
    await route.fetch();
    await route.abort();
  });
  await button(page, '提交').click();
  await expect(page.getByText(/单据可能已经保存/)).toBeVisible();
  // The list tells, and the form is still there below it.
  await button(page, '打开列表').click();
  await expect(page.getByRole('listitem').first()).toContainText('-88.5');
  // An entry of another month would show, too.
  await expect(page.getByText('仅显示').filter({ visible: true })).toHaveCount(0);
  await button(page, '返回').click();
  await expect(page.getByLabel('支出金额(贷)')).toHaveValue('88.5');
  // Once more would be a second entry.
  await button(page, '提交').click();
  await expect(page.getByText('确定再提交一次吗？')).toBeVisible();
  await button(page, '取消').click();
  await button(page, '返回').click();
  // The warning about the lost answer stands before the usual question, as `orAsk` joins them when
  // `isUnknown` is set and the content has changed.
  await expect(page.getByText('单据可能已经保存。放弃已填写的内容吗？')).toBeVisible();
  await button(page, '确定').click();
  await expect(page.getByRole('listitem').first()).toContainText('-88.5');
  await expect(page.getByRole('listitem').filter({ hasText: '-88.5' })).toHaveCount(1);
});

test('the entry after one whose answer was lost is a new one: nothing is asked', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  await page.route('**/fiCashier/save', route => route.abort(), { times: 1 });
  await button(page, '提交').click();
  await button(page, '留在这里').click();
  await button(page, '重置').click();
  await button(page, '确定').click();
  await fillIn(page);
  // The reset has to end the doubt about the lost save too, or this click would stop at 确定再提交一次吗？
  // and never reach the view.
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '出纳记账 (银行存款)' })).toBeVisible();
});

test('who has left a form that is refused finds the way back to what he typed', async ({ page }) => {
  await signIn(page);
  await openNew(page);
  await fillIn(page);
  // The refusal waits for `refuse()`, which comes after the form was left, so it has to be told on
  // the list.
  const refuse = await holdBack(page, '**/fiCashier/save', route =>
    route.fulfill({ json: { code: 0, msg: '期间已结账' } }),
  );
  await button(page, '提交').click();
  await button(page, '返回').click();
  await expect(page.getByRole('listitem').first()).toBeVisible();
  refuse();
  await expect(page.getByRole('alert').filter({ hasText: '期间已结账' })).toBeVisible();
  await button(page, '回去处理').click();
  await expect(page.getByRole('dialog')).toContainText('期间已结账');
  await button(page, '确定').click();
  await expect(page.getByLabel('支出金额(贷)')).toHaveValue('88.5');
  await expect(page.getByRole('alert')).toBeHidden();
  await page.goBack();
  // A refused save settles nothing: what was typed still counts as unsaved after the way out and
  // back.
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
});

test('a customer is chosen on the picker; leaving it without a tap keeps the choice', async ({ page }) => {
  await signIn(page);
  await page.goto(`${form}?type=1`);
  await choose(page, '结算单位类型', '客户');
  await button(page, '确定').click();
  const unit = page.getByRole('combobox', { name: '结算单位' });
  const pick = button(page, '选择结算单位');
  await pick.click();
  const rows = page.getByRole('checkbox');
  await rows.nth(2).click();
  // The name is read while the picker is open, to be compared with the field once it has closed.
  const name = await rows.nth(2).getByRole('strong').innerText();
  await button(page, '确定').click();
  await expect(unit).toHaveValue(name);

  await pick.click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await button(page, '确定').click();
  await expect(unit).toHaveValue(name);

  await pick.click();
  // Tapping the ticked row takes its tick away, and confirming with none empties the field, unlike
  // confirming an untouched picker, which keeps the choice.
  await page.getByRole('checkbox', { checked: true }).click();
  await button(page, '确定').click();
  await expect(unit).toHaveValue('');
});

test('a statement is searched by name or number, and read to its end', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageC/report/customerStatement/customerStatement');
  const owed = page.getByText('欠款客户').locator('..');
  // Waits for a digit other than 0, so that the total has really loaded before the search that
  // brings it to nothing.
  await expect(owed).toContainText(/[1-9]/);
  await page.getByRole('searchbox').fill('没有这个客户');
  await page.keyboard.press('Enter');
  await expect(page.getByText('暂无数据')).toBeVisible();
  await expect(owed).toContainText('0');
  await page.getByRole('searchbox').fill('YS000150');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('listitem')).toHaveCount(1);
  await page.getByRole('searchbox').fill('');
  await expect(page.getByRole('listitem')).toHaveCount(20);
  await page.getByRole('listitem').last().scrollIntoViewIfNeeded();
  // The first 20 rows are one load; scrolling to the last of them must fetch more, whatever their
  // number.
  await expect(page.getByRole('listitem')).not.toHaveCount(20);
});

test('statements show while dictionaries hang, and name their codes as soon as these come', async ({ page }) => {
  const waiting = ['fi_cost_report_status', 'statement_status'].map(type => `**/getDictList*type=${type}*`);
  // One release function for each dictionary. Both hang from before the sign-in, so the pages have
  // to draw their rows without them.
  const letGo = await Promise.all(waiting.map(address => holdBack(page, address)));
  await signIn(page);
  const firstRow = page.getByRole('listitem').first();
  await page.goto('/#/subPackageC/report/customerStatement/customerStatement');
  // A dash stands where the name of the code will come.
  await expect(firstRow).toContainText(/对账状态：?-/);
  await page.goto('/#/subPackageC/report/supplierStatement/supplierStatement');
  await expect(firstRow).toContainText(/结款状态：?-/);
  letGo.forEach(come => come());
  await expect(firstRow).toContainText(/结款状态：?\S*结款/);
  await expect(firstRow).toContainText(/对账状态：?\S*对账/);
  await page.goBack();
  // The customer page was first drawn with dashes, so it must also take up names that arrived
  // while the supplier page lay above it.
  await expect(firstRow).toContainText(/对账状态：?\S*对账/);
});
