/*
 * Checks signing in and what happens to pages, forms and storage when a login is missing, ends or
 * changes hands. Tests end a login by removing `token` from localStorage, or have the server's
 * answer replaced by a 401. signInAgain then fills the login page that the app opens, for the same
 * user or for another. The same user is to find his work as it was, while another starts on home
 * with nothing left over. Other tests cover the login page itself: remembered passwords, a cut
 * network, keys and double taps.
 */
import { expect, holdBack, signIn, test } from './support/app';
import { signInAgain } from './support/phone';

test('a user signs in, is remembered, and finds the shortcuts and the figures of today', async ({ page }) => {
  await page.goto('/');
  // The notice may be over by the time that a slow page has loaded.
  await expect(page.getByText('身份认证过期，请重新登录！')).toBeAttached();
  const submit = page.getByRole('button', { name: '登录', exact: true });
  // With both fields empty there is nothing to send.
  await expect(submit).toBeDisabled();

  // The space behind the name is meant: the login further down succeeds with it, so the app has to
  // cope with it.
  await page.getByLabel('用户名', { exact: true }).fill('demo ');
  await page.getByLabel('密码', { exact: true }).fill('wrong');
  // Enter sends the form as the button does, and the missing tick is reported before the password
  // is judged.
  await page.keyboard.press('Enter');
  await expect(page.getByText('请阅读并勾选用户服务协议')).toBeVisible();
  await page.getByLabel('已阅读并同意').check();
  await submit.click();
  await expect(page.locator('.van-toast')).toContainText('密码');

  await page.getByLabel('用户名', { exact: true }).fill('demo ');
  await page.getByLabel('密码', { exact: true }).fill('demo');
  await submit.click();
  await expect(page.getByRole('button', { name: '报价单' })).toBeVisible();
  // The first digit is 1 to 9, so 共0笔 does not pass and real figures must have come.
  await expect(page.getByText(/共[1-9]\d*笔/)).toBeVisible();

  await page.goto('/#/pages/login/login');
  await expect(page.getByLabel('密码', { exact: true })).toHaveValue('demo');
  // Name and password are both `demo`, so one look at the joined values shows that neither is
  // stored as plain text.
  const kept = await page.evaluate(() => localStorage.cachedPassword + localStorage.cachedUsername);
  expect(kept).not.toContain('demo');
});

test('with the network cut a login says so, keeps what was typed and works later', async ({ page, context }) => {
  await page.goto('/#/pages/login/login');
  await page.getByLabel('用户名', { exact: true }).fill('demo');
  await page.getByLabel('密码', { exact: true }).fill('demo');
  await page.getByLabel('已阅读并同意').check();
  // The page is loaded before the network goes, so only the login itself fails.
  await context.setOffline(true);
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.getByText(/^连接不上ERP服务器 .+，请检查网络$/)).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByLabel('用户名', { exact: true })).toHaveValue('demo');
  // Nothing is typed or ticked again: the form must still be ready to send.
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('who goes back without signing in is asked again', async ({ page }) => {
  await page.goto('/');
  const username = page.getByLabel('用户名', { exact: true });
  await expect(username).toBeVisible();
  await page.goBack();
  // The field was visible before the step back, so it has to be seen to go first. Otherwise the
  // next check would pass on the old page.
  await expect(username).toBeHidden();
  await expect(username).toBeVisible();
});

test('a login page that could not be fetched does not silence the app', async ({ page }) => {
  // Set before the app starts, so that the first fetch of the login page's code already fails.
  await page.route('**/assets/loginField*.js', route => route.abort());
  await page.goto('/');
  const again = page.getByRole('button', { name: '重新加载' });
  await expect(again).toBeVisible();
  await page.goBack();
  await expect(again).toBeHidden();
  await expect(again).toBeVisible();
  // From here on the file can be fetched, and 重新加载 must ask for it again instead of keeping the
  // failure.
  await page.unroute('**/assets/loginField*.js');
  await again.click();
  await expect(page.getByLabel('用户名', { exact: true })).toBeVisible();
});

test('whose login ends comes back to the form as it was; another user starts on home', async ({ page }) => {
  const summary = page.getByLabel('摘要');
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierForm?type=1');
  // Its kinds of entries have come.
  await summary.click();
  await summary.fill('写到一半');
  // The page stays open and only the token goes, so the app notices at its next call, the one that
  // opens the accounts.
  await page.evaluate(() => localStorage.removeItem('token'));
  await page.getByRole('button', { name: '结算账户' }).click();
  await signInAgain(page);
  // The picker that was asked for before the login goes on after it, without another tap on 结算账户.
  await page.getByRole('checkbox').first().click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(summary).toHaveValue('写到一半');

  await page.evaluate(() => localStorage.removeItem('token'));
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  await signInAgain(page, 'wangfang');
  // Another user gets home and not the list whose address was just opened.
  await expect(page.getByText('今日概况')).toBeVisible();
  // toHaveCount counts hidden elements too, so the first user's form must be gone and not just
  // covered.
  await expect(summary).toHaveCount(0);
});

