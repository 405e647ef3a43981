/*
 * Checks how the pages of the app lie on top of each other and how that fits the history of the
 * browser. Opened pages keep what lies below them, questions and pickers close with the back
 * button, and a form with unsaved work asks before it is left. The app notes its place in
 * history.state, where the tests read covers and depth. It restores its entries a moment after a
 * navigation, so tests poll isCovered before they take the next step through the history.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

/**
 * Level 1 keeps lower headings with the same words from matching.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, level: 1 });
/** Whether the page has its second entry, from which its user goes back to what lies below. */
const isCovered = (page: Page) => page.evaluate(() => history.state.covers);

test('a page below keeps its inputs, with the app and the browser going back', async ({ page }) => {
  await page.goto('/#/pages/login/login');
  const name = page.getByLabel('用户名', { exact: true });
  await name.fill('半个名字');
  await page.getByRole('button', { name: '《用户服务协议》' }).click();
  await expect(heading(page, '用户服务协议')).toBeVisible();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(name).toHaveValue('半个名字');

  // The entry that was left by 返回 is still ahead in the history, so the page opens from it again.
  await page.goForward();
  await expect(heading(page, '用户服务协议')).toBeVisible();
  await page.goBack();
  await expect(name).toHaveValue('半个名字');
});

test('a reload keeps the place, and the pages below open again on the way back', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await expect(heading(page, '常用设置')).toBeVisible();
  // A reload throws away what the app holds in memory, so the way back has to come from what the
  // browser kept.
  await page.reload();
  await expect(heading(page, '常用设置')).toBeVisible();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('a deep link leads back to home, and an unknown address says so', async ({ page }) => {
  await signIn(page);
  // A new page of the same context shares the login but has a history of its own, without an entry
  // for home. 返回 has to lead there all the same.
  const other = await page.context().newPage();
  await other.goto('/#/subPackageC/legalDocument/index');
  await other.getByRole('button', { name: '返回', exact: true }).click();
  await expect(other.getByText('今日概况')).toBeVisible();
  // The lone % is no valid escape, and decodeURIComponent throws on it. The address must still end
  // in the message about an unknown page.
  await other.goto('/#/no/such/page?x=50%');
  await expect(other.getByText('没有找到这个页面')).toBeVisible();
});

test('an address that is typed over a form with work in it opens on top; the work is still there on the way back', async ({
  page,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: '销售开单' }).click();
  // Kept to show later that neither the forward button nor the question changes the address.
  const form = page.url();
  await page.getByRole('button', { name: '更多信息' }).click();
  await page.getByLabel('备注').fill('周五前送到');
  // Only the part after the # changes, so the document stays and the form can live on below the
  // new page.
  await page.goto('/#/subPackageC/legalDocument/index');
  await expect(heading(page, '法律文件')).toBeVisible();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page.getByLabel('备注')).toHaveValue('周五前送到');

  await page.goto('/#/subPackageC/legalDocument/index');
  await expect(heading(page, '法律文件')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('备注')).toHaveValue('周五前送到');
  await expect.poll(() => isCovered(page)).toBe(1);
  // The legal page was ahead in the history before. Going forward now has to stay on the form,
  // which holds unsaved work.
  await page.goForward();
  await expect(page).toHaveURL(form);
  await expect(page.getByLabel('备注')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
  // While the question is open the address is still that of the form, so the user has not left it
  // yet.
  expect(page.url()).toBe(form);
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('a page that could not be fetched opens once the network is back, and the app goes on running', async ({
  page,
  context,
}) => {
  await signIn(page);
  // A mark on window does not outlive a reload, so finding it at the end proves that the app went
  // on in the same document.
  await page.evaluate(() => Object.assign(window, { isStillRunning: true }));
  // Goes offline before the page is first opened, as its file could otherwise already be there.
  await context.setOffline(true);
  await page.getByRole('button', { name: '快速收款' }).click();
  const again = page.getByRole('button', { name: '重新加载' });
  await again.click();
  // The first retry is still offline and has to end in the same offer, not in a dead page.
  await expect(again).toBeVisible();
  await context.setOffline(false);
  await again.click();
  await expect(page.getByRole('button', { name: '提交' })).toBeVisible();
  expect(await page.evaluate(() => 'isStillRunning' in window)).toBe(true);
});

test('a new version of the app asks before it takes the place of unsaved work', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierForm?type=1');
  await page.getByLabel('摘要').fill('写到一半');
  // Unlike a lost network, a 404 says that the server no longer has the file, which the app takes
  // for a new version.
  await page.route('**/assets/wmsStockJournalList*.js', route => route.fulfill({ status: 404 }));
  await page.goto('/#/subPackageC/report/wmsStockJournal/wmsStockJournalList');
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByRole('dialog')).toContainText('应用已更新');
  await page.getByRole('button', { name: '取消' }).click();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  // Whoever declines the new version keeps the running app, and with it the form below the page
  // that failed.
  await expect(page.getByLabel('摘要')).toHaveValue('写到一半');
});

