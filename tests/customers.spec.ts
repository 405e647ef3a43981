/*
 * Takes customers through their form, view, list and history page, and checks what the form fills
 * in or hides by itself. The helpers find fields and buttons by their exact names, and pick makes
 * a choice in a picker and confirms it. The first test writes a new customer and follows it
 * through audit and revocation to a change. The later ones open customers that the server already
 * has, and set their routes before the request that should fail or wait.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const customers = '/#/subPackageB/crmCustomer/crmCustomerList';
const input = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** On a wheel or on a page of its own; a second pick of the same category takes it back. */
async function pick(page: Page, field: string, answer: string) {
  // The name is matched in part, because the button also carries its present value, as in 结款月份 次月.
  await page.getByRole('button', { name: field }).click();
  // The words may also stand in the field behind the picker, above all when a choice is taken
  // back. The last visible match is the one in the picker.
  await page.getByText(answer, { exact: true }).filter({ visible: true }).last().click();
  await button(page, '确定').click();
}

test('a customer who pays by the month is written, audited, revoked and changed', async ({ page }) => {
  await signIn(page);
  await page.goto(`${customers}/crmCustomerList`);
  await button(page, '新增').click();
  await input(page, '客户名称').fill('汕头星河玩具厂');
  // The short code is worked out when the field is left. It takes the first letter of each
  // syllable: 汕头星河玩具厂 gives STXHWJC.
  await input(page, '客户名称').blur();
  await expect(input(page, '拼音简码')).toHaveValue('STXHWJC');
  await expect(page.getByText('可以交换回单')).toBeVisible();

  await pick(page, '客户分类', '外贸公司');
  await expect(page.getByRole('group', { name: '销售类型' })).toHaveText('外销');
  // A category that is taken back takes the kind of sale along.
  await pick(page, '客户分类', '外贸公司');
  await expect(page.getByRole('button', { name: '客户分类' })).toContainText('请选择');
  await expect(page.getByRole('group', { name: '销售类型' })).toBeEmpty();
  await button(page, '提交').click();
  await expect(page.getByText('请选择客户分类')).toBeVisible();
  await pick(page, '客户分类', '外贸公司');

  // The amount is typed with one decimal; the view further down shows it with two, as 20000.50.
  await input(page, '信用额度').fill('20000.5');
  await pick(page, '结款方式', '月结');
  // What can be filled in depends on how the customer pays: the choice of 月结 takes this field away
  // and brings the month and the day of payment.
  await expect(page.getByText('可以交换回单')).toBeHidden();
  await pick(page, '结款月份', '次月');
  await button(page, '结款日').click();
  await button(page, '25').click();
  await page.getByRole('radiogroup', { name: '是否自动对账' }).getByLabel('是').check();
  await button(page, '提交').click();
  await expect(page.getByText('请填写自动对账日期!')).toBeVisible();
  await button(page, '确定').click();
  // The dialog leads to the field that it speaks of, which is marked until it holds something else.
  const day = page.getByRole('button', { name: /^每月.*自动生成上月对账单/ });
  await expect(day).toBeFocused();
  await expect(day).toHaveAttribute('aria-invalid', 'true');
  await day.click();
  await page.getByRole('dialog').getByText('5', { exact: true }).first().click();
  await expect(day).toHaveAttribute('aria-invalid', 'false');
  await button(page, '提交').click();

  await expect(page.getByRole('heading', { name: '客户信息详情' })).toBeVisible();
  await expect(page.getByRole('group', { name: '信用额度', exact: true })).toHaveText('20000.50');
  await expect(button(page, '结款月份 次月')).toHaveText('次月');
  await expect(button(page, '结款日 25')).toBeDisabled();
  await expect(page.getByText('号,自动生成上月对账单')).toBeVisible();
  await expect(page.getByText('号,自动生成上月返利单')).toBeHidden();
  // The order matters: only an audited customer can be revoked, and the revocation comes before
  // the edit that follows. The pairs are plain string arrays to the type checker, which is why
  // their parts carry an exclamation mark.
  for (const [operation, answer] of [
    ['审核', '审核成功'],
    ['反审', '反审成功'],
  ]) {
    await button(page, operation!).click();
    await button(page, '确定').click();
    await expect(page.getByText(answer!)).toBeVisible();
    await button(page, '确定').click();
  }
  await button(page, '编辑').click();
  await expect(button(page, '结款日 25')).toHaveText('25');
  await input(page, '备注').fill('只收整箱');
  await button(page, '提交').click();
  await expect(page.getByRole('group', { name: '备注' })).toHaveText('只收整箱');
  // Going back from the view leads to the list and not to the form that was just submitted, and
  // the new customer is at the top of it.
  await button(page, '返回').click();
  await expect(page.getByRole('listitem').first()).toContainText('STXHWJC');
});

