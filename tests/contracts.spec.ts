/*
 * Drives the sales order screens in a browser, from an empty form through saving and editing to
 * the order's view, attachments, audit and track page. The small helpers find controls by role and
 * label, and chooseCustomer, addGoods and order build on them to bring a test to a filled or saved
 * order. The form gives no goods without a customer, so chooseCustomer runs before addGoods. Data
 * and a colleague's changes come from the function that erp returns, or from a second page in the
 * same browser context. Slow, refused or lost answers are staged with routes that are set before
 * the request goes out.
 */
import type { Page, Route } from '@playwright/test';
import { expect, holdBack, isInReach, signIn, test } from './support/app';
import { showCode, useCodeCamera } from './support/camera';
import { deliver, erp, orderBoxes } from './support/erp';
import { enlargeFont } from './support/largeFont';

/**
 * What follows the # is a route inside the app, so a goto from one of these addresses to another
 * stays in the same document and does not start the app afresh.
 */
const family = '/#/subPackage/salesManagement/omContract';
/**
 * The match is exact because names contain each other: 编辑 would otherwise also find 编辑唛头单元1, and a
 * click on two matches fails.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const customer = (page: Page) => page.getByRole('combobox', { name: '客户' });
const quantity = (page: Page, line: number) => page.getByLabel('数量').and(page.locator('input')).nth(line);

/**
 * Picks by position in the list, counted from 0, and returns only when the field holds a name.
 * Without that wait the next step could ask for goods while the form still has no customer.
 */
async function chooseCustomer(page: Page, at: number) {
  await button(page, '选择客户').click();
  await page.getByRole('checkbox').nth(at).click();
  await button(page, '确定').click();
  await expect(customer(page)).not.toHaveValue('');
}

/** Puts the goods at these places of the picker into a unit. */
async function addGoods(page: Page, unit: number, ...places: number[]) {
  // A search by role skips what is hidden, so unit counts only the units that are unfolded. With
  // the first unit folded, 0 means the second one.
  await button(page, '添加商品').nth(unit).click();
  for (const place of places) await page.getByRole('checkbox').nth(place).click();
  await button(page, '下一步').click();
}

/** An order of two lines, saved and open in its view. */
async function order(page: Page) {
  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 2);
  await addGoods(page, 0, 0, 1);
  await quantity(page, 0).fill('3');
  await quantity(page, 1).fill('4.5');
  await button(page, '提交').click();
  // Waiting for the view matters to the callers: from here on page.url() is the address of the
  // saved order, which a second page can open.
  await expect(page.getByRole('heading', { name: '成品订单详情' })).toBeVisible();
}

test('an order in two mark units is saved once, shown, changed and copied', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  await button(page, '添加商品').click();
  await expect(page.getByText('请先选择客户')).toBeVisible();
  await expect(page.getByRole('combobox', { name: '客户' })).toHaveAttribute('aria-invalid', 'true');
  await chooseCustomer(page, 1);
  await addGoods(page, 0, 0, 1);
  await button(page, '+唛头单元').click();
  // Two things are wrong at this point, the empty second unit and the missing quantities of the
  // first. The empty unit is reported first.
  await button(page, '提交').click();
  await expect(page.getByText('唛头2必须添加明细')).toBeVisible();
  await button(page, '确定').click();
  await addGoods(page, 0, 0);
  // Only the last line gets a quantity, so the refusal that follows has to name 唛头1, whose two
  // lines have none.
  await quantity(page, 2).fill('7');
  // The dialog leads to the line that it speaks of, also in a unit that is folded.
  await button(page, '提交').click();
  await expect(page.getByText(/^唛头1的.*的数量不能为0 !!$/)).toBeVisible();
  await button(page, '确定').click();
  await expect(quantity(page, 0)).toBeFocused();
  await quantity(page, 0).fill('3');
  await quantity(page, 1).fill('4.5');
  // Two clicks in quick succession: the second one arrives while the first save may still be
  // running, and the form must still end in the view.
  await button(page, '提交').dblclick();
  await expect(page.getByRole('heading', { name: '成品订单详情' })).toBeVisible();

  await page.getByRole('tab', { name: '明细' }).click();
  // Three lines in two units make two list items, because the units are still folded here.
  await expect(page.getByRole('listitem')).toHaveCount(2);
  // The tab of the same name has the role tab, so this pattern finds only the buttons that unfold
  // a unit.
  await page.getByRole('button', { name: /明细$/ }).first().click();
  await expect(page.getByText('订单批次号：1-1')).toBeVisible();
  await button(page, '编辑').click();
  // The line is still at place 2, so saving has kept both the units and the order of their lines.
  await expect(quantity(page, 2)).toHaveValue('7');
  await quantity(page, 2).fill('8');
  await button(page, '提交').click();

  await button(page, '更多').click();
  await page.getByRole('menuitem', { name: '复制' }).click();
  await expect(page.getByRole('heading', { name: '新增成品订单' })).toBeVisible();
  // The copy has to start from the last saved state: 8 from the edit above, not the 7 of the first
  // save.
  await expect(quantity(page, 2)).toHaveValue('8');
});

