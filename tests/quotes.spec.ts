/*
 * Drives the quote screens in a browser: choosing goods, filling in the form, saving, and coming
 * back to work that a reload, a refusal, a lost answer or an ended login interrupted. The helpers
 * press what a user would press, found by its visible Chinese label, and wait for a sign on the
 * page before the next step. Outcomes are judged by the text on the page and, where it matters
 * what was submitted, by the request bodies that sentQuotes gathers. It hears only what is sent
 * after it was called, so its place in a test decides which save index 0 means. Routes that hold,
 * drop or rewrite replies play the slow or failing server.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { erp } from './support/erp';
import { signInAgain } from './support/phone';

/**
 * Without exact, Playwright matches parts of names, so the pad's key '1' would also find any
 * button with a 1 in its name, and a click on several matches fails.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Locators are looked up anew at each use, so these helpers also serve after the page has changed
 * or was reloaded.
 */
const boxes = (page: Page) => page.getByRole('checkbox');
const lines = (page: Page) => page.getByRole('listitem');

/** On the number pad, confirmed. */
async function enter(page: Page, keys: string) {
  // Each character is a key of its own, the decimal point included. An empty string presses none,
  // which leaves just the confirmation; the test of the prices below a cent uses that.
  for (const key of keys) await button(page, key).click();
  const pad = page.getByRole('group', { name: '数字键盘' });
  // Looked for inside the pad, so that a 确定 elsewhere on the page is not pressed instead.
  await pad.getByText('确定').click();
  // With the pad gone, a following call cannot type into the one that is just closing.
  await expect(pad).toBeHidden();
}

/** Up to the form, with the first products. */
async function beginQuote(page: Page, count: number) {
  await page.goto('/#/subPackage/crmQuoteList/crmQuoteList');
  await button(page, '新增').click();
  // More than a wait: it also proves that no choice of an earlier quote is left over. A test that
  // expects leftovers therefore has to go to the goods by its own steps.
  await expect(page.getByText('已选中0个')).toBeVisible();
  // Takes products 0 to count - 1, so a test that wants one that is not yet chosen must pick from
  // index count on.
  for (let at = 0; at < count; at++) await boxes(page).nth(at).check();
  await button(page, '下一步').click();
  await expect(lines(page)).toHaveCount(count);
}

async function chooseCustomer(page: Page, kind: string) {
  // Only the start of the name is fixed, so the button is found whatever follows the label.
  await page.getByRole('button', { name: /^客户 / }).click();
  await page.getByRole('tab', { name: kind }).click();
  await boxes(page).first().check();
  await button(page, '确定').click();
}

/**
 * Returns the array at once and fills it later, so read it after the page has shown that the save
 * went out. It counts attempts: a request that a route then aborts or answers itself is in it too.
 */
const sentQuotes = (page: Page) => {
  const sent: any[] = [];
  page.on('request', request => {
    if (!request.url().endsWith('/crmQuote/save')) return;
    // The quote travels as JSON inside a form field. URLSearchParams undoes the encoding first, so
    // a remark with & or % arrives whole only if the app encoded it.
    sent.push(JSON.parse(new URLSearchParams(request.postData()!).get('crmQuoteJson')!));
  });
  return sent;
};

test('a new quote goes on after a reload, also among the goods, and is saved once for a lead', async ({ page }) => {
  const sent = sentQuotes(page);
  await signIn(page);
  await beginQuote(page, 3);
  await button(page, '批量改量').click();
  await enter(page, '12');
  await button(page, '批量改价').click();
  await enter(page, '8.5');
  await chooseCustomer(page, '潜在客户');
  // The characters &, # and % have a meaning of their own in URLs and form bodies; unencoded, the
  // & would end the field in the middle of the JSON.
  await page.getByLabel('备注').fill('含税&运费#5%');

  await page.reload();
  await expect(page.getByLabel('备注')).toHaveValue('含税&运费#5%');
  // Of products 0, 1 and 2 the first goes. The list of goods has to follow: two chosen, and the
  // first box empty.
  await lines(page).first().getByRole('button', { name: /^删除/ }).click();
  await button(page, '确定').click();
  await button(page, '添加商品').click();
  await expect(page.getByText('已选中2个')).toBeVisible();
  await expect(boxes(page).first()).not.toBeChecked();
  // Index 3 is the first product that was not among the original three, so this adds a third line.
  await boxes(page).nth(3).check();
  await button(page, '下一步').click();
  // Only the two older lines have the 12 entered for all; the line added afterwards keeps its own
  // quantity.
  await expect(page.getByText('12箱起订')).toHaveCount(2);
  // The second click must not send a second save, which the length of sent proves below.
  await button(page, '保存').dblclick();
  await expect(page.getByRole('heading', { name: /^BJ\d+/ })).toBeVisible();

  expect(sent).toHaveLength(1);
  // A lead is sent as crmClue, and the customer stays empty beside it.
  expect(sent[0]).toMatchObject({ id: '', customer: { id: '', name: '' }, remarks: '含税&运费#5%' });
  expect(sent[0].crmClue.id).not.toBe('');
  // What was typed on the pad goes out as text, while the untouched price of the added line is
  // still the number it was loaded as.
  expect(sent[0].crmQuoteDetailList.map((line: any) => [line.price, line.revisionMinmum])).toEqual([
    ['8.5', '12'],
    ['8.5', '12'],
    [expect.any(Number), '1'],
  ]);
  // After a save the next quote starts without the goods of the last one.
  await button(page, '返回').click();
  await button(page, '新增').click();
  await expect(page.getByText('已选中0个')).toBeVisible();
});

