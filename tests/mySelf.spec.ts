/*
 * Drives the user's own tab, the home tab and the statistics tab in a browser, and checks what the
 * app keeps in localStorage, how it confirms a scanned web login, and which figures it shows. The
 * tests sign in first and then find their controls by role, label or text. Where a reply has to be
 * special, page.route answers instead of the server, and the route has to be set before the step
 * that sends the request. Counters and variables of a test are shared with its route and event
 * handlers, which read or change them at each request.
 */
import type { Page } from '@playwright/test';
import { dictionaries } from '../src/records/dictionaries';
import { expect, holdBack, signIn, test } from './support/app';
import { showCode, useCodeCamera } from './support/camera';

/**
 * Object.keys gives the storage keys in an order that the browser chooses, so they are sorted
 * before a test compares them with a fixed list.
 */
const storedKeys = (page: Page) => page.evaluate(() => Object.keys(localStorage).sort());
const openTab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name }).click();

/**
 * Has to start where the edit button is shown, which is why the callers run it right after signIn
 * and before they open another tab.
 */
async function removeShortcut(page: Page, name: string) {
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await page.getByRole('button', { name: `移除${name}` }).click();
  await page.getByRole('button', { name: '完成' }).click();
}

/**
 * Returns only once the login heading is visible, so a caller can read the storage or use the
 * login form straight away.
 */
async function logOut(page: Page) {
  await openTab(page, '我的');
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('heading', { name: '登录', level: 1 })).toBeVisible();
}

test('the card shows the user; after logging out only the remembered login and the shortcuts are left', async ({
  page,
}) => {
  await signIn(page);
  await removeShortcut(page, '报价单');
  await openTab(page, '我的');
  await expect(page.getByText('账号：demo')).toBeVisible();
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click();
  await expect(page.getByText('账号：demo')).toBeVisible();

  // A key that the app knows nothing of has to survive the logout, which a plain
  // localStorage.clear() would not allow.
  await page.evaluate(() => localStorage.setItem('aNeighbour', 'of the same address'));
  await logOut(page);
  // In sorted order, as storedKeys returns it. The comparison is exact, so a single key too many
  // fails it, for example the token that a signed-in user has.
  const kept = [
    'aNeighbour',
    'allKeys',
    'cachedPassword',
    'cachedRememberPas',
    'cachedUsername',
    'commonUseData',
    'ownKeys',
  ];
  expect(await storedKeys(page)).toEqual(kept);
  // With includeHidden a tab page that is merely hidden would still be counted, so zero means that
  // both have left the document.
  await expect(page.getByRole('region', { name: /^(首页|我的)$/, includeHidden: true })).toHaveCount(0);
  // The card of nobody leads to the login, too.
  await page.goto('/#/pages/tabbar/mySelf/mySelf');
  await expect(page.getByRole('heading', { name: '登录', level: 1 })).toBeVisible();
  await expect(page.getByLabel('用户名', { exact: true })).toHaveValue('demo');
  // Only the consent is given again. The name is already filled in, and the login succeeds without
  // a password being typed.
  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.getByRole('button', { name: '出库单' })).toBeVisible();
  // A count of zero would also hold on a page that is still loading, so the line before waits for
  // a shortcut that was not removed.
  await expect(page.getByRole('button', { name: '报价单' })).toHaveCount(0);
});

test('clearing the cache brings the first shortcuts back and keeps the login and the dictionaries', async ({
  page,
}) => {
  await signIn(page);
  await removeShortcut(page, '报价单');
  await openTab(page, '我的');
  await page.getByRole('button', { name: '系统设置' }).click();
  await page.getByRole('button', { name: '清除缓存' }).click();
  await expect(page.getByText('是否确定清除缓存？')).toBeVisible();
  // What is still on its way would be kept after it.
  const names = dictionaries.map(mark => mark.replace('+', ''));
  // Waits until each dictionary is stored, because one that arrives after the clearing would prove
  // nothing about what the clearing keeps. Other keys may lie between them.
  await expect.poll(() => storedKeys(page)).toEqual(expect.arrayContaining(names));
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('缓存已清除')).toBeVisible();
  const keys = await storedKeys(page);
  // Comparing the filtered keys with an empty list, not their number with zero, makes a failure
  // name the keys that were left.
  expect(keys.filter(key => key.includes('/app') || key === 'commonUseData')).toEqual([]);
  expect(keys).toEqual(expect.arrayContaining(['token', 'settlement_mode']));
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await openTab(page, '首页');
  await expect(page.getByRole('button', { name: '报价单' })).toBeVisible();
});

/** Scans the code that a web login shows. */
async function scanWebLogin(page: Page, key: string) {
  await page.getByRole('button', { name: '扫一扫' }).click();
  await showCode(page, 'QRCode', `https://erp.example/login?k=${key}`);
  await expect(page.getByText('另一台电脑将以陈志强的身份登录')).toBeVisible();
}

