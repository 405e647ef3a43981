/*
 * Walks through the goods tab: searches started at home, the menus, choosing over several pages,
 * quotes, labels, sorting and what the cards show. Tests enter either from home or through
 * openTab, which signs in and waits for the first twenty cards. Most checks read the cards
 * themselves; where the order of requests matters, these are recorded or held back. The tab page
 * outlives a change of tab, so its filters, kind and selection carry over between steps within a
 * test.
 */
import type { Page } from '@playwright/test';
import { expect, signIn, test } from './support/app';
import { enlargeFont } from './support/largeFont';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const tabBar = (page: Page) => page.getByRole('navigation', { name: '主导航' });
/**
 * The region's name is matched exactly, so list items in other regions, such as the quote's,
 * aren't counted.
 */
const cards = (page: Page) => page.getByRole('region', { name: '商品', exact: true }).getByRole('listitem');

async function openTab(page: Page) {
  await signIn(page);
  await tabBar(page).getByText('商品').click();
  // Tests that go on from here rely on a loaded first page.
  await expect(cards(page)).toHaveCount(20);
}

async function choose(page: Page, menu: string, entry: string) {
  await button(page, menu).click();
  await page.getByRole('menuitem', { name: entry }).click();
}

test('a text typed at home is looked for among goods and customers', async ({ page }) => {
  await signIn(page);
  const box = page.getByLabel('搜索功能');
  const find = async (text: string, place: string) => {
    await box.fill(text);
    await button(page, place).click();
  };
  await box.fill('飞机');
  // A click beside the box closes the suggestions, a click into it brings them back, and the
  // browser's back step closes them again.
  await page.locator('.beside').click({ position: { x: 5, y: 5 } });
  await expect(button(page, '在商品中查找')).toBeHidden();
  await box.click();
  await expect(button(page, '在商品中查找')).toBeVisible();
  await page.goBack();
  await expect(button(page, '在商品中查找')).toBeHidden();

  // The tab page is opened once and stays. What it was narrowed by hides nothing that is looked for from home.
  await tabBar(page).getByText('商品').click();
  await button(page, '筛选').click();
  await page.getByLabel('品名', { exact: true }).fill('飞机');
  await button(page, '查询').click();
  await expect(page.getByText('品名 飞机')).toBeVisible();
  await tabBar(page).getByText('首页').click();
  // 积木 would find nothing if the filter for 飞机 were still in force; 飞机 afterwards shows that the
  // new text replaces the old one.
  for (const text of ['积木', '飞机']) {
    await find(text, '在商品中查找');
    await expect(page.getByRole('searchbox', { name: /品名/ })).toHaveValue(text);
    // Waits for a match first: the count of cards without the text would also be zero while the
    // list is empty.
    await expect(cards(page).first()).toContainText(text);
    await expect(cards(page).filter({ hasNotText: text })).toHaveCount(0);
    await tabBar(page).getByText('首页').click();
  }
  // Whatever kind of goods it is: the one that was open comes first, and stays where there is nothing.
  const kind = (name: string) => page.getByText(`商品类型 ${name}`);
  // The rows build on each other: 油漆 leads from the open kind to 原材料, 遥控 leads back to 成品, and the
  // last text is found nowhere, so 成品 stays.
  for (const [text, shown] of [
    ['油漆', '原材料'],
    ['遥控', '成品'],
    ['没有这种', '成品'],
  ] as const) {
    await find(text, '在商品中查找');
    await expect(page.getByRole('searchbox', { name: /品名/ })).toHaveValue(text);
    await expect(kind(shown)).toBeVisible();
    await tabBar(page).getByText('首页').click();
  }
  // Who looks for something else before the answers are there isn't led to a kind on the way.
  await page.route('**/wmsStockByProduct', async route => {
    // Requests for type 1 are left unanswered, which stops the search at 半成品; the others go on as
    // usual.
    if (!route.request().postData()?.includes('type=1')) await route.fallback();
  });
  await find('没有这种', '在商品中查找');
  await expect(kind('半成品')).toBeVisible();
  await tabBar(page).getByText('首页').click();
  // Started while the first search still hangs. It must end at its own kind, not be carried on by
  // the older one.
  await find('遥控', '在商品中查找');
  await expect(page.getByRole('searchbox', { name: /品名/ })).toHaveValue('遥控');
  await expect(cards(page).first()).toContainText('遥控');
  await expect(kind('成品')).toBeVisible();
  await tabBar(page).getByText('首页').click();
  await find('小象', '在客户中查找');
  await expect(page.getByPlaceholder('客户名称')).toHaveValue('小象');
  await expect(page.getByRole('button', { name: /小象/ }).first()).toBeVisible();
});

test('the menus above the list keep clear of the edges of a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await openTab(page);
  for (const name of ['新增商品', '更多操作']) {
    await button(page, name).click();
    const { x, width } = (await page.getByRole('menu').boundingBox())!;
    // The gap to the nearer edge: a menu at x 100 with a width of 208 leaves 100 on the left and
    // 12 on the right, so 12 counts.
    expect(Math.min(x, 320 - x - width)).toBe(12);
    await page.keyboard.press('Escape');
  }
});

