/*
 * Delivers orders from stock and checks the result both on the screen and in the server's own
 * figures. orderBoxes makes an order, takeOrder brings it into a new delivery form, and operate
 * audits or revokes what is open. Saving a delivery already uses up what is open of its order,
 * while the shelves change only with the audit. Tests therefore read openBoxes and stockOf at
 * different steps.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { deliver, erp, openBoxes, orderBoxes, stockOf, storeBoxes } from './support/erp';

type Row = Record<string, any>;
const family = '/#/subPackage/salesManagement/omOrder';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const quantity = (page: Page, line: number) => page.getByLabel('交易数量').nth(line);

async function takeOrder(page: Page, { customer, no }: Row) {
  await page.goto(`${family}/omOrderForm?type=0`);
  await page.getByRole('combobox', { name: '客户' }).fill(customer.name);
  // The name now also stands elsewhere on the page, so the last match is taken as the suggestion.
  await page.getByText(customer.name, { exact: true }).last().click();
  await chooseOrder(page, no);
}

/**
 * Needs a form whose customer is already chosen, and an order of that customer.
 */
async function chooseOrder(page: Page, no: string) {
  await button(page, '取单').click();
  await page.getByRole('searchbox').fill(no);
  await page.getByRole('searchbox').press('Enter');
  // Waits until the search has narrowed the list to one order. Checking a box earlier could take
  // another one.
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await page.getByRole('checkbox').check();
  await button(page, '确定').click();
  // An empty quantity shows that the line has arrived and that the number is left to the clerk.
  await expect(quantity(page, 0)).toHaveValue('');
}

/**
 * Works for operations whose message is their own name followed by 成功. The first 确定 answers the
 * question, the second closes the message, which would otherwise cover the next step.
 */
async function operate(page: Page, name: string) {
  await button(page, name).click();
  await button(page, '确定').click();
  await expect(page.getByText(`${name}成功`)).toBeVisible();
  await button(page, '确定').click();
}

