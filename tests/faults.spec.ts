/*
 * Opens a page that fails at once and later fails on a tap, and gives each answer to the error
 * question: 确定 loads it anew, 取消 keeps what was typed.
 */
import { expect, test } from './support/fixtures';

test('a page that fails says so and opens anew, with what it was told; its overlay goes away', async ({ page }) => {
  await page.goto('/#/fixtures/faultsOpener');
  await page.getByRole('button', { name: '打开' }).click();
  const question = page.getByText(/页面出错了/);
  await expect(question).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('status')).toHaveText('早说的话');

  await page.getByLabel('备注').fill('还在');
  await page.getByRole('button', { name: '读取' }).click();
  await expect(question).toBeVisible();
  await expect(page.getByText('正在加载...')).toBeHidden();
  await page.getByRole('button', { name: '取消' }).click();
  await expect(page.getByLabel('备注')).toHaveValue('还在');
  // One step back reaches the opener, so the reopened page has replaced the failed one.
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page.getByRole('button', { name: '打开' })).toBeVisible();
});
