/*
 * Runs the cashier's list against answers that the tests make up, to check paging, late or lost
 * replies, ticking, batch operations and the search page. openList signs in, puts a handler in
 * front of the list request and opens the list; the handler reads the form fields of the request
 * and mostly replies with what entries computes from them. Since the data follow from page number
 * and size, a test can say exactly how many cards must show. Some tests keep their own record of
 * requests or deleted ids, which the handler and the checks share.
 */
import type { Page, Route } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const listData = '**/fiCashier/listData';
const cards = (page: Page) => page.getByRole('listitem');
const fieldsOf = (route: Route) => new URLSearchParams(route.request().postData()!);

/** The cashier's book with entries that the test makes up, so that it knows what must show. */
async function openList(page: Page, answer: (route: Route, fields: URLSearchParams) => unknown) {
  await signIn(page);
  // The route must be in place before the list opens, or the first page would come from the real
  // server. A handler that neither fulfils nor aborts leaves the request pending, which two of the
  // tests use.
  await page.route(listData, route => answer(route, fieldsOf(route)));
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
}

/** The page that was asked for, out of so many entries numbered from 1. */
function entries(fields: URLSearchParams, count: number, mark = 'E') {
  // pageNo counts from 1, so `from` is the number of whole pages that lie before the one asked
  // for.
  const [size, from] = [Number(fields.get('pageSize')), Number(fields.get('pageNo')) - 1];
  // With 45 entries and a size of 20, page 3 gets min(20, 45 - 40) = 5 entries, numbered 41 to 45.
  // Past the end the length is negative, which Array.from treats as 0, so the page is empty.
  const data = Array.from({ length: Math.min(size, count - from * size) }, (_, i) => {
    const no = from * size + i + 1;
    // Entry 2 alone is audited; the deletion test relies on this for its refusal.
    return { id: `${no}`, no: `${mark}${no}`, auditStatus: no === 2 ? '1' : '0', notes: `第${no}笔` };
  });
  // The amount has more decimals than the list shows: 12.34567 must appear rounded as 12.3457.
  return { json: { code: 1, count, data, totalAmt: null, totalAmount: 12.34567 } };
}

/**
 * The button stays down for 1100 ms, long enough for the list to take it as a long press and tick
 * the card.
 */
const hold = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click({ delay: 1100 });
const scrollToEnd = (page: Page) => cards(page).last().scrollIntoViewIfNeeded();

test('scrolling takes page after page; one that fails says so and comes when it is asked for again', async ({
  page,
}) => {
  let isLost = true;
  await openList(page, (route, fields) =>
    isLost && fields.get('pageNo') === '2' ? route.abort() : route.fulfill(entries(fields, 45)),
  );
  await expect(page.getByText('共45条')).toBeVisible();
  await expect(page.getByText('总金额：12.3457')).toBeVisible();
  await scrollToEnd(page);
  await expect(page.getByText('加载失败，请检查网络')).toBeVisible();
  // The failure must not cost the reader the first page: its 20 cards stay while the message
  // shows.
  await expect(cards(page)).toHaveCount(20);
  isLost = false;
  // Not a click: that scrolls to the button, and scrolling asks again by itself.
  await page.getByRole('button', { name: '重新加载' }).dispatchEvent('click');
  await expect(cards(page)).toHaveCount(40);
  await scrollToEnd(page);
  await expect(cards(page)).toHaveCount(45);
  await expect(page.getByText('没有更多数据了')).toBeVisible();
});

test('a long list stays light, and its first cards are there again when the reader comes back', async ({ page }) => {
  await openList(page, (route, fields) => route.fulfill(entries(fields, 800)));
  const first = cards(page).filter({ has: page.getByText('E1', { exact: true }) });
  // E1 is ticked before the scrolling so that the tick can be looked for once the card has been
  // removed and built again.
  await hold(page, 'E1');
  const scroller = page.locator('.scroller:visible');
  await scroller.evaluate(async scroller => {
    // The loop runs inside the browser and jumps to the bottom once per frame, each time giving
    // the list a reason to fetch more, until the closing words appear. It has no limit of its own;
    // if the end never comes, the time limit of the test stops it.
    while (!scroller.textContent.includes('没有更多数据了')) {
      scroller.scrollTo(0, scroller.scrollHeight);
      await new Promise(requestAnimationFrame);
    }
  });
  // The card has left the document, not just the visible part, which is what keeps 800 entries
  // light.
  await expect(first).toHaveCount(0);
  await scroller.evaluate(scroller => scroller.scrollTo(0, 0));
  await expect(first.getByRole('checkbox')).toBeChecked();
  await expect(first).toBeInViewport();
});