test('a link that is opened over the login page asks for the login, and goes on after it', async ({ page }) => {
  await page.goto('/#/pages/login/login');
  await page.goto('/#/subPackage/salesManagement/omOrder/omOrderList/omOrderView?id=omOrder1');
  // The page opens first and the login follows, as it is asked for over the page.
  await expect(page.getByRole('heading', { name: '销货单详情' })).toBeVisible();
  await signInAgain(page);
  await expect(page.getByText('XH000001')).toBeVisible();
  // Back leads to home: the login page must not be left in the history between them.
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('what a user has begun is still there after a reload and a new login, but not for anybody else', async ({
  page,
}) => {
  // A locator is looked up at each use, so this one counts the ticked boxes of whatever page is
  // open then.
  const chosen = page.getByRole('checkbox', { checked: true });
  await signIn(page);
  await page.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await page.getByRole('checkbox').first().check();
  /** A day later. */
  const expire = () =>
    page.evaluate(() =>
      Object.keys(localStorage)
        .filter(key => key === 'token' || key.startsWith('/app'))
        .forEach(key => localStorage.removeItem(key)),
    );
  await expire();
  // The reload clears the memory of the app, so the tick can only come back from storage.
  await page.reload();
  await signInAgain(page);
  await expect(chosen).toHaveCount(1);

  // sessionStorage outlives a reload within its tab. It holds the chosen goods for the same user
  // and must have lost them once another has signed in.
  const kept = () => page.evaluate(() => sessionStorage.carProData as string | undefined);
  expect(await kept()).toContain('wmsProduct');
  await expire();
  await page.reload();
  await signInAgain(page, 'wangfang');
  await expect(page.getByText('今日概况')).toBeVisible();
  expect(await kept()).toBeUndefined();
});

test('who signs out in one tab does so in all: the next user finds nothing of his there', async ({ page, context }) => {
  await signIn(page);
  // Two tabs of one context share localStorage, but each has its own sessionStorage, so the other
  // tab has to clear its own.
  const other = await context.newPage();
  await other.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await other.getByRole('checkbox').first().check();
  await page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '我的' }).click();
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确定', exact: true }).click();
  // Nothing is done in the other tab; it has to learn of the sign-out by itself.
  await expect(other.getByRole('region', { name: '登录' })).toBeVisible();
  await expect(other.getByRole('checkbox', { checked: true, name: '已阅读并同意' })).toHaveCount(0);
  // Storage holds strings, so the empty list is compared as its JSON text.
  expect(await other.evaluate(() => sessionStorage.ownKeys)).toBe('[]');
});

test('a picker that opened when the login had ended has its kinds after all', async ({ page }) => {
  await signIn(page);
  for (const picker of ['subPackageB/wmsWarehouse/warehouseSelectList', 'subPackage/crmQuote/index/crmQuoteForm']) {
    await page.evaluate(() => localStorage.removeItem('token'));
    await page.goto(`/#/${picker}`);
    await signInAgain(page);
    // A second tab is asked for, so a picker that shows just one is not enough.
    await expect(page.getByRole('tab').filter({ visible: true }).nth(1)).toBeVisible();
  }
});

test('what is typed for a login is nobody’s code, before the login is there and over a form that is on its way', async ({
  page,
}) => {
  const password = 'geheim-2026';
  // Types into whatever has the focus. getByText does not look at what a text field holds, so the
  // check fails only if the password appears as text on the page, visible or not.
  const typeIt = async () => {
    await page.keyboard.type(password);
    await page.keyboard.press('Enter');
    await expect(page.getByText(password)).toHaveCount(0);
  };
  await signIn(page);
  // The code of the form is held back and not let go in this test, so the form is still on its way
  // when the login opens over it.
  await holdBack(page, '**/commonOutstockRealForm*.js');
  await page.goto('/#/subPackageB/outstockReal/commonOutstockReal/commonOutstockRealForm');
  await expect(page.getByText('正在加载...')).toBeVisible();
  await page.goto('/#/pages/login/login');
  await typeIt();
  // The same keys once more, now with the focus in the password field, where they belong.
  await page.getByLabel('密码', { exact: true }).focus();
  await typeIt();

  const letGo = await holdBack(page, '**/login-*.js');
  // The reload makes the app fetch the login page's code again, which is now held back. What is
  // typed next meets no field at all.
  await page.reload();
  await expect(page.getByText('正在加载...')).toBeVisible();
  await typeIt();
  letGo();
  await expect(page.getByLabel('密码', { exact: true })).toBeVisible();
  await typeIt();
});