test('nothing of a quote that was left behind when the app was closed gets into the next', async ({ page }) => {
  await signIn(page);
  await beginQuote(page, 2);
  await page.getByLabel('备注').fill('给上一个客户');
  // A page of the same context shares localStorage, and with it the login, but has a
  // sessionStorage of its own. That is why no second signIn is needed.
  const next = await page.context().newPage();
  await page.close();
  await beginQuote(next, 1);
  await expect(next.getByLabel('备注')).toHaveValue('');
});

test('an edited quote can be saved once it has loaded; a product on two of its lines keeps both', async ({ page }) => {
  await signIn(page);
  await beginQuote(page, 1);
  await chooseCustomer(page, '正式客户');
  const sent = sentQuotes(page);
  let isLost = false;
  let id = '';
  // The real reply is changed on its way: its one line becomes three of the same product, told
  // apart by the quantities 3, 30 and 300. While isLost is set, the quote cannot be loaded at all.
  await page.route('**/crmQuote/getCrmQuote', async route => {
    if (isLost) return route.abort();
    const reply = await (await route.fetch()).json();
    const [line] = reply.crmQuote.crmQuoteDetailList;
    id = reply.crmQuote.id;
    reply.crmQuote.crmQuoteDetailList = [3, 30, 300].map(revisionMinmum => ({ ...line, revisionMinmum }));
    await route.fulfill({ json: reply });
  });
  await button(page, '保存').click();
  await button(page, '编辑').waitFor();
  // Switched on only after the saved quote is shown, so that it is the loading for the edit that
  // fails.
  isLost = true;
  await button(page, '编辑').click();
  // Pressed while the quote has not loaded. It must send nothing, or sent would hold three bodies
  // at the end instead of two.
  await button(page, '保存').click();
  await expect(page.getByText(/^加载失败/).first()).toBeVisible();
  isLost = false;
  await button(page, '重新加载').click();
  await expect(lines(page)).toHaveCount(3);

  await lines(page).nth(1).getByTitle('修改起订量').click();
  // The line held 30. After the delete key the digits 35 must give 35, with nothing of the old
  // number left in front, such as 335.
  await button(page, '删除一位').click();
  await enter(page, '35');
  await lines(page).first().getByRole('button', { name: /^删除/ }).click();
  await button(page, '确定').click();
  await button(page, '添加商品').click();
  // Two lines are left, but they share one product, so the goods count one. Going on from there
  // must still keep both lines.
  await expect(page.getByText('已选中1个')).toBeVisible();
  await button(page, '下一步').click();
  await expect(lines(page)).toHaveCount(2);
  await button(page, '保存').click();
  await expect(button(page, '审核')).toBeVisible();
  expect(sent).toHaveLength(2);
  expect(sent[1].id).toBe(id);
  // The line with 3 was removed, 30 became the typed '35', and 300 was never touched and stays a
  // number.
  expect(sent[1].crmQuoteDetailList.map((line: any) => line.revisionMinmum)).toEqual(['35', 300]);
});

test('a quote whose login ends while it is edited is saved after the next one', async ({ page }) => {
  const sent = sentQuotes(page);
  await signIn(page);
  await beginQuote(page, 1);
  await chooseCustomer(page, '正式客户');
  await button(page, '保存').click();
  await button(page, '编辑').click();
  await page.getByLabel('备注').fill('隔夜');
  // Takes the login out of the storage under the open form, as if it had ended meanwhile.
  await page.evaluate(() => ['token', 'userLoginInfo', 'userinfo'].forEach(key => localStorage.removeItem(key)));
  await button(page, '保存').click();
  // 保存 is not pressed again after this: the app itself has to finish the save that was waiting for
  // the login.
  await signInAgain(page);
  await expect(button(page, '审核')).toBeVisible();
  // 隔夜 is there once, so the press without a login has sent no save of its own.
  expect(sent.map(({ remarks }) => remarks)).toEqual(['', '隔夜']);
});