test('a slow reply of the tab left before does not show under the new one', async ({ page }) => {
  // Holds the replies that are kept back, as functions that send them when the test chooses.
  const late: (() => Promise<void>)[] = [];
  await openList(page, (route, fields) => {
    const tab = fields.get('auditStatus');
    // Tab '0' gets no answer yet. The other replies are marked by their tab: ALL when no status is
    // asked for, NEW otherwise, so a card tells which request it came from.
    if (tab === '0') late.push(() => route.fulfill(entries(fields, 3, 'OLD')));
    else return route.fulfill(entries(fields, 3, tab ? 'NEW' : 'ALL'));
  });
  await expect(cards(page)).toHaveCount(3);
  // The overlay takes taps while the first page is on its way; the keyboard is quicker.
  await page.getByRole('tab', { name: '未审核' }).press('Enter');
  // The request must have reached the handler before the tab changes again; otherwise late[0]
  // might not exist.
  await expect.poll(() => late.length).toBe(1);
  await page.getByRole('tab', { name: '已审核' }).press('Enter');
  await expect(page.getByText('NEW1')).toBeVisible();
  await late[0]!();
  await expect(page.getByText('OLD1')).toBeHidden();
  // Three cards and not six: the old reply was not appended to the new list either.
  await expect(cards(page)).toHaveCount(3);
});

