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

test('what is too old is told what the app needs', async ({ page }) => {
  await page.addInitScript(() => (CSS.supports = () => false));
  await page.goto('/');
  await expect(page.getByText('请升级到 iOS 15 或更高版本')).toBeVisible();
  await expect(page.locator('#app')).toHaveCount(0);
});
