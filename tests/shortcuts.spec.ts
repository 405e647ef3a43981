/*
 * Checks the shortcuts on home and the editor in which they are dragged, moved by keys, removed
 * and added. Most tests go through openEditor, which signs in and waits until the twelve tiles
 * take touches. `shown` gives the order by position on the screen, and dragTile moves a tile with
 * real touch events. Changes count only after 完成, so some tests press it and look at home, while
 * others leave without it and expect the old order.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';

const tiles = (page: Page) => page.getByRole('list', { name: '首页常用' }).getByRole('listitem');

/** The names in the order in which a user sees them. */
async function shown(page: Page) {
  // Names and places are read in one call, so all belong to the same moment.
  const boxes = await tiles(page).evaluateAll(items =>
    items.map(item => ({ name: item.textContent!.trim(), ...item.getBoundingClientRect().toJSON() })),
  );
  // Sorts by row, then by column, as the order in the document may differ from what is seen. A
  // tile still gliding has a passing position, which is why callers poll after a change.
  return boxes.sort((a, b) => a.y - b.y || a.x - b.x).map(({ name }) => name);
}

/** A finger that rests on one tile, glides to another and lifts. */
async function dragTile(page: Page, from: string, to: string, rest = true) {
  // Tiles glide to their places after one has come or gone.
  const grid = page.getByRole('list', { name: '首页常用' });
  // `finished` rejects when an animation is cancelled; allSettled waits for the rest regardless.
  await grid.evaluate(list =>
    Promise.allSettled(list.getAnimations({ subtree: true }).map(({ finished }) => finished)),
  );
  const [a, b] = await Promise.all(
    [from, to].map(async name => (await tiles(page).filter({ hasText: name }).boundingBox())!),
  );
  // Touches go through the DevTools protocol, so the browser itself decides between scrolling and
  // dragging. This works in Chromium only.
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: y! }] });
  // The finger lands 40 and 50 px inside the tile, not on its corner, and ends at the same offset
  // in the target.
  await send('touchStart', a!.x + 40, a!.y + 50);
  // The class `dragged` shows that the tile has been picked up. Without this wait the finger moves
  // at once, which scrolls the page instead.
  if (rest) await page.locator('li.dragged').waitFor();
  // Ten equal steps: for a target 200 px to the right, step 3 is at 60 px.
  for (let step = 1; step <= 10; step++)
    await send('touchMove', a!.x + 40 + ((b!.x - a!.x) * step) / 10, a!.y + 50 + ((b!.y - a!.y) * step) / 10);
  await send('touchEnd');
}

/**
 * Twelve tiles are the set that a newly signed in user has, and later counts build on it.
 */
const openEditor = async (page: Page) => {
  await signIn(page);
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await expect(tiles(page)).toHaveCount(12);
  // A page takes no touch while it settles.
  await tiles(page).first().click({ trial: true });
};

test('shortcuts are dragged, removed and added, and home shows them after 完成', async ({ page }) => {
  await openEditor(page);
  await page.getByRole('button', { name: '移除出库单' }).click();
  await page.getByRole('button', { name: '添加销售报表' }).click();
  await expect(tiles(page).last()).toContainText('销售报表');
  await dragTile(page, '报价单', '盘点单');
  // The first eight after the drag: 报价单 has taken the place of 盘点单, which moved up by one.
  const order = ['入库单', '盘点单', '报价单', '调仓单', '销货单', '销售订单', '采购单', '采购进货单'];
  await expect.poll(async () => (await shown(page)).slice(0, 8)).toEqual(order);
  // Adding another shortcut must not undo the order made by dragging.
  await page.getByRole('button', { name: '添加采购报表' }).click();
  await expect(tiles(page).last()).toContainText('采购报表');
  await expect.poll(async () => (await shown(page)).slice(0, 8)).toEqual(order);

  await page.getByRole('button', { name: '完成' }).click();
  const home = page.locator('.van-swipe-item').first();
  // A list given to toHaveText fixes number and order, so the first swipe page holds exactly these
  // eight.
  await expect(home.getByRole('button')).toHaveText(order);
});