test('the notice that asks for the customer lies above the list of customers that opens with it', async ({ page }) => {
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  // The form has to be there before the clock stops, since loading may depend on timers that would
  // then no longer run.
  await button(page, '添加商品').waitFor();
  // It would go again while a slow machine looks.
  await page.clock.install();
  // The clock can only be paused at a time that is still ahead of the page's own, hence the extra
  // second.
  await page.clock.pauseAt(Date.now() + 1000);
  await button(page, '添加商品').click();
  // Lets timers of the next 100 ms fire, enough for the notice and the list to open. After that
  // time stands still, so the notice can't run out during the checks.
  await page.clock.runFor(100);
  await expect(page.getByRole('option').first()).toBeVisible();
  const notice = page.getByRole('alert');
  await expect(notice).toHaveText('请先选择客户');
  // Taps go through it, and would tell nothing.
  await notice.evaluate(element => (element.style.pointerEvents = 'auto'));
  expect(await isInReach(notice)).toBe(true);
});

test('on a small phone, goods that were added are on the screen, and so is the way to more', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 1);
  // The goods go in one by one, and the place in the picker is also the number of the new line in
  // the form. After each round both that line and the button for the next one must fit on the
  // screen together.
  for (const line of [0, 1]) {
    await addGoods(page, 0, line);
    await expect(quantity(page, line)).toBeInViewport();
    await expect(button(page, '添加商品')).toBeInViewport();
  }
  await addGoods(page, 0, 2, 3, 4);
  await expect(quantity(page, 2)).toBeInViewport();
});

test('on a small phone with a large font, a price that is typed is seen whole', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 1);
  await addGoods(page, 0, 0, 1);
  const prices = page.getByLabel('单价').and(page.locator('input'));
  await prices.first().fill('1797.12');
  await prices.last().fill('21797.12');
  // The font grows after the prices are typed, so the fields have to make room for text that they
  // already hold.
  await enlargeFont(page);
  // The width of the content less the width that is shown gives the pixels that are cut off, 0
  // when the text fits.
  const hidden = (inputs: Element[]) => inputs.map(input => input.scrollWidth - input.clientWidth);
  // evaluateAll takes what it finds without waiting, which is enough because both fields were just
  // filled. The two zeros also fix the number of price fields at two.
  expect(await prices.evaluateAll(hidden)).toEqual([0, 0]);
});

