import type { Page, Route } from '@playwright/test';
import { expect, test } from './support/fixtures';
import { hearLate, signIn } from './support/phone';

const form = '/#/fixtures/forms/everyKind';

/** Stands in for the ERP: each call answers its fields, after the time it takes. */
async function answer(page: Page, replies: Record<string, (fields: URLSearchParams, route: Route) => unknown>) {
  // The caller gets this very array, which goes on growing, so a test can count the calls at its
  // end.
  const calls: string[] = [];
  // Runs before the app's own scripts on each load, so the token is there from the start. Its time
  // lies 1e9 ms ahead, about eleven days.
  await page.addInitScript(() =>
    localStorage.setItem('token', JSON.stringify({ cacheTime: Date.now() + 1e9, cacheValue: 'token' })),
  );
  await page.route('**/app/fixture/*', async route => {
    const path = route.request().url().split('/').at(-1)!;
    calls.push(path);
    const reply = await replies[path]?.(new URLSearchParams(route.request().postData() ?? ''), route);
    // A call without a handler gets an empty list, so fields that a test doesn't care about still
    // load. A handler that returns nothing has seen to the route itself, or else leaves the call
    // hanging, as a third save would after two replies from shift().
    if (reply) await route.fulfill({ json: reply });
    else if (!replies[path]) await route.fulfill({ json: { code: 1, data: [], list: [], lastPage: true } });
  });
  return calls;
}

/**
 * Ids and numbers follow the order of the names: customers('海天', '天海') gives c0 with K0 and c1
 * with K1, hence the option K1 天海.
 */
const customers = (...names: string[]) => ({
  code: 1,
  data: names.map((name, i) => ({ id: `c${i}`, no: `K${i}`, name })),
  lastPage: true,
});
const customer = (page: Page) => page.getByRole('combobox', { name: '客户' });
/**
 * Each line of the report is one change as JSON. It is read once, without waiting for a change, so
 * the tests let the screen settle first.
 */
const said = async (page: Page) =>
  ((await page.getByLabel('报告').textContent()) || '')
    .split('\n')
    .filter(Boolean)
    .map(line => JSON.parse(line));

async function fillRequired(page: Page) {
  await customer(page).click();
  await page.getByRole('option').first().click();
  await page.getByLabel('单位').click();
  await page.getByRole('dialog', { name: '单位' }).getByText('箱').click();
  await page.getByText('确定').click();
  await page.getByLabel('联系人').fill('李雷');
}

test('every field says its name and takes what is entered', async ({ page }) => {
  let sent: [string, unknown][] = [];
  await answer(page, {
    customers: () => customers('海天'),
    save: fields => {
      sent = JSON.parse(fields.get('json')!);
      return { code: 1, id: 7 };
    },
  });
  await page.goto(form);
  await fillRequired(page);
  await expect(page.getByLabel('单价')).toHaveAttribute('inputmode', 'decimal');
  // Enter has to lead on to the price: the keys typed next go to whatever has the focus, and 12.50
  // is expected there.
  await page.getByLabel('联系人').press('Enter');
  await page.keyboard.type('12.50');
  await page.getByLabel('摘要').fill('第一行\n第二行');
  await page.getByLabel('外箱规格 3').fill('30');
  // Typing 9 and tapping 减少 once must give 4, not 8.
  await page.getByLabel('打印份数').fill('9');
  await page.getByRole('button', { name: '减少' }).click();
  await page.getByRole('switch', { name: '加急' }).click();
  await page.getByRole('radio', { name: '否' }).check();
  await page.getByRole('checkbox', { name: '防潮' }).check();
  await page.getByLabel('资金类别').click();
  await page.getByRole('button', { name: '展开收入' }).click();
  await page.getByRole('button', { name: '货款' }).click();
  await page.getByLabel('地区').click();
  // Only the first wheel is turned; the other two have to follow with 市辖区 and 黄浦区.
  await page.getByText('上海').click();
  await page.getByText('确定').click();
  await expect(page.getByRole('button', { name: '地区' })).toContainText('上海 | 市辖区 | 黄浦区');
  await page.getByLabel('每月').click();
  // Held as an element, because a locator would search anew once the calendar has closed and could
  // find nothing to send the late scroll to.
  const days = (await page.locator('.van-calendar__body').elementHandle())!;
  await page.getByRole('gridcell', { name: '20', exact: true }).first().click();
  await expect(page.getByRole('gridcell')).toHaveCount(0);
  await days.dispatchEvent('scroll'); // a busy phone tells of it late
  await page.getByText('提交').click();
  await expect(page.getByText('已保存7')).toBeVisible();
  expect(Object.fromEntries(sent)).toMatchObject({
    'customer.name': '海天',
    unit: 2,
    contact: '李雷',
    price: '12.50',
    notes: '第一行\n第二行',
    box: '30',
    copies: 4,
    isUrgent: true,
    isStock: '0',
    marks: ['b'],
    cost: '货款',
    day: 20,
    region: ['上海', '市辖区', '黄浦区'],
  });
});

