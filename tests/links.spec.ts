import { expect, signIn, test } from './support/app';

const print = '/subPackage/print/printTemplate';
const harm = 'printType=document&billType=7&billTypeValue=7&templateId=1&id=omOrder1&printId=omOrder1';

test('a link that others have made changes nothing in the name of the user', async ({ page }) => {
  const calls: string[] = [];
  page.on('request', request => calls.push(request.url()));
  await signIn(page);
  for (const call of ['/om/omOrder/ajaxDelete', '/om/omOrder/ajaxDelete?/printPreview', '/../sys/scan/confirmLogin'])
    for (const name of ['printView', 'printNoDataTemplate']) {
      await page.goto(`/#${print}/${name}?${harm}&printUrl=${encodeURIComponent(call)}`);
      await expect(page.getByRole('alert').filter({ visible: true, hasText: '打印地址有误' })).toBeVisible();
    }
  await page.goto('/#/subPackage/login/scanCode?k=stranger&key=stranger');
  await expect(page.getByText('请在首页点“扫一扫”')).toBeVisible();
  await expect(page.getByRole('button', { name: '确定' })).toHaveCount(0);
  expect(calls.filter(url => /ajaxDelete|confirmLogin/.test(url))).toEqual([]);
});
