/*
 * Takes abilities away from the browser, or files away from the app, and checks that the app still
 * works or tells its user what is wrong. The changes are made with addInitScript, which runs
 * before the scripts of the page at each load, so it has to be registered before the first
 * navigation.
 */
import { expect, signIn, test } from './support/app';

test('a phone of some years ago gets the methods that it lacks', async ({ page }) => {
  await page.addInitScript(() => {
    for (const name of ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'])
      Reflect.deleteProperty(Array.prototype, name);
    Reflect.deleteProperty(String.prototype, 'at');
    Reflect.deleteProperty(Object, 'hasOwn');
  });
  await signIn(page);
  // Documents with lines need most of them.
  await page.goto('/#/subPackage/salesManagement/omContract/omContractForm?type=0');
  await expect(page.getByRole('button', { name: '添加商品' })).toBeVisible();
});

test('on a phone that knows no newer selectors, a question is no fault of its page', async ({ page }) => {
  await page.addInitScript(() => {
    const isNew = (text: string) => text.includes(':focus-visible');
    CSS.supports = new Proxy(CSS.supports, {
      apply: (supports, css, asked: [string]) => !asked.some(isNew) && supports.apply(css, asked),
    });
    // A browser throws a SyntaxError for a selector that it cannot parse, and this does the same.
    // Other selectors reach the real method with the element as their receiver.
    Element.prototype.matches = new Proxy(Element.prototype.matches, {
      apply(matches, element, [selector]: [string]) {
        if (isNew(selector)) throw new DOMException(selector, 'SyntaxError');
        return matches.call(element, selector);
      },
    });
  });
  await signIn(page);
  await page.goto('/#/subPackageC/fiCashier/fiCashierForm?type=1');
  const faults: string[] = [];
  // Listens only once the form is open, so just the errors from filling it in and answering the
  // question count.
  page.on('console', message => message.type() === 'error' && faults.push(message.text()));
  await page.getByLabel('摘要').fill('写到一半');
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
  expect(faults).toEqual([]);
});

test('what is too old is told what the app needs', async ({ page }) => {
  await page.addInitScript(() => (CSS.supports = () => false));
  await page.goto('/');
  await expect(page.getByText('请升级到 iOS 15 或更高版本')).toBeVisible();
  // The app must not be in the document at all, not merely be covered by the message.
  await expect(page.locator('#app')).toHaveCount(0);
});

for (const [what, file] of Object.entries({
  code: 'index-*.js',
  styles: 'index-*.css',
  methods: 'missingMethods-*.js',
}))
  test(`a first page that loses its ${what} on the way says so, and comes whole at the next try`, async ({ page }) => {
    // Without toSorted the app needs the file of missing methods, so the third case has something
    // to lose.
    await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'toSorted'));
    await page.route(`**/assets/${file}`, route => route.abort());
    await page.goto('/#/subPackage/crmQuoteView/productQuotation/productQuotation?id=crmQuote1');
    await expect(page.getByText('页面加载失败，请检查网络')).toBeVisible();
    // unroute finds the route by the same pattern, after which the retry gets the real file.
    await page.unroute(`**/assets/${file}`);
    await page.getByRole('button', { name: '重新加载' }).click();
    await expect(page.getByText(/^￥/).first()).toBeVisible();
  });
