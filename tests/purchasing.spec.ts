/*
 * Follows bought goods through the forms: a purchase takes planned lines, a receipt takes what is
 * open of a purchase, and a return takes what was received. Tests on later documents prepare the
 * earlier ones by direct requests to the sample server, then use the page for the step they check.
 * The quantities carry the meaning: what one document takes is no longer open to the next, except
 * to the document that took it. Helpers for boxes and buttons search the whole page, so they fit
 * only while the intended page or dialog is in view.
 */
import type { Page } from '@playwright/test';
import { day } from '../sample-erp/values';
import { expect, holdBack, isInReach, signIn, test } from './support/app';
import { buyBoxes, erp, orderBoxes, receive } from './support/erp';

const family = '/#/subPackageC/wmsPurchase';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const boxes = (page: Page) => page.getByRole('checkbox');

/**
 * The position counts from 0. The closing check waits until the choice has reached the form, since
 * goods are added for that supplier.
 */
async function chooseSupplier(page: Page, at: number) {
  await button(page, '选择供应商').click();
  await boxes(page).nth(at).click();
  await button(page, '确定').click();
  await expect(page.getByRole('combobox', { name: '供应商' })).not.toHaveValue('');
}

test('the name of a supplier is seen whole in its field', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseForm?type=0`);
  const supplier = page.getByRole('combobox', { name: '供应商' });
  await supplier.fill('涂料有限公司');
  // Takes a name of exactly 12 characters, long enough to tell whether the field has room for it.
  await page
    .getByRole('option', { name: /^.{12}$/ })
    .first()
    .click();
  await expect(supplier).toHaveValue(/^.{12}$/);
  // Text that is wider than its field makes scrollWidth exceed clientWidth; 0 means that nothing
  // is cut off.
  expect(await supplier.evaluate(input => input.scrollWidth - input.clientWidth)).toBe(0);
});

test('an order takes planned lines, gets back a deleted one, and is saved, changed and copied', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseForm?type=0`);
  await chooseSupplier(page, 1);
  await button(page, '添加商品').click();
  await boxes(page).first().click();
  await button(page, '下一步').click();
  const quantity = page.getByRole('textbox', { name: /^采购数量/ });
  await quantity.fill('5');

  // What was there before makes way for planned goods, once these have arrived.
  const refusal = { json: { code: 0, msg: '计划已变更' } };
  // Only the first request is refused; with times at 1 the route then steps aside and the second
  // attempt reaches the server.
  await page.route('**/wmsPurchasePlan/getListData', route => route.fulfill(refusal), { times: 1 });
  // The same steps run twice. In the first round the server refuses and the entered line must
  // survive with its 5; in the second the planned lines come, and the rest of the loop is skipped.
  for (const taken of [false, true]) {
    await button(page, '取单').click();
    await page.getByRole('menuitem', { name: '采购计划' }).click();
    await button(page, '确定').click();
    for (const at of [0, 1, 2]) await boxes(page).nth(at).click();
    await button(page, '确定').click();
    if (taken) continue;
    await expect(page.getByText('取单失败计划已变更')).toBeVisible();
    await expect(quantity).toHaveValue('5');
    // It folds the first unit, and the planned goods come to that.
    await button(page, '+唛头单元').click();
  }
  await expect(quantity).toHaveCount(3);
  // Kept for later: the deleted line returns at the end of the list, and this is the most it may
  // buy.
  const open = await quantity.first().inputValue();

  // The button reads "1. " and then the name. The first three characters are cut off below, as the
  // line may have another number when it returns.
  const name = await page.getByRole('button', { name: /^1\. / }).textContent();
  await button(page, '删除第1条').click();
  await expect(quantity).toHaveCount(2);
  // It comes back to the first unit, which the new one has folded.
  await button(page, '+唛头单元').click();
  // All lines are in the first unit, and their fields are gone while it is folded.
  await expect(quantity).toHaveCount(0);
  await button(page, '添加商品').click();
  await expect(page.getByText(name!.slice(3))).toBeVisible();
  await button(page, '全选').click();
  // On some phones a tap on a button leaves the focus where it was.
  await boxes(page).first().focus();
  // A dispatched event does not move the focus as a real click would, so the checkbox keeps it
  // while the choice is confirmed.
  await button(page, '确定').dispatchEvent('click');
  await expect(quantity).toHaveCount(3);
  await button(page, '删除唛头单元2').click();

  // One more than was open for this line, so submitting must be refused. The 2.5 entered
  // afterwards shows that fractions are taken.
  await quantity.last().fill(`${Number(open) + 1}`);
  await button(page, '提交').click();
  await expect(page.getByText(/的采购数量应小于或等于剩余可采购数量 !!$/)).toBeVisible();
  await button(page, '确定').click();
  await quantity.last().fill('2.5');
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '成品采购单详情' })).toBeVisible();

  await button(page, '编辑').click();
  await expect(quantity.last()).toHaveValue('2.5');
  await quantity.last().fill('3');
  await button(page, '提交').click();
  await page.getByRole('tab', { name: '明细' }).click();
  await expect(page.getByText('x3箱').first()).toBeVisible();
  const original = page.url();
  await button(page, '更多').click();
  await page.getByRole('menuitem', { name: '复制' }).click();
  await expect(page.getByRole('heading', { name: '新增成品采购单' })).toBeVisible();
  await expect(quantity).toHaveCount(3);
  // All that was planned is bought already: the copy buys it once more.
  await button(page, '提交').click();
  await expect(page.getByRole('heading', { name: '成品采购单详情' })).toBeVisible();
  // A copy is a document of its own, so its details have another address than those of the
  // original.
  expect(page.url()).not.toBe(original);
});

