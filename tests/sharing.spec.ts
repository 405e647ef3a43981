/*
 * Checks what leaves the app when goods or a quote are shared: a poster, a card for the chat app
 * or a copied link. Posters are read back with zxing in the test process. Cards end up in
 * `window.shared`, which useChatApp sets up before the app's own code runs, so it must be called
 * before signIn. The first two tests open the link they got in a page with a context of its own,
 * which has no login and sees what a receiver would.
 */
import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { expect, signIn, test } from './support/app';

const wasm = new URL('../node_modules/zxing-wasm/dist/reader/zxing_reader.wasm', import.meta.url);
// The reader gets its wasm as bytes and need not load it, so this has to run before the first
// readBarcodes.
prepareZXingModule({ overrides: { wasmBinary: readFileSync(wasm).buffer as ArrayBuffer } });

/**
 * Hidden buttons of the same name are left out, so that first() meets one that can be tapped.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
/**
 * Tiles of the same name occur in more than one row, so the row has to be named too.
 */
const tile = (page: Page, row: string, name = '微信好友/群') =>
  page.getByRole('region', { name: row }).getByRole('button', { name });

/** The chat app of a packed app, which keeps what it is given. */
const useChatApp = (page: Page) =>
  page.addInitScript(() => {
    // The list lives in the page and starts empty at each load. Tests read it through evaluate.
    const shared: unknown[] = [];
    const wechat = {
      share: async (request: unknown) => void shared.push(request),
      // Keeps the app's callback as `window.ask`, so that a test can put the chat app's question
      // to it.
      asksForCards: (ask: unknown) => Object.assign(window, { ask }),
    };
    Object.assign(window, { shared, phoneServices: { wechat } });
  });

test('the code on a poster leads a second phone, which never signed in, to the product', async ({ page, browser }) => {
  await signIn(page);
  await page.goto('/#/pages/tabbar/wmsProduct/wmsProduct');
  const name = (await page.getByRole('button', { name: /^\[CP/ }).first().textContent())!;
  await button(page, '分享').first().click();
  // The wait for the download starts before the tap that causes it, or a quick download would be
  // missed.
  const download = page.waitForEvent('download');
  await tile(page, '分享商品海报').click();
  const [code] = await readBarcodes(readFileSync(await (await download).path()));

  // browser.newPage makes a new context, so neither login nor storage of the first phone is there.
  const other = await browser.newPage();
  await other.goto(code!.text);
  await expect(other.getByRole('heading', { level: 2 })).toHaveText(name);
  await other.close();
});

test('a quote is sent once as a card, whose page shows its customer the prices and nothing of himself', async ({
  page,
  browser,
}) => {
  await useChatApp(page);
  await signIn(page);
  await page.goto('/#/subPackage/crmQuoteView/crmQuoteView?id=crmQuote1');
  const price = await page.getByText(/^￥/).first().textContent();
  await button(page, '分享').click();
  // Two taps in a row must still give one card.
  await tile(page, '分享商品小程序').dblclick();
  await expect.poll(() => page.evaluate(() => (window as any).shared.length)).toBe(1);
  const [{ title, imageUrl, miniProgram }] = await page.evaluate(() => (window as any).shared);
  expect(title).toBe('产品报价详情');
  expect(imageUrl).toMatch(/^data:image\/jpeg/);
  // A share to the timeline must lead to the same page as the card; only the leading slash
  // differs.
  expect(await page.evaluate(() => (window as any).ask('onShareTimeline').path)).toBe(`/${miniProgram.path}`);

  const other = await browser.newPage();
  const answer = other.waitForResponse('**/getCrmQuote');
  await other.goto(miniProgram.webUrl);
  await expect(other.getByText(/^￥/).first()).toHaveText(price!);
  // The company's pages are not for him.
  await expect(other.getByRole('button', { name: '返回' })).toHaveCount(0);
  const { crmQuote } = await (await answer).json();
  // The list is exact: any further field in the answer to a customer fails here.
  expect(Object.keys(crmQuote).sort()).toEqual(['createDate', 'crmQuoteDetailList', 'dealBy', 'remarks']);
  await other.getByRole('listitem').first().click();
  await expect(other.getByRole('heading', { name: '成品详情' })).toBeVisible();

  // Cut in the middle, a link asks for nothing.
  await other.goto(`${miniProgram.webUrl.split('?')[0]}?q=http%3A%2F%2Ferp%2Fstatic%2FminiProg%`);
  // The value of `q` ends in a bare %, an incomplete escape that cannot be decoded. The page has
  // to say so instead of breaking.
  await expect(other.getByText('链接不完整')).toBeVisible();
  await other.close();
});

for (const [what, path] of Object.entries({
  goods: '/#/pages/tabbar/wmsProduct/wmsProduct',
  'a quote': '/#/subPackage/crmQuoteView/crmQuoteView?id=crmQuote1',
}))
  test(`without https, the link to ${what} is copied when the app says so`, async ({ page, context }) => {
    await context.grantPermissions(['clipboard-read']);
    // Without navigator.clipboard the app has to copy in another way. The script holds for this
    // page only, so the page opened below can still read the clipboard.
    await page.addInitScript(() => Object.defineProperty(navigator, 'clipboard', { value: undefined }));
    await signIn(page);
    await page.goto(path);
    await button(page, '分享').first().click();
    // The second of two taps meets the loading mark, and takes the focus out of the sheet.
    await tile(page, '分享商品小程序').dblclick();
    await expect(page.getByText('链接已复制')).toBeVisible();
    const other = await context.newPage();
    // The clipboard is read from a page of the app, opened in the context that was granted the
    // permission.
    await other.goto('/');
    expect(await other.evaluate(() => navigator.clipboard.readText())).toMatch(/^http.*id=/);
  });

test('a poster whose picture can not be read says so, and is made at the next try', async ({ page }) => {
  await useChatApp(page);
  await signIn(page);
  await page.goto('/#/pages/tabbar/wmsProduct/wmsProduct');
  // The goods are on the screen before their pictures are cut off below.
  await expect(button(page, '分享').first()).toBeVisible();
  await page.route('**/static/images/goods/*', route => route.abort());
  await button(page, '分享').first().click();
  await tile(page, '分享商品海报', '朋友圈').click();
  await expect(page.getByText(/^获取图片信息失败/)).toBeVisible();
  await page.unroute('**/static/images/goods/*');
  await tile(page, '分享商品海报', '朋友圈').click();
  // One entry in all: the failed try sent nothing, the second sent the poster.
  await expect
    .poll(() => page.evaluate(() => (window as any).shared.map((one: any) => one.scene)))
    .toEqual(['WXSceneTimeline']);
});

test('a picture fills the screen, whatever was opened before it', async ({ page }) => {
  await signIn(page);
  await page.goto('/#/pages/tabbar/wmsProduct/wmsProduct');
  await button(page, '分享').first().click();
  await tile(page, '分享商品海报').waitFor();
  // The sheet's loading is over before it is left, so nothing of it is under way when the picture
  // opens.
  await page.waitForLoadState('networkidle');
  await page.goBack();
  await button(page, '查看图片').first().click();
  await expect(page.locator('.van-image-preview')).toHaveCSS('width', `${page.viewportSize()!.width}px`);
  await button(page, '关闭').click();
  await expect(page.locator('.van-image-preview')).toBeHidden();
});