test('what narrows the goods and got lost on a bad network is there at the next tap', async ({ page }) => {
  const dictionaries = '**/dict/getDictList*';
  // Set before signing in, so that lists fetched as early as the start of the app are lost too.
  await page.route(dictionaries, route => route.abort());
  await signIn(page);
  await page.goto('/#/subPackage/crmQuote/index/crmQuoteForm');
  await boxes(page).first().waitFor();
  await button(page, '筛选').click();
  const brands = page.getByRole('group', { name: '品牌' }).getByRole('button');
  // One button that offers the retry stands where the brands would be. The locator is looked up
  // again later, so a second button under it means that brands have come.
  await expect(brands).toHaveText(['加载失败，点此重试']);
  await page.unroute(dictionaries);
  await brands.click();
  await expect(brands.nth(1)).toBeVisible();
  await page.goBack();
  // A tap may do no more than start the loading, so it is repeated until the option shows. The
  // short timeout keeps a single try from using up the time.
  await expect(async () => {
    await button(page, '印刷版本').click();
    await expect(page.getByLabel('中文版')).toBeVisible({ timeout: 1000 });
  }).toPass();
});

test('freight, a line without goods, opens nothing where its customer reads it, and keeps its unit', async ({
  page,
}) => {
  const sent = sentQuotes(page);
  await signIn(page);
  const ask = await erp(page);
  // An existing quote serves as the pattern; with an empty id and freight as its only line it is
  // saved as a new one, whose id comes back.
  const { crmQuote } = await ask('/crm/crmQuote/getCrmQuote', { id: 'crmQuote1' });
  const freight = { product: { id: '' }, price: 9, unitType: '次', revisionMinmum: 2, remarks: '运费' };
  const quote = { ...crmQuote, id: '', crmQuoteDetailList: [freight] };
  const { id } = await ask('/crm/crmQuote/save', { crmQuoteJson: JSON.stringify(quote) });
  await page.goto(`/#/subPackage/crmQuoteView/productQuotation/productQuotation?id=${id}`);
  const address = page.url();
  await button(page, '无商品').click();
  // The address is the same as before the tap, so a line without a product has led nowhere.
  expect(page.url()).toBe(address);

  await page.goto(`/#/subPackage/crmQuoteList/crmQuoteViewDetail/crmQuoteViewDetail?id=${id}`);
  await button(page, '编辑').click();
  await expect(lines(page)).toContainText('2次起订');
  await button(page, '保存').click();
  await expect(button(page, '审核')).toBeVisible();
  // For an array, toMatchObject also demands the same length, so the freight line has to come back
  // alone, with its unit, price and quantity as they were.
  expect(sent[0].crmQuoteDetailList).toMatchObject([freight]);
});

test('goods that have no price yet ask for one', async ({ page }) => {
  await page.route('**/wmsProduct/getList', async route => {
    const reply = await (await route.fetch()).json();
    // Only the price is taken out of the real reply, so everything else about the goods stays as
    // the server gives it.
    for (const { productList } of reply.list) for (const { product } of productList) delete product.salePrice;
    await route.fulfill({ json: reply });
  });
  await signIn(page);
  await beginQuote(page, 1);
  await lines(page).getByTitle('修改单价').getByText('填写单价').click();
  await enter(page, '5');
  await expect(lines(page)).toContainText('￥5');
});

test('an ended quote says so when it is to be revoked', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/crmQuoteList/crmQuoteList');
  await page.getByRole('tab', { name: '已结束' }).click();
  await page.getByRole('searchbox').fill('BJ');
  await page.getByRole('searchbox').press('Enter');
  // The right button raises a contextmenu event instead of a click, so the quote is not simply
  // opened.
  await page.getByRole('button', { name: /^BJ/ }).first().click({ button: 'right' });
  await button(page, '更多操作').click();
  await page.getByRole('menuitem', { name: '反审' }).click();
  await expect(page.getByText('所选该报价单已结束，不能反审！')).toBeVisible();
});