test('kinds of goods that no purchase can be entered for say so in the menu', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseList/wmsPurchaseList`);
  await button(page, '新增').click();
  await page.getByRole('menuitem', { name: '原材料' }).click();
  await expect(page.getByText('暂不支持新增非成品的采购单')).toBeVisible();
  // The heading must be exact, since 采购单 also ends the title of the form; it shows that the list
  // was not left.
  await expect(page.getByRole('heading', { name: '采购单', exact: true })).toBeVisible();
});

/**
 * The first 确定 answers the question and the second closes the message of success. That message is
 * awaited in between, so that the two taps can't fall on the same dialog.
 */
async function audit(page: Page) {
  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByRole('dialog').getByText('审核成功')).toBeVisible();
  await button(page, '确定').click();
}

/** Opens a document for the supplier of an order, and the lines of a document that he can be taken from. */
async function takeFrom(page: Page, form: string, supplier: string, no: string) {
  await page.goto(`${family}/${form}?type=0`);
  await page.getByRole('combobox', { name: '供应商' }).fill(supplier);
  await page.getByRole('option', { name: supplier }).click();
  await button(page, '取单').click();
  const search = page.getByRole('searchbox');
  await search.fill(no);
  await search.press('Enter');
}

// The order has two lines of 10 each. The first is received whole and the second with 6, so the
// next receipt is offered one line with 10 - 6 = 4.
test('a receipt takes what is open of an order, part by part', async ({ page }) => {
  await signIn(page);
  const order = await buyBoxes(await erp(page));
  const received = page.getByRole('textbox', { name: /^进货数量/ });
  const open = () => takeFrom(page, 'wmsPurchaseIn/wmsPurchaseInForm', order.wmsSupplier.name, order.no);
  await open();
  await expect(boxes(page)).toHaveCount(2);
  await button(page, '全选').click();
  await button(page, '确定').click();
  // Half a box too many. The message comes when the field is left, which is why the other field is
  // focused next. Closing it leaves the 10.5 in place, and the later submit is refused for it.
  await received.first().fill('10.5');
  await received.last().focus();
  await expect(page.getByText('本次进货数量大于剩余可进货量')).toBeVisible();
  await button(page, '确定').click();
  await received.last().fill('6');

  // Each line says that it has no shelf yet.
  await expect(button(page, '请选择')).toHaveCount(2);
  await button(page, '批量编辑').click();
  await page.getByLabel('栏目').selectOption('仓位');
  await page.getByRole('button', { name: '改为' }).click();
  await boxes(page).first().click();
  // Two dialogs lie on top of each other: the first tap confirms the shelf, the second the batch
  // edit that gives it to both lines.
  await button(page, '确定').click();
  await button(page, '确定').click();
  await button(page, '提交').click();
  await expect(page.getByText(`采购单号${order.no}下入库明细序号为1.1的进货数量大于剩余可进货量`)).toBeVisible();
  await button(page, '确定').click();
  await received.first().fill('10');

  // Goods that nobody has weighed are received, too, also by who has opened their line.
  const line = page.getByRole('button', { name: /^1\. / });
  await line.click();
  await button(page, '确定').click();
  // Waits until the dialog has closed, or the next tap could meet the old one.
  await expect(page.getByLabel('实际单重(g)')).toBeHidden();
  await line.click();
  // 250 g for each of 10 boxes makes 2500 g, shown as 2.5 kg. The other line has no weight and
  // adds nothing.
  await page.getByLabel('实际单重(g)').fill('250');
  await button(page, '确定').click();
  await expect(page.getByText('实际总重(kg)：2.5')).toBeVisible();
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '成品采购进货单详情' })).toBeVisible();
  await audit(page);

  await open();
  await expect(boxes(page)).toHaveCount(1);
  await boxes(page).check();
  await button(page, '确定').click();
  await expect(received).toHaveValue('4');
  await expect(page.getByText('已进货数量：6')).toBeVisible();
});

test('a receipt is saved once the units of weight have come, or when they can not be had', async ({ page }) => {
  let areLost = true;
  // areLost is read at each request, so changing the variable is enough to lose or restore the
  // units later. The route is set before signing in, so that they can't be loaded earlier.
  await page.route(/getDictList\?.*type=weight\b/, route => (areLost ? route.abort() : route.continue()));
  await signIn(page);
  const ask = await erp(page);
  const no = await receive(ask, await buyBoxes(ask));
  const { data } = await ask('/wms/wmsPurchaseIn/listData', { pageNo: 1, pageSize: 20 });
  const { id } = data.find((receipt: { no: string }) => receipt.no === no);
  // The receipt is revoked first, so that the form can change and save it.
  await ask('/wms/wmsPurchaseIn/ajaxRevoke', { ids: id });

  const sent: { weight: number }[][] = [];
  page.on('request', request => {
    if (!request.url().endsWith('/wmsPurchaseIn/save')) return;
    // The body is form data with the whole record as JSON in one field. Only the lines are kept,
    // one list for each save.
    const record = JSON.parse(new URLSearchParams(request.postData()!).get('wmsPurchaseInJson')!);
    sent.push(record.wmsPurchaseInDetailList);
  });
  const save = async (hasUnits: boolean) => {
    await page.goto(`${family}/wmsPurchaseIn/wmsPurchaseInForm?type=0&id=${id}`);
    await expect(page.getByRole('textbox', { name: /^进货数量/ })).toHaveCount(2);
    // Changed only after the form has its lines. On the first save the form therefore opens
    // without units and gets them afterwards, in time for the weights it sends.
    areLost = !hasUnits;
    await button(page, '提交').click();
    await expect(page.getByRole('heading', { name: '成品采购进货单详情' })).toBeVisible();
  };
  await save(true);
  for (const { weight } of sent[0]!) expect(weight).toBeGreaterThan(0);

  // The units of the first save are kept in localStorage. Left there, they would serve the second
  // save too, and the case without units would not be met.
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (/weight$/.test(key)) localStorage.removeItem(key);
  });
  areLost = true;
  await save(false);
  // The second save went out although the units could not be had. Its weights are not checked.
  expect(sent).toHaveLength(2);
});

test('received goods go back with their spare parts, and no more than are left', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const order = await buyBoxes(ask);
  const no = await receive(ask, order);
  const returned = page.getByRole('textbox', { name: /^退货数量/ });
  await takeFrom(page, 'wmsPurchaseCancel/wmsPurchaseCancelForm', order.wmsSupplier.name, no);
  await button(page, no).click();
  for (const at of [0, 1]) await boxes(page).nth(at).check();
  await button(page, '确定').click();
  await expect(returned).toHaveCount(2);

  // A deleted line can be put back, with all that may return.
  await returned.last().fill('3');
  await button(page, '删除第2条').click();
  await expect(returned).toHaveCount(1);
  // The form has two buttons of this name: the first adds received goods, the last adds spare
  // parts.
  await button(page, '添加商品').first().click();
  await boxes(page).click();
  await button(page, '确定').click();
  // The line comes back with all 10, not with the 3 typed before it was deleted.
  await expect(returned.last()).toHaveValue('10');
  await returned.first().fill('4');

  await button(page, '添加商品').last().click();
  await boxes(page).first().click();
  await button(page, '确定').click();
  // So many pieces came with each of the ten boxes.
  const { composeNum } = order.lines[1].product.assistProductList[0];
  const limit = page.getByText(`可退货数量：${10 * composeNum}`, { exact: true });
  await expect(limit).toBeVisible();
  // One piece above the limit: with 2 pieces to a box, 10 boxes would allow 20, and 21 is typed.
  // Leaving the field brings a message, and submitting brings another that names the part.
  await returned.last().fill(`${10 * composeNum + 1}`);
  await returned.last().blur();
  await expect(page.getByText('当前明细的退货数量不能大于可退货数量')).toBeVisible();
  await button(page, '确定').click();
  await button(page, '提交').click();
  await expect(page.getByRole('dialog').getByText(/^辅助商品 .*的退货数量不能大于可退货数量$/)).toBeVisible();
  await button(page, '确定').click();
  await returned.last().fill('1');

  // Forbidding them would take their lines away.
  await button(page, '更多信息').click();
  const allowed = page.getByRole('checkbox', { name: '是否允许辅助商品退货' });
  await allowed.click();
  // Unticking the box raises a question. Refusing it must leave the tick and all three lines, one
  // of them the spare part.
  await button(page, '取消').click();
  await expect(allowed).toBeChecked();
  await expect(returned).toHaveCount(3);
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '成品采购退货单详情' })).toBeVisible();

  await button(page, '编辑').click();
  await expect(returned).toHaveCount(3);
  // The piece saved by this return does not lower the limit while the same return is edited.
  await expect(limit).toBeVisible();
  // Raised from the saved 4 to all 10 that were received: the 4 are its own and must not count
  // against it.
  await returned.first().fill('10');
  await button(page, '提交').click();
  await audit(page);
});

test('on a small phone, free stock that was added is on the screen, though its lines come late; so is the way to more', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await signIn(page);
  await page.goto(`${family}/wmsPurchaseCancel/wmsPurchaseCancelForm?type=0`);
  const returned = page.getByRole('textbox', { name: /^退货数量/ });
  for (const line of [0, 1, 2, 3, 4]) {
    // Holds back the reply with the stock lines until letGo is called. A new hold is needed in
    // each round, as each has its own request.
    const letGo = await holdBack(page, '**/wmsStock/getListData');
    await button(page, '添加商品').click();
    await boxes(page).first().click();
    await button(page, '确定').click();
    // The form has to be back in view before the reply is released; otherwise the lines could
    // arrive early and the late case would not be tested.
    await expect(page.getByRole('heading', { name: '新增成品采购退货单' })).toBeVisible();
    letGo();
    await expect(returned).toHaveCount(line + 1);
    // Polled, because the page may still be scrolling when the new line is counted.
    await expect.poll(() => isInReach(returned.nth(line))).toBe(true);
    await expect(button(page, '添加商品')).toBeInViewport();
  }
});

test('who edits a return and takes its receipt again gets back what the return has taken itself', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const order = await buyBoxes(ask);
  const no = await receive(ask, order);
  const returned = page.getByRole('textbox', { name: /^退货数量/ });
  const view = page.getByRole('heading', { name: '成品采购退货单详情' });
  const takeAll = async () => {
    for (const at of [0, 1]) await boxes(page).nth(at).check();
    await button(page, '确定').click();
  };
  await takeFrom(page, 'wmsPurchaseCancel/wmsPurchaseCancelForm', order.wmsSupplier.name, no);
  await button(page, no).click();
  await takeAll();
  await returned.first().fill('4');
  await button(page, '提交').click();
  await expect(view).toBeVisible();

  await button(page, '编辑').click();
  await expect(returned.first()).toHaveValue('4');
  await button(page, '取单').click();
  await button(page, '确定').click();
  await button(page, no).click();
  await takeAll();
  // The first line was saved with 4 and has 6 left, which makes 10. The second was returned whole,
  // so without its own 10 there would be nothing to offer.
  for (const at of [0, 1]) await expect(returned.nth(at)).toHaveValue('10');
  await button(page, '提交').click();
  await expect(view).toBeVisible();
  await audit(page);
});

test('the track page tells what followed from a purchase order', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const bought = await buyBoxes(ask);
  const received = await receive(ask, bought);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseTrack?id=${bought.id}`);
  const open = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const { no } = bought.lines[0].product;

  // Each row gives a tab and texts that must all stand in its first entry. The receipt number
  // recurs in every one, which ties the entries to this purchase.
  for (const [tab, told] of [
    ['进货单', [`单号：${received}`, '进货金额：￥200.00']],
    ['入库明细', [`入库单号：${received}`, `品号：${no}`, '入库数量：10']],
    ['应付款开账', [`关联单据号：${received}`, '应付金额：￥200.00', '状态：未结款']],
    ['操作日志', [`审核了 采购进货单 ${received}`]],
  ] as const) {
    await open(tab);
    for (const text of told) await expect(page.getByRole('listitem').first()).toContainText(text);
  }
  // Nothing was sent back in this test, so the tab must say that it is empty.
  await open('退货单');
  await expect(page.getByText('暂无数据')).toBeVisible();
});