test('a quote or goods that open when the login has ended are there after the next one', async ({ page }) => {
  await signIn(page);
  for (const view of [
    'subPackage/crmQuoteList/crmQuoteViewDetail/crmQuoteViewDetail?id=crmQuote1',
    'subPackageB/wmsProduct/wmsProductView?id=wmsProduct1&type=0',
    'subPackageB/wmsMaterial/wmsMaterialView?id=wmsMaterial1&type=2',
  ]) {
    await page.evaluate(() => localStorage.removeItem('token'));
    await page.goto(`/#/${view}`);
    await signInAgain(page);
    // The pattern takes 审, 审核, 反审 and 反审核, so it fits whether or not the record is approved.
    // Exactly one such button must be visible.
    await expect(page.getByRole('button', { name: /^反?审核?$/ }).filter({ visible: true })).toHaveCount(1);
  }
});

test('a customer reads what he was sent, and no page asks him for a login', async ({ page }) => {
  // Installed before the first page opens, so that the timers of the app run on this clock.
  await page.clock.install();
  for (const [link, text] of [
    ['crmQuoteView/productQuotation/productQuotation?id=crmQuote1', /起订$/],
    ['wmsProduct/wmsProductView?id=wmsProduct1&type=0', /起订$/],
    ['crmQuoteView/crmQuoteView', /链接不完整/],
  ] as const) {
    await page.goto(`/#/subPackage/${link}`);
    await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
    // A call that waits for a login opens its page after a moment.
    await page.clock.runFor(5000);
    // There was no sign-in, so a login page opened within those five seconds would have changed
    // the hash. The third link has no id and must explain itself without asking for a login
    // either.
    expect(await page.evaluate(() => location.hash)).toBe(`#/subPackage/${link}`);
  }
});

test('下一步 on the keyboard leads from the user name to the password', async ({ page }) => {
  await page.goto('/#/pages/login/login');
  const username = page.getByLabel('用户名', { exact: true });
  await username.fill('demo');
  await username.press('Enter');
  await expect(page.getByLabel('密码', { exact: true })).toBeFocused();
});

test('the eye shows a password that was typed, and never a remembered one', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/pages/login/login');
  const password = page.getByLabel('密码', { exact: true });
  const eye = page.getByRole('button', { name: '显示密码' });
  await expect(password).toHaveValue('demo');
  // The caret goes behind the remembered password, so the next key makes `demo1`, which still
  // holds it.
  await password.press('End');
  await password.pressSequentially('1');
  await eye.click();
  // The eye empties the field rather than show a text with the remembered part in it.
  await expect(password).toHaveValue('');
  await page.getByRole('button', { name: '隐藏密码' }).click();
  // fill replaces the whole content, so nothing remembered is left and the eye may show it.
  await password.fill('typed');
  await eye.click();
  await expect(password).toHaveAttribute('type', 'text');
  await expect(password).toHaveValue('typed');
});

test('an audit whose login the server no longer knows is done once its user has signed in again', async ({ page }) => {
  const [audit, confirm] = ['审核', '确定'].map(name => page.getByRole('button', { name, exact: true }));
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  await page.getByRole('tab', { name: '未审核' }).click();
  await page.getByRole('listitem').getByRole('button').filter({ visible: true }).first().click();
  // Just one call is answered with 401. The next one reaches the server, after the new login.
  await page.route('**/ajaxAudit', route => route.fulfill({ status: 401 }), { times: 1 });
  await audit!.click();
  await confirm!.click();
  await signInAgain(page);
  // Neither 审核 nor 确定 is tapped again: the app has to repeat the refused call itself.
  await expect(page.getByRole('dialog')).toContainText('成功');
});

test('one tap too many sends one login', async ({ page }) => {
  let logins = 0;
  // Counting starts before the page opens, and only addresses that end in /opp/login raise the
  // number.
  page.on('request', request => request.url().endsWith('/opp/login') && logins++);
  await page.goto('/#/pages/login/login');
  await page.getByLabel('用户名', { exact: true }).fill('demo');
  await page.getByLabel('密码', { exact: true }).fill('demo');
  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '登录', exact: true }).dblclick();
  await expect(page.getByText('今日概况')).toBeVisible();
  // Read when home is there, so the login has been answered and the second tap has had its chance
  // to send another.
  expect(logins).toBe(1);
});

test('the search box finds a function by name and opens it', async ({ page }) => {
  await signIn(page);
  await page.getByLabel('搜索功能').fill('流水');
  // Part of the name is enough to find it. The button is sought inside the search area, as the
  // same name may stand elsewhere on home.
  await page.getByRole('search').getByRole('button', { name: '出入库流水' }).click();
  await expect(page.getByRole('heading', { name: '出入库流水' })).toBeVisible();
});
