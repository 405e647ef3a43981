/*
 * Checks the report pages in two directions: which fields they send to the server when something
 * is tapped, and which figures they show for a given reply. The first goes through asked, which
 * performs an action and returns the form fields of the request it sets off. For the second,
 * routes answer with small invented data whose sums are easy to follow, or fail on purpose. Where
 * two choices overtake each other, the older answer is held in an array and delivered after the
 * newer one. Every test starts signed in, and its routes are set up after that.
 */
import type { Page, Request } from '@playwright/test';
import { expect, hearLate, placeToTap, signIn, test } from './support/app';

const open = (page: Page, path: string) => page.goto(`/#/subPackageC/report/${path}`);
/**
 * Exact, because a column such as 品号 and its sorted form 品号 升序 are both names of buttons.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The values are all text, and of a field that is sent twice only the last one remains.
 */
const fieldsOf = (request: Request) => Object.fromEntries(new URLSearchParams(request.postData()!));

/** What the page asks for when something is done on it. */
async function asked(page: Page, path: string, act: () => Promise<unknown>) {
  // The waiting starts before the action. The other way round, a quick request could be gone
  // before anyone listened for it.
  const [request] = await Promise.all([page.waitForRequest(`**${path}`), act()]);
  return fieldsOf(request);
}

test.beforeEach(({ page }) => signIn(page));

test('a sales report keeps its order when it is filtered, and forgets both when it is closed', async ({ page }) => {
  const call = '/findOrderOrReturnDetailReport';
  await open(page, 'saleReport/saleReport');
  // The first loading has to be over; otherwise its request could be taken for the one that the
  // tap on 品号 sets off.
  await expect(page.getByText('没有更多数据了').or(page.getByText('暂无数据'))).toBeVisible();
  expect(await asked(page, call, () => button(page, '品号').click())).toMatchObject({ orderList: 'productNo=asc' });

  await button(page, '更多排序').click();
  await expect(button(page, '品号 升序')).toBeVisible();
  // The first tap adds the column in ascending order, and the second, on its new name, turns it
  // round. It ranks behind productNo, which was chosen earlier.
  await button(page, '总金额').click();
  await button(page, '总金额 升序').click();
  const orderList = 'productNo=asc,amount=desc';
  expect(await asked(page, call, () => button(page, '排序').click())).toMatchObject({ orderList });
  // With the same order again, the rows come anew.
  await button(page, '更多排序').click();
  await expect(button(page, '总金额 降序')).toBeVisible();
  expect(await asked(page, call, () => button(page, '排序').click())).toMatchObject({ orderList });

  await button(page, '筛选').click();
  await page.getByLabel('销退货单号').fill('XH0001');
  const query = await asked(page, call, () => button(page, '查询').click());
  // Compared as text, so the order of the keys counts too, and so does the empty customer that
  // goes along.
  expect(query).toMatchObject({ orderList, queryStr: '{"orderAndReturnNo":"XH0001","customer":""}' });
  await button(page, '筛选').click();
  await expect(page.getByLabel('销退货单号')).toHaveValue('XH0001');

  // Two steps back: the first closes the filter, the second leaves the report.
  await page.goBack();
  await page.goBack();
  const again = await asked(page, call, () => open(page, 'saleReport/saleReport'));
  expect(again).toMatchObject({ orderList: '', queryStr: '{"orderAndReturnNo":"","customer":""}' });
});

test('a movement of stock whose kind nobody has told is not said to be of an order', async ({ page }) => {
  // Only '0' may be shown as 订单库存. A plain conversion to a number would make 0 of the empty text
  // and of null as well, and the count would be 3 instead of 1.
  const kinds = ['0', '', null];
  const data = kinds.map((isCommon, i) => ({ id: `${i}`, incNum: 1, wmsStock: { isCommon } }));
  const json = { code: 1, count: data.length, data };
  await page.route('**/getWmsStockJournalDetailReport', route => route.fulfill({ json }));
  await open(page, 'wmsStockJournal/wmsStockJournalList');
  await expect(page.getByRole('listitem')).toHaveCount(data.length);
  await expect(page.getByText('订单库存')).toHaveCount(1);
});

