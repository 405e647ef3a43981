/*
 * Signs in by WeChat and Apple through an object on window that plays the part of the phone shell.
 * addPhoneServices puts it there before the app starts, openWays leads to the buttons, and the
 * tests then follow consent, nickname and login.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './support/app';

/** A phone shell that offers WeChat and Apple sign-in. */
const addPhoneServices = (page: Page, profile: object = { userInfo: { nickName: '阿强' } }) =>
  page.addInitScript(userProfile => {
    // The functions are created inside the page because only plain data can be handed to an init
    // script; the profile is such data and comes in as its argument.
    const wechat = {
      authorize: async () => ({ code: 'demo' }),
      login: async () => {},
      getProfile: async () => userProfile,
    };
    const apple = { signIn: async () => ({ identityToken: 'i', authorizationCode: 'demo' }) };
    Object.assign(window, { phoneServices: { wechat, apple } });
  }, profile);

async function openWays(page: Page) {
  await page.goto('/#/pages/login/login');
  await page.getByRole('button', { name: '其他方式登录' }).click();
}

test('the first WeChat login asks for the nickname, later ones do not', async ({ page }) => {
  await addPhoneServices(page);
  await openWays(page);
  await page.getByRole('button', { name: '微信登录' }).click();
  // Without consent the tap leads to this message and not to a login.
  await expect(page.getByText('请先同意《用户服务协议》')).toBeVisible();

  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '微信登录' }).click();
  await page.getByRole('button', { name: '确定' }).click();
  // Confirming before a nickname was fetched is refused, and the same dialog can then be
  // completed.
  await expect(page.getByText('请先获取微信昵称')).toBeVisible();
  await page.getByRole('button', { name: '获取微信昵称' }).click();
  await expect(page.getByText('阿强')).toBeVisible();
  const sent = page.waitForRequest('**/wxLoginApi/redirect');
  await page.getByRole('button', { name: '确定' }).click();
  // toMatchObject lets the request carry further fields; only these three are fixed.
  expect((await sent).postDataJSON()).toMatchObject({ code: 'demo', state: 'loginClient=3,', nickname: '阿强' });
  await expect(page.getByText('今日概况')).toBeVisible();

  await openWays(page);
  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '微信登录' }).click();
  await expect(page.getByText('今日概况')).toBeVisible();
});

test('without a profile, or without WeChat, the login page stays as it was', async ({ page }) => {
  // A profile without userInfo has no nickname to give, which the page has to report as a failure.
  await addPhoneServices(page, {});
  await openWays(page);
  await page.getByLabel('已阅读并同意').check();
  await page.getByRole('button', { name: '微信登录' }).click();
  await page.getByRole('button', { name: '获取微信昵称' }).click();
  await expect(page.getByText('获取用户信息失败', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '取消' }).click();

  // The init script runs only when a document loads, so the services stay away from here on.
  await page.evaluate(() => delete (window as { phoneServices?: object }).phoneServices);
  await page.getByRole('button', { name: '微信登录' }).click();
  // The button can be used again, no progress text is left and the consent is still given, so the
  // failed attempt has changed nothing.
  await expect(page.getByRole('button', { name: '微信登录' })).toBeEnabled();
  await expect(page.getByText('登录中...')).toBeHidden();
  await expect(page.getByLabel('已阅读并同意')).toBeChecked();
});

test.describe('on an iPhone', () => {
  // Holds for this group only; the tests above run with the usual user agent.
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 16_2 like Mac OS X) AppleWebKit/605.1.15' });

  test('a user signs in with Apple', async ({ page }) => {
    await addPhoneServices(page);
    await openWays(page);
    await page.getByLabel('已阅读并同意').check();
    await page.getByRole('button', { name: '苹果账户登录' }).click();
    await expect(page.getByText('今日概况')).toBeVisible();
  });
});
