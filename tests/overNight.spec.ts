/*
 * Sets the clock of the page to shortly before midnight and then to the next morning, and checks
 * which days lists, reports and forms use. Each test begins signed in at that evening; sleep()
 * moves the time and tells the page that its visibility has changed. What the app asks for is
 * collected from its requests in arrays that go on growing while the test compares them.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

/**
 * The offset fixes the moment whatever the zone of the test machine. Eight hours later it is 07:50
 * on April 1 at the same offset.
 */
const evening = new Date('2027-03-31T23:50:00+08:00');

/** The phone lies on the desk until the morning. */
async function sleep(page: Page) {
  // A fixed time does not move by itself, so the day changes only here, and the event gives the
  // app its cause to look at the clock.
  await page.clock.setFixedTime(new Date(evening.getTime() + 8 * 3600_000));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

/** What is asked for from now on, by the days that it asks for. */
function daysAsked(page: Page, first: string, last: string) {
  const asked: string[] = [];
  page.on('request', request => {
    const fields = new URLSearchParams(request.postData() ?? '');
    // pageNo limits this to requests for a page of a list, so others that happen to carry the same
    // dates are not counted.
    if (fields.has(first) && fields.has('pageNo')) asked.push(`${fields.get(first)} ${fields.get(last)}`);
  });
  return asked;
}

test.beforeEach(async ({ page }) => {
  // Comes before signIn, so the app already starts with the time of the evening.
  await page.clock.setFixedTime(evening);
  await signIn(page);
});

test('a list that was left open over night asks for the days of now, also after a search that left them as they were', async ({
  page,
}) => {
  const asked = daysAsked(page, 'searchBeginDate', 'searchEndDate');
  await page.goto('/#/subPackageC/mesDispatchWork/mesDispatchWorkList/mesDispatchWorkList');
  await expect(page.getByText('日期 2027-03-31')).toBeVisible();
  await page.getByRole('button', { name: '筛选' }).click();
  await page.getByLabel('工艺').fill('注塑 ');
  await page.getByRole('button', { name: '查询' }).click();
  await expect(page.getByText('工艺 注塑')).toBeVisible();

  await sleep(page);
  await expect(page.getByText('日期 2027-04-01')).toBeVisible();
  await expect(page.getByText('工艺 注塑')).toBeVisible();
  // One request each for opening, searching and waking. The search had sent the old day along, yet
  // it does not hold the list to that day.
  expect(asked).toEqual(['2027-03-31 2027-03-31', '2027-03-31 2027-03-31', '2027-04-01 2027-04-01']);
});

test('documents that were ticked in the evening stay ticked in the morning; those of now come when they are done', async ({
  page,
}) => {
  const done = page.getByRole('button', { name: '取消批量' });
  const asked: [day: string | null, isTicking: boolean][] = [];
  await page.route('**/omOrder/getData', async route => {
    const fields = new URLSearchParams(route.request().postData()!);
    // Notes whether documents were being ticked at the moment of the request, which could not be
    // told afterwards.
    asked.push([fields.get('endDealDate'), await done.isVisible()]);
    await route.fulfill({ json: { code: 1, count: 1, data: [{ id: '1', no: 'XS1', customer: { name: '海天' } }] } });
  });
  await page.goto('/#/subPackage/salesManagement/omOrder/omOrderList/omOrderList');
  // Holds the button down for 1.1 seconds, a long press that begins the ticking.
  await page.getByRole('button', { name: '海天' }).click({ delay: 1100 });
  await expect(page.getByText('已选中1个')).toBeVisible();
  await sleep(page);
  await done.click();
  // Waking during the ticking must not ask, as that would add an entry with true. The new day is
  // asked for only after the ticking has ended.
  await expect
    .poll(() => asked)
    .toEqual([
      ['2027-03-31 23:59:59', false],
      ['2027-04-01 23:59:59', false],
    ]);
});

test('a form that nobody has touched is of the new day; one that was begun keeps what stands there', async ({
  page,
}) => {
  await page.goto('/#/subPackage/salesManagement/omContract/omContractForm');
  const day = page.getByLabel('订单日期');
  await expect(day).toHaveText('2027-03-31');
  await sleep(page);
  await expect(day).toHaveText('2027-04-01');

  await page.getByRole('button', { name: '更多信息' }).click();
  // One input is enough to make the form a begun one, so the next change of day leaves its date
  // alone.
  await page.getByLabel('备注').first().fill('急');
  await page.clock.setFixedTime(new Date('2027-04-02T09:00:00+08:00'));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(day).toHaveText('2027-04-01');
});

test('今日 in the purchase report is the day of now, and asks again when it is tapped again', async ({ page }) => {
  const asked = daysAsked(page, 'beginDealDate', 'endDealDate');
  await page.goto('/#/subPackageC/report/purchaseReport/purchaseReport');
  await expect.poll(() => asked).toEqual(['2027-03-31 00:00:00 2027-03-31 23:59:59']);
  await sleep(page);
  // Until the second request asked[1] is undefined, which the poll simply waits out.
  await expect.poll(() => asked[1]).toBe('2027-04-01 00:00:00 2027-04-01 23:59:59');
  await page.getByRole('tab', { name: '今日' }).click();
  // The days are the same as before, so a third entry shows that the tap itself asks.
  await expect.poll(() => asked).toHaveLength(3);
});

test('a quote that was left open without a customer begins on the new day', async ({ page }) => {
  await page.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await page.getByRole('checkbox').first().check();
  await page.getByRole('button', { name: '下一步' }).click();
  await expect(page.getByLabel('报价日期')).toHaveText('2027-03-31');
  await sleep(page);
  // A ticked product does not count as begun here, so both dates move on, the last valid one from
  // the new first day.
  await expect(page.getByLabel('报价日期')).toHaveText('2027-04-01');
  await expect(page.getByLabel('有效日期至')).toHaveText('2027-05-01');
});
