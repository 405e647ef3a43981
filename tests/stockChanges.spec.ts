/*
 * Playwright tests that drive the stock forms of a warehouse app through its visible screens:
 * counting, moving, locking and changing goods. Most of them sign in, choose a shelf, fill lines
 * from the stock picker or by scanning, and read the outcome off those lines. The rows that
 * addRows returns are the server's own answer, so expected codes, names and amounts come from
 * there. Several tests hold back a response to fix the order in which a scan, a keystroke and an
 * answer arrive. Where the screen can't set up or prove a state, the function from erp(page) asks
 * the backend directly.
 */
import type { Locator, Page } from '@playwright/test';
import { day } from '../sample-erp/values';
import { expect, hearLate, holdBack, isInReach, scanByKeys, signIn, test } from './support/app';
import { erp } from './support/erp';
import { showCode, useCodeCamera } from './support/camera';

/**
 * Replies go unchecked: the compiler won't notice a misspelt or missing property, which shows only
 * as undefined when the test runs.
 */
type Row = Record<string, any>;

/**
 * The whole name must match. An action on a locator that finds several elements fails, so callers
 * add first() or last() where two such buttons are on screen.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
/**
 * Lines that are in the DOM but hidden are left out, so counts and positions refer to what the
 * user sees.
 */
const lines = (page: Page) => page.locator('.tl-line').filter({ visible: true });
/**
 * Relies on a line having one text box, its number. With a single line on the page the locator can
 * be used as it is; with more, the caller has to pick one by first(), last() or nth().
 */
const numbers = (page: Page) => lines(page).getByRole('textbox');

/**
 * The button's name begins with the field and may go on with the chosen shelf, so only its start
 * is matched. The field goes into the pattern unescaped and must not hold regex characters. Any
 * question that the choice raises is left to the caller.
 */
async function chooseShelf(page: Page, field: string, shelf: string) {
  await page.getByRole('button', { name: new RegExp(`^${field}`) }).click();
  await expect(heading(page, '选择仓位')).toBeVisible();
  await page.getByRole('searchbox').fill(shelf);
  await page.getByRole('searchbox').press('Enter');
  await page.getByRole('checkbox', { name: shelf }).click();
  await button(page, '确定').click();
}

/** Opens the picker of the stock and ticks rows; gives all that it offers. */
async function addRows(page: Page, ...positions: number[]): Promise<Row[]> {
  // The wait starts before the click; begun afterwards, it could miss a fast answer. It is awaited
  // only once the button is pressed.
  const reply = page.waitForResponse('**/wmsStock/getStockList');
  // The form for changing goods has two buttons of this name; the first one opens the stock.
  await button(page, '添加商品').first().click();
  const { data } = await (await reply).json();
  // Positions count the checkboxes as shown, and callers take them to match the order of the data:
  // position 0 is the first row returned.
  for (const at of positions) await page.getByRole('checkbox').nth(at).click();
  // With no positions nothing is ticked here; the callers that do this only want the data, and go
  // back afterwards.
  await button(page, '确定').click();
  return data;
}

/**
 * Expects an open detail page. The first 确定 agrees to the audit and the second closes the message
 * of success. The button that then appears is named differently from page to page, 反审 or 反审核, so
 * the caller passes it.
 */
async function audit(page: Page, shown: string) {
  await button(page, '审核').click();
  await button(page, '确定').click();
  await expect(page.getByText('审核成功')).toBeVisible();
  await button(page, '确定').click();
  await expect(button(page, shown)).toBeVisible();
}