test('a purchase is saved without a question when others have bought for its order, or changed its goods', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const { lines, wmsSupplier } = await buyBoxes(ask);
  const ordered = await orderBoxes(ask, 20);
  const [omContractDetail] = (await ask('/om/omContract/getById', { id: ordered.id })).data.omContractDetailList;
  const buy = (num: number) => {
    // A line of an existing purchase serves as the pattern. The empty id makes it a new line, and
    // product and contract line point it at the order for 20.
    const line = { ...lines[0], id: '', product: ordered.product, omContractDetail, num };
    const order = { dealDate: day(), type: '0', wmsSupplier, markList: [{ index: 0 }] };
    const wmsPurchaseJson = JSON.stringify({ ...order, wmsPurchaseDetailList: [line] });
    return ask('/wms/wmsPurchase/save', { wmsPurchaseJson });
  };
  const { id } = await buy(3);
  await page.goto(`${family}/wmsPurchase/wmsPurchaseForm?type=0&id=${id}`);
  // The form is loaded and changed before the others act, so it holds the old state of both order
  // and product.
  await page.getByRole('textbox', { name: /^采购数量/ }).fill('4');
  // Someone else buys 5. With the 4 of this purchase that makes 9 of 20, still within the order,
  // so there is no ground for a question.
  await buy(5);
  const { wmsProduct } = await ask('/wms/wmsProduct/form', { id: ordered.product.id });
  // The product is revoked, given another price and saved, all while the form is open.
  await ask('/wms/wmsProduct/revoke', { ids: wmsProduct.id });
  await ask('/wms/wmsProduct/save', { wmsProductJson: JSON.stringify({ ...wmsProduct, salePrice: 1 }) });
  await button(page, '提交').click();
  // No 确定 is tapped after submitting, so a question of any kind would keep the details from
  // appearing and fail the test.
  await expect(page.getByRole('heading', { name: '成品采购单详情' })).toBeVisible();
});