test('wheels that are confirmed as they stand, and inputs that are only passed through, are no change', async ({
  page,
}) => {
  await answer(page, {});
  await page.goto(form);
  const confirm = async (label: string) => {
    await page.getByRole('button', { name: label }).click();
    const sheet = page.getByRole('dialog', { name: label });
    await sheet.getByRole('button', { name: '确定' }).click();
    await expect(sheet).toBeHidden();
  };
  const wheels = ['单位', '日期', '地区'];
  // The first round fills empty fields and reports three changes. The second confirms the same
  // values, so the count must stay at three.
  for (const label of wheels) await confirm(label);
  expect(await said(page)).toHaveLength(wheels.length);
  for (const label of wheels) await confirm(label);
  await page.getByLabel('外箱规格 1').focus();
  await page.getByLabel('外箱规格 1').blur();
  expect(await said(page)).toHaveLength(wheels.length);
});

test('确定 keeps a day and a region that the wheels lack, until somebody turns them', async ({ page }) => {
  const region = ['广东省', '深圳市', '南山区'];
  await answer(page, { record: () => ({ code: 1, data: { date: '1969-12-31', region } }) });
  await page.goto(`${form}?id=7`);
  for (const [label, held, turns, taken] of [
    // What the wheels stood on first is taken, too, once they were turned back to it.
    ['日期', '1969-12-31', ['1971年', '1970年'], '1970-12-31'],
    ['地区', region.join(' | '), ['上海'], '上海 | 市辖区 | 黄浦区'],
  ] as const) {
    const field = page.getByRole('button', { name: label });
    const sheet = page.getByRole('dialog', { name: label });
    const leave = async (answer: string, texts: readonly string[] = []) => {
      await field.click();
      for (const text of texts) await sheet.getByText(text).click();
      await sheet.getByRole('button', { name: answer }).click();
      await expect(sheet).toBeHidden();
    };
    // Turns that were cancelled must not count: the 确定 after them, with no turn of its own, keeps
    // 1969-12-31. Turned and confirmed, the wheels win, and the day becomes 1970-12-31.
    await leave('取消', turns);
    await leave('确定');
    await expect(field).toContainText(held);
    await leave('确定', turns);
    await expect(field).toContainText(taken);
  }
});

test('a missing value is named and its field comes into view', async ({ page }) => {
  await answer(page, { customers: () => customers('海天') });
  await page.goto(form);
  await fillRequired(page);
  await page.getByLabel('联系人').fill('');
  // Moves on down the form first; with the empty field still in view, the last check would prove
  // little.
  await page.getByText('附件').scrollIntoViewIfNeeded();
  await page.getByText('提交').click();
  await expect(page.getByText('请输入联系人')).toBeVisible();
  await expect(page.getByLabel('联系人')).toBeFocused();
  await expect(page.getByLabel('联系人')).toBeInViewport();
});

test('a search field keeps its record until another is chosen, or none with the clear mark', async ({ page }) => {
  await answer(page, { customers: () => customers('海天', '天海') });
  await page.goto(form);
  await customer(page).click();
  await page.getByRole('option', { name: 'K1 天海' }).click();
  await customer(page).click();
  await page.getByRole('option').first().waitFor();
  await customer(page).blur();
  await expect(customer(page)).toHaveValue('天海');
  expect(await said(page)).toHaveLength(1);

  // Text that no record was chosen for is dropped on leaving; the record stays, and no change is
  // reported.
  await customer(page).fill('天海二');
  await customer(page).blur();
  await expect(customer(page)).toHaveValue('天海');
  expect(await said(page)).toHaveLength(1);

  await page.getByRole('button', { name: '清除' }).click();
  await page.getByText('提交').click();
  await expect(page.getByText('请选择客户')).toBeVisible();
  await expect(customer(page)).toHaveValue('');
  // The first report is the choice of 天海. Clearing adds a single one, without a record.
  expect((await said(page)).slice(1)).toEqual([[null, null, '客户', 4]]);
});