test('who closes the tab over unsaved work is asked by the browser; who has agreed to load a new version is not', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierForm?type=1');
  const summary = page.getByLabel('摘要');
  await summary.fill('写到一半');
  const asked = page.waitForEvent('dialog');
  // With runBeforeUnload the call does not wait for the page to close, so the outcome is read from
  // the dialog.
  void page.close({ runBeforeUnload: true });
  expect((await asked).type()).toBe('beforeunload');
  // Dismissing a beforeunload dialog means staying, so the page and its input can be used further.
  await (await asked).dismiss();
  await expect(summary).toHaveValue('写到一半');

  await page.route('**/assets/wmsStockJournalList*.js', route => route.fulfill({ status: 404 }));
  await page.goto('/#/subPackageC/report/wmsStockJournal/wmsStockJournalList');
  await page.getByRole('button', { name: '重新加载' }).click();
  let isAskedAgain = false;
  // Accepting an unexpected dialog lets the reload finish, so the test fails at the flag and not
  // by running out of time.
  page.on('dialog', dialog => {
    isAskedAgain = true;
    void dialog.accept();
  });
  // Waits from before the click, since the load event could otherwise have passed already.
  const reloaded = page.waitForEvent('load');
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await reloaded;
  expect(isAskedAgain).toBe(false);
});

test('an address that is entered again over its own page opens nothing: one 返回 leaves it', async ({ page }) => {
  await signIn(page);
  const form = '/#/subPackageC/fiCashier/fiCashierForm?type=1';
  // The second round enters the address of the page that is already shown, still without work in
  // it; the same follows below with work.
  for (let i = 0; i < 2; i++) await page.goto(form);
  await page.getByLabel('摘要').fill('写到一半');
  await page.goto(form);
  // The form has its own entries again; no user is back any sooner.
  await expect.poll(() => page.evaluate(() => history.state?.covers)).toBe(1);
  // One step back already has to ask. If the repeated address had opened the form again, this step
  // would only uncover the one below.
  await page.goBack();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('the legal texts open from outside the app', async ({ page }) => {
  // Starts without a login and from a path of its own, not from an address after the # of the app.
  await page.goto('/static/htmls/androidPrivacy.html?type=2');
  await expect(heading(page, '隐私政策')).toBeVisible();
});

test('tabs keep their state and leave nothing to go back to', async ({ page }) => {
  await signIn(page);
  const tabs = page.getByRole('navigation', { name: '主导航' });
  await page.getByLabel('搜索功能').fill('报');
  // The first tap beside what was found closes that, and does nothing else.
  await page.locator('.beside').click({ position: { x: 5, y: 5 } });
  await tabs.getByRole('button', { name: '统计' }).click();
  await expect(heading(page, '统计')).toBeVisible();
  await tabs.getByRole('button', { name: '首页' }).click();
  await expect(page.getByLabel('搜索功能')).toHaveValue('报');
  // Depth 0 after two changes of tab means that neither has put a page on top of the first.
  expect(await page.evaluate(() => history.state.depth)).toBe(0);
});

test('a question keeps the focus; the back button closes it, not the page that asks', async ({ page }) => {
  await signIn(page);
  const tab = page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '我的' });
  await tab.click();
  await page.getByRole('button', { name: '退出登录' }).click();
  const question = page.getByRole('dialog', { name: '确定退出登录吗？' });
  await expect(question).toHaveAttribute('aria-modal', 'true');
  // Puts the focus on a button outside the open question, which has to draw it back to itself.
  await tab.focus();
  await expect(question).toBeFocused();
  await page.goBack();
  await expect(question).toBeHidden();
  await expect(heading(page, '我的')).toBeVisible();
  // Asks once more after the back button, to show that the closed question can be opened and
  // answered as usual.
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确定', exact: true }).click();
  await expect(heading(page, '登录')).toBeVisible();
});

test('what opens at the first of two quick taps stays open', async ({ page }) => {
  await signIn(page);
  await page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '商品' }).click();
  // The second tap lands when the menu may already be open, and must not be taken for a tap that
  // closes it.
  await page.getByRole('button', { name: '库内作业' }).dblclick();
  await page.getByRole('menuitem', { name: '盘点单' }).click();
  await expect(heading(page, '盘点单')).toBeVisible();
  await page.goBack();
  // The same for the sharing menu, which is opened from within the list.
  await page.getByRole('button', { name: '分享' }).first().dblclick();
  await page.getByRole('button', { name: '批量产品报价' }).click();
  await expect(heading(page, '报价单')).toBeVisible();
});

test('after a reload with a question open, one tap goes back', async ({ page }) => {
  await signIn(page);
  await page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '我的' }).click();
  await page.getByRole('button', { name: '系统设置' }).click();
  await page.getByRole('button', { name: '清除缓存' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  // The question is gone after the reload. The step that the back button would have used to close
  // it must not cost the user an additional tap.
  await page.reload();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(heading(page, '我的')).toBeVisible();
});