test('with a large font, no price on a card is parted', async ({ page }) => {
  await openTab(page);
  await enlargeFont(page);
  // Runs inside the page. A range over text that is broken into two lines has more than one
  // rectangle; the text is returned then, so that a failure names the price.
  const parted = (numbers: Element[]) =>
    numbers.map(number => {
      const text = document.createRange();
      text.selectNodeContents(number);
      return text.getClientRects().length > 1 ? number.textContent : '';
    });
  expect((await cards(page).locator('.figures b').evaluateAll(parted)).filter(Boolean)).toEqual([]);
});

test('goods are ticked over several pages, quoted together, and their labels printed', async ({ page }) => {
  await openTab(page);
  await choose(page, '更多操作', '批量推款');
  await expect(tabBar(page)).toBeHidden();
  // With nothing ticked, the button only gives a hint.
  await button(page, '批量推款').click();
  await expect(page.getByText('请选择需要批量操作的数据')).toBeVisible();
  await page.getByLabel('全选').check();
  // Scrolling to the last card loads the next page. Its cards aren't ticked, so 全选 must lose its
  // tick until it is set again.
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page)).not.toHaveCount(20);
  await expect(page.getByLabel('全选')).not.toBeChecked();
  await page.getByLabel('全选').check();
  // Read only after the second tick, as the number of cards depends on how many pages have come by
  // then.
  const count = await cards(page).count();
  await expect(page.getByText(`已选中${count}个`)).toBeVisible();
  await button(page, '批量推款').click();
  await expect(page.getByRole('heading', { name: '报价单' })).toBeVisible();
  await expect(page.getByRole('region', { name: '报价单' }).getByRole('listitem')).toHaveCount(count);

  await button(page, '返回').click();
  await expect(page.getByText(`已选中${count}个`)).toBeVisible();
  // Nothing that can't be seen stays chosen.
  await page.getByRole('searchbox').fill('积木');
  await page.keyboard.press('Enter');
  await expect(page.getByText('已选中0个')).toBeVisible();
  await button(page, '取消批量').click();
  await expect(tabBar(page)).toBeVisible();

  await choose(page, '更多操作', '打印条码');
  // While labels are chosen, each card has its checkbox; two are ticked, which the texts and the
  // preview's page count must show.
  const boxes = cards(page).getByRole('checkbox');
  await boxes.nth(0).check();
  await boxes.nth(1).check();
  await button(page, '打印条码').click();
  await expect(page.getByText('1.打印规格为70 * 20 标签/条码')).toBeVisible();
  await expect(page.getByText('2.选择商品数为2;一共待打印2张')).toBeVisible();
  await button(page, '打印').click();
  await expect(page.getByRole('heading', { name: '打印预览' })).toBeVisible();
  await expect(page.getByText('标签 70×20')).toBeVisible();
  await expect(page.getByText(/1\s*\/\s*2/)).toBeVisible();
});

test('one product is quoted from its own sheet, which is gone on the way back', async ({ page }) => {
  await openTab(page);
  await button(page, '分享').first().click();
  await expect(tabBar(page)).toBeHidden();
  await page.getByRole('button', { name: '批量产品报价' }).click();
  await expect(page.getByRole('region', { name: '报价单' }).getByRole('listitem')).toHaveCount(1);
  await button(page, '返回').click();
  await expect(tabBar(page)).toBeVisible();
  // Coming back from the quote must not show the sheet again that led there.
  await expect(page.getByText('高效看款，不漏单')).toBeHidden();
});

test('another kind of goods has its own order; prices that are switched off are gone from the cards', async ({
  page,
}) => {
  await openTab(page);
  const asked: (string | null)[] = [];
  // Listening starts after the first page has loaded, so that request is missing from the list
  // below.
  page.on('request', request => {
    const fields = new URLSearchParams(request.postData() ?? '');
    if (request.url().includes('wmsStockByProduct')) asked.push(`${fields.get('type')}:${fields.get('page.orderBy')}`);
  });
  const sorting = page.getByRole('group', { name: '排序' });
  // Sorting by 品名, then 品号, adds the second column behind the first. 品名 again turns its direction
  // to desc but keeps its place in front.
  for (const column of ['品名', '品号', '品名']) {
    await sorting.getByRole('button', { name: column }).click();
    await expect(cards(page)).toHaveCount(20);
  }
  await button(page, '筛选').click();
  await page.getByRole('button', { name: '商品类型' }).click();
  await page.getByText('原材料', { exact: true }).click();
  await button(page, '确定').click();
  await button(page, '查询').click();
  await expect(cards(page).first()).toContainText('[YL');
  await expect(sorting.getByRole('button', { name: '货号' })).toBeHidden();
  // The last entry belongs to the other kind: type 2 starts with an empty order and doesn't
  // inherit the one for type 0.
  expect(asked).toEqual(['0:a.name asc', '0:a.name asc,a.no asc', '0:a.name desc,a.no asc', '2:']);

  await expect(cards(page).first()).toContainText('进价:');
  await choose(page, '更多操作', '显示设置');
  await page.getByRole('switch', { name: '显示进价' }).uncheck();
  await button(page, '保存').click();
  // Waits until the card shows the selling price, so that the missing purchase price isn't just a
  // card still to be drawn.
  await expect(cards(page).first()).toContainText('售价:');
  await expect(cards(page).first()).not.toContainText('进价:');
});