test('with something typed, an order asks before each way that would lose it; else it lets its user go', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  // Unfolding more fields types nothing, so going back right after it must not bring up a
  // question.
  await button(page, '更多信息').click();
  await page.goBack();
  await expect(page.getByText('今日概况')).toBeVisible();

  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 1);
  const name = await customer(page).inputValue();
  await addGoods(page, 0, 0, 1);
  await quantity(page, 1).fill('4.5');
  // Dialogs that were closed may stay in the page unseen, so only the visible one counts as the
  // question.
  const question = page.getByRole('dialog').filter({ visible: true });
  // Maps the words of each question to the actions that must raise it. Going back is tried twice
  // in a row, because the first refusal must not use up the protection against the second attempt.
  const ways = {
    放弃已填写的内容吗: [() => page.goBack(), () => page.goBack(), () => button(page, '返回').click()],
    '放弃已填写的内容吗？': [() => button(page, '重置').click()],
    更换客户会清空已有的明细: [
      () => button(page, '清除').first().click(),
      async () => {
        // The other way to change the customer: the name is typed away and another one is taken
        // from the suggestions, without 清除. It has to ask the same question.
        await customer(page).fill('');
        await page.getByRole('option').nth(4).click();
      },
    ],
    取单会替换已填写的内容: [() => button(page, '取单').click()],
  };
  for (const [text, leaves] of Object.entries(ways))
    for (const leave of leaves) {
      // The seven attempts run one after another on the same form. Each is cancelled and must
      // leave customer and quantity as they were, or the next one would start from a damaged
      // order.
      await leave();
      await expect(question).toContainText(text);
      await question.getByRole('button', { name: '取消' }).click();
      await expect(question).toBeHidden();
      await expect(customer(page)).toHaveValue(name);
      await expect(quantity(page, 1)).toHaveValue('4.5');
    }
  // The last attempt is confirmed, which shows that the question does not hold back a user who
  // means it.
  await page.goBack();
  await question.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('marks that were entered stay with the order when it is for another customer, and only its goods go', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  const popup = page.getByRole('dialog', { name: '唛头单元1' });
  const open = () => button(page, '编辑唛头单元1').click();
  // The marks are entered before there is a customer, so they can't depend on one.
  await open();
  await popup.getByRole('textbox', { name: '正唛' }).fill('HT TOYS');
  await popup.getByRole('button', { name: '确定' }).click();
  await chooseCustomer(page, 1);
  await addGoods(page, 0, 0);
  // It folds the first one, and goes with the goods.
  await button(page, '+唛头单元').click();
  await button(page, '清除').first().click();
  await page
    .getByRole('dialog')
    .filter({ hasText: '更换客户会清空已有的明细' })
    .getByRole('button', { name: '确定' })
    .click();
  await expect(page.getByText('暂无明细')).toBeVisible();
  // The unit is opened again by its old name: it has survived without its goods, and its marks
  // with it.
  await open();
  await expect(popup.getByRole('textbox', { name: '正唛' })).toHaveValue('HT TOYS');
});

test('whose order was changed by others meanwhile chooses between his version and theirs', async ({
  page,
  context,
}) => {
  await signIn(page);
  await order(page);
  const other = await context.newPage();
  // The address of the view names the order, and pages of one context share the sign-in, so the
  // colleague lands on the same order straight away.
  await other.goto(page.url());
  const edit = async (form: Page, number: string) => {
    await button(form, '编辑').click();
    await quantity(form, 0).fill(number);
  };
  // Both forms must be open before either one saves. Only then does the first page hold a version
  // that the other's save makes outdated.
  await edit(page, '7');
  await edit(other, '8');
  await button(other, '提交').click();
  // The button 编辑 belongs to the view, so seeing it means that the colleague's save is through.
  // Submitting earlier could let the wrong page win.
  await expect(button(other, '编辑')).toBeVisible();

  await button(page, '提交').click();
  // Taking the newer version gives up the 7 that was typed here and puts the colleague's 8 in its
  // place.
  await button(page, '看新的').click();
  await expect(quantity(page, 0)).toHaveValue('8');
  await quantity(page, 0).fill('9');
  // A second change by the colleague, 10, makes the version that was just taken outdated again, so
  // that the other choice can be tried as well.
  await edit(other, '10');
  await button(other, '提交').click();
  await expect(button(other, '编辑')).toBeVisible();
  await button(page, '提交').click();
  // Who chooses neither is asked again.
  await expect(button(page, '保存我的')).toBeVisible();
  // Going back closes only the choice. The form stays with its 9 and can be submitted again.
  await page.goBack();
  await expect(button(page, '保存我的')).toBeHidden();
  await button(page, '提交').click();
  // This time the page's own version wins: 9 replaces the 10 that was saved in between.
  await button(page, '保存我的').click();
  await button(page, '编辑').click();
  await expect(quantity(page, 0)).toHaveValue('9');
});

test('lines of a quote bring its customer; 重置 leaves both, and the order is written for another one', async ({
  page,
}) => {
  await signIn(page);
  await page.goto(`${family}/omContractForm?type=0`);
  const ask = await erp(page);
  // Asks the server for quotes directly, so that the test knows the number of one that has a
  // customer before it looks for it on the screen.
  const quotes = await ask('/crm/crmQuote/selectDataList', { pageNo: 1, pageSize: 20, status: 1, endStatus: 0 });
  await button(page, '取单').click();
  // Leads have quotes, too, and order nothing yet.
  await button(page, quotes.data.find(({ customer }: any) => customer?.id).no).click();
  await page.getByRole('checkbox').first().check();
  await button(page, '确定').click();
  // The quote decides the customer, so the field is locked and single goods can't be added. The
  // quantities come empty and are left to the user.
  await expect(customer(page)).toBeDisabled();
  await expect(customer(page)).not.toHaveValue('');
  await expect(quantity(page, 0)).toHaveValue('');
  await expect(button(page, '添加商品')).toBeHidden();

  await button(page, '重置').click();
  await button(page, '确定').click();
  await expect(page.getByText('暂无明细')).toBeVisible();
  // That the customer can be chosen again proves that 重置 has also undone the lock that came with
  // the quote.
  await chooseCustomer(page, 3);
  await addGoods(page, 0, 2);
  await quantity(page, 0).fill('2');
  // Half of what the customer's rebate allows.
  await page.getByLabel('折扣').fill('40');
  await button(page, '提交').click();
  // This is a question, not a refusal: confirming it saves the order with the discount as it was
  // typed.
  await expect(page.getByText('有明细折扣小于退点规则，是否保存?')).toBeVisible();
  await button(page, '确定').click();
  await expect(page.getByRole('heading', { name: '成品订单详情' })).toBeVisible();
});