test('served from a sub-folder, the app finds its pictures, its pages and the ERP', async ({ page, baseURL }) => {
  const missing: string[] = [];
  // Sees each request below the base address, so a path that forgets the sub-folder is noticed.
  await page.route(`${baseURL}/**`, async route => {
    const path = route.request().url().slice(baseURL!.length);
    const isFound = /^\/(ERP|phone\/app)\//.test(path);
    if (!isFound) missing.push(path);
    // The server has its files at the root, so /phone/app/assets/x is fetched as /assets/x, while
    // paths of the ERP stay as they are. Whatever asks outside both is sent to an address that is
    // not its own, and so fails visibly too.
    await route.continue({ url: baseURL + (isFound ? path.replace('/phone/app', '') : '/missing') });
  });
  await signIn(page, '/phone/app/');
  await page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '我的' }).click();
  await expect(page.getByText('系统设置')).toBeVisible();
  // Pictures may still be loading when the text is visible, and a wrong path among them would come
  // too late for the comparison.
  await page.waitForLoadState('networkidle');
  expect(missing).toEqual([]);
});

/** Once an app adds to the history before its user touches it, browsers leave all of it at the next step back. */
const noteAdded = () => void (history.pushState = () => Object.assign(window, { hasAdded: true }));
/**
 * noteAdded puts a function in place of pushState that adds nothing and only sets this mark on
 * window.
 */
const hasAdded = (page: Page) => page.evaluate(() => 'hasAdded' in window);

test('going back, and back again, closes a picker and the question about a form, and no more', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageD/pick/pickForm');
  const name = page.getByLabel('自提人姓名');
  await name.fill('林先生');
  await page.getByRole('button', { name: '添加商品' }).click();
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  // From here on the app has to manage with the entries that it already has, because the test goes
  // back several times without touching the page.
  await page.evaluate(noteAdded);
  const question = page.getByText('放弃已填写的内容吗？');
  // The first step back closes the picker, the second brings up the question, and the third closes
  // the question again, with the form still open.
  await page.goBack();
  await expect.poll(() => isCovered(page)).toBe(1);
  await page.goBack();
  await expect(question).toBeVisible();
  await expect.poll(() => isCovered(page)).toBe(1);
  await page.goBack();
  await expect(question).toBeHidden();
  expect(await hasAdded(page)).toBe(false);
  await expect(name).toHaveValue('林先生');
});

test('whoever the back button brings past a form with work in it is led to the form', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageD/pick/pickForm');
  const name = page.getByLabel('自提人姓名');
  await name.fill('林先生');
  await page.getByRole('button', { name: '添加商品' }).click();
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  // Jumps over two entries at once, as a long press on the back button allows, and so passes both
  // the picker and the form.
  await page.evaluate(() => history.go(-2));
  await expect(name).toHaveValue('林先生');
  await expect.poll(() => isCovered(page)).toBe(1);
  // An ordinary step back has to work after the detour, and gets the question about the work in
  // the form.
  await page.goBack();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
});

test('the forward button leads from a form with work in it nowhere', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageD/pick/pickForm');
  const name = page.getByLabel('自提人姓名');
  await name.fill('林先生');
  await page.getByRole('button', { name: '添加商品' }).click();
  const goods = page.getByRole('checkbox').first();
  await goods.waitFor();
  await page.getByRole('button', { name: '筛选' }).click();
  // Filter, goods and form lie on top of each other. The first step back uncovers the goods, the
  // second the form.
  for (const shown of [goods, name]) {
    await expect.poll(() => isCovered(page)).toBe(1);
    await page.goBack();
    await expect(shown).toBeVisible();
  }
  await expect.poll(() => isCovered(page)).toBe(1);
  const form = page.url();
  // The pages just closed would be ahead in the history, but the form with work in it must stay
  // where it is.
  await page.goForward();
  await expect(page).toHaveURL(form);
  await expect(name).toBeVisible();
  // The attempt to go forward must not have used up the entry that lets the next step back ask.
  await page.goBack();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
});

test('who goes back right after a reload is asked about what it has brought back', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await page.getByRole('checkbox').first().check();
  // The reload replaces window, so a change made by evaluate would be lost. An init script is in
  // place before the app starts and also notes what the app adds while starting.
  await page.addInitScript(noteAdded);
  await page.reload();
  // The tick has come back after the reload, so there is again something to lose.
  await expect(page.getByRole('checkbox', { checked: true })).toBeVisible();
  await expect.poll(() => isCovered(page)).toBe(1);
  // The page has not been touched since the reload, so the question has to come from entries that
  // were there before.
  await page.goBack();
  await expect(page.getByText('放弃已勾选的内容吗？')).toBeVisible();
  expect(await hasAdded(page)).toBe(false);
});