test('取单 leads to the customer that it needs', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/omOrderForm?type=0`);
  await button(page, '取单').click();
  await expect(page.getByText('请先选择客户')).toBeVisible();
  const customer = page.getByRole('combobox', { name: '客户' });
  await expect(customer).toHaveAttribute('aria-invalid', 'true');
  await expect(customer).toBeFocused();
});

test('boxes leave two shelves with the audit, and come back when it is revoked to change the delivery', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const order = await orderBoxes(ask, 10);
  // The first shelf may hold any number of boxes, so its stock is remembered here and later
  // figures are differences from it.
  const { [order.from]: many } = await stockOf(ask, order.product);
  // Gives the change on the first shelf and the full stock of the second. After the first audit
  // [-3, 3] means that 3 boxes left the first, and 2 of 5 the second.
  const stock = async () => {
    const { [order.from]: first, [order.other]: second } = await stockOf(ask, order.product);
    return [first! - many!, second];
  };

  await takeOrder(page, order);
  // What is open stands where it is typed.
  await expect(quantity(page, 0)).toHaveAttribute('placeholder', '10');
  await quantity(page, 0).fill('3');
  await button(page, '添加商品').click();
  const lot = page.getByRole('listitem').filter({ hasText: order.other });
  await expect(lot).toBeVisible();
  // Another line shows the stock that is known, when it doesn't load anew.
  const busy = { json: { code: 0, msg: '服务器繁忙' } };
  await page.route('**/selectListDataByContract', route => route.fulfill(busy), { times: 1 });
  await button(page, order.no).click();
  await page.getByRole('dialog').getByRole('button', { name: order.product.name, exact: true }).click();
  await expect(page.getByText('获取数据失败 服务器繁忙')).toBeVisible();
  await lot.getByRole('checkbox').check();
  await button(page, '确定').click();
  // Seven boxes are still open, 10 less 3, but the shelf holds 5, so the smaller number is
  // suggested.
  await expect(quantity(page, 1)).toHaveValue('5');
  await quantity(page, 1).fill('6');
  // The quantity is checked when the field is left: 6 is more than the 5 in stock, though the
  // order would allow it.
  await quantity(page, 1).blur();
  await expect(page.getByText(`销货总数量大于库存数量 , 该库存在订单${order.no}中使用`)).toBeVisible();
  await button(page, '确定').click();
  await quantity(page, 1).fill('2');
  await quantity(page, 1).blur();
  await expect(page.getByText('运输费：50')).toBeVisible();
  await button(page, '提交').dblclick();
  await expect(page.getByText('未审核')).toBeVisible();
  // Saving alone moves no goods; both shelves are as before.
  expect(await stock()).toEqual([0, 5]);

  await operate(page, '审核');
  await expect(page.getByText('已审核')).toBeVisible();
  expect(await stock()).toEqual([-3, 3]);
  await operate(page, '反审');
  expect(await stock()).toEqual([0, 5]);

  await button(page, '编辑').click();
  // While a delivery is being changed, its own 5 boxes count as open again, so 10 are left and not
  // 5.
  await expect(page.getByText('订单剩余件数：10').first()).toBeVisible();
  // With the 2 boxes of the other line this makes 10, the whole order.
  await quantity(page, 0).fill('8');
  await button(page, '提交').click();
  await operate(page, '审核');
  expect(await stock()).toEqual([-8, 3]);
  expect(await openBoxes(ask, order)).toBe(0);
});

test('of two clerks who deliver the last box, the second is told, and keeps what he typed', async ({
  page,
  context,
}) => {
  await signIn(page);
  const order = await orderBoxes(await erp(page), 1);
  const other = await context.newPage();
  // Both clerks take the order before either submits, so each form believes that one box is open.
  for (const form of [page, other]) {
    await takeOrder(form, order);
    await quantity(form, 0).fill('1');
  }
  await button(page, '提交').click();
  await expect(page.getByText('未审核')).toBeVisible();
  await button(other, '提交').click();
  // The first delivery is not audited yet, but it has already taken the box, which leaves 0 for
  // the second.
  await expect(other.getByText(/保存失败!!! +.*超出可取数量，还可取 0/)).toBeVisible();
  await button(other, '确定').click();
  await expect(quantity(other, 0)).toHaveValue('1');
});

test('a delivery is audited and revoked from the list', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const no = await deliver(ask, await orderBoxes(ask, 1));
  await page.goto('/#/subPackage/salesManagement/omOrder/omOrderList/omOrderList');
  const card = page.getByRole('listitem').filter({ hasText: no });
  // The delivery arrives audited, so it is revoked first and then audited again.
  for (const [name, state] of [
    ['反审', '未审核'],
    ['审核', '已审核'],
  ] as const) {
    // Holding the button down for 1.2 seconds makes this a long press, which brings up 更多操作.
    await card.getByRole('button').first().click({ delay: 1200 });
    await page.getByRole('button', { name: '更多操作' }).click();
    await page.getByRole('menuitem', { name, exact: true }).click();
    // The question and the message are told apart by their text, since one may still be closing
    // when the other opens.
    await page
      .getByRole('dialog')
      .filter({ hasText: `确定要${name}吗` })
      .getByRole('button', { name: '确定' })
      .click();
    await page
      .getByRole('dialog')
      .filter({ hasText: `${name}成功` })
      .getByRole('button')
      .click();
    await expect(card).toContainText(state);
  }
});

test('goods that came since an order was taken go with it, from every line on their lot', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const order = await orderBoxes(ask, 20);
  await takeOrder(page, order);
  const addLot = async () => {
    await button(page, '添加商品').click();
    await page.getByRole('listitem').filter({ hasText: order.other }).getByRole('checkbox').check();
    await button(page, '确定').click();
  };
  await quantity(page, 0).fill('3');
  await addLot();
  await expect(page.getByText('库存量：5箱')).toBeVisible();
  // The 12 boxes go to the shelf that the second line draws on, so its lot grows from 5 to 17.
  await storeBoxes(ask, order.product, order.otherShelf, 12);
  await button(page, '删除第2条').click();
  await addLot();
  await expect(page.getByText('库存量：17箱')).toBeVisible();
  // The order has 20 less 3 boxes open, and the shelf now holds 17, so the line can take the whole
  // rest.
  await expect(quantity(page, 1)).toHaveValue('17');
  await button(page, '提交').click();
  await operate(page, '审核');
  expect(await openBoxes(ask, order)).toBe(0);
});

test('an order that was taken by mistake makes way for the right one, once its lines are deleted', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  // The orders are made one after the other, and both must be for the same customer, since only
  // the first one's customer is chosen in the form.
  const [wrong, right] = [await orderBoxes(ask, 1), await orderBoxes(ask, 2)];
  await takeOrder(page, wrong);
  // With its only line gone, the form is no longer bound to the wrong order and can take another.
  await button(page, '删除第1条').click();
  await chooseOrder(page, right.no);
  await expect(page.getByText(wrong.no)).toBeHidden();
  await quantity(page, 0).fill('2');
  await button(page, '提交').click();
  await expect(page.getByText('未审核')).toBeVisible();
  // The delivery has only been saved, and still both boxes of the right order count as delivered.
  expect(await openBoxes(ask, right)).toBe(0);
});