test('purchases: the figures say which lines they cover, and a failure leaves none of them', async ({ page }) => {
  const call = '/getDataForWmsPurchaseDetailReport';
  const line = { type: '0', product: { no: 'CP1', name: '小熊' }, num: 2, amount: '0.1' };
  let isLost = false;
  await page.route(`**${call}`, (route, request) => {
    const { pageNo, beginDealDate } = fieldsOf(request);
    // Pages 1 and 2 have 20 lines and page 3 has the remaining 5, which makes the 45 of count. At
    // 0.1 each, the first page adds up to 2.00 and all of them to 4.50.
    const list = Array(pageNo === '3' ? 5 : 20).fill({ ...line, price: beginDealDate });
    return isLost ? route.abort() : route.fulfill({ json: { code: 1, count: 45, list } });
  });
  await open(page, 'purchaseReport/purchaseReport');
  await expect(page.getByText('以上只合计了已加载的20条，共45条')).toBeVisible();
  await expect(page.getByText('￥2.00', { exact: true }).first()).toBeVisible();
  await page.getByRole('listitem').last().scrollIntoViewIfNeeded();
  // Index 39 is the last line of the second page; reaching it makes the page fetch the third.
  await page.getByRole('listitem').nth(39).scrollIntoViewIfNeeded();
  await expect(page.getByText('￥4.50', { exact: true }).first()).toBeVisible();
  await expect(page.getByText('以上合计了全部45条')).toBeVisible();

  isLost = true;
  await page.getByRole('tab', { name: '昨日' }).click();
  // Neither the sums nor the rows of the earlier choice may stay under 昨日 when its own loading has
  // failed.
  await expect(page.getByText('--')).toHaveCount(3);
  await expect(page.getByRole('listitem')).toHaveCount(0);
  isLost = false;
  const yesterday = await asked(page, call, () => button(page, '重新加载').click());

  // A day of one's own takes the place of yesterday, until a preset is chosen again.
  await button(page, '筛选').click();
  // Only the end date is confirmed, yet the beginning has to move off yesterday too, so that the
  // query covers one whole day.
  await page.getByLabel('结束日期').click();
  await button(page, '确定').click();
  const today = await asked(page, call, () => button(page, '查询').click());
  // Comparing as text works because the dates are written from the year down to the second with
  // fixed widths.
  expect(today.beginDealDate! > yesterday.beginDealDate!).toBe(true);
  expect(today.endDealDate).toBe(today.beginDealDate!.replace('00:00:00', '23:59:59'));
  await expect(page.getByRole('tab', { selected: true })).toHaveCount(0);
  // The preset must send exactly what it sent before, with nothing left of the chosen day.
  expect(await asked(page, call, () => page.getByRole('tab', { name: '昨日' }).click())).toEqual(yesterday);
});

test('on a slow network another choice takes the place of the first, and what narrows the rows is named', async ({
  page,
}) => {
  const line = { type: '0', product: { no: 'CP1', name: '小熊' }, num: 2, amount: '0.1' };
  const held: (() => Promise<void>)[] = [];
  await page.route('**/getDataForWmsPurchaseDetailReport', (route, request) => {
    // Returns a function that answers, not the answer itself, so that it can be called at once or
    // kept for later.
    const answer = (name: string) => () =>
      route.fulfill({ json: { code: 1, count: 1, list: [{ ...line, product: { no: 'CP1', name } }] } });
    const asked = fieldsOf(request);
    if (asked['wmsPurchase.searchNo']) return answer('小象')();
    // The first request is kept without an answer. The next one gets 小鹿, and one with a document
    // number gets 小象, so the name on the page tells whose answer is shown.
    if (held.length) return answer('小鹿')();
    held.push(answer('小熊'));
  });
  await open(page, 'purchaseReport/purchaseReport');
  // The first request must have arrived before the other tab is chosen, or the wrong one might be
  // held.
  await expect.poll(() => held.length).toBe(1);
  await page.getByRole('tab', { name: '昨日' }).click();
  await expect(page.getByText('[CP1]小鹿')).toBeVisible();
  // Now the answer to the first choice comes in as well, and 小熊 must not push out 小鹿.
  await hearLate(page, '**/getDataForWmsPurchaseDetailReport', held[0]!);
  await expect(page.getByText('[CP1]小鹿')).toBeVisible();

  await expect(page.getByText('仅显示')).toBeHidden();
  await button(page, '筛选').click();
  await page.getByLabel('单号').fill('CG0001');
  await button(page, '查询').click();
  await expect(page.getByText('[CP1]小象')).toBeVisible();
  await expect(page.getByText('仅显示：单号 CG0001')).toBeVisible();
});