test('a shelf is counted by its list and by camera; the next count begins empty, and the list shows the last', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockList/wmsAdjustStockList');
  await button(page, '新增').click();
  // No shelf is chosen yet, so the form must refuse to open the picker.
  await button(page, '添加商品').click();
  await expect(page.getByText('请先选择仓位!')).toBeVisible();
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  // The first row gets its number by scanning. The second stays uncounted on purpose, so that
  // submitting can be refused because of it.
  const [first, second] = await addRows(page, 0, 1);
  await expect(lines(page)).toHaveCount(2);
  await showCode(page, 'Code128', first!.material.code);
  for (const counted of ['1', '2']) {
    await button(page, '扫一扫').click();
    await expect(numbers(page).first()).toHaveValue(counted);
  }
  // Typed with no field clicked first, the code must be taken for a scan and add to what the
  // camera counted: 2 becomes 3.
  await page.keyboard.type(first!.material.code);
  await page.keyboard.press('Enter');
  await expect(numbers(page).first()).toHaveValue('3');
  // Two things are missing now, the reason and the second number. The reason is asked for first;
  // the number is complained about only once the reason is there.
  await button(page, '提交').click();
  await expect(page.getByText('请选择调整原因')).toBeVisible();
  await page.getByRole('textbox', { name: '调整原因' }).fill('月末盘点');
  await button(page, '提交').click();
  await expect(page.getByText(`${second!.material.name}的调整数量不能为0 !!`)).toBeVisible();
  await button(page, '确定').click();
  await numbers(page).last().fill('7.5');
  // Switched on so that the next form can be seen to begin with it off again.
  await page.getByLabel('显示更多').check();
  await button(page, '提交').click();

  await expect(heading(page, '盘点详情')).toBeVisible();
  await expect(page.getByText('数量(后)：7.5')).toBeVisible();
  await audit(page, '反审');
  const title = await page.getByRole('heading', { level: 2 }).filter({ visible: true }).textContent();
  // Going back from the details leads to the form, which must not still hold the count just saved.
  // Going back once more leads to the list, whose first number must be the one from the title.
  await page.goBack();
  await expect(page.getByText('暂无明细')).toBeVisible();
  await expect(page.getByLabel('显示更多')).not.toBeChecked();
  await expect(page.getByRole('textbox', { name: '调整原因' })).toHaveValue('');
  await page.goBack();
  await expect(page.getByText(/PD\d+/).filter({ visible: true }).first()).toHaveText(title!.match(/PD\d+/)![0]);
});

test('a box counts whatever lies over its document: the pop-up of its line, a picture, the search of a picker', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [row] = await addRows(page, 0);
  const { code } = row!.material;
  // Awaits each scan before the next, so the scans arrive one after the other.
  async function scan(times: number) {
    for (let i = 0; i < times; i++) await scanByKeys(page, code);
  }
  await lines(page).getByRole('button', { name: /^1\./ }).click();
  const popup = page.getByRole('dialog', { name: '明细' });
  const number = popup.getByRole('textbox', { name: /数量/ });
  // A typed number is the base for the scans that follow: 10 and two boxes make 12.
  await number.fill('10');
  await scan(2);
  await expect(number).toHaveValue('12');
  // With the cursor in the field, the characters of the code would land in the number if the page
  // didn't take them out. 12 has to become 13 and nothing else.
  await number.focus();
  await scan(1);
  await expect(number).toHaveValue('13');
  await popup.getByRole('button', { name: '确定' }).click();
  await expect(popup).toBeHidden();
  await expect(numbers(page)).toHaveValue('13');

  await button(page, '查看图片').click();
  const picture = page.getByRole('dialog', { name: '图片' });
  // The picture has the focus, so keys reach it first. The two scans must still get through to the
  // line beneath, 13 to 15, while Enter alone closes the picture.
  await expect(picture).toBeFocused();
  await scan(2);
  await expect(numbers(page)).toHaveValue('15');
  await page.keyboard.press('Enter');
  await expect(picture).toBeHidden();

  await button(page, '添加商品').click();
  const search = page.getByRole('searchbox');
  await search.fill('漆');
  // The search box has the focus here. Its text must come out unchanged, with the two boxes added
  // to the line under the picker: 15 to 17.
  await scan(2);
  await expect(search).toHaveValue('漆');
  await page.goBack();
  await expect(numbers(page)).toHaveValue('17');
});

test('who scans a box under the question whether to leave closes it with the back key, and is asked again', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [row] = (await addRows(page, 0)) as [Row];
  await page.goBack();
  const question = page.getByRole('dialog').filter({ hasText: '放弃已填写的内容吗？' });
  await expect(question).toBeVisible();
  await scanByKeys(page, row.material.code);
  await expect(numbers(page)).toHaveValue('1');
  // The scan under the question must not use up or confuse the back step: this one closes the
  // question, and the next one raises it again with the count still at 1.
  await page.goBack();
  await expect(question).toBeHidden();
  await page.goBack();
  await expect(question).toBeVisible();
  await expect(numbers(page)).toHaveValue('1');
});

