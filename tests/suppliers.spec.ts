/*
 * Fills in, corrects and saves a supplier record through its form, then edits a stored one under
 * bad conditions. The first test goes through the checks and dependent fields and has one save
 * refused before the next succeeds. The second removes cached dictionaries and alters replies,
 * then reads the sent request to see that the stored values survived.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The category and warehouse pickers confirm in a footer, not in a dialog, so choose cannot be
 * used for them.
 */
const confirm = (page: Page) => page.locator('.tl-footer').getByRole('button', { name: '确定' }).click();
const archive = '/#/subPackageB/wmsSupplier';

async function choose(page: Page, field: string, answer: string) {
  await page.getByRole('button', { name: field }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText(answer, { exact: true }).click();
  await sheet.getByText('确定').click();
}

test('a supplier that is refused is corrected and saved; no direct supplier has a warehouse of its own', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${archive}/wmsSupplierForm`);
  await page.getByLabel('供应商全称').fill('重庆3M塑胶');
  await page.getByLabel('联系电话').fill('12345678901');
  // The short code takes the pinyin initial of each character and keeps digits and Latin letters:
  // 重庆3M塑胶 gives CQ3MSJ. 重 counts as C here, as it is read in the city's name.
  await expect(page.getByLabel('拼音简码')).toHaveValue('CQ3MSJ');
  await page.getByRole('button', { name: '供应商分类' }).click();
  await button(page, '原料供应商').click();
  await confirm(page);
  await choose(page, '供应商等级', 'B级');
  await button(page, '提交').click();
  // The refused number has 11 digits, just like the accepted one below, so the check looks at more
  // than length.
  await expect(page.getByText('联系电话格式不正确')).toBeVisible();
  await page.getByLabel('联系电话').fill('13800000000');

  await page.getByRole('button', { name: '委外仓' }).click();
  await expect(page.getByText('请选择采购方式')).toBeVisible();
  await choose(page, '采购方式', '委外');
  await page.getByRole('button', { name: '委外仓' }).click();
  await page.getByRole('checkbox', { name: '委外加工仓' }).click();
  await confirm(page);
  await expect(page.getByRole('button', { name: '委外仓' })).toContainText('委外加工仓');
  // Switching to direct purchase must clear the warehouse already picked, not just block a new
  // choice.
  await choose(page, '采购方式', '直采');
  await expect(page.getByRole('button', { name: '委外仓' })).not.toContainText('委外加工仓');

  await choose(page, '结款方式', '月结');
  await button(page, '结款日').click();
  // Going back closes the day picker only; the form and its entries have to stay.
  await page.goBack();
  await expect(button(page, '10')).toBeHidden();
  await button(page, '结款日').click();
  await button(page, '10').click();
  // Applies to one request, so the second 提交 reaches the server. The form must remain usable after
  // the refusal.
  await page.route('**/wmsSupplier/save', route => route.fulfill({ json: { code: 0, msg: '名称重复' } }), { times: 1 });
  await button(page, '提交').click();
  await page.getByRole('dialog').filter({ hasText: '保存失败!!!   名称重复' }).getByRole('button').click();
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '供应商信息详情' })).toBeVisible();
  await expect(page.getByText('本月 10号前结清上月货款')).toBeVisible();
});

test('a stored supplier keeps its codes when their dictionaries can not be had, which come with a tap later; each card is sent once', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${archive}/wmsSupplierList/wmsSupplierList`);
  await page.getByRole('listitem').filter({ hasText: '未审核' }).first().click();
  await expect(page.getByText('银行卡信息1')).toBeVisible();
  // They may still be on their way.
  const dictionaries = ['purchase_mode', 'currency', 'supplier_level'];
  // A dictionary stored after the clean-up would undo it, so all three must have arrived first.
  await page.waitForFunction(names => names.every(name => localStorage.getItem(name)), dictionaries);
  await page.evaluate(names => {
    const kept = Object.keys(localStorage).filter(key => names.some(name => key.endsWith(name)));
    for (const key of kept) localStorage.removeItem(key);
  }, dictionaries);
  await page.route('**/getDictList?*', route => route.abort());
  // The answer need not repeat the id.
  await page.route('**/wmsSupplier/form', async route => {
    const reply = await route.fetch();
    const { data, ...rest } = await reply.json();
    // An undefined value is left out when the reply is turned into JSON, so the form gets no id
    // from it.
    await route.fulfill({ json: { ...rest, data: { ...data, id: undefined } } });
  });
  await button(page, '编辑').click();
  await expect(page.getByLabel('供应商全称')).not.toHaveValue('');
  const level = page.getByRole('button', { name: '供应商等级' });
  await expect(level).toContainText('请选择');
  await page.unroute('**/getDictList?*');
  await level.click();
  // No option is tapped before 确定, yet the field must show a name once the dictionary can be
  // fetched.
  await button(page, '确定').click();
  await expect(level).not.toContainText('请选择');
  await button(page, '重置').click();
  await expect(page.getByText('银行卡信息1')).toBeVisible();
  // Listening starts before the click, or the request could be missed.
  const save = page.waitForRequest('**/wmsSupplier/save');
  await button(page, '提交').click();
  const record = JSON.parse(new URLSearchParams((await save).postData()!).get('wmsSupplierJson')!);
  // Extra fields are ignored, but an array must match in length, so a card sent twice would fail.
  // The codes must be there although the form opened without their dictionaries.
  expect(record).toMatchObject({ purchaseMode: '1', currency: '1', fiBankCardList: [{ accountId: '1' }] });
});