test('a late search reply does not replace that of a later search', async ({ page }) => {
  let letGo = () => {};
  const held = new Promise<void>(resolve => (letGo = resolve));
  await answer(page, {
    // The search without keywords hangs until letGo, while the one for 新 is answered at once, so
    // the replies arrive in reverse order.
    customers: async fields => {
      if (fields.get('keywords')) return customers('新');
      await held;
      return customers('旧');
    },
  });
  await page.goto(form);
  await customer(page).click();
  await customer(page).fill('新');
  await customer(page).press('Enter');
  await page.getByRole('option', { name: '新' }).waitFor();
  await hearLate(page, '**/customers', letGo);
  await expect(page.getByRole('option')).toHaveText(['K0 新']);
  // Rows that answer another text can't be chosen.
  await customer(page).fill('新海');
  // count looks once and doesn't retry: the rows must be gone as soon as the text differs, not
  // after the next search.
  expect(await page.getByRole('option').count()).toBe(0);
});

test('a search field takes its record from another column, or from its picker page', async ({ page }) => {
  await answer(page, {
    customers: () => ({ code: 1, data: [{ id: 3, name: null, shortName: '海天', tel: null }], lastPage: true }),
  });
  await page.goto(form);
  await customer(page).click();
  await page.getByRole('option', { name: '海天' }).click();
  await expect(customer(page)).toHaveValue('海天');
  // The number 3 has become the text '3', the empty name is filled from shortName, and the null
  // tel is left out.
  expect((await said(page))[0][1]).toEqual({ id: '3', name: '海天', shortName: '海天' });
  await page.getByRole('button', { name: '选择客户' }).click();
  // The % must reach the picker page unharmed, as must the & in the next test.
  await expect(page.getByText('"id":"3","formObjLabel":"客户","type":"","status":"1","share":"50%"')).toBeVisible();
  await page.getByRole('button', { name: '一号仓' }).click();
  await expect(customer(page)).toHaveValue('一号仓');
});

test('a picker page answers once, with a record or with none; a closed one says nothing', async ({ page }) => {
  await answer(page, {});
  await page.goto(form);
  const warehouse = page.getByLabel('仓库');
  await warehouse.click();
  await expect(page.getByText('"formObjLabel":"仓库","type":"","only":"1&2"')).toBeVisible();
  // The second tap comes when the picker may have answered already, and must not produce another
  // report.
  await page.getByRole('button', { name: '一号仓' }).dblclick();
  await expect(warehouse).toContainText('一号仓');
  await warehouse.click();
  await expect(page.getByText('"id":"12"')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(warehouse).toContainText('一号仓');
  await warehouse.click();
  await page.getByRole('button', { name: '不选' }).click();
  await expect(warehouse).toContainText('请选择');
  // Two reports in all: the double tap counts once, and leaving the picker with 返回 adds nothing.
  expect(await said(page)).toEqual([
    [null, { id: 12, name: '一号仓' }, '仓库', 5],
    [null, null, '仓库', 5],
  ]);
});

test('however often 提交 is tapped, a save is sent once; a refused one keeps what was typed', async ({ page }) => {
  const replies = [
    { code: 0, msg: '客户已停用' },
    { code: 1, id: 8 },
  ];
  const calls = await answer(page, { customers: () => customers('海天'), save: () => replies.shift() });
  await page.goto(form);
  await fillRequired(page);
  const submit = page.getByRole('button', { name: '提交' });
  // Three clicks within one run of script leave no time for a redraw, so a button that is disabled
  // on screen afterwards would come too late.
  const tapThrice = () => submit.evaluate((button: HTMLElement) => [1, 2, 3].forEach(() => button.click()));
  await tapThrice();
  await expect(page.getByText('保存失败!!! 客户已停用')).toBeVisible();
  await page.getByRole('dialog').filter({ hasText: '客户已停用' }).getByRole('button').click();
  await expect(page.getByLabel('联系人')).toHaveValue('李雷');
  await tapThrice();
  await expect(page.getByText('已保存8')).toBeVisible();
  expect(calls.filter(path => path === 'save')).toHaveLength(2);
});

test('a save whose answer is lost is not called a failure', async ({ page }) => {
  // void makes the handler return nothing, so answer doesn't try to fulfil a route that was
  // aborted.
  await answer(page, { customers: () => customers('海天'), save: (_, route) => void route.abort() });
  await page.goto(form);
  await fillRequired(page);
  await page.getByText('提交').click();
  await expect(page.getByText('单据可能已经保存')).toBeVisible();
});

test('a save that is answered after the user has left takes no other page away', async ({ page }) => {
  let letGo = () => {};
  const held = new Promise<void>(resolve => (letGo = resolve));
  await answer(page, { customers: () => customers('海天'), save: () => held.then(() => ({ code: 1, id: 6 })) });
  // Puts a page below the form, to be on show when the save is answered. If the answer closed a
  // page then, it would be this one.
  await page.goto('/#/fixtures/forms/recordPicker');
  await page.getByText('一号仓').waitFor();
  await page.goto(form);
  await fillRequired(page);
  await page.getByText('提交').click();
  await expect(page.getByText('正在提交中...')).toBeVisible();
  await page.goBack();
  await hearLate(page, '**/save', letGo);
  await expect(page.getByText('已保存', { exact: true })).toBeVisible();
  await expect(page.getByText('一号仓')).toBeVisible();
});

test('a record that failed to load says so, cannot be saved, and loads on the next try', async ({ page }) => {
  // Has a customer, a unit and a contact, so once loaded it can be saved untouched. The null
  // warehouse must show as not chosen.
  const record = { customer: { name: '海天' }, unit: 2, contact: '韩梅梅', warehouse: null, copies: 0 };
  const replies = [
    { code: 0, msg: '单据被锁定' },
    { code: 1, data: record },
  ];
  const calls = await answer(page, { record: () => replies.shift(), save: () => ({ code: 1, id: 9 }) });
  await page.goto(`${form}?id=3`);
  await expect(page.getByRole('alert').filter({ hasText: '单据被锁定' })).toBeVisible();
  // A save at this point could send an empty form under the id of the record, so no call may go
  // out.
  await page.getByText('提交').click();
  expect(calls).not.toContain('save');
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByLabel('联系人')).toHaveValue('韩梅梅');
  await expect(page.getByLabel('仓库')).toContainText('请选择');
  await expect(page.getByRole('alert')).toBeHidden();
  await page.getByText('提交').click();
  await expect(page.getByText('已保存9')).toBeVisible();
});