test('goods in several lots ask once which is meant, one picker after the other, and again after 全选', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '成品二仓-A区-A-06');
  const rows = await addRows(page);
  const numbersOf = rows.map(({ product }) => product.no);
  // Keeps the codes that occur more than once: from A, B, A, C, B the filter leaves A, B, and the
  // Set drops further repeats. The shelf needs at least two such codes, or other is undefined.
  const [one, other] = [...new Set(numbersOf.filter((no, i) => numbersOf.indexOf(no) !== i))] as [string, string];
  await page.goBack();
  // The scans are mixed on purpose. They must be gathered by code, so that one picker settles all
  // three of the first code and another both of the second.
  for (const code of [one, one, other, one, other]) await scanByKeys(page, code);
  const offered = page.getByRole('listitem').filter({ visible: true });
  await expect(offered.filter({ hasText: one })).not.toHaveCount(0);
  const [chosen, next] = rows.filter(({ product }) => product.no === one) as [Row, Row];
  // Lots of the same goods are told apart by their contract number; a card without one reads 通用库存
  // instead.
  const lotIn = (cards: Locator, { omContractNo }: Row) =>
    cards.filter({ hasText: one }).filter({ hasText: omContractNo || '通用库存' });
  await lotIn(offered, chosen).getByRole('checkbox').click();
  await button(page, '确定').click();
  await expect(offered.filter({ hasText: other })).not.toHaveCount(0);
  // Leaving the second picker without a choice discards both scans of that code, and the message
  // must say how many were lost.
  await page.goBack();
  await expect(lines(page)).toHaveCount(1);
  // Three scans give 2, because the scan that brings a row onto the list doesn't count it.
  await expect(lotIn(lines(page), chosen).getByRole('textbox')).toHaveValue('2');
  const refused = page.getByRole('alert').filter({ hasText: `${other} 没有选择库存，没有计入` });
  await expect(refused).toContainText('（2次扫码）');
  await scanByKeys(page, other);
  await expect(heading(page, '库存列表')).toBeVisible();
  await page.goBack();
  // The message adds up: the 2 scans refused before and this one make 3.
  await expect(refused).toContainText('（3次扫码）');

  await button(page, '添加商品').click();
  await button(page, '全选').click();
  await button(page, '确定').click();
  // Everything on the shelf is listed now, including the other lot of the first code, so the
  // earlier answer no longer settles which lot a scan means.
  await expect(lines(page)).toHaveCount(rows.length);
  await scanByKeys(page, one);
  // This row is on the list already, so the scan that asked counts as 1 and the following one,
  // which needs no picker, makes 2. The lot chosen earlier keeps its 2.
  await lotIn(offered, next).getByRole('checkbox').click();
  await button(page, '确定').click();
  await scanByKeys(page, one);
  await expect(lotIn(lines(page), next).getByRole('textbox')).toHaveValue('2');
  await expect(lotIn(lines(page), chosen).getByRole('textbox')).toHaveValue('2');
});

test('全选 leaves out what is counted already; a row says that nobody has counted it, and which goods are locked', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  const { data } = await ask('/wms/wmsStock/getStockList', { stockNumTypes: '0', pageSize: 9999, pageNo: 1 });
  // The lot itself is among those found in its warehouse, hence the minus one.
  const besides = ({ warehouse }: Row) => data.filter((lot: Row) => lot.warehouse.id === warehouse.id).length - 1;
  // Looks for a place with locked goods and at least three lots: two get a number by hand and one
  // or more must remain for 全选. If the data has no such lot, the destructuring throws.
  const { warehouse, lockNum } = data.find((lot: Row) => lot.lockNum > 0 && besides(lot) > 1);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', warehouse.wholeName);
  const rows = await addRows(page, 0, 1);
  await numbers(page).first().fill('96');
  await numbers(page).last().fill('40');
  await button(page, '添加商品').click();
  await expect(page.getByText('已添加')).toHaveCount(2);
  await button(page, '全选').click();
  // The two counted rows are left out: of 5 rows, 3 are selected.
  await expect(page.getByText(`已选中${rows.length - 2}个`)).toBeVisible();
  await button(page, '确定').click();
  await expect(lines(page)).toHaveCount(rows.length);
  await expect(numbers(page).first()).toHaveValue('96');
  await expect(numbers(page).nth(1)).toHaveValue('40');
  // An uncounted line shows a placeholder rather than 0, since 0 is a valid count.
  await expect(numbers(page).last()).toHaveAttribute('placeholder', '未计数');
  await expect(lines(page).getByText(`不含冻结${lockNum}`)).toBeVisible();

  // Who ticks a row by hand means one more.
  await button(page, '添加商品').click();
  await expect(page.getByText('已添加')).toHaveCount(rows.length);
  await expect(button(page, '全选')).toBeHidden();
  // This row is already on the list with 96, so ticking it again adds one instead of a second
  // line.
  await page.getByRole('checkbox').first().click();
  await button(page, '确定').click();
  await expect(numbers(page).first()).toHaveValue('97');
});