test('an order that was audited meanwhile is not changed, and what was typed stays', async ({ page, context }) => {
  await signIn(page);
  await order(page);
  await button(page, '编辑').click();
  await quantity(page, 0).fill('99');

  const other = await context.newPage();
  await other.goto(`${family}/omContractList/omContractList`);
  // Counts on the list showing the order that was just saved at the top.
  await other.getByRole('listitem').first().click();
  await button(other, '审核').click();
  await button(other, '确定').click();
  // The audit has to be finished before the first page submits, otherwise its change could still
  // be accepted.
  await expect(other.getByText('审核成功')).toBeVisible();

  await button(page, '提交').click();
  await expect(page.getByText(/保存失败!!! +.*已审核/)).toBeVisible();
  await button(page, '确定').click();
  await expect(quantity(page, 0)).toHaveValue('99');
  // The address still leads to the form, so a reload asks for the same order again. The refusal
  // now comes while loading, before anything can be typed.
  await page.reload();
  await expect(page.getByText('加载失败：已审核，不能修改')).toBeVisible();
});

test('an attachment is filed with the order at once, and is gone once the server has deleted it', async ({ page }) => {
  await signIn(page);
  await order(page);
  await page.getByRole('tab', { name: '附件' }).click();
  const file = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}.*\\.pptx$`) });
  for (const name of ['报价', '图纸']) {
    // The wait starts before the click and is awaited after it. Started later it could miss the
    // event, and awaited earlier it would never end.
    const chooser = page.waitForEvent('filechooser');
    await button(page, '添加附件').click();
    await (await chooser).setFiles({ name: `${name}.pptx`, mimeType: '', buffer: Buffer.from('x') });
    await expect(file(name)).toBeVisible();
  }
  const remove = async (name: string) => {
    // The menu that holds 删除 opens with a right click, while a plain click is left for the file
    // itself.
    await file(name).click({ button: 'right' });
    await page.getByText('删除', { exact: true }).click();
  };
  const refusal = { json: { code: 0, msg: '附件已归档' } };
  // Only the first deletion is refused; the next one goes through to the server. That it can be
  // called at all shows that the refused file was still listed.
  await page.route('**/deleteFileFromFormal', route => route.fulfill(refusal), { times: 1 });
  await remove('报价');
  await expect(page.getByText('附件已归档')).toBeVisible();
  await remove('报价');
  await expect(file('报价')).toBeHidden();
  await expect(file('图纸')).toBeVisible();

  // The form deletes at once, too: starting over does not bring the file back.
  await button(page, '编辑').click();
  await button(page, '更多信息').click();
  await remove('图纸');
  await expect(file('图纸')).toBeHidden();
  await button(page, '重置').click();
  await button(page, '确定').click();
  await button(page, '更多信息').click();
  // Something hidden and something not yet shown look the same to the last check, so the button
  // proves first that the section is open.
  await expect(button(page, '添加附件')).toBeVisible();
  await expect(file('图纸')).toBeHidden();
});

test('no way out of an order loses a file that is on its way without a question', async ({ page }) => {
  await signIn(page);
  await order(page);
  await page.getByRole('tab', { name: '附件' }).click();
  // A handler that never answers keeps the upload on its way for the rest of the test. The star at
  // the end lets the address carry a query.
  await page.route('**/multipleUploadToFormal*', () => {});
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加附件').click();
  await (await chooser).setFiles({ name: '图纸.pptx', mimeType: '', buffer: Buffer.from('x') });
  await expect(page.getByText('上传中')).toBeVisible();
  const question = page.getByRole('dialog').filter({ hasText: '有文件还没有上传' });
  const more = async (name: string) => {
    await button(page, '更多').click();
    await page.getByRole('menuitem', { name }).click();
  };
  // Each way out is cancelled, and the upload must still be running afterwards. Leaving by 编辑 is
  // then tried once more and confirmed.
  for (const leave of [() => page.goBack(), () => more('跟踪'), () => button(page, '编辑').click()]) {
    await leave();
    await question.getByRole('button', { name: '取消' }).click();
    await expect(page.getByText('上传中')).toBeVisible();
  }
  await button(page, '编辑').click();
  await question.getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('heading', { name: '修改成品订单' })).toBeVisible();
});

test('an attachment whose upload was not answered is filed once, and the order can be audited with it', async ({
  page,
}) => {
  await signIn(page);
  await order(page);
  await page.getByRole('tab', { name: '附件' }).click();
  const filed = page.getByRole('button', { name: /^图纸.*\.pptx$/ });
  // The request reaches the server, which files the attachment, but the page sees a broken
  // connection. It can't know that the file has arrived, so uploading it again could file it
  // twice.
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/multipleUploadToFormal*', loseAnswer, { times: 1 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加附件').click();
  // Quotation marks and a space in the name have to survive the upload, where a file name is
  // itself written between quotation marks.
  await (await chooser).setFiles({ name: '图纸 "A".pptx', mimeType: '', buffer: Buffer.from('x') });
  await expect(filed).toBeHidden();
  await button(page, '重新上传').click();
  await expect(filed).toBeVisible();

  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText('审核成功')).toBeVisible();
  await button(page, '确定').click();
  await expect(button(page, '反审')).toBeVisible();
  // Two uploads have reached the server, yet one file is listed, also after the audit.
  await expect(filed).toHaveCount(1);
});

test('a line that was opened in a view is still open after a look at another tab', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  // The state is part of the search: line(false) no longer finds the line once it is open, and
  // line(true) finds it only while its tab is shown.
  const line = (expanded: boolean) => page.getByRole('listitem').first().getByRole('button', { expanded });
  const { id } = await orderBoxes(ask, 3);
  const { data: counts } = await ask('/wms/wmsAdjustStock/findAdjustStockHistory', { pageSize: 1, pageNo: 1 });
  for (const view of [
    `salesManagement/omContract/omContractList/omContractView?id=${id}`,
    `wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockView?id=${counts[0].id}`,
  ]) {
    await page.goto(`/#/subPackage/${view}`);
    await tab('明细');
    await line(false).click();
    await tab('详情');
    // Makes sure that the list has really been left before the test returns to it. A hidden
    // element has no role to be found by.
    await expect(line(true)).toBeHidden();
    await tab('明细');
    await expect(line(true)).toBeVisible();
  }
});

