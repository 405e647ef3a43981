/** One road through the factory, by the screens alone: each step is checked against a calculation of the test's own. */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

/**
 * With exact, 审核 can't match a longer name that merely contains it, nor the key 0 a 10. Playwright
 * ignores it for a pattern, so patterns bring their own ^.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** Opens a page by its address, with nothing below it. */
async function open(page: Page, address: string) {
  // Two addresses that differ after the # alone are one document to the browser, which would keep
  // the running app and its pages. Passing through a blank page forces a fresh load.
  await page.goto('about:blank');
  await page.goto(`/#${address}`);
}

/**
 * Returns once the list has answered. Where the app has kept an answer it sends no request and
 * this wait would run out, so the dispatch step below types by hand.
 */
async function search(page: Page, text: string) {
  await page.getByRole('searchbox').fill(text);
  // The wait is set up before Enter, or a quick reply could pass unheard. It looks for the text in
  // the decoded request, so replies to other calls don't end it.
  const answered = page.waitForResponse(reply => decodeURIComponent(reply.request().postData() ?? '').includes(text));
  await page.getByRole('searchbox').press('Enter');
  await answered;
  // Either closing line, end of list or nothing found, shows that the list is complete. Hidden
  // matches are left out, as the check accepts a single element.
  await expect(page.getByText(/没有更多数据了|暂无数据/).filter({ visible: true })).toBeVisible();
}

async function confirm(page: Page) {
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
}

async function choose(page: Page, field: string, option: string) {
  // The button's name may go on with the chosen value, hence the open end. The field becomes part
  // of the pattern as it is, so it must hold no characters with a meaning there.
  await page.getByRole('button', { name: new RegExp(`^${field}`) }).click();
  const sheet = page.getByRole('dialog', { name: field });
  await sheet.getByText(option, { exact: true }).click();
  await sheet.getByRole('button', { name: '确定' }).click();
  await expect(sheet).toBeHidden();
}

/** Finds a record by typing its name, or takes the first. */
async function find(page: Page, field: string, name = '') {
  await page.getByRole('combobox', { name: field }).fill(name);
  await page.getByRole('option', { name }).first().click();
}

/** Ticks the first record of a picker page. */
async function pickFirst(page: Page, confirmed = '确定') {
  await page.getByRole('checkbox').first().check();
  await button(page, confirmed).click();
}

/**
 * Answers the question, then closes the message of success. The button that begins with 反审 shows
 * that the page has caught up; callers read numbers and figures right after.
 */
async function audit(page: Page) {
  await button(page, '审核').click();
  await confirm(page);
  await expect(page.getByText('审核成功')).toBeVisible();
  await confirm(page);
  await expect(button(page, /^反审/)).toBeVisible();
}

/** Reads a figure in a tab of its own. */
async function figure(page: Page, address: string, read: (other: Page) => Promise<string | null>) {
  // A tab of the same context shares cookies and local storage, while the form in the first tab
  // stays as it is.
  const other = await page.context().newPage();
  await other.goto(`/#${address}`);
  const text = await read(other);
  await other.close();
  // Drops all but digits, dots and minus signs: 库存:1,250 becomes 1250. Two numbers would run
  // together, so the text read must hold one.
  return parseFloat(text!.replace(/[^\d.-]/g, ''));
}

/** The boxes of the goods on all shelves, as the goods tab tells them. */
const stock = (page: Page, goods: string) =>
  figure(page, '/pages/tabbar/wmsProduct/wmsProduct', async other => {
    await search(other, goods);
    return other.getByText(/^库存:/).textContent();
  });

/** What was sold today, less what came back. */
const sales = (page: Page) =>
  figure(page, '/subPackageC/report/saleReport/saleReport', async other => {
    const shown = other.getByText('销售额').locator('..');
    // The label can be there before its figure. textContent reads once, so a digit is waited for
    // first.
    await expect(shown).toContainText(/\d/);
    return shown.textContent();
  });

/** What a customer hasn't paid yet. */
const debts = (page: Page, customer: string) =>
  figure(page, '/subPackageC/report/customerStatement/customerStatement', async other => {
    await search(other, customer);
    return other.getByText('欠款金额').locator('..').textContent();
  });

/**
 * Takes the customer whose whole name fits, where find would settle for the first that contains
 * it.
 */
async function chooseCustomer(page: Page, name: string) {
  await page.getByRole('combobox', { name: '客户' }).fill(name);
  await page.getByRole('option', { name, exact: true }).click();
}