test('the back button closes a wheel, or what a search has found, before the page', async ({ page }) => {
  await answer(page, { customers: () => customers('海天') });
  await page.goto(form);
  await customer(page).click();
  await page.getByRole('option').waitFor();
  // Going back closes what lies on top, results here and a wheel below; the form must outlast
  // both.
  await page.goBack();
  await expect(page.getByRole('option')).toBeHidden();
  await customer(page).click();
  await page.getByRole('option').click();
  await expect(customer(page)).toHaveValue('海天');

  await page.getByLabel('单位').click();
  await page.getByRole('dialog', { name: '单位' }).waitFor();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: '单位' })).toBeHidden();
  await expect(page.getByLabel('单位')).toBeVisible();
});

type Act = (page: Page) => Promise<unknown>;
const type =
  (field: string): Act =>
  page =>
    page.getByLabel(field).fill('星河');
async function takeGoods(page: Page) {
  await page.getByRole('button', { name: '取单' }).click();
  await page.getByRole('checkbox').first().click();
  await page.getByRole('button', { name: '下一步' }).click();
}
/**
 * Confirms the wheel as it stands, which is a change too when nothing was chosen before.
 */
async function chooseLevel(page: Page) {
  await page.getByRole('button', { name: '客户等级' }).click();
  await page.getByRole('dialog', { name: '客户等级' }).getByText('确定').click();
}
const addCard: Act = page => page.getByRole('button', { name: '添加银行卡信息' }).click();

/**
 * Each row holds a form, an act that 重置 undoes, a name for what it leaves, and an act that brings
 * that about. The loop below makes a test of each.
 */
const resets: [form: string, emptied: Act, left: string, add: Act][] = [
  ['wmsBarcode/wmsBarcodeForm', page => page.getByRole('radio', { name: '是' }).check(), 'goods', takeGoods],
  ['wmsSupplier/wmsSupplierForm', type('供应商全称'), 'bank cards', addCard],
  ['crmCustomer/crmCustomerForm', type('客户名称'), 'what was chosen from a wheel', chooseLevel],
];
for (const [address, emptied, left, add] of resets)
  test(`重置 on ${address} leaves ${left}: who goes back is asked about that alone`, async ({ page }) => {
    await signIn(page);
    const question = page.getByRole('dialog').filter({ hasText: '放弃已填写的内容吗？' });
    async function resetAndGo(act: Act) {
      await page.goto(`/#/subPackageB/${address}`);
      await act(page);
      await page.getByRole('button', { name: '重置' }).click();
      await question.getByRole('button', { name: '确定' }).click();
      // Resetting and leaving ask the same question, so the first has to be gone before going
      // back, or it could pass for the second.
      await expect(question).toBeHidden();
      await page.goBack();
    }
    // A field that was cleared is no longer a change, so the way back is free and no question
    // comes up.
    await resetAndGo(emptied);
    await expect(page.getByText('今日概况')).toBeVisible();
    // What 重置 has left is still unsaved, so going back must ask first.
    await resetAndGo(add);
    await expect(question).toBeVisible();
  });