test('显示更多 shows the remark of each line, and where to write it', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  await addRows(page, 0, 1);
  const remarks = lines(page).getByText('备注：');
  await expect(remarks).toHaveCount(0);
  await page.getByLabel('显示更多').check();
  await expect(remarks).toHaveCount(2);
  // On a screen this small the remark field can easily lie out of view, so the check polls until
  // the pop-up has brought it within reach.
  await page.setViewportSize({ width: 320, height: 568 });
  await lines(page).first().getByRole('button', { name: '请输入' }).click();
  const popup = page.getByRole('dialog', { name: '明细' });
  await expect.poll(() => isInReach(popup.getByRole('textbox', { name: '备注' }))).toBe(true);
  // The text goes to whatever has the focus, without key presses. It arrives only if the button
  // that opened the pop-up also put the cursor into the remark.
  await page.keyboard.insertText('两箱破损');
  await popup.getByRole('button', { name: '确定' }).click();
  await page.getByLabel('显示更多').uncheck();
  // With the option off, only a remark that has text remains visible, which is the first line's.
  await expect(remarks).toHaveCount(1);
  await expect(lines(page).first()).toContainText('备注：两箱破损');
});

test('boxes that are scanned while a stored count is loading count on its shelf, before those that follow', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  // Skips the row that goes onto the form, and takes the codes of the next two.
  const [, early, late] = (await addRows(page, 0)).map(({ material }) => material.code);
  await numbers(page).fill('1');
  await page.getByRole('textbox', { name: '调整原因' }).fill('月末盘点');
  await button(page, '提交').click();
  await expect(button(page, '编辑')).toBeVisible();

  // Set up before the edit button is pressed, so that the form stays loading until load() is
  // called.
  const load = await holdBack(page, '**/findAdjustStockHistoryView');
  // Nobody has to ask whether it is the label of a shelf.
  await page.route('**/getDetail*', route => route.abort());
  await button(page, '编辑').click();
  await expect(heading(page, '修改盘点单')).toBeVisible();
  await expect(page.getByText('正在加载...')).toBeVisible();
  await scanByKeys(page, early);
  load();
  // The stored line has to be there before the second scan. The order must then be stored line,
  // early box, late box, which puts the early one at index 1.
  await expect(lines(page)).not.toHaveCount(0);
  await scanByKeys(page, late);
  await expect(lines(page)).toHaveCount(3);
  await expect(lines(page).nth(1)).toContainText(early);
});

test('a scan that has only found its row says so, and the next one counts', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [{ material }] = (await addRows(page)) as [Row];
  await page.goBack();
  const scan = async (code: string) => {
    await page.keyboard.type(code);
    await page.keyboard.press('Enter');
  };
  await scan(material.code);
  await expect(page.getByText('已找到，再扫一次开始计数')).toBeVisible();
  await scan(material.code);
  await expect(numbers(page)).toHaveValue('1');
});

test('a box counts as 红冲 was at its scan, though the answer comes late', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [{ material }] = (await addRows(page, 0)) as [Row];
  await scanByKeys(page, material.code);
  await expect(numbers(page)).toHaveValue('1');
  // The switch is flipped after each scan but before its answer. The first box was scanned with it
  // off and adds, 1 to 2; the second was scanned with it on and subtracts, 2 to 1.
  for (const counted of ['2', '1']) {
    const letGo = await holdBack(page, '**/wmsStock/getStockList');
    await scanByKeys(page, material.code);
    await page.getByRole('switch').click();
    letGo();
    await expect(numbers(page)).toHaveValue(counted);
  }
});