test('raw materials are quoted from the product tab, and their quote is opened and changed', async ({ page }) => {
  const sent = sentQuotes(page);
  await signIn(page);
  await page.getByRole('navigation', { name: '主导航' }).getByText('商品').click();
  await button(page, '筛选').click();
  await page.getByRole('button', { name: '商品类型' }).click();
  await page.getByText('原材料', { exact: true }).click();
  await button(page, '确定').click();
  await button(page, '查询').click();
  // Waits until the rows are those of the filter; otherwise the boxes ticked below could belong to
  // the list before it.
  await expect(lines(page).first()).toContainText('[YL');
  await button(page, '更多操作').click();
  // The menu item and the button below bear the same name: the item comes before the ticking, the
  // button goes on with what was ticked.
  await page.getByRole('menuitem', { name: '批量推款' }).click();
  for (const at of [0, 1]) await lines(page).nth(at).getByRole('checkbox').check();
  await button(page, '批量推款').click();
  await chooseCustomer(page, '正式客户');

  const quoted = page.getByRole('region', { name: '报价单' });
  await quoted.getByTitle('修改起订量').first().click();
  // The first key takes the place of what stands there, also where it is the same.
  await enter(page, '17');
  await expect(quoted.getByText(/^17.*起订$/)).toBeVisible();
  await button(page, '保存').click();
  await button(page, '编辑').click();
  await expect(page.getByRole('region', { name: '修改报价单' }).getByText('已选中2个')).toBeVisible();
  await button(page, '保存').click();
  await expect(button(page, '审核')).toBeVisible();
  // Saved again without a change, the lines must be equal down to their types: a '17' that came
  // back as the number 17 would fail here.
  expect(sent[1].crmQuoteDetailList).toEqual(sent[0].crmQuoteDetailList);
});

test('a quote that is refused after its user began another one comes back with its own goods', async ({ page }) => {
  await signIn(page);
  await beginQuote(page, 3);
  await chooseCustomer(page, '正式客户');
  await button(page, '保存').click();
  await button(page, '编辑').click();
  await expect(lines(page)).toHaveCount(3);

  // Called after the first save, so sent[0] is the edited quote that gets refused and sent[1] the
  // same one sent again.
  const sent = sentQuotes(page);
  let answer = () => {};
  const answered = new Promise<void>(resolve => (answer = resolve));
  await page.route('**/crmQuote/save', async route => {
    // The first save finds one entry in sent and is held until answer() is called, then refused.
    // The second finds two and goes through to the server.
    if (sent.length > 1) return route.continue();
    await answered;
    await route.fulfill({ json: { code: 0, msg: '客户已停用' } });
  });
  await button(page, '保存').click();
  await button(page, '返回').click();
  await button(page, '新增').click();
  // Index 4 lies outside the first three products, so the goods of the two quotes cannot be
  // mistaken for each other.
  await boxes(page).nth(4).check();
  await button(page, '下一步').click();
  await expect(lines(page)).toHaveCount(1);
  await page.getByRole('textbox', { name: '备注' }).fill('下一个');
  // The refusal arrives only now, while the form of the other quote is open and filled in.
  answer();
  await button(page, '回去处理').click();
  await button(page, '确定').click();
  await expect(lines(page)).toHaveCount(3);
  await button(page, '保存').click();
  await button(page, '编辑').waitFor();
  expect(sent[1]).toEqual(sent[0]);

  // Leaving the quote that was refused brings back the one begun meanwhile, with its line, its
  // remark and its ticked product.
  await button(page, '返回').click();
  await expect(lines(page)).toHaveCount(1);
  await expect(page.getByRole('textbox', { name: '备注' })).toHaveValue('下一个');
  await button(page, '添加商品').click();
  await expect(page.getByText('已选中1个')).toBeVisible();
  await expect(boxes(page).nth(4)).toBeChecked();
});

test('a quote whose answer comes when the next one has begun takes nothing from that', async ({ page }) => {
  await signIn(page);
  await beginQuote(page, 2);
  await chooseCustomer(page, '正式客户');
  let answer = () => {};
  const answered = new Promise<void>(resolve => (answer = resolve));
  await page.route('**/crmQuote/save', async route => {
    // The server gets the save at once; only its answer is held back until the next quote has been
    // begun.
    const response = await route.fetch();
    await answered;
    await route.fulfill({ response });
  });
  await button(page, '保存').click();
  await button(page, '返回').click();
  await button(page, '返回').click();
  await button(page, '确定').click();
  await button(page, '新增').click();
  await boxes(page).nth(4).check();
  await button(page, '下一步').click();
  answer();
  await expect(page.getByText('已保存')).toBeVisible();
  // The late success clears up after its own quote only, so the one product of the new quote is
  // still chosen.
  await button(page, '添加商品').click();
  await expect(page.getByText('已选中1个')).toBeVisible();
});

/**
 * Two ways to leave the form and return while the save is unanswered. The void drops what reload
 * returns, so both functions have the same type.
 */
