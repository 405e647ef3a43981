/*
 * Walks through production work in a browser: flow cards or steps are dispatched, and the
 * dispatched work is then reported, so each document is made from lines of the one before it. The
 * helpers fill fields, answer questions and open the list to take lines from, and they act on
 * whatever page is in view, so a test has to wait for the right page first. Most steps go through
 * the forms; the sample server is asked directly only to find a step that can be dispatched.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { erp } from './support/erp';

const family = '/#/subPackageC';
const cards = `${family}/pdmWork/pdmWorkFlowCardRawList/pdmWorkFlowCardRawList`;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * It matches list items on every page, so the same locator means the offered lines in a picker and
 * the document's own lines in a form.
 */
const lines = (page: Page) => page.getByRole('listitem');

/** Finds a record by its name, or takes the first. */
async function find(page: Page, field: string, name = '') {
  await page.getByRole('combobox', { name: field }).fill(name);
  await page.getByRole('option', { name }).first().click();
}

/**
 * Serves questions and plain messages alike, since both are closed with 确定. The text is awaited
 * first, so that the tap can't hit another 确定 too early.
 */
async function confirm(page: Page, question: string) {
  await expect(page.getByText(question)).toBeVisible();
  await button(page, '确定').click();
}

async function take(page: Page, entry: string) {
  await button(page, '取单').click();
  await page.getByRole('menuitem', { name: entry }).click();
}

/** Chooses who did the work of a batch. */
async function assign(page: Page, batch: number) {
  await button(page, `编辑报工批次${batch}`).click();
  for (const field of ['报工车间', '报工工人', '报工机器']) await find(page, field);
  await button(page, '确定').click();
}

test('flow cards are dispatched and reported in part; the dispatch order then stays audited', async ({ page }) => {
  await signIn(page);
  await page.goto(cards);
  await page.getByRole('tab', { name: '未派工' }).click();
  await lines(page).first().getByRole('button').first().click({ button: 'right' });
  await lines(page).nth(1).getByRole('checkbox').check();
  await button(page, '派工').click();
  await expect(page.getByRole('heading', { name: '新增派工单' })).toBeVisible();
  await find(page, '工艺', '整机装配');
  await expect(lines(page)).toHaveCount(8);
  await find(page, '报工工人');
  // The second click follows at once, and the form still has to end on the details of the saved
  // order.
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '派工单详情' })).toBeVisible();

  // Somebody else changes a quantity while the order is edited.
  let reads = 0;
  // The real reply is fetched and passed on. At the first read reads++ is 0, so the form opens
  // with the true quantity; every later read says 7. The form finds the difference on submitting
  // and offers 保存我的. A change in the first read as well would leave nothing to differ.
  await page.route('**/mesWork/form', async route => {
    const response = await route.fetch();
    const reply = await response.json();
    if (reads++) reply.data.mesWorkDetailList[0].arrangeNum = 7;
    await route.fulfill({ response, json: reply });
  });
  await button(page, '编辑').click();
  await expect(lines(page)).toHaveCount(8);
  await button(page, '提交').click();
  await button(page, '保存我的').click();
  await expect(page.getByRole('heading', { name: '派工单详情' })).toBeVisible();

  await button(page, '审核').click();
  await confirm(page, '确定审核该单据吗？');
  await confirm(page, '审核成功');

  await page.goto(`${family}/mesOrderWork/mesOrderWorkForm`);
  await take(page, '取派工单');
  await lines(page).first().getByRole('checkbox').check();
  await lines(page).nth(1).getByRole('checkbox').check();
  await button(page, '确定').click();
  await lines(page).first().getByLabel('报工量').fill('3');
  await lines(page).nth(1).getByLabel('报工量').fill('0');
  await button(page, '提交').click();
  // Missing workers are told before the zero quantity of the second line, so the two flaws are met
  // one after the other.
  await confirm(page, '的车间、工人或机器有缺失，请检查！');
  await assign(page, 1);
  await button(page, '提交').click();
  await confirm(page, '的商品序号为2的报工数量必须大于零，请检查！');
  await expect(lines(page).nth(1).getByLabel('报工量')).toBeFocused();
  await lines(page).nth(1).getByLabel('报工量').fill('5');
  await lines(page).nth(1).getByRole('button').first().click();
  await page.getByRole('dialog').getByLabel('不合格数量').fill('1');
  await button(page, '确定').click();
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '报工单详情' })).toBeVisible();
  await page.getByRole('tab', { name: '详情' }).click();
  // Must be exact, as 合格数量 is also a part of 不合格数量.
  await expect(page.getByLabel('合格数量', { exact: true })).toHaveText('7');
  // Read before leaving the report, because the dispatch order is looked up by this number in its
  // list.
  const order = await page.getByLabel('前置单据', { exact: true }).textContent();

  await page.goto(`${family}/mesDispatchWork/mesDispatchWorkList/mesDispatchWorkList`);
  await button(page, order!).click();
  await button(page, '反审核').click();
  await confirm(page, '确定反审该单据吗？');
  await expect(page.getByText(/已有后续单据，不能反审/)).toBeVisible();
});