test('the business overview shows no figure of another choice, and none for a call that failed', async ({ page }) => {
  const held: (() => Promise<void>)[] = [];
  let begins = new Set<string>();
  await page.route('**/borrowAndLoanAmtCount', (route, request) => {
    // Counts the different first days asked for, so a repeated call for the same period does not
    // raise the amount: 11 belongs to the first period, 22 to the second.
    begins = begins.add(fieldsOf(request).beginDealDate!);
    const json = { code: 1, LoanAmount: begins.size * 11, borrowAmount: '-1.005' };
    const answer = () => route.fulfill({ json });
    // All calls for the first period are held, however many there are; those for the second are
    // answered at once.
    if (begins.size > 1) return answer();
    held.push(answer);
  });
  await page.route('**/getFinanceCount', route => route.fulfill({ json: { code: 0, msg: '服务器繁忙' } }));
  await open(page, 'wmsReport/wmsReport');
  await expect(page.getByText('￥--').first()).toBeVisible();
  await expect(page.getByText('部分数据加载失败：服务器繁忙')).toBeVisible();

  await button(page, '筛选').click();
  await page.getByRole('menuitemradio', { name: '近30天' }).click();
  await expect(page.getByText('概况（近30天）')).toBeVisible();
  await expect(page.getByText('收入：22.00')).toBeVisible();
  // The binary number nearest to -1.005 lies slightly closer to zero, so two decimals give -1.00
  // and not -1.01.
  await expect(page.getByText('支出：-1.00')).toBeVisible();
  // The old answers say 11. After each of them has come in, the page must still show 22.00.
  for (const answer of held) await hearLate(page, '**/borrowAndLoanAmtCount', answer);
  await expect(page.getByText('收入：22.00')).toBeVisible();

  // From here on the real server answers, so the retry can fill in the figures that were missing.
  await page.unroute('**/getFinanceCount');
  await button(page, '重新加载').click();
  await expect(page.getByText('￥--')).toHaveCount(0);

  // The phone was in a pocket meanwhile.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('概况（今天）')).toBeVisible();
});

test('a chart without its data can be asked for again', async ({ page }) => {
  // The code reports success but the data is missing, which must lead to a message and not to an
  // empty chart.
  await page.route('**/getOrderOrReturnChartData', route => route.fulfill({ json: { code: 1 } }));
  await open(page, 'saleTrendReport/saleTrendReport');
  await expect(page.getByText('服务器没有给出图表的数据')).toBeVisible();
  await page.unroute('**/getOrderOrReturnChartData');
  await button(page, '重新加载').click();
  await expect(page.locator('canvas')).toBeVisible();
});

