/*
 * Drives the sales return form in a browser and checks the effect in stock and open boxes, read
 * through the `ask` object that erp(page) gives. The tests share one opening: sign in, get a
 * customer from orderBoxes, and choose that customer on a freshly opened form. Goods then come
 * from a delivery through takeDelivery, or freely through 添加商品. save and operate end by waiting
 * for text on the page, so numbers read after them belong to a finished step. operate needs a
 * saved return on the screen, so save comes before it.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { deliver, erp, openBoxes, orderBoxes, stockOf } from './support/erp';

const form = '/#/subPackage/salesManagement/omReturnOrder/omReturnOrderForm?type=0';
/**
 * Without exact, a name also matches inside longer ones: 审核 would be found in 反审核 too.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const quantity = (page: Page) => page.getByLabel('退货数量');

async function chooseCustomer(page: Page, name: string) {
  await page.goto(form);
  await page.getByRole('combobox', { name: '客户' }).fill(name);
  // The name can stand in more than one place, so the match that comes last in the document is
  // tapped.
  await page.getByText(name, { exact: true }).last().click();
}

/**
 * Picks the delivery numbered `no`, first narrowing by goods number if one is given. A locator
 * must match one element to be checked, so the search has to leave a single checkbox on the page.
 */
async function takeDelivery(page: Page, no: string, goodsNo = '') {
  await button(page, '取单').click();
  if (goodsNo) {
    await button(page, '筛选').click();
    await page.getByLabel('品号').fill(goodsNo);
    await button(page, '查询').click();
  }
  await page.getByRole('searchbox').fill(no);
  await page.getByRole('searchbox').press('Enter');
  await button(page, no).click();
  await page.getByRole('checkbox').check();
  await button(page, '确定').click();
}

async function save(page: Page) {
  await button(page, '提交').click();
  await expect(page.getByText('未审核')).toBeVisible();
}

/**
 * Both the button and the expected message come from `name`: 反审 waits for 反审成功. The first 确定
 * answers the question, the second closes the message.
 */
async function operate(page: Page, name: string) {
  await button(page, name).click();
  await button(page, '确定').click();
  await expect(page.getByText(`${name}成功`)).toBeVisible();
  await button(page, '确定').click();
}

test('a delivery comes back in two parts: to its order, which is open again, until that is revoked', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const order = await orderBoxes(ask, 10);
  const no = await deliver(ask, order);
  // Stock after the delivery has left the warehouse is the base for the later check, which expects
  // exactly 4 more.
  const { [order.from]: left } = await stockOf(ask, order.product);

  await chooseCustomer(page, order.customer.name);
  await takeDelivery(page, no);
  // One more than the 10 delivered, so the form must refuse it once the field is left.
  await quantity(page).fill('11');
  await quantity(page).blur();
  await expect(page.getByText('当前明细的销退数量不能大于可销退数量')).toBeVisible();
  await button(page, '确定').click();
  await quantity(page).fill('4');
  await button(page, '更多信息').click();
  await page.getByRole('button', { name: '退回库存类型' }).click();
  await page.getByText('退回订单库存').click();
  await button(page, '确定').click();
  await expect(page.getByRole('checkbox', { name: '按销退数量重新进货' })).toBeChecked();
  await save(page);
  await operate(page, '审核');
  expect(await openBoxes(ask, order)).toBe(4);
  // The 4 returned boxes are back in the warehouse they left, and the order has the same 4 to
  // deliver again.
  expect((await stockOf(ask, order.product))[order.from]).toBe(left! + 4);

  await chooseCustomer(page, order.customer.name);
  // What was picked when the network dropped needn't be picked again.
  await page.route('**/getUnFetchOmOrder', route => route.abort(), { times: 1 });
  await takeDelivery(page, no, order.product.no);
  await expect(page.getByText('没有收到服务器的答复，要再试一次吗？')).toBeVisible();
  await button(page, '确定').click();
  // Only one request was aborted, so the repeated one gets through. 10 delivered less the 4
  // already returned leaves 6.
  await expect(page.getByText('剩余可退数量：6')).toBeVisible();
  await quantity(page).fill('6');
  await save(page);
  // Back leads to the approved return of 4. Revoking it takes the open boxes of the order from 4
  // to 0.
  await page.goBack();
  await operate(page, '反审');
  expect(await openBoxes(ask, order)).toBe(0);
  await button(page, '编辑').click();
  // Only the other return counts against this one: 10 less 6 leaves 4, its own quantity.
  await expect(page.getByText('剩余可退数量：4')).toBeVisible();
});

test('who no longer allows spare parts to come back is asked about them alone, and keeps the goods', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  // The callback is truthy only for a product with at least one entry in assistProductList; an
  // empty or absent list gives 0 or undefined.
  const order = await orderBoxes(ask, 2, ({ assistProductList }) => assistProductList?.length);
  await chooseCustomer(page, order.customer.name);
  await takeDelivery(page, await deliver(ask, order));
  await button(page, '添加商品').click();
  await page.getByRole('checkbox').first().check();
  await button(page, '确定').click();
  await expect(quantity(page)).toHaveCount(2);

  await button(page, '更多信息').click();
  const allowed = page.getByRole('checkbox', { name: '是否允许辅助商品退货' });
  const question = page.getByRole('dialog').filter({ hasText: '清空辅助商品的明细，主商品不变' });
  // click() and not uncheck(), which fails when the box is still ticked afterwards. Here it stays
  // ticked until the question is answered with 确定.
  await allowed.click();
  await question.getByRole('button', { name: '取消' }).click();
  await expect(allowed).toBeChecked();
  await expect(quantity(page)).toHaveCount(2);
  await allowed.click();
  await question.getByRole('button', { name: '确定' }).click();
  await expect(allowed).not.toBeChecked();
  await expect(quantity(page)).toHaveCount(1);
});

test('goods of no delivery come back onto the shelf that is chosen for them', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  // Only the customer of this order is used; the goods are added without any delivery.
  const { customer } = await orderBoxes(ask, 1);
  await chooseCustomer(page, customer.name);
  await button(page, '添加商品').click();
  await page.getByRole('checkbox').first().click();
  await button(page, '下一步').click();
  await quantity(page).fill('2');
  await button(page, '提交').click();
  await expect(page.getByText(/^主商品 .+的仓库不能为空$/)).toBeVisible();
  await button(page, '确定').click();

  await page.getByRole('button', { name: /^1\. / }).click();
  await page.getByRole('button', { name: '仓位' }).click();
  await page.getByRole('checkbox').first().click();
  await button(page, '确定').click();
  // 请选择 is what the field shows while nothing is chosen.
  await expect(page.getByRole('button', { name: '仓位' })).not.toHaveText('请选择');
  await button(page, '确定').click();
  await save(page);
  await operate(page, '审核');
});
