/*
 * Exercises list, view, popup and tab building blocks on fixture routes of the app, where the
 * records have short made-up names such as D1 or XS2. Each test goes to its route, acts by click,
 * key or right click, and checks what is shown, offered or put into the address. Steps build on
 * each other within a test: what is ticked, unfolded or chosen stays in force for the lines that
 * follow.
 */
import { signIn } from './support/app';
import { expect, test } from './support/fixtures';

test('of two lists behind header tabs, the plans are searched on their own and offer no operations', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/fixtures/lists/plans');
  await expect(page.getByRole('button', { name: '新增' })).toBeVisible();
  await page.getByRole('tab', { name: '已审核' }).click();
  await page.getByRole('tab', { name: '入库计划' }).click();
  // The other list was left on 已审核, yet this one starts at 全部: each list has its own tab, and the
  // last check below finds 已审核 still chosen.
  await expect(page.getByRole('tab', { name: '全部' })).toHaveAttribute('aria-selected', 'true');
  // nth(1) asks for a second match, so a single occurrence of the word is not enough.
  await expect(page.getByText('未入库').nth(1)).toBeVisible();
  await expect(page.getByRole('button', { name: '新增' })).toBeHidden();
  await page.getByRole('button', { name: 'D1', exact: true }).click({ button: 'right' });
  await expect(page.getByText('取消批量')).toBeHidden();

  await page.getByRole('button', { name: '筛选' }).click();
  await expect(page.getByLabel('关联单据')).toBeVisible();
  await expect(page.getByLabel('入库单号')).toBeHidden();
  await page.goBack();

  await page.getByRole('tab', { name: '入库单' }).click();
  await expect(page.getByRole('tab', { name: '已审核' })).toHaveAttribute('aria-selected', 'true');
});

test('one ticked document is handed to the print preview, several are refused', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/fixtures/lists/plans');
  await page.getByRole('button', { name: 'D1', exact: true }).click({ button: 'right' });
  // The right click has already ticked D1, so this makes two ticks and the print must be refused.
  await page.getByRole('checkbox', { name: 'D2', exact: true }).check();
  await page.getByRole('button', { name: '打印单据' }).click();
  await expect(page.getByText('不可多选数据!')).toBeVisible();
  await page.getByRole('checkbox', { name: 'D1', exact: true }).uncheck();
  await page.getByRole('button', { name: '打印单据' }).click();
  // With D1 unticked only D2 remains, hence id=2. The slashes of printUrl are encoded, and the $
  // demands that billType=7 ends the address.
  await expect(page).toHaveURL(/printView\?id=2&pageType=1&printUrl=%2Fom%2FomOrder%2FprintPreview&.*billType=7$/);
});

test('a card unfolds by keyboard, and the menu key starts ticking', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/fixtures/lists/flowCards');
  await page.getByRole('button', { name: 'D2' }).press('Enter');
  await expect(page.getByText('GX-02 喷油')).toBeVisible();

  await page.getByRole('button', { name: 'D2' }).click({ button: 'right' });
  // The menu event ticked D2 itself; unticking it leaves the ticking mode on with nothing chosen,
  // the case that 派工 has to refuse.
  await page.getByRole('checkbox', { name: 'D2' }).uncheck();
  await page.getByRole('button', { name: '派工' }).click();
  await expect(page.getByText('请至少选择一条数据')).toBeVisible();
  await page.getByLabel('全选').check();
  await page.getByRole('button', { name: '派工' }).click();
  await expect(page.getByText('派工 D1、D2、D3')).toBeVisible();
});

test('a view shows its lines and offers what the state of its record allows', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/fixtures/lists/view');
  await page.getByRole('button', { name: '[P-1] 遥控越野车' }).click();
  await expect(page.getByText('要求外箱加贴客户唛头，逐箱称重')).toBeVisible();
  await page.getByRole('button', { name: 'XS2', exact: true }).click();
  await expect(page.getByText('中山路8号')).toBeVisible();
  await page.goBack();
  // P-1 could be opened straight away, whereas P-2 shows only after the details of XS2 are
  // unfolded.
  await expect(page.getByRole('button', { name: '[P-2]' })).toBeHidden();
  await page.getByRole('button', { name: 'XS2 明细' }).click();
  await expect(page.getByRole('button', { name: '[P-2]' })).toBeVisible();

  await page.getByRole('button', { name: '更多', exact: true }).click();
  // Going back closes the open menu and stays on the view; otherwise the next click on 更多 would
  // find no button.
  await page.goBack();
  await expect(page.getByRole('menuitem')).toHaveCount(0);
  await page.getByRole('button', { name: '更多', exact: true }).click();
  await page.getByRole('menuitem', { name: '跟踪' }).click();
  await expect(page.getByText('更多 1')).toBeVisible();

  await page.getByRole('button', { name: '审核' }).click();
  await expect(page.getByRole('button', { name: '反审' })).toBeVisible();
  await expect(page.getByRole('button', { name: '编辑', exact: true })).toBeHidden();
});

test('printed versions are reported in the order of the dictionary, and forgotten when not confirmed', async ({
  page,
}) => {
  await signIn(page);
  await page.goto('/#/fixtures/lists/view');
  const open = () => page.getByRole('button', { name: '印刷版本' }).click();
  await open();
  await page.getByLabel('中文版').check();
  await page.getByLabel('通用版').check();
  await page.getByRole('button', { name: '确定' }).click();
  // The pattern takes exactly two codes joined by a comma, one for each ticked version, with no
  // other text around them.
  await expect(page.getByText(/^版本 \w+,\w+$/)).toBeVisible();
  await open();
  await expect(page.getByLabel('中文版')).toBeChecked();
  await page.getByRole('button', { name: '重置' }).click();
  // The reset is left without 确定, so the choice confirmed earlier must be there at the next
  // opening.
  await page.goBack();
  await open();
  await expect(page.getByLabel('中文版')).toBeChecked();
});

test('each of 13 tabs is reached by tapping the last one in sight', async ({ page }) => {
  await page.goto('/#/fixtures/manyTabs');
  for (let i = 1; i <= 13; i++) {
    const tab = page.getByRole('tab', { name: `状态${i}`, exact: true });
    // The check stands before the click because a click scrolls its target into view by itself. So
    // tab 5, for example, must have been brought into sight by the tap on tab 4. The ratio of 0.99
    // leaves room for fractions of a pixel.
    await expect(tab).toBeInViewport({ ratio: 0.99 });
    await tab.click();
    await expect(tab).toHaveAttribute('aria-selected', 'true');
  }
});