async function chooseSupplier(page: Page) {
  await button(page, '选择供应商').click();
  await pickFirst(page);
  // Both callers go on to take an order, which should find the supplier already back from the
  // picker.
  await expect(page.getByRole('combobox', { name: '供应商' })).not.toHaveValue('');
}

/** Picks the line of the order on the page that 取单 opens, at once or by an entry of its menu. */
async function take(page: Page, text: string, entry = '') {
  await button(page, '取单').click();
  if (entry) await page.getByRole('menuitem', { name: entry }).click();
  await search(page, text);
  await pickFirst(page);
}

/**
 * Cuts off what follows the number in the same element: XS0012 已审核 gives XS0012. It uses the first
 * match on the page, so it is called right after audit, with the new record on show.
 */
const numberOf = async (page: Page, prefix: string) =>
  (await page
    .getByText(new RegExp(`^${prefix}\\d+`))
    .first()
    .textContent())!.match(/[A-Z]+\d+/)![0];

// The steps hand results on through the variables declared first, so they can't change places.
// Stock is counted from before: 10 bought, 1 missing, 6 delivered and 2 returned give +10, +9, +3
// and +5. Sales follow at 100 a box: +600, then +400.
test('goods are quoted, ordered, bought, counted, worked on, delivered and paid, and every figure follows', async ({
  page,
}) => {
  test.setTimeout(600_000);
  await signIn(page);
  // There may be sales today already, so later checks compare with this figure. Nobody else may
  // sell in the meantime.
  const soldBefore = await sales(page);
  let [goods, before] = ['', 0];
  let customer = '';
  let [order, purchase, delivery] = ['', '', ''];

  await test.step('a box is scanned in', async () => {
    await open(page, '/subPackageB/instockReal/commonInstockReal/commonInstockRealFormForSingleShelf');
    // The keys below go to the page and not to a chosen field. Sent before the page listens they
    // would be lost, so its submit button is awaited first.
    await expect(button(page, '提交')).toBeVisible();
    await page.keyboard.type('TM000001');
    await page.keyboard.press('Enter');
    const name = await page.getByRole('heading', { level: 3 }).textContent();
    goods = name!.match(/\[(.+?)\]/)![1]!;
    await button(page, /^仓位/).click();
    await pickFirst(page);
    await choose(page, '入库车间', '装配一车间');
    await choose(page, '入库类型', '其他入库');
    // Read before submitting, with the scanned box added: the stock to expect after this step, and
    // the base for the later ones.
    before = (await stock(page, goods)) + 1;
    await button(page, '提交').click();
    await audit(page);
    expect(await stock(page, goods)).toBe(before);
  });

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
    await page.getByRole('button', { name: /^BJ/ }).first().click();
    await pickFirst(page);
    // The quote took whichever customer stood first, so the name is learned here for the delivery,
    // the return and the payment.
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
    await take(page, order, '订单');
    await expect(page.getByLabel('采购数量')).toHaveValue('10');
    await button(page, '提交').click();
    await audit(page);
    purchase = await numberOf(page, 'CG');
  });

  await test.step('and received', async () => {
    await open(page, '/subPackageC/wmsPurchase/wmsPurchaseIn/wmsPurchaseInForm?type=0');
    await chooseSupplier(page);
    await take(page, purchase);
    await expect(page.getByRole('textbox', { name: /^进货数量/ })).toHaveValue('10');
    await button(page, '批量编辑').click();
    await page.getByLabel('栏目').selectOption('仓位');
    await button(page, /^改为/).click();
    await pickFirst(page);
    await button(page, '确定').click();
    await button(page, '提交').click();
    await audit(page);
    expect(await stock(page, goods)).toBe(before + 10);
  });

  await test.step('a count finds one box less on the shelf', async () => {
    await open(page, '/subPackage/wmsAdjustStock/wmsAdjustStockForm');
    await button(page, /^盘点仓位/).click();
    await pickFirst(page);
    await button(page, '添加商品').click();
    await search(page, goods);
    await pickFirst(page);
    await expect(page.getByText('可盘点数量(前)：10')).toBeVisible();
    await page.getByRole('textbox', { name: /^盘点数量/ }).fill('9');
    await page.getByRole('textbox', { name: '调整原因' }).fill('少一箱');
    await button(page, '提交').click();
    await audit(page);
    expect(await stock(page, goods)).toBe(before + 9);
  });

  await test.step('four are given to a worker to pack anew, who reports three', async () => {
    await open(page, '/subPackageC/mesDispatchWork/mesDispatchWorkForm');
    await find(page, '工艺', '检验包装');
    await find(page, '车间');
    await find(page, '报工工人');
    for (const day of ['预计开工日期', '预计完工日期']) {
      await page.getByRole('button', { name: new RegExp(`^${day}`) }).click();
      await button(page, '确定').click();
    }
    await button(page, '添加商品').click();
    // Found for the quote already: the app keeps the answer.
    await page.getByRole('searchbox').fill(goods);
    await page.getByRole('searchbox').press('Enter');
    // Takes the place of the wait in search: a single box to tick means that the list has narrowed
    // to these goods.
    await expect(page.getByRole('checkbox')).toHaveCount(1);
    await pickFirst(page, '下一步');
    await page.getByLabel('派工数量').fill('4');
    await button(page, '提交').click();
    await audit(page);
    const dispatch = await numberOf(page, 'PG');

    await open(page, '/subPackageC/mesOrderWork/mesOrderWorkForm');
    await take(page, dispatch, '取派工单');
    await page.getByLabel('报工量').fill('3');
    await button(page, '编辑报工批次1').click();
    for (const field of ['报工车间', '报工工人', '报工机器']) await find(page, field);
    await button(page, '确定').click();
    await button(page, '提交').click();
    await audit(page);

    // Taking the same dispatch again shows what was reported on it. Dispatch and report must leave
    // the stock alone, as the delivery below expects 9 − 6 = 3.
    await open(page, '/subPackageC/mesOrderWork/mesOrderWorkForm');
    await take(page, dispatch, '取派工单');
    await expect(page.getByText('已报单量').locator('..')).toContainText('3');
  });

  let owed = 0;
  await test.step('six of them are delivered', async () => {
    // Read before the delivery, since the return checks both together: 600 delivered less 200
    // returned is 400 more.
    owed = await debts(page, customer);
    await open(page, '/subPackage/salesManagement/omOrder/omOrderForm?type=0');
    await chooseCustomer(page, customer);
    await take(page, order);
    await page.getByLabel('交易数量').fill('6');
    await button(page, '提交').click();
    await audit(page);
    delivery = await numberOf(page, 'XH');
    expect(await stock(page, goods)).toBe(before + 3);
    expect(await sales(page)).toBeCloseTo(soldBefore + 600);
  });

  await test.step('two come back to the order, which is open again by as many', async () => {
    await open(page, '/subPackage/salesManagement/omReturnOrder/omReturnOrderForm?type=0');
    await chooseCustomer(page, customer);
    // take doesn't fit here: between the search and the tick, the delivery itself has to be
    // opened.
    await button(page, '取单').click();
    await search(page, delivery);
    await button(page, delivery).click();
    await pickFirst(page);
    await page.getByLabel('退货数量').fill('2');
    await button(page, '更多信息').click();
    // Back in the stock of the order, the two boxes count as undelivered again: 10 − 6 + 2 = 6,
    // which the end of this step checks.
    await choose(page, '退回库存类型', '退回订单库存');
    await button(page, '提交').click();
    await audit(page);
    expect(await stock(page, goods)).toBe(before + 5);
    expect(await sales(page)).toBeCloseTo(soldBefore + 400);
    expect(await debts(page, customer)).toBeCloseTo(owed + 400);

    await open(page, '/subPackage/salesManagement/omOrder/omOrderForm?type=0');
    await chooseCustomer(page, customer);
    await take(page, order);
    await expect(page.getByText('订单剩余件数：6')).toBeVisible();
  });

  await test.step('the cashier books what the customer pays', async () => {
    await open(page, '/subPackageC/fiCashier/fiCashierList/fiCashierList');
    await button(page, '新增').click();
    await page.getByRole('menuitem', { name: '银行存款' }).click();
    await button(page, /^记账日期/).click();
    await button(page, '确定').click();
    await button(page, /^资金类别/).click();
    await page.getByRole('dialog').getByText('货款收入', { exact: true }).first().click();
    await page.getByRole('textbox', { name: '结算单位', exact: true }).fill(customer);
    // What this test has added to the debt: 600 less 200.
    await page.getByLabel('收入金额(借)').fill('400');
    await button(page, '提交').click();
    await audit(page);
  });
});