test('goods make way for steps; the lines of a dispatch order go with its technology', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/mesDispatchWork/mesDispatchWorkForm`);
  await button(page, '添加商品').click();
  await expect(page.getByText('请先选择工艺')).toBeVisible();
  await find(page, '工艺', '检验包装');
  await button(page, '添加商品').click();
  await page.getByRole('checkbox').first().click();
  await button(page, '下一步').click();
  await lines(page).first().getByLabel('派工数量').fill('10');
  // Ten pieces come to 6, so the step is paid with 0.6 a piece.
  await expect(page.getByLabel('总金额')).toHaveText('6');

  await button(page, '取单').click();
  // The form already holds goods, so 取单 asks before it opens the steps, and the one step taken is
  // then the only line.
  await button(page, '确定').click();
  await lines(page).first().getByRole('checkbox').check();
  await button(page, '确定').click();
  await expect(lines(page)).toHaveCount(1);
  await expect(lines(page).first()).toContainText('工序名称：检验包装');
  await button(page, '添加商品').click();
  await expect(page.getByText('取单模式不支持添加商品')).toBeVisible();

  // Choosing the same technology again is no change: the line stays and nothing is asked.
  await find(page, '工艺', '检验包装');
  await expect(lines(page)).toHaveCount(1);
  await find(page, '工艺', '整机装配');
  // Refusing puts the old technology back into the field and keeps the line; agreeing, further
  // down, empties the list.
  await button(page, '取消').click();
  await expect(page.getByRole('combobox', { name: '工艺' })).toHaveValue('检验包装');
  await expect(lines(page)).toHaveCount(1);
  await find(page, '工艺', '整机装配');
  await button(page, '确定').click();
  await expect(page.getByText('暂无明细')).toBeVisible();
});

test('a report is on work orders or on dispatch orders: lines of one kind make way for those of the other', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${family}/mesOrderWork/mesOrderWorkForm`);
  await take(page, '取工序');
  await button(page, '全选').click();
  await button(page, '确定').click();
  await expect(page.getByText('派工明细')).toBeHidden();
  await button(page, '更多信息').click();
  const source = page.getByLabel('前置单据', { exact: true });
  await expect(source).toHaveValue(/^GD/);

  await take(page, '取派工单');
  // An extra 确定 compared with the first take: the form has lines by now, and they are given up
  // only on consent.
  await button(page, '确定').click();
  await lines(page).first().getByRole('checkbox').check();
  await button(page, '确定').click();
  await expect(page.getByText('工单明细')).toBeHidden();
  await expect(source).toHaveValue(/^PG/);
});

test('an edited document takes a deleted line again, with all that it has taken itself', async ({ page }) => {
  await signIn(page);
  const takeLine = async (entry?: string) => {
    // The dispatch form has a single source, so 取单 opens its lines directly; the report form shows
    // a menu first, and there an entry is named.
    await (entry ? take(page, entry) : button(page, '取单').click());
    await lines(page).first().getByRole('checkbox').check();
    await button(page, '确定').click();
  };
  /** Saves a part of what the line offers, and comes back for the rest. */
  const saveAndTakeAgain = async (quantity: string, view: string, entry?: string) => {
    const field = lines(page).getByLabel(quantity);
    // Two characters or more, so 10 at least. This waits until the quantity has been filled in,
    // since inputValue reads just once, and makes sure that 2 is only a part of it.
    await expect(field).toHaveValue(/../);
    const open = await field.inputValue();
    await field.fill('2');
    await button(page, '提交').click();
    await expect(page.getByRole('heading', { name: view })).toBeVisible();
    await button(page, '编辑').click();
    await expect(field).toHaveValue('2');
    await button(page, '删除第1条').click();
    await takeLine(entry);
    // What the document itself has saved must count as open again. If 10 were offered and 2 saved,
    // 8 would be left for others, but this document is offered 8 + 2 = 10.
    await expect(field).toHaveValue(open);
    await button(page, '提交').click();
    await expect(page.getByRole('heading', { name: view })).toBeVisible();
  };
  // One step that can still be dispatched is enough; its id opens the form with that line, and the
  // technology has to be the one the step belongs to.
  const steps = await (await erp(page))('/mes/mesWork/selectTechnologyDetailListData', { pageSize: 1, pageNo: 1 });
  const [{ id, pdmTechnology }] = steps.data;
  await page.goto(`${family}/mesDispatchWork/mesDispatchWorkForm?includeIds=${id}`);
  await find(page, '工艺', pdmTechnology.name);
  await find(page, '报工工人');
  await saveAndTakeAgain('派工数量', '派工单详情');

  for (const entry of ['取派工单', '取工序']) {
    await page.goto(`${family}/mesOrderWork/mesOrderWorkForm`);
    await takeLine(entry);
    await assign(page, 1);
    await saveAndTakeAgain('报工量', '报工单详情', entry);
  }
});