const wayBack = {
  'its goods': async (page: Page) => {
    await button(page, '返回').click();
    await button(page, '下一步').click();
  },
  'a reload': async (page: Page) => void (await page.reload()),
};
for (const [where, goThere] of Object.entries(wayBack))
  test(`a quote that was sent without an answer is not sent again without a question, also after ${where}`, async ({
    page,
  }) => {
    await signIn(page);
    await beginQuote(page, 2);
    await chooseCustomer(page, '正式客户');
    const sent = sentQuotes(page);
    let lose = () => {};
    const isLost = new Promise<void>(resolve => (lose = resolve));
    await page.route('**/crmQuote/save', async route => {
      if (sent.length > 1) return route.continue();
      // The server receives this save, yet the page never hears of it: the case in which sending
      // again could store the quote twice.
      await route.fetch();
      await isLost;
      await route.abort();
    });
    await button(page, '保存').click();
    await expect(page.getByText('正在提交中...')).toBeVisible();
    await goThere(page);
    lose();
    const read = button(page, '留在这里');
    // Only a page that is still running learns of the lost answer. After a reload nothing is left
    // that waits for it, so there is no such message to dismiss.
    if (where === 'its goods') await read.click();
    await expect(lines(page)).toHaveCount(2);
    await button(page, '保存').click();
    await expect(page.getByText('没有收到上次提交的答复')).toBeVisible();
    // The press has brought up the question and sent nothing yet; the second save leaves only
    // after 确定 below.
    expect(sent).toHaveLength(1);
    await button(page, '取消').click();
    await button(page, '返回').click();
    await button(page, '下一步').waitFor();
    await button(page, '返回').click();
    await expect(page.getByText('单据可能已经保存。放弃已勾选的内容吗？')).toBeVisible();
    await button(page, '取消').click();
    await button(page, '下一步').click();
    await button(page, '保存').click();
    await button(page, '确定').click();
    await expect(button(page, '审核')).toBeVisible();
    expect(sent).toHaveLength(2);
  });

test('an edited quote that goes on after a reload neither leaves nor replaces a colleague’s without a question', async ({
  page,
}) => {
  const sent = sentQuotes(page);
  await signIn(page);
  await beginQuote(page, 2);
  await chooseCustomer(page, '正式客户');
  await button(page, '保存').click();
  await button(page, '编辑').click();
  await expect(lines(page)).toHaveCount(2);
  await page.getByLabel('备注').fill('我的');
  // The address of the edit form carries the id that the server gave, which sent[0] cannot tell
  // because the quote was new then.
  const id = /id=(\w+)/.exec(page.url())![1];
  await page.reload();
  await expect(page.getByLabel('备注')).toHaveValue('我的');
  await button(page, '返回').click();
  await expect(page.getByText('放弃已填写的内容吗？')).toBeVisible();
  await button(page, '取消').click();

  const ask = await erp(page);
  // Saves the same quote past the page with another remark, so the open form is now based on an
  // outdated state.
  await ask('/crm/crmQuote/save', { crmQuoteJson: JSON.stringify({ ...sent[0], id, remarks: '同事的' }) });
  await button(page, '保存').click();
  await button(page, '看新的').click();
  await expect(page.getByLabel('备注')).toHaveValue('同事的');
  // The one entry is the first save, so the press of 保存 has asked instead of replacing the
  // colleague's remark.
  expect(sent).toHaveLength(1);
});

test('prices below a cent stay, free goods too, and nothing entered for all lines changes none', async ({ page }) => {
  const sent = sentQuotes(page);
  await signIn(page);
  await beginQuote(page, 3);
  await chooseCustomer(page, '正式客户');
  // Rounding to cents would turn 0.004 into nothing and change 12.505, and a careless test for a
  // missing price would take 0 for none.
  for (const [at, price] of ['0.004', '12.505', '0'].entries()) {
    await lines(page).nth(at).getByTitle('修改单价').click();
    await enter(page, price);
  }
  for (const name of ['批量改价', '批量改量']) {
    await button(page, name).click();
    // Confirms the pad without a key. Neither the three prices nor the quantities of 1 may change
    // by it.
    await enter(page, '');
  }
  await button(page, '保存').click();
  await button(page, '审核').waitFor();
  for (const price of ['￥0.004', '￥12.505', '￥0'])
    await expect(page.getByText(price, { exact: true })).toBeVisible();
  expect(sent[0].crmQuoteDetailList.map((line: any) => [line.price, line.revisionMinmum])).toEqual([
    ['0.004', '1'],
    ['12.505', '1'],
    ['0', '1'],
  ]);
});
