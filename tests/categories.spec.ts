/*
 * Adds and deletes categories in the tree that a form field opens, for several kinds given by
 * `billType`. `open` goes to the tree, and the sheets and messages that follow are closed by
 * `confirm` or `agree`. The later tests replace save replies, to see that a refused name stays in
 * its field and a lost answer makes no second category.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Sheets lie over one another, and the last 确定 in the page belongs to the top one.
 */
const confirm = (page: Page) => button(page, '确定').last().click();

/** The dialog or sheet that says this gets its 确定. */
const agree = (page: Page, text: string) =>
  page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: '确定' }).click();

/** The tree of a kind, as a field opens it. */
const open = (page: Page, query: string) =>
  page.goto(`/#/subPackageC/categoryManage/index?formObjLabel=所属分类&onlySelectlastLevelNode=true&${query}`);

for (const [query, top] of [
  ['billType=0&productType=3', '车壳胶件'],
  ['billType=4', '厢式货车'],
]) {
  test(`below ${top}, a new category comes and goes`, async ({ page }) => {
    await signIn(page);
    await open(page, query!);
    await button(page, '新增分类').click();
    await page.getByRole('button', { name: '上级目录' }).click();
    // The same name stands in the tree and in the picker above it; the last one is the picker's.
    await button(page, top!).last().click();
    await confirm(page);
    await page.getByLabel('类型名称').fill('新分类');
    await confirm(page);
    const above = page.getByRole('listitem').filter({ has: button(page, top!) });
    await expect(above.getByRole('listitem')).toHaveText(/^新分类/);
    // The event goes straight to the button, without Playwright's checks that a pointer could
    // reach it.
    await button(page, '删除新分类').dispatchEvent('click');
    await agree(page, '确定删除新分类吗?');
    await agree(page, '删除成功');
    await expect(button(page, '新分类')).toBeHidden();
  });
}

test('a customer category names its kind of sale; what the server refuses stays, and says why', async ({ page }) => {
  await signIn(page);
  await open(page, 'billType=1');
  await button(page, '新增分类').click();
  await page.getByLabel('类型名称').fill('直播');
  await confirm(page);
  await expect(page.getByText('请选择销售类型', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '销售类型' }).click();
  // Confirmed without a tap on an option, so the kind of sale offered first is taken.
  await page.getByRole('dialog', { name: '销售类型' }).getByText('确定').click();
  await page.route('**/crmCustomerType/save', route => route.fulfill({ json: { code: 0, msg: '名称重复' } }), {
    times: 1,
  });
  await agree(page, '新增分类');
  await agree(page, '名称重复');
  await expect(page.getByLabel('类型名称')).toHaveValue('直播');
  await agree(page, '新增分类');
  await expect(button(page, '直播')).toBeVisible();

  await button(page, '删除国内批发').dispatchEvent('click');
  await agree(page, '确定删除国内批发吗?');
  await expect(page.getByText('该节点中存在数据，不能删除！')).toBeVisible();
});

test('a category whose answer was lost is not made twice, and the tree below the sheet has it', async ({ page }) => {
  await signIn(page);
  await open(page, 'billType=4');
  await button(page, '新增分类').click();
  await page.getByLabel('类型名称').fill('冷藏车');
  // Has no limit of uses, so it would also swallow the answer for the next category; hence the
  // `unroute` further down.
  await page.route('**/tmsCarCategory/save', route => route.fetch().then(() => route.abort()));
  await agree(page, '新增分类');
  await agree(page, '没有收到服务器的答复');
  await agree(page, '新增分类');
  const question = page.getByRole('dialog').filter({ hasText: '确定再提交一次吗？' });
  await question.getByRole('button', { name: '取消' }).click();
  await button(page, '关闭').last().click();
  // One button means that the first save reached the tree and the cancelled repeat sent nothing.
  await expect(button(page, '冷藏车')).toHaveCount(1);

  // The next one has nothing to do with it.
  await page.unroute('**/tmsCarCategory/save');
  await button(page, '新增分类').click();
  await page.getByLabel('类型名称').fill('平板车');
  await agree(page, '新增分类');
  await expect(button(page, '平板车')).toBeVisible();
});