test('a scanned web login is confirmed once; a refusal shows its reason', async ({ page }) => {
  await useCodeCamera(page);
  await signIn(page);
  let calls = 0;
  // Counts requests, not replies, so a second confirmation would show even if the server refused
  // it.
  page.on('request', request => request.url().includes('confirmLogin') && calls++);
  await scanWebLogin(page, 'web1');
  // The second click comes before the user could see a result. It must not send the confirmation
  // again.
  await page.getByRole('button', { name: '确定' }).dblclick();
  await expect(page.getByText('扫码成功')).toBeVisible();
  expect(calls).toBe(1);
  await page.getByRole('button', { name: '我知道了' }).click();

  // Set only now, so the first scan was answered by the server and just the second one gets code 0
  // with a reason in msg.
  await page.route('**/confirmLogin', route => route.fulfill({ json: { code: 0, msg: '二维码已失效' } }));
  await scanWebLogin(page, 'web2');
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('扫码失败')).toBeVisible();
  await expect(page.getByText('二维码已失效')).toBeVisible();
  // After a refusal there is nothing left to confirm, so the button has to be gone.
  await expect(page.getByRole('button', { name: '确定' })).toHaveCount(0);
});

test('a logout while the server still works on a confirmation leaves the user on the login page', async ({ page }) => {
  await useCodeCamera(page);
  await signIn(page);
  // The reply waits until answer() is called, which puts the logout between the request and its
  // reply.
  const answer = await holdBack(page, '**/confirmLogin');
  await scanWebLogin(page, 'web1');
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('授权中...')).toBeVisible();
  await page.goBack();
  await logOut(page);
  // The wait begins before the reply is released, otherwise a quick reply could pass unnoticed.
  const answered = page.waitForResponse('**/confirmLogin');
  answer();
  await answered;
  // Logging in by hand still works after the late reply, so that reply has neither moved the user
  // on nor blocked the form.
  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('the figures of today are read again when the app comes back to the front; unknown ones are no zeros', async ({
  page,
}) => {
  const figures = '**/findOrderOrReturnAmtReport*';
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await page.route(figures, route => route.abort());
  // The request goes out during signIn, so the wait for its failure has to begin before that.
  const lost = page.waitForEvent('requestfailed', request => request.url().includes('findOrderOrReturnAmtReport'));
  await signIn(page);
  await lost;
  // The pattern also matches 共0笔, so a lost reply that is shown as zero fails here.
  await expect(page.getByText(/共\d+笔/)).toBeHidden();
  await page.unroute(figures);
  await comeBack();
  await expect(page.getByText(/共[1-9]\d*笔/)).toBeVisible();
  // A count unlike the one before shows that the figure was really read again.
  await page.route(figures, route => route.fulfill({ json: { code: 1, contractNum: 4321 } }));
  await comeBack();
  await expect(page.getByText('共4321笔')).toBeVisible();
});

test('today’s sales, purchases and balance are told; what the server doesn’t tell is marked as unknown', async ({
  page,
}) => {
  await signIn(page);
  await page.route('**/findOrderOrReturnDetailReport', route =>
    route.fulfill({ json: { code: 1, orderNum: 7, totalAmt: '12.5' } }),
  );
  // More lines than it sends.
  let count = 3;
  // The handler reads count at each request, so the later assignment changes the next reply. With
  // 3 announced and 2 lines sent, the sum would be incomplete, and the amount is shown as ￥--.
  await page.route('**/getDataForWmsPurchaseDetailReport', route =>
    route.fulfill({ json: { code: 1, count, list: [{ amount: '100.1' }, { amount: -0.05 }] } }),
  );
  await page.route('**/borrowAndLoanAmtCount', route =>
    route.fulfill({ json: { code: 1, LoanAmount: '20.50', borrowAmount: '30' } }),
  );
  await openTab(page, '统计');
  await expect(page.getByRole('button', { name: '销售报表' })).toContainText('今日销售7笔￥12.50');
  await expect(page.getByRole('button', { name: '采购报表' })).toContainText('今日采购3笔￥--');
  await page.getByRole('button', { name: '显示今日结余' }).click();
  // 20.50 less 30 gives -9.50, although both amounts come as texts.
  await expect(page.getByText('￥-9.50', { exact: true })).toBeVisible();
  count = 2;
  // Leaving the tab and coming back makes it ask again. Now 2 lines are announced and 2 are sent,
  // so the sum is shown: 100.1 and -0.05 make 100.05.
  await openTab(page, '首页');
  await openTab(page, '统计');
  await expect(page.getByRole('button', { name: '采购报表' })).toContainText('今日采购2笔￥100.05');
});