test('what is typed while a box is still being looked up counts; a number that is only selected follows', async ({
  page,
}) => {
  const lots = '**/wmsStock/getStockList';
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [{ material }] = (await addRows(page, 0)) as [Row];
  const popup = page.getByRole('dialog', { name: '明细' });
  const inPopup = popup.getByRole('textbox', { name: /数量/ });
  // Scans while the stock lookup is held, types early before the answer and late after it, then
  // leaves the field so that the number is settled. The route is removed at the end, so each round
  // holds only its own request.
  async function count(number: Locator, early: string, late: string) {
    const letGo = await holdBack(page, lots);
    await scanByKeys(page, material.code);
    await number.tap();
    await page.keyboard.type(early);
    // No code has this key: the answer needn't wait for the rest of one.
    await page.keyboard.press('Control');
    await hearLate(page, lots, letGo);
    await page.keyboard.type(late);
    await number.blur();
    await page.unroute(lots);
  }
  // Both fields go through the same rounds, and each round starts from the number the last one
  // left, so the order of the rows matters. From 13 a box makes 14; then a box makes 15, which is
  // still selected, and the typed 7 replaces it.
  for (const number of [numbers(page), inPopup]) {
    if (number === inPopup) await lines(page).getByRole('button', { name: /^1\./ }).click();
    await number.fill('13');
    for (const [early, late, shown] of [
      ['', '', '14'],
      ['', '7', '7'],
      ['7', '0', '70'],
      // No number: the one before counts, with the box.
      ['12-5', '', '71'],
      ['71', '', '71'],
      ['', '', '72'],
      ['-', '', '73'],
      ['-', '5', '-5'],
    ] as const) {
      await count(number, early, late);
      await expect(number).toHaveValue(shown);
    }
  }
  await popup.getByRole('button', { name: '确定' }).click();
  await expect(popup).toBeHidden();
  await expect(numbers(page)).toHaveValue('-5');

  // The number that stood there before the box counts, too, once it is typed again.
  await lines(page).getByRole('button', { name: /^1\./ }).click();
  // The box alone would turn -5 into -4. Typing -5 again must win over that, although it equals
  // the number from before the scan.
  await count(inPopup, '', '-5');
  await popup.getByRole('button', { name: '确定' }).click();
  await expect(popup).toBeHidden();
  await expect(numbers(page)).toHaveValue('-5');
});

test('stock that changes during a count is told from what to what, and the count is saved on what is there', async ({
  page,
}) => {
  await signIn(page);
  const ask = await erp(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [{ material, warehouse, num }] = (await addRows(page, 0)) as [Row];
  await numbers(page).fill('20');
  await page.getByRole('textbox', { name: '调整原因' }).fill('月末盘点');

  // Books 3 more of the same goods onto the same shelf through the backend while the form still
  // shows the old amount.
  const line = { material: { id: material.id }, num: 3, warehouse: { id: warehouse.id }, barcodes: '' };
  const stockIn = { dealData: day(), wmsWarehouse: warehouse.rootParent, wmsInstockRealDetailList: [line] };
  const { id } = await ask('/wms/wmsInstockReal/save', { wmsInstockRealStr: JSON.stringify(stockIn) });
  // The receipt has to be audited as well as saved before the form is submitted, as the test
  // relies on the stock having grown by then.
  await ask('/wms/wmsInstockReal/ajaxAudit', { ids: id });

  await button(page, '提交').click();
  // If 12 were in stock when the row was picked, the question would read 12 → 15. Cancelling saves
  // nothing, but the line takes over the new amount.
  const question = page.getByRole('dialog').filter({ hasText: `${num} → ${num + 3}` });
  await question.getByRole('button', { name: '取消' }).click();
  await expect(lines(page)).toContainText(`可盘点数量(前)：${num + 3}`);
  await numbers(page).fill('23');
  await button(page, '提交').click();
  await expect(heading(page, '盘点详情')).toBeVisible();
  await expect(page.getByText(`数量(前)：${num + 3}`)).toBeVisible();
  await expect(page.getByText('数量(后)：23')).toBeVisible();
});

test('goods that are gone are counted to 0, after a question that names them', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [{ id, material }] = (await addRows(page, 0)) as [Row];
  await page.getByRole('textbox', { name: '调整原因' }).fill('月末盘点');
  // An empty number is refused outright, whereas a typed 0 is accepted after a question. The two
  // cases must not be treated alike.
  await button(page, '提交').click();
  await expect(page.getByText(`${material.name}的调整数量不能为0 !!`)).toBeVisible();
  await button(page, '确定').click();
  await numbers(page).fill('0');
  await button(page, '提交').click();
  const question = page.getByRole('dialog').filter({ hasText: `[${material.code}] ${material.name}` });
  await question.getByRole('button', { name: '确定' }).click();
  await expect(heading(page, '盘点详情')).toBeVisible();
  await expect(page.getByText('数量(后)：0')).toBeVisible();
  await audit(page, '反审');
  const { data } = await ask('/wms/wmsStock/getStockList', { productId: material.code, pageSize: 99, pageNo: 1 });
  // The lot is found by its id, because the search by code may return other lots of the same
  // goods.
  expect(data.find((lot: Row) => lot.id === id).num).toBe(0);
});

