/*
 * Drives the barcode form in a browser, from its refusals to the saved record. Both tests sign in,
 * fetch lines with `take` and fill their quantities through `codesOf`; the first goes on to the
 * saved record and changes its state, the second reads the request itself and then changes the
 * business object. The steps build on each other: every refusal leaves the form open for the next
 * attempt.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const family = '/#/subPackageB/wmsBarcode';
/**
 * A click in Playwright fails when its locator matches two elements, so hidden buttons of the same
 * name are filtered out.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
const codesOf = (page: Page, line: number) => page.getByLabel('生成条码数量').nth(line);

async function choose(page: Page, field: string, answer: string) {
  await page.getByRole('button', { name: field }).click();
  await page.getByRole('dialog').getByText(answer, { exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
}

/**
 * `places` are positions among the checkboxes, from 0. The closing button may bear either of two
 * names.
 */
async function take(page: Page, ...places: number[]) {
  await button(page, '取单').click();
  for (const place of places) await page.getByRole('checkbox').nth(place).click();
  await page
    .getByRole('button', { name: /^(确定|下一步)$/ })
    .filter({ visible: true })
    .click();
}

test('codes are made once for two products, and show in the list; one is ended and opened again', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsBarcodeList/wmsBarcodeList`);
  await button(page, '生成条码').click();
  await button(page, '提交').click();
  await expect(page.getByText('必须添加明细')).toBeVisible();
  await take(page, 0, 1);
  await codesOf(page, 0).fill('2');
  await button(page, '提交').click();
  await expect(page.getByText(/^商品明细序号为 2 的 .+ 的数量不能为 0 !!$/)).toBeVisible();
  await button(page, '确定').click();
  await expect(codesOf(page, 1)).toBeFocused();

  await codesOf(page, 1).fill('1.5');
  await button(page, '提交').click();
  await expect(page.getByText(/^商品明细序号为 2 的 .+ 的数量只能是整数$/)).toBeVisible();
  await button(page, '确定').click();

  // More than the server makes at once: it warns, and nothing is lost.
  await codesOf(page, 1).fill('20000');
  await button(page, '提交').click();
  await expect(page.getByText(/^一次最多生成/)).toBeVisible();
  await button(page, '确定').click();
  await codesOf(page, 1).fill('3');

  let calls = 0;
  // Listening starts after the refused attempts, so the count covers just the double click below.
  // A matching address adds 1, any other 0.
  page.on('request', request => (calls += Number(request.url().endsWith('/generateCode'))));
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '条码档案' })).toBeVisible();
  expect(calls).toBe(1);

  const card = page.getByRole('listitem').first();
  await expect(card).toContainText('未结束');
  await card.click();
  // The order counts: the record starts as 未结束, so it has to be ended before it can be opened
  // again.
  for (const [operation, state] of [
    ['结束', '已结束'],
    ['反结束', '未结束'],
  ] as const) {
    await button(page, operation).click();
    await expect(page.getByText(`确定${operation}该单据吗？`)).toBeVisible();
    await button(page, '确定').click();
    await expect(page.getByText(`${operation}成功`)).toBeVisible();
    await button(page, '确定').click();
    await expect(page.getByRole('heading', { level: 2 }).first()).toContainText(state);
  }
});

test('codes for lines of a sales order name it; another business object takes the lines away', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsBarcodeForm`);
  await choose(page, '业务类型', '销售');
  await choose(page, '业务对象', '销售订单');
  await take(page, 0);
  await codesOf(page, 0).fill('4');
  await page.getByRole('radio', { name: '是' }).check();
  await button(page, '提交').click();
  await expect(page.getByText('请选择补码日期')).toBeVisible();
  await page.getByRole('radio', { name: '否' }).check();

  // The single abort loses the answer but not the request, whose body can still be read. Waiting
  // starts before the click, or a quick request could be missed.
  await page.route('**/generateCode', route => route.abort(), { times: 1 });
  const request = page.waitForRequest('**/generateCode');
  await button(page, '提交').click();
  const sent = JSON.parse(new URLSearchParams((await request).postData()!).get('barcode')!);
  expect(sent).toMatchObject({ id: '', businessType: '1', businessEntityType: '102', isBreakCompensate: '0' });
  expect(sent.wmsBarcodeList).toEqual([expect.objectContaining({ genNum: '4', goodsType: '0' })]);
  expect(sent.wmsBarcodeList[0].billNo).toMatch(/^[A-Z]+\d/);
  await button(page, '留在这里').click();
  await expect(codesOf(page, 0)).toHaveValue('4');

  const question = page.getByRole('dialog').filter({ hasText: '更换业务对象会清空已有的明细' });
  // Cancelling comes first and must leave the one line, so that the second round still has
  // something to clear.
  for (const [answer, left] of [
    ['取消', 1],
    ['确定', 0],
  ] as const) {
    await choose(page, '业务对象', '客户');
    await question.getByRole('button', { name: answer }).click();
    await expect(codesOf(page, 0)).toHaveCount(left);
  }
  await expect(page.getByText('暂无明细')).toBeVisible();
});