test('an order that a colleague has changed is shown anew, where its user was reading, before it is audited', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const { id } = await orderBoxes(ask, 3);
  // An audited order can't be changed, so the audit is revoked before new prices are saved.
  await ask('/om/omContract/ajaxRevoke', { ids: id });
  const { data: ordered } = await ask('/om/omContract/getById', { id });
  const line = { ...ordered.omContractDetailList[0], otherInAmt1: 0 };
  // Saves the order as a colleague would, past the open page. The amount has to match the three
  // boxes that were ordered: 160 gives 480, and 20800 gives 62400.
  const price = (amount: number) =>
    ask('/om/omContract/save', {
      omContractJson: JSON.stringify({
        ...ordered,
        omContractDetailList: [{ ...line, price: amount, amount: amount * 3 }],
      }),
    });
  // The low screen makes the user scroll to the total, so that a view which jumps back to the top
  // would be noticed.
  await page.setViewportSize({ width: 390, height: 480 });
  await page.goto(`${family}/omContractList/omContractView?id=${id}&type=0`);

  await page.getByRole('tab', { name: '附件' }).click();
  // The upload stays open until letGo is called, so the view is renewed while a file is on its
  // way.
  const letGo = await holdBack(page, '**/multipleUploadToFormal*');
  const chooser = page.waitForEvent('filechooser');
  await button(page, '添加附件').click();
  await (await chooser).setFiles({ name: '图纸.pptx', mimeType: '', buffer: Buffer.from('x') });
  await page.getByRole('tab', { name: '明细' }).click();
  await page.getByRole('button', { name: /明细$/ }).click();
  const total = page.getByText('总立方数');
  await total.scrollIntoViewIfNeeded();
  // The box is measured from the edge of the screen, so the same numbers later mean that nothing
  // has scrolled or shifted.
  const place = await total.boundingBox();

  await price(160);
  // Plays the return of the user to the page, which is when the view looks for changes.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('￥480.00').first()).toBeVisible();
  expect(await total.boundingBox()).toEqual(place);
  await page.getByRole('tab', { name: '附件' }).click();
  await expect(page.getByText('上传中')).toBeVisible();
  letGo();
  await expect(page.getByRole('button', { name: /^图纸.*\.pptx$/ })).toBeVisible();

  // This time no event tells the view, so it still shows the old price and only the audit itself
  // can notice the change.
  await price(20800);
  const audit = async () => {
    await button(page, '审核').click();
    await button(page, '确定').click();
  };
  // The first attempt only brings the new amount onto the screen. The same steps succeed once the
  // user has had the chance to read it.
  await audit();
  await expect(page.getByText('单据已被修改，请核对后再审核')).toBeVisible();
  await expect(page.getByText('￥62400.00').filter({ visible: true })).toBeVisible();
  await button(page, '确定').click();
  await audit();
  await expect(page.getByText('审核成功')).toBeVisible();
});