test('a list whose answer does not come can be left', async ({ page }) => {
  // The handler does nothing, so the request stays open and the list stays in its loading state.
  await openList(page, () => undefined);
  await expect(page.getByText('正在加载...')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('a tap anywhere on a card opens its entry', async ({ page }) => {
  await openList(page, (route, fields) => route.fulfill(entries(fields, 3)));
  await page.getByText('第3笔').click();
  await expect(page).toHaveURL(/fiCashierView\?id=3&type=$/);
});

test('ticked entries are deleted after a question; an audited one among them stops it all', async ({ page }) => {
  // Stands in for the server's memory: the delete handler adds ids, and later list replies leave
  // them out.
  const gone = new Set<string>();
  const asked: string[] = [];
  await openList(page, (route, fields) => {
    asked.push(`${fields.get('pageNo')}×${fields.get('pageSize')}`);
    const reply = entries(fields, 45);
    reply.json.data = reply.json.data.filter(({ id }) => !gone.has(id));
    return route.fulfill(reply);
  });
  let sent = '';
  await page.route('**/fiCashier/ajaxDelete', route => {
    sent = fieldsOf(route).get('ids')!;
    sent.split(',').forEach(id => gone.add(id));
    return route.fulfill({ json: { code: 1, msg: '删除成功' } });
  });

  await scrollToEnd(page);
  // Two pages are loaded before anything is ticked; the check of the last request below depends on
  // these 40 cards.
  await expect(cards(page)).toHaveCount(40);
  await hold(page, 'E1');
  await expect(page.getByText('已选中1个')).toBeVisible();
  await page.getByRole('checkbox', { name: 'E2', exact: true }).check();
  await page.getByRole('button', { name: '删除单据' }).click();
  await expect(page.getByText('所选有出纳记账已审核，不能删除！')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  // Still empty, so the refusal came before any request was sent.
  expect(sent).toBe('');

  await page.getByRole('checkbox', { name: 'E2', exact: true }).uncheck();
  // While ticking is on, a tap on a card ticks it and doesn't open its entry. E1 and E3 are now
  // chosen, which gives '1,3'.
  await page.getByText('第3笔', { exact: true }).click();
  await page.getByRole('button', { name: '删除单据' }).click();
  await expect(page.getByText('确定要批量删除吗?')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('删除成功')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('E3', { exact: true })).toBeHidden();
  expect(sent).toBe('1,3');
  // After the deletion the two loaded pages are fetched again as a single page of 40.
  expect(asked.at(-1)).toBe('1×40');
  await expect(page.getByRole('tab', { name: '全部' })).toBeVisible();
});

test('with the network cut, a batch operation says so once and keeps the ticks', async ({ page }) => {
  await openList(page, (route, fields) => route.fulfill(entries(fields, 3)));
  await page.route('**/fiCashier/ajaxAudit', route => route.abort());
  await hold(page, 'E1');
  await page.getByRole('button', { name: '更多操作' }).click();
  await page.getByRole('menuitem', { name: '审核', exact: true }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('发生未知错误，请求失败')).toBeVisible();
  // No button is left to confirm: the question is closed and no second message waits behind the
  // first.
  await expect(page.getByRole('button', { name: '确定' })).toBeHidden();
  await expect(page.getByText('已选中1个')).toBeVisible();
});

test('a finger that scrolls for longer than a long press ticks nothing, one that rests does', async ({ page }) => {
  await openList(page, (route, fields) => route.fulfill(entries(fields, 20)));
  // Measured anew at each call, because the first gesture may scroll the list and move the card.
  const card = async () => (await cards(page).nth(1).boundingBox())!;
  const { x, y } = await card();
  // Playwright's touchscreen can only tap, so the gestures go through the DevTools protocol, which
  // ties this test to Chromium.
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: at });

  await touch('touchStart', { x: x + 60, y: y + 40 });
  const start = Date.now();
  // The finger moves up one pixel per step for 30 steps, then keeps sending the same position
  // until 1300 ms have passed. So it is down for longer than a long press takes, but has moved.
  for (let step = 0; Date.now() - start < 1300; step++)
    await touch('touchMove', { x: x + 60, y: y + 40 - Math.min(step, 30) });
  await touch('touchEnd');
  await expect(page.getByText('已选中')).toBeHidden();

  await touch('touchStart', { x: x + 60, y: (await card()).y + 40 });
  // The tick must come while the finger still rests. The same check after touchEnd shows that
  // lifting it doesn't count as a tap that would untick the card.
  await expect(page.getByText('已选中1个')).toBeVisible();
  await touch('touchEnd');
  await expect(page.getByText('已选中1个')).toBeVisible();
});

test('the search page keeps what was searched for, refuses dates in reverse and leaves fixed fields alone', async ({
  page,
}) => {
  const queries: URLSearchParams[] = [];
  await openList(page, (route, fields) => {
    queries.push(fields);
    return route.fulfill(entries(fields, 3));
  });
  const last = (name: string) => queries.at(-1)!.get(name);
  const openSearch = () => page.getByRole('button', { name: '筛选' }).click();
  const search = () => page.getByRole('button', { name: '查询' }).click();

  await openSearch();
  await page.getByLabel('摘要').fill('运费');
  await page.getByRole('button', { name: /结算账户/ }).click();
  await page.getByRole('checkbox', { name: /现金/ }).check();
  await page.getByRole('button', { name: '确定' }).click();
  await search();
  // The request follows the click with a delay, hence the poll. Once it has the right notes, the
  // other fields can be read from the same query at once.
  await expect.poll(() => last('notes')).toBe('运费');
  expect(last('fiFinanceAccount')).toBe('现金');
  const account = last('fiFinanceAccount.id');
  expect(account).toBeTruthy();

  // Remembers the number of requests, to prove below that neither the refused search nor leaving
  // the page sent another.
  const asked = queries.length;
  await openSearch();
  await expect(page.getByLabel('摘要')).toHaveValue('运费');
  await page.getByRole('button', { name: /结束日期/ }).click();
  // The key moves the end date to before the begin date, so that the search has to be refused.
  await page.getByRole('dialog', { name: '结束日期' }).getByRole('button').nth(2).press('ArrowUp');
  await page.getByRole('button', { name: '确定' }).click();
  await search();
  await expect(page.getByText('开始时间应早于结束时间')).toBeVisible();
  await page.getByRole('button', { name: '重置' }).click();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(cards(page).first()).toBeVisible();
  expect(queries).toHaveLength(asked);

  await openSearch();
  await page.getByRole('button', { name: '重置' }).click();
  await search();
  await expect.poll(() => last('notes')).toBe('');
  // A reset that is followed by a search does reach the list: the id of the account is cleared
  // along with its name, and so is the begin date.
  expect([last('fiFinanceAccount.id'), last('beginDealDate')]).toEqual(['', '']);
});
