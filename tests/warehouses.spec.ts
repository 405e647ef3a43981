/*
 * Drives the warehouse pages in a browser: making a warehouse, cancelling and restoring one,
 * managing keepers, editing, and finding one shelf among hundreds. Each test signs in first and
 * opens pages by their hash address under `archive`. The small helpers at the top find buttons and
 * answer dialogs, and since they act through locators that wait, they also set the pace of the
 * steps. The last test writes its data by direct requests and uses the browser only to look for
 * it.
 */
import type { Page } from '@playwright/test';
import { expect, holdBack, isInReach, signIn, test } from './support/app';
import { erp } from './support/erp';

/**
 * Names match by substring unless exact is set: '注销' would also find '反注销'.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const confirm = (page: Page) => page.locator('.tl-footer').getByRole('button', { name: '确定' }).click();
/**
 * The text picks the dialog, so this click also proves that the expected message came up. Two
 * calls in a row answer a question and then the notice that follows it.
 */
const agree = (page: Page, text: string) =>
  page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: '确定' }).click();
const archive = '/#/subPackageB/wmsWarehouse';

test('a warehouse is written with its shelves, which can be picked at once', async ({ page }) => {
  // The list is opened before the warehouse exists. Later addresses differ only after the #, so
  // the document isn't loaded anew, and the list must show the new shelf despite what the app may
  // hold from this first visit.
  await signIn(page);
  await page.goto(`${archive}/warehouseSelectList`);
  await expect(page.getByRole('checkbox').first()).toBeVisible();

  await page.goto(`${archive}/wmsWarehouseForm`);
  await page.getByRole('button', { name: '仓库分类' }).click();
  await button(page, '原料仓').click();
  await confirm(page);
  await page.getByLabel('仓库名称').fill('冷库');
  await page.getByLabel('采购').check();
  // A double tap adds one, and leaves it open.
  await button(page, '添加仓区信息').dblclick();
  await button(page, '添加仓位信息').last().click();
  await expect(page.getByText('请填写完整的仓区名称！')).toBeVisible();
  // fill() fails when several fields match, so this also proves that the double tap added a single
  // area.
  await page.getByLabel('仓区名称').fill('东');
  await button(page, '添加仓位信息').last().click();
  await page.getByLabel('仓位名称').fill('01');
  await expect(page.getByLabel('采购').last()).toBeChecked();
  await button(page, '提交').click();
  await agree(page, '保存成功！');
  await expect(page.getByRole('heading', { name: '仓库信息详情' })).toBeVisible();
  await expect(page.getByRole('button', { name: '东' })).toBeVisible();

  await page.goto(`${archive}/warehouseSelectList`);
  await expect(page.getByRole('checkbox', { name: '冷库-东-01' })).toBeVisible();
});

test('a cancelled warehouse can only be restored', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsWarehouseList/wmsWarehouseView?id=wmsWarehouse1`);
  // Closed first, so that finding this button again after the cancelling shows that the areas were
  // reopened.
  await button(page, '全部收起').click();
  await button(page, '注销').click();
  await agree(page, '确定注销该仓库吗？');
  await agree(page, '注销成功');
  await expect(button(page, '编辑')).toBeHidden();
  // The areas are open again.
  await expect(button(page, '全部收起')).toBeVisible();
  await button(page, '反注销').click();
  await agree(page, '确定反注销该仓库吗？');
  await agree(page, '反注销成功');
  await expect(button(page, '编辑')).toBeVisible();
});

test('keepers come and go where they are chosen, and the choice stands', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsWarehouseForm`);
  const keeper = page.getByRole('button', { name: '仓管员' });
  await keeper.click();
  await page.getByRole('checkbox', { name: '彭飞' }).click();
  await button(page, '添加仓管员').click();
  await page.getByLabel('仓管员名称').fill('赵六');
  // Without a phone number the dialog stays open, so the same button is pressed again once the
  // number is in.
  await agree(page, '新增仓管员');
  await expect(page.getByText('请选择仓管员电话', { exact: true })).toBeVisible();
  await page.getByLabel('仓管员电话').fill('13800000000');
  await agree(page, '新增仓管员');
  await expect(page.getByRole('checkbox', { name: '赵六' })).toHaveCount(1);

  // A dispatched event reaches the button without click()'s checks that it is visible and
  // uncovered.
  await button(page, '修改彭飞').dispatchEvent('click');
  await page.getByLabel('仓管员名称').fill('彭大飞');
  await agree(page, '编辑仓管员');
  await button(page, '删除赵六').dispatchEvent('click');
  await agree(page, '确定要删除吗？');
  await agree(page, '删除成功');
  await expect(page.getByRole('checkbox', { name: '赵六' })).toHaveCount(0);
  await confirm(page);
  await expect(keeper).toContainText('彭大飞');
});

test('a new shelf comes into sight; a warehouse saved after its form was left stands in the list', async ({ page }) => {
  await signIn(page);
  await page.goto(`${archive}/wmsWarehouseList/wmsWarehouseList`);
  await page.getByRole('listitem').filter({ hasText: '样品仓' }).click();
  await button(page, '编辑').click();
  await page.getByRole('textbox', { name: '仓库名称' }).last().fill('留样仓');
  await button(page, '添加仓位信息').first().click();
  // Playwright counts an element below the screen's edge as visible, so reach is asked separately,
  // and repeatedly until scrolling has brought it in.
  await expect.poll(() => isInReach(page.getByRole('heading', { name: '仓位7' }))).toBe(true);
  await button(page, '添加仓位信息').last().click();
  await expect.poll(() => isInReach(page.getByLabel('仓位名称').last())).toBe(true);
  // The save stays unanswered until answer() is called, after the list is already showing; the new
  // name must then appear in it.
  const answer = await holdBack(page, '**/wmsWarehouse/save');
  await button(page, '提交').click();
  await button(page, '返回').click();
  await expect(page.getByRole('listitem').first()).toBeVisible();
  answer();
  await expect(page.getByRole('listitem').filter({ hasText: '留样仓' })).toBeVisible();
});

test('of hundreds of shelves, those far from the screen are found by their names, to read and to enter', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsWarehouse/view', { id: 'wmsWarehouse1' });
  // Names count from 1: index 179 gives 东180架, the shelf under heading 仓位180.
  const shelves = Array.from({ length: 200 }, (_, i) => ({ name: `东${i + 1}架` }));
  const childWarehouseList = [{ name: '东', childWarehouseList: shelves }];
  const warehouse = { name: '高架仓', warehouseType: data.warehouseType, childWarehouseList };
  const { id } = await ask('/wms/wmsWarehouse/save', { wmsWarehouseJson: JSON.stringify(warehouse) });
  for (const address of ['wmsWarehouseList/wmsWarehouseView', 'wmsWarehouseForm']) {
    await page.goto(`${archive}/${address}?id=${id}`);
    // getByText doesn't see what an input holds, so in the form too the name must stand in the
    // page as text.
    await page
      .getByText('东180架')
      .filter({ visible: true })
      .evaluate(found => found.scrollIntoView());
    await expect(page.getByRole('heading', { name: '仓位180' })).toBeVisible();
  }
});