test('the track page tells what followed from an order, says when nothing did, and quotes a refusal', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const ordered = await orderBoxes(ask, 3);
  // The delivery gives the track page something to tell, and its number is what the tabs below are
  // searched for.
  const delivered = await deliver(ask, ordered);
  await page.goto(`${family}/omContractList/omContractTrack?id=${ordered.id}`);
  const open = (name: string) => page.getByRole('tab', { name, exact: true }).click();
  const card = page.getByRole('listitem');

  for (const [tab, told] of [
    ['销货单', [`销货单号：${delivered}`, '总数量：3箱']],
    ['出入库明细', [`出入库单号：${delivered}`, `品号：${ordered.product.no}`]],
    ['应收款开账', [`结算单位：${ordered.customer.name}`, '已收金额：￥0.00']],
    ['操作日志', ['操作内容：', `审核了 销货单 ${delivered}`]],
  ] as const) {
    await open(tab);
    for (const text of told) await expect(card.first()).toContainText(text);
  }
  await open('工单');
  await expect(page.getByText('暂无数据')).toBeVisible();

  const refusal = { code: 0, msg: '没有查看库存的权限' };
  // The refusal is in place before the tab is opened, and the page has to show the server's own
  // words.
  await page.route('**/getInfoByContract', route => route.fulfill({ json: refusal }));
  await open('商品库存');
  await expect(page.getByText(refusal.msg)).toBeVisible();
});

test('a scanned raw material is refused with its code, and the order keeps its lines', async ({ page, context }) => {
  // The permission and the camera are prepared before the app is first opened, so the scanner
  // finds both.
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsStock/getStockList', { pageSize: 1, pageNo: 1, stockType: '2' });
  const { code, name } = data[0].material;
  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 2);
  await addGoods(page, 0, 0);
  await button(page, '扫一扫').click();
  await showCode(page, 'Code128', code);
  await expect(page.getByText(`原材料“${name}”不能加入订单`)).toBeVisible();
  await expect(page.getByText(code, { exact: true })).toBeVisible();
  // The one line that was added by hand is still the only one, so the refused code has added
  // nothing.
  await expect(page.getByText('共1条')).toBeVisible();
});

test('a code that is found late leaves the unit folded that its user has left meanwhile', async ({ page, context }) => {
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsProduct/getListForSingleTable', { pageSize: 1, pageNo: 1, typeList: '0' });
  await page.goto(`${family}/omContractForm?type=0`);
  await chooseCustomer(page, 2);
  await addGoods(page, 0, 0);
  const letGo = await holdBack(page, '**/scanCodeData');
  const asked = page.waitForRequest('**/scanCodeData');
  await button(page, '扫一扫').click();
  await showCode(page, 'Code128', data[0].no);
  // The request must have left while the first unit was open, because the goods belong to that
  // unit. Only then is a second unit added, which folds the first, and the answer let through.
  await asked;
  await button(page, '+唛头单元').click();
  letGo();
  // The late goods do arrive as a second line. The check of the fold after it would mean little if
  // the answer were still on its way.
  await expect(page.getByText('共2条')).toBeVisible();
  await expect(button(page, '唛头单元1')).toHaveAttribute('aria-expanded', 'false');
});