test('goods whose box is scanned under the question of 提交 are counted before anything is saved', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsAdjustStock/wmsAdjustStockForm');
  await chooseShelf(page, '盘点仓位', '原料仓-A区-A-04');
  const [gone, other] = (await addRows(page, 0)) as [Row, Row];
  await page.getByRole('textbox', { name: '调整原因' }).fill('月末盘点');
  // Only a count of 0 raises the question, which is needed here to have something open while the
  // next box is scanned.
  await numbers(page).fill('0');
  await button(page, '提交').click();
  const question = page.getByRole('dialog').filter({ hasText: `[${gone.material.code}]` });
  await expect(question).toBeVisible();
  await scanByKeys(page, other.material.code);
  await expect(lines(page)).toHaveCount(2);
  // Agreeing must check the lines afresh: the box scanned meanwhile added a line without a number,
  // so the form complains instead of saving.
  await question.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText(`${other.material.name}的调整数量不能为0 !!`)).toBeVisible();
  await button(page, '确定').click();
  await expect(numbers(page).last()).toBeFocused();

  // Goes straight into the field that the refusal has focused.
  await page.keyboard.type(`${other.num}`);
  await button(page, '提交').click();
  // The first line still has 0, so the question comes again; the locator is looked up anew and
  // finds it.
  await question.getByRole('button', { name: '确定' }).click();
  await expect(heading(page, '盘点详情')).toBeVisible();
  await expect(page.getByText(`数量(后)：${other.num}`)).toBeVisible();
});

test('a list that a shelf narrows to its warehouse says so', async ({ page }) => {
  await signIn(page);
  const lists = [
    '/subPackageB/instockReal/inStockList/inStockList',
    '/subPackageB/wmsLockStock/wmsLockStockList/wmsLockStockList',
  ];
  for (const list of lists) {
    await page.goto(`/#${list}`);
    await button(page, '筛选').click();
    // A shelf is chosen, yet the list filters by the warehouse it belongs to, so the label must
    // name 成品一仓 without the rest.
    await chooseShelf(page, '仓库', '成品一仓-A区-A-02');
    await button(page, '查询').click();
    await expect(page.getByText('仓库 成品一仓', { exact: true }).filter({ visible: true })).toHaveCount(1);
  }
});

test('a move opens again as it was saved; another shelf begins a new list', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/subPackage/wmsMoveStock/wmsMoveStockForm');
  await chooseShelf(page, '转出仓位', '原料仓-A区-A-03');
  await addRows(page, 0);
  await expect(lines(page)).toHaveCount(1);
  await chooseShelf(page, '转出仓位', '原料仓-A区-A-04');
  await expect(page.getByText('更换转出仓位会清空已有的明细')).toBeVisible();
  // The shelf picker has a 确定 of its own, so the last one is taken, to answer the question.
  await button(page, '确定').last().click();
  await expect(lines(page)).toHaveCount(0);
  await chooseShelf(page, '转入仓位', '原料仓-B区-B-01');
  await addRows(page, 0);
  await numbers(page).fill('1');
  await button(page, '提交').click();
  await expect(heading(page, '调仓详情')).toBeVisible();
  await button(page, '编辑').click();
  await expect(heading(page, '修改调仓单')).toBeVisible();
  await expect(numbers(page)).toHaveValue('1');
  await numbers(page).fill('2');
  await button(page, '提交').click();
  await expect(page.getByText('调仓数量：2')).toBeVisible();
  await audit(page, '反审');
});