test('a home from which its user has removed all shortcuts stays empty', async ({ page }) => {
  await openEditor(page);
  const removals = page.getByRole('button', { name: /^移除/ });
  // The count is read anew in each round, because each tap takes one button away.
  while (await removals.count()) await removals.first().click();
  await page.getByRole('button', { name: '完成' }).click();
  // After a reload the empty choice has to come from storage, and must not be taken for a missing
  // one that gets the usual set.
  await page.reload();
  await expect(page.locator('.van-swipe-item').getByRole('button')).toHaveText(['全部功能']);
});

test('home takes taps after its user has left it for a form that was open before, and has come back', async ({
  page,
}) => {
  await signIn(page);
  // A goto that changes only the hash does not load the app again. By way of about:blank it starts
  // anew, with the form as its first page.
  await page.goto('about:blank');
  await page.goto('/#/subPackageC/fiCashier/fiCashierForm?type=0');
  const notes = page.getByRole('textbox', { name: '摘要' });
  await notes.click();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
  await page.goForward();
  await notes.click();
  await page.goBack();
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await expect(tiles(page)).toHaveCount(12);
});

test('home shows all columns of its shortcuts after the phone was turned on another page', async ({ page }) => {
  await signIn(page);
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await expect(tiles(page)).toHaveCount(12);
  // The phone turns narrow while home is not on the screen, so home has to take the new width when
  // it comes back.
  await page.setViewportSize({ width: 320, height: 844 });
  await page.getByRole('button', { name: '返回', exact: true }).click();
  const shortcuts = page.locator('.van-swipe-item').first().getByRole('button');
  // all() does not wait, so the count is checked first. Ratio 1 asks for the whole button to be in
  // view.
  await expect(shortcuts).toHaveCount(8);
  for (const shortcut of await shortcuts.all()) await expect(shortcut).toBeInViewport({ ratio: 1 });
});

test('a finger that moves at once scrolls the page and leaves the tiles alone', async ({ page }) => {
  await openEditor(page);
  const before = await shown(page);
  await dragTile(page, '销售退货单', '出库单', false);
  // The finger moved up without resting, so the page followed it and the first tile now lies near
  // the top edge or above it.
  await expect.poll(async () => (await tiles(page).first().boundingBox())!.y).toBeLessThan(60);
  expect(await shown(page)).toEqual(before);
});

test('the arrow keys move a shortcut, and leaving without 完成 keeps the old order', async ({ page }) => {
  await openEditor(page);
  const before = await shown(page);
  await page.getByLabel('报价单的位置').press('ArrowRight');
  await page.getByLabel('报价单的位置').press('ArrowDown');
  // The second key starts from where the first has put the tile: right adds one place, down adds a
  // row.
  await expect.poll(async () => (await shown(page)).indexOf('报价单')).toBe(5);
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await page.getByRole('button', { name: '编辑常用功能' }).click();
  await expect.poll(() => shown(page)).toEqual(before);
});

test('shortcuts that were changed and left without 完成 are as before, also for who comes back from the menu', async ({
  page,
}) => {
  await signIn(page);
  await page.getByRole('button', { name: '全部功能' }).click();
  const settings = page.getByRole('button', { name: '常用设置' });
  await settings.click();
  await page.getByRole('button', { name: '移除出库单' }).click();
  // The removal took effect in the editor, 12 less 1, so the 12 after coming back show that it was
  // dropped.
  await expect(tiles(page)).toHaveCount(11);
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await settings.click();
  await expect(tiles(page)).toHaveCount(12);
});

test('the menu of all functions scrolls to a section and opens a function', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/pages/index/menu/allMenuList');
  await page.getByRole('button', { name: '统计', exact: true }).click();
  await expect(page.getByRole('heading', { name: '统计', exact: true })).toBeInViewport();
  // 统计 could be in view without any scrolling; 销售 being out of view shows that the page moved.
  await expect(page.getByRole('heading', { name: '销售', exact: true })).not.toBeInViewport();
  await page.getByRole('button', { name: '调拨报表' }).click();
  await expect(page.getByRole('heading', { name: '调拨报表', level: 1 })).toBeVisible();
});
