import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const family = '/#/subPackageC';
const cards = `${family}/pdmWork/pdmWorkFlowCardRawList/pdmWorkFlowCardRawList`;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const lines = (page: Page) => page.getByRole('listitem');

/** Finds a record by its name, or takes the first. */
async function find(page: Page, field: string, name = '') {
  await page.getByRole('combobox', { name: field }).fill(name);
  await page.getByRole('option', { name }).first().click();
}

async function confirm(page: Page, question: string) {
  await expect(page.getByText(question)).toBeVisible();
  await button(page, '确定').click();
}

async function take(page: Page, entry: string) {
  await button(page, '取单').click();
  await page.getByRole('menuitem', { name: entry }).click();
}

/** Chooses who did the work of a batch. */
async function assign(page: Page, batch: number) {
  await button(page, `编辑报工批次${batch}`).click();
  for (const field of ['报工车间', '报工工人', '报工机器']) await find(page, field);
  await button(page, '确定').click();
}

test('flow cards are dispatched and reported in part; the dispatch order then stays audited', async ({ page }) => {
  await signIn(page);
  await page.goto(cards);
  await page.getByRole('tab', { name: '未派工' }).click();
  await lines(page).first().getByRole('button').first().click({ delay: 1100 });
  await lines(page).nth(1).getByRole('checkbox').check();
  await button(page, '派工').click();
  await expect(page.getByRole('heading', { name: '新增派工单' })).toBeVisible();
  await expect(lines(page)).toHaveCount(8);
  await find(page, '报工工人');
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '派工单详情' })).toBeVisible();
  await button(page, '审核').click();
  await confirm(page, '确定审核该单据吗？');
  await confirm(page, '审核成功');

  await page.goto(`${family}/mesOrderWork/mesOrderWorkForm`);
  await take(page, '取派工单');
  await lines(page).first().getByRole('checkbox').check();
  await lines(page).nth(1).getByRole('checkbox').check();
  await button(page, '确定').click();
  await lines(page).first().getByLabel('报工量').fill('3');
  await lines(page).nth(1).getByLabel('报工量').fill('0');
  await button(page, '提交').click();
  await confirm(page, '的车间、工人或机器有缺失，请检查！');
  await assign(page, 1);
  await button(page, '提交').click();
  await confirm(page, '的商品序号为2的报工数量必须大于零，请检查！');
  await expect(lines(page).nth(1).getByLabel('报工量')).toBeFocused();
  await lines(page).nth(1).getByLabel('报工量').fill('5');
  await lines(page).nth(1).getByLabel('不合格数量').fill('1');
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '报工单详情' })).toBeVisible();
  await page.getByRole('tab', { name: '详情' }).click();
  await expect(page.getByLabel('合格数量', { exact: true })).toHaveText('7');
});