test('the label of a shelf that answers when another one was chosen by hand changes nothing', async ({ page }) => {
  const shelves = '**/getDetail*';
  await signIn(page);
  await page.goto('/#/subPackage/wmsMoveStock/wmsMoveStockForm');
  await page.getByRole('button', { name: /^转入仓位/ }).click();
  const byHand = page.getByRole('checkbox', { name: '原料仓-A区-A-03' });
  await expect(byHand).toBeVisible();
  // Held only after the picker is open and its shelves are listed, so the scanned label is still
  // unanswered when another shelf is ticked.
  const letGo = await holdBack(page, shelves);
  await scanByKeys(page, 'CW000041');
  await byHand.click();
  await button(page, '确定').click();
  await expect(page.getByRole('button', { name: /^转入仓位.*A-03/ })).toBeVisible();
  // Lets the overdue answer arrive before looking again; otherwise the shelf would be unchanged
  // merely because nothing had come yet.
  await hearLate(page, shelves, letGo);
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: /^转入仓位.*A-03/ })).toBeVisible();
});

test('stock is locked, and changed into other goods', async ({ page }) => {
  await signIn(page);
  const ask = await erp(page);
  await page.goto('/#/subPackageB/wmsLockStock/wmsLockStockForm?type=0');
  await page.getByRole('button', { name: /^仓库/ }).click();
  await page.getByRole('checkbox', { name: '原料仓' }).click();
  await button(page, '确定').click();
  const [row] = await addRows(page, 0);
  // One more than the stock holds, which is more than can be locked.
  await numbers(page).fill(String(row!.num + 1));
  await button(page, '提交').click();
  await expect(page.getByText('冻结明细序号为1的 冻结数量 不能大于 可冻结数量！')).toBeVisible();
  await button(page, '确定').click();
  await numbers(page).fill('1');
  await button(page, '提交').click();
  await expect(heading(page, '冻结单详情')).toBeVisible();
  await expect(page.getByText(row!.material.name)).toBeVisible();

  await page.goto('/#/subPackageB/wmsUpdateStock/wmsUpdateStockForm');
  const [lot] = await addRows(page, 0);
  // The last button belongs to the goods that result from the change, and opens a list of products
  // instead of the stock.
  await button(page, '添加商品').last().click();
  await expect(heading(page, '产品列表')).toBeVisible();
  await page.getByRole('checkbox').first().click();
  await button(page, '下一步').click();
  await expect(lines(page)).toHaveCount(2);
  // The whole lot is changed, with the same amount on both sides, so nothing of it may be left to
  // change afterwards.
  await numbers(page).first().fill(String(lot!.num));
  await numbers(page).last().fill(String(lot!.num));
  // Numbering starts again in the second list, so its line also begins with 1.
  const title = lines(page).last().getByRole('button', { name: /^1\./ });
  // Takes the code between the first pair of brackets: 1.[AB12] would give AB12.
  const productId = (await title.textContent())!.match(/\[(.+?)\]/)![1];
  await title.click();
  const popup = page.getByRole('dialog', { name: '明细' });
  await chooseShelf(page, '仓库', '原料仓-B区-B-01');
  await popup.getByRole('button', { name: '确定' }).click();
  await expect(popup).toBeHidden();
  await button(page, '提交').click();
  await expect(heading(page, '改货单详情')).toBeVisible();
  await audit(page, '反审核');
  await page.getByRole('button', { name: /^\[/ }).first().click();
  // Matched exactly, as a loose match would also accept an amount such as 0.5.
  await expect(page.getByText('可改货数量：0', { exact: true })).toBeVisible();
  const { data } = await ask('/wms/wmsStock/getStockList', { productId, pageSize: 99, pageNo: 1 });
  // The new goods may lie in several places, so it is enough that the chosen shelf is among them.
  expect(data.map(({ warehouse }: Row) => warehouse.wholeName)).toContain('原料仓-B区-B-01');
});