test('growth over nothing is not said to be 0 %, neither of sales nor of orders', async ({ page }) => {
  // This year has 5, last year nothing, so the yearly growth is unknown, while the monthly 0 is a
  // real figure. The second row says the same with empty text instead of null.
  const none = { yearAmt: 5, lastYearAmt: null, yearOnYearRatio: null, monthOnMonthRatio: 0 };
  const rows = [none, { ...none, lastYearAmt: '', yearOnYearRatio: '' }];
  const valuesOf = (name: string) => rows.map(row => row[name as keyof typeof none]);
  // The second service wants columns instead of rows, so each name gets its values of both months:
  // lastYearAmt becomes [null, ''].
  const series = Object.fromEntries(Object.keys(none).map(name => [name, valuesOf(name)]));
  const periods = ['2026-11', '2026-12'];
  await page.route('**/findYearAndMonthRatio', route =>
    route.fulfill({ json: { code: 1, dateTitleList: periods, mapList: rows } }),
  );
  await page.route('**/findYearAndMonthRatioForOmContract', route =>
    route.fulfill({ json: { code: 1, categories: periods, series } }),
  );
  for (const [report, lastYear] of [
    ['saleAnalysisReport/saleAnalysisReport', '￥0.00'],
    ['statisticsReport/statisticsReport', ''],
  ] as const) {
    await open(page, report);
    // The four cells of one month. They are expected twice, since 2026 is part of the names of
    // both rows.
    const figures = ['￥5.00', lastYear, '', '0%'];
    await expect(page.getByRole('row', { name: '2026' }).getByRole('cell')).toHaveText([...figures, ...figures]);
    const chart = await placeToTap(page.locator('canvas').filter({ visible: true }));
    await page.touchscreen.tap(chart.x + chart.width * 0.7, chart.y + chart.height / 2);
    // The known 0 may read 0%, but the unknown growth has to appear as --% in the chart's answer
    // too.
    await expect(page.getByText('--%').filter({ visible: true })).toBeVisible();
  }
});

test('a chart comes once its code can be fetched, and fills the screen lying: the month touched answers', async ({
  page,
}) => {
  const categories = Array.from({ length: 12 }, (_, i) => `2026-${String(i + 1).padStart(2, '0')}`);
  // Every month has an amount of its own, from 1000 for January to 1011 for December, so the
  // figure shown tells which month was hit.
  const amounts = categories.map((_, i) => 1000 + i);
  const series = { yearAmt: amounts, lastYearAmt: amounts, yearOnYearRatio: amounts, monthOnMonthRatio: amounts };
  await page.route('**/findYearAndMonthRatioForOmContract', route =>
    route.fulfill({ json: { code: 1, categories, series } }),
  );
  // The drawing code is a script fetched separately. Its failure must leave a message and a retry
  // that really fetches it again.
  await page.route('**/drawChart*.js', route => route.abort());
  await open(page, 'statisticsReport/statisticsReport');
  await expect(page.getByText('图表加载失败，请检查网络')).toBeVisible();
  await page.unroute('**/drawChart*.js');
  await button(page, '重新加载').click();
  await expect(page.locator('canvas')).toBeVisible();
  await expect(page.getByRole('row', { name: '2026-12' })).toContainText('￥1011.00');

  // Of the newest month; among more months, its place in the picture belongs to another one.
  const place = await placeToTap(page.locator('canvas'));
  await page.touchscreen.tap(place.x + place.width * 0.84, place.y + place.height / 2);
  await expect(page.getByText('￥1011.00', { exact: true }).first()).toBeVisible();
  await button(page, '全屏').click();
  // Full screen starts with no month chosen, so the amounts seen below can only come from the taps
  // made there.
  await expect(page.getByText('￥1011.00', { exact: true }).first()).toBeHidden();
  const { width, height } = page.viewportSize()!;
  const canvas = page.locator('canvas');
  // Polled, as the canvas may reach its new size only some time after the tap.
  await expect.poll(async () => (await canvas.boundingBox())!.height).toBeGreaterThan(height * 0.9);
  // The first month stands at the top of the upright phone, the last one at its lower end.
  await page.touchscreen.tap(width / 2, height * 0.12);
  await expect(page.getByText('￥1000.00', { exact: true }).first()).toBeVisible();
  await page.touchscreen.tap(width / 2, height * 0.88);
  await expect(page.getByText('￥1011.00', { exact: true }).first()).toBeVisible();

  // Going back leaves the full screen but not the report.
  await page.goBack();
  await expect(button(page, '全屏')).toBeVisible();
});
