import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const family = '/#/subPackageC/wmsPurchase';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const boxes = (page: Page) => page.getByRole('checkbox');

async function chooseSupplier(page: Page, at: number) {
  await button(page, '选择供应商').click();
  await boxes(page).nth(at).click();
  await button(page, '确定').click();
  await expect(page.getByRole('combobox', { name: '供应商' })).not.toHaveValue('');
}

async function take(page: Page, from: string) {
  await button(page, '取单').click();
  await page.getByRole('menuitem', { name: from }).click();
}

test('an order takes planned lines, gets back a deleted one, and is saved, changed and copied', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseForm?type=0`);
  await chooseSupplier(page, 1);
  await button(page, '添加商品').click();
  await boxes(page).first().click();
  await button(page, '下一步').click();
  const quantity = page.getByLabel('采购数量');
  await quantity.fill('5');

  // What was there before makes way for planned goods, once these have arrived.
  const refusal = { json: { code: 0, msg: '计划已变更' } };
  await page.route('**/wmsPurchasePlan/getListData', route => route.fulfill(refusal), { times: 1 });
  for (const taken of [false, true]) {
    await take(page, '采购计划');
    for (const at of [0, 1, 2]) await boxes(page).nth(at).click();
    await button(page, '确定').click();
    if (taken) continue;
    await expect(page.getByText('取单失败计划已变更')).toBeVisible();
    await expect(quantity).toHaveValue('5');
  }
  await expect(quantity).toHaveCount(3);
  const open = await quantity.first().inputValue();

  const name = await page.getByRole('button', { name: /^1\. / }).textContent();
  await button(page, '删除第1条').click();
  await expect(quantity).toHaveCount(2);
  await button(page, '添加商品').click();
  await expect(page.getByText(name!.slice(3))).toBeVisible();
  await button(page, '全选').click();
  await button(page, '确定').click();
  await expect(quantity).toHaveCount(3);

  await quantity.last().fill(`${Number(open) + 1}`);
  await button(page, '提交').click();
  await expect(page.getByText(/的采购数量应小于或等于剩余可采购数量 !!$/)).toBeVisible();
  await button(page, '确定').click();
  await quantity.last().fill('2.5');
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '成品采购单详情' })).toBeVisible();

  await button(page, '编辑').click();
  await expect(quantity.last()).toHaveValue('2.5');
  await quantity.last().fill('3');
  await button(page, '提交').click();
  await page.getByRole('tab', { name: '明细' }).click();
  await expect(page.getByText('x3箱').first()).toBeVisible();
  await button(page, '更多').click();
  await page.getByRole('menuitem', { name: '复制' }).click();
  await expect(page.getByRole('heading', { name: '新增成品采购单' })).toBeVisible();
  await expect(quantity).toHaveCount(3);
});
