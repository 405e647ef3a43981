/*
 * Opens addresses that somebody other than the user could have written and checks that the app
 * refuses them without calling the server's deleting or confirming paths. After that, two pages of
 * one browser context edit the same record, and the later save must yield to the earlier one. The
 * first test logs request addresses and searches the log at the end; the second runs once per row
 * of a table of forms.
 */
import { expect, signIn, test } from './support/app';

const print = '/subPackage/print/printTemplate';
const harm = 'printType=document&billType=7&billTypeValue=7&templateId=1&id=omOrder1&printId=omOrder1';

test('a link that others have made changes nothing in the name of the user', async ({ page }) => {
  const calls: string[] = [];
  // Listening starts before the sign-in, so the log covers the whole test.
  page.on('request', request => calls.push(request.url()));
  await signIn(page);
  for (const call of ['/om/omOrder/ajaxDelete', '/om/omOrder/ajaxDelete?/printPreview', '/../sys/scan/confirmLogin'])
    for (const name of ['printView', 'printNoDataTemplate']) {
      await page.goto(`/#${print}/${name}?${harm}&printUrl=${encodeURIComponent(call)}`);
      await expect(page.getByRole('alert').filter({ visible: true, hasText: '打印地址有误' })).toBeVisible();
    }
  await page.goto('/#/subPackage/login/scanCode?k=stranger&key=stranger');
  await expect(page.getByText('请在首页点“扫一扫”')).toBeVisible();
  await expect(page.getByRole('button', { name: '确定' })).toHaveCount(0);
  expect(calls.filter(url => /ajaxDelete|confirmLogin/.test(url))).toEqual([]);
});

for (const [form, title, field] of [
  ['/subPackageC/fiCashier/fiCashierForm?type=1&id=fiCashier210', '修改 银行存款', '摘要'],
  ['/subPackageB/wmsMaterial/wmsMaterialForm?type=3&id=wmsMaterial28', '修改胶件信息', '备注'],
] as const)
  test(`${title}: what can't be copied is edited, and never over the changes of others`, async ({ page, context }) => {
    await signIn(page);
    // A page of the same context shares the login, so no second sign-in is needed.
    const other = await context.newPage();
    for (const each of [page, other]) {
      await each.goto(`/#${form}&copy=true`);
      await expect(each.getByRole('heading', { name: title })).toBeVisible();
      await each.getByLabel(field).fill(each === page ? '我的' : '别人的');
    }
    const submit = (each: typeof page) => each.getByRole('button', { name: '提交' }).click();
    await submit(other);
    // Once the form has closed, the other save is through and the first page surely holds the
    // older state.
    await expect(other.getByRole('heading', { name: title })).toBeHidden();
    await submit(page);
    await page.getByRole('button', { name: '看新的' }).click();
    await expect(page.getByLabel(field)).toHaveValue('别人的');
  });