test('a customer can be saved while the phone has no names for the types of sale', async ({ page }) => {
  // Set before signing in, so that names which are asked for that early are cut off too.
  await page.route('**/getDictList?*customer_type*', route => route.abort());
  await signIn(page);
  await page.goto('/#/subPackageB/crmCustomer/crmCustomerForm?id=crmCustomer1');
  await pick(page, '客户分类', '外贸公司');
  const save = page.waitForRequest('**/crmCustomer/save');
  await button(page, '提交').click();
  // The body is an encoded form with the customer as JSON in one of its fields. The code has to be
  // sent even though the phone has no name to show for it.
  expect(new URLSearchParams((await save).postData()!).get('crmCustomerJson')).toContain('"customerClass":"1"');
  await expect(page.getByRole('heading', { name: '客户信息详情' })).toBeVisible();
});

test("a customer that comes back from 重置 without an answer can't be saved over", async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackageB/crmCustomer/crmCustomerForm?id=crmCustomer1');
  // The first load must be over before the route is set, or the failure would hit that load
  // instead of the one that 重置 starts.
  await expect(input(page, '客户名称')).not.toHaveValue('');
  await page.route('**/crmCustomer/form', route => route.abort(), { times: 1 });
  await button(page, '重置').click();
  await expect(page.getByText('加载失败，请检查网络')).toBeVisible();
  // Without an answer the form holds no customer to save, so submitting must repeat the failure
  // and send nothing.
  await button(page, '提交').click();
  await expect(page.locator('.van-toast')).toContainText('加载失败');
  await button(page, '重新加载').click();
  await expect(input(page, '客户名称')).not.toHaveValue('');
});

test('each kind of history keeps its own rows, also when the tab changes while a page is on its way', async ({
  page,
}) => {
  await signIn(page);
  const asked: string[] = [];
  let orders = () => {};
  // Hands the promise's resolve function out as orders, so the test decides when the held answers
  // go on. The empty function before it only gives the variable a value until then.
  const held = new Promise<void>(resolve => (orders = resolve));
  await page.route('**/crmCustomer/getInfoByCustomer', async route => {
    const fields = new URLSearchParams(route.request().postData()!);
    // Notes each request as kind and page, such as "contract 1", for the check at the end.
    asked.push(`${fields.get('targetType')} ${fields.get('pageNo')}`);
    if (fields.get('targetType') === 'contract') await held;
    await route.continue();
  });
  await page.goto(`${customers}/crmCustomerTrack?id=crmCustomer5`);
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const cards = page.getByRole('listitem');
  await tab('订单');
  // Leaves the orders while their first page is still held back. The 20 rows that follow must be
  // those of the log alone.
  await tab('操作日志');
  await expect(cards).toHaveCount(20);
  // The words for its codes come later than the rows.
  await expect(cards.first()).toContainText(/操作内容：\S+对象类型：\S+目标名称/);
  // Reaching the last row asks for the next page. The count is read only after it has changed from
  // 20, and must be the same on the return to this tab.
  await cards.last().scrollIntoViewIfNeeded();
  await expect(cards).not.toHaveCount(20);
  const logged = await cards.count();

  orders();
  await tab('订单');
  await expect(cards.first()).toContainText('订单单号：XS');
  await expect(page.getByText('操作内容').filter({ visible: true })).toHaveCount(0);
  await tab('操作日志');
  await expect(cards).toHaveCount(logged);
  // A set drops duplicates, so equal sizes mean that no page of any kind was asked for twice, in
  // spite of the changes of tab.
  expect(new Set(asked).size).toBe(asked.length);
});
