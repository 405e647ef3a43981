/** One road through the factory, by the screens alone: each step is checked against a calculation of the test's own. */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const goods = 'CP000039';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** Opens a page by its address, with nothing below it. */
async function open(page: Page, address: string) {
  await page.goto('about:blank');
  await page.goto(`/#${address}`);
}

async function search(page: Page, text: string) {
  await page.getByRole('searchbox').fill(text);
  const answered = page.waitForResponse(reply => !!reply.request().postData()?.includes(text));
  await page.getByRole('searchbox').press('Enter');
  await answered;
  await expect(page.getByText('没有更多数据了').filter({ visible: true })).toBeVisible();
}

async function confirm(page: Page) {
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
}

async function choose(page: Page, field: string, option: string) {
  await page.getByRole('button', { name: new RegExp(`^${field}`) }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText(option, { exact: true }).click();
  await sheet.getByRole('button', { name: '确定' }).click();
  await expect(sheet).toBeHidden();
}

/** Ticks the first record of a picker page. */
async function pickFirst(page: Page, confirmed = '确定') {
  await page.getByRole('checkbox').first().check();
  await button(page, confirmed).click();
}

async function audit(page: Page) {
  await button(page, '审核').click();
  await confirm(page);
  await expect(page.getByText('审核成功')).toBeVisible();
  await confirm(page);
  await expect(button(page, '反审')).toBeVisible();
}

/** The boxes of the goods on all shelves, as the goods tab tells them. */
async function stock(page: Page): Promise<number> {
  await open(page, '/pages/tabbar/wmsProduct/wmsProduct');
  await search(page, goods);
  return parseFloat((await page.getByText(/^库存:/).textContent())!.replace('库存:', ''));
}

/** What was sold today, less what came back. */
async function sales(page: Page): Promise<number> {
  await open(page, '/subPackageC/report/saleReport/saleReport');
  const figure = page.getByText('销售额').locator('..');
  await expect(figure).toContainText(/\d/);
  return parseFloat((await figure.textContent())!.replace(/[^\d.-]/g, ''));
}

async function chooseSupplier(page: Page) {
  await button(page, '选择供应商').click();
  await pickFirst(page);
  await expect(page.getByRole('combobox', { name: '供应商' })).not.toHaveValue('');
}

/** Picks the line of the order on the page that 取单 opens. */
async function take(page: Page, entry: string, text: string) {
  await button(page, '取单').click();
  await page.getByRole('menuitem', { name: entry }).click();
  await search(page, text);
  await pickFirst(page);
}

const numberOf = async (page: Page, prefix: string) =>
  (await page
    .getByText(new RegExp(`^${prefix}\\d+`))
    .first()
    .textContent())!.match(/[A-Z]+\d+/)![0];

test('goods are quoted, ordered, bought, received, delivered and sold, and every figure follows', async ({ page }) => {
  test.setTimeout(300_000);
  await signIn(page);
  const [before, soldBefore] = [await stock(page), await sales(page)];
  let customer = '';
  let order = '';

  await test.step('a quote of 100 a box', async () => {
    await open(page, '/subPackage/crmQuoteList/crmQuoteList');
    await button(page, '新增').click();
    await search(page, goods);
    await pickFirst(page, '下一步');
    await button(page, '批量改价').click();
    for (const key of '100') await button(page, key).click();
    await page.getByRole('group', { name: '数字键盘' }).getByText('确定').click();
    await page.getByRole('button', { name: /^客户 / }).click();
    await page.getByRole('tab', { name: '正式客户' }).click();
    await pickFirst(page);
    await button(page, '保存').click();
    await audit(page);
  });

  await test.step('an order of ten boxes from the quote', async () => {
    await open(page, '/subPackage/salesManagement/omContract/omContractForm?type=0');
    await button(page, '取单').click();
    await page.getByRole('menuitem', { name: '报价单' }).click();
    await page.getByRole('button', { name: /^BJ/ }).first().click();
    await pickFirst(page);
    customer = await page.getByRole('combobox', { name: '客户' }).inputValue();
    await expect(page.getByLabel('单价')).toHaveValue('100');
    await page.getByRole('textbox', { name: /^数量/ }).fill('10');
    await button(page, '提交').click();
    await audit(page);
    order = await numberOf(page, 'XS');
  });

  await test.step('the ten boxes are bought', async () => {
    await open(page, '/subPackageC/wmsPurchase/wmsPurchase/wmsPurchaseForm?type=0');
    await chooseSupplier(page);
    await take(page, '订单', order);
    await expect(page.getByLabel('采购数量')).toHaveValue('10');
    await button(page, '提交').click();
    await audit(page);
  });

  await test.step('six of them are delivered', async () => {
    await open(page, '/subPackage/salesManagement/omOrder/omOrderForm?type=0');
    await page.getByRole('combobox', { name: '客户' }).fill(customer);
    await page.getByText(customer, { exact: true }).last().click();
    await take(page, '订单', order);
    await page.getByLabel('交易数量').fill('6');
    await button(page, '提交').click();
    await audit(page);
    expect(await stock(page)).toBe(before - 6);
  });

  await test.step('the report has them', async () => {
    expect(await sales(page)).toBe(soldBefore + 600);
  });
});
