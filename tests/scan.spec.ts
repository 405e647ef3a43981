/*
 * Runs the scanner on a fixture page, with a camera whose picture the test sets, and reads the
 * outcome from the page's status element. The camera tests call useCodeCamera before the page is
 * opened, and showCode decides which code the picture holds. The status then shows the text that
 * was read, or `refused` or `cancelled`. isCameraOn tells whether the camera was let go as well,
 * which the status does not show. The last test has no live picture and hands over a drawn photo
 * instead.
 */
import type { Page } from '@playwright/test';
import { drawCode, isCameraOn, showCode, useCodeCamera } from './support/camera';
import { expect, test } from './support/fixtures';
import { launchOptions } from './support/phone';

// The browser asks for the camera itself; what the user would answer is set per test.
const args = launchOptions.args!.filter(arg => !arg.includes('fake-ui'));
// With a fake-ui argument the browser would grant the camera unasked, and no test could see a
// refusal. filter makes a new list, so the shared launchOptions stay as they are.
test.use({ launchOptions: { ...launchOptions, args } });

const scanner = (page: Page) => page.getByRole('dialog', { name: '扫码' });
const notice = (page: Page) => page.getByRole('dialog').filter({ has: page.getByRole('button', { name: '确定' }) });
const scan = (page: Page) => page.getByRole('button', { name: '扫一扫' }).click();
const result = (page: Page) => page.getByRole('status');

test('codes of every kind are read from a moving picture', async ({ page, context }) => {
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await page.goto('/#/fixtures/scan/once');
  const codes = [
    ['QRCode', 'https://erp.example/login?k=a1&b=仓库'],
    ['Code128', 'WL-2024-000137'],
    ['DataMatrix', 'DM 0042'],
    ['PDF417', 'PDF-417 batch 7'],
  ] as const;
  // Each round starts with the scanner closed and the camera off, so each format is read by a
  // newly opened scanner.
  for (const [format, text] of codes) {
    await showCode(page, format, text);
    await scan(page);
    await expect(result(page)).toHaveText(text);
    await expect(scanner(page)).toBeHidden();
    expect(await isCameraOn(page)).toBe(false);
  }
});

test('a refused camera is explained, and serves once it is allowed', async ({ page, context }) => {
  // An empty list grants nothing, so the page's request for the camera is refused.
  await context.grantPermissions([]);
  await useCodeCamera(page);
  await page.goto('/#/fixtures/scan/once');
  await scan(page);
  await expect(notice(page)).toContainText('尚未进行摄像头权限授权，摄像头功能将无法使用');
  await notice(page).getByRole('button', { name: '确定' }).click();
  await expect(result(page)).toHaveText('refused');

  // The page is not loaded again, so an earlier refusal must not be remembered by the scanner.
  await context.grantPermissions(['camera']);
  await showCode(page, 'Code128', 'A-1');
  await scan(page);
  await expect(result(page)).toHaveText('A-1');
});

test('the camera is off once the user cancels, goes back or hides the app', async ({ page, context }) => {
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await page.goto('/#/fixtures/scan/once');
  const isOn = () => isCameraOn(page);
  // Nothing really hides the page, so the property is overlaid and the event sent by hand.
  // `configurable` lets the second call define the property again.
  const setHidden = (hidden: boolean) =>
    page.evaluate(value => {
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);

  await scan(page);
  await expect.poll(isOn).toBe(true);
  await setHidden(true);
  // Read once, without polling: the camera has to be off as soon as the event has been handled.
  // Starting takes time, so the checks for `true` poll.
  expect(await isOn()).toBe(false);
  await setHidden(false);
  await expect.poll(isOn).toBe(true);
  await scanner(page).getByRole('button', { name: '取消' }).click();
  await expect(result(page)).toHaveText('cancelled');
  expect(await isOn()).toBe(false);

  await scan(page);
  await expect.poll(isOn).toBe(true);
  await page.goBack();
  await expect(result(page)).toHaveText('cancelled');
  expect(await isOn()).toBe(false);
  // The step back closes the scanner only; the page below it stays.
  await expect(page.getByRole('heading', { name: 'once' })).toBeVisible();
});

test('the continuous scanner reports each code once, with those before it', async ({ page, context }) => {
  await context.grantPermissions(['camera']);
  await useCodeCamera(page);
  await page.goto('/#/fixtures/scan/once');
  await page.getByRole('button', { name: '连续扫码' }).click();
  // Codes add up in the order of their first reading. Showing A again leaves `A B` as it is, and a
  // second A would show up in the text expected for C, `A B C`.
  for (const [code, reported] of [
    ['A', 'A'],
    ['B', 'A B'],
    ['A', 'A B'],
    ['C', 'A B C'],
  ] as const) {
    await showCode(page, 'QRCode', code);
    await expect(result(page)).toHaveText(reported);
  }
  await scanner(page).getByRole('button', { name: '取消' }).click();
  await expect(scanner(page)).toBeHidden();
  expect(await isCameraOn(page)).toBe(false);
});

test('a camera allowed while the continuous scanner asks for it starts the app again', async ({ page, context }) => {
  await context.grantPermissions([]);
  await useCodeCamera(page);
  await page.goto('/#/fixtures/scan/once');
  await page.getByRole('button', { name: '连续扫码' }).click();
  await expect(notice(page)).toContainText('尚未进行摄像头权限授权');
  await context.grantPermissions(['camera']);
  await notice(page).getByRole('button', { name: '确定' }).click();
  // This notice also has a 确定 button, so its text tells it from the one before.
  await notice(page).filter({ hasText: '授权成功！' }).getByRole('button', { name: '确定' }).click();
  await expect(page.getByRole('heading', { name: '首页' })).toBeVisible();
});

test('without a live picture a photo of the code is read', async ({ page }) => {
  // What a browser offers on an address without a certificate.
  await page.addInitScript(() => Object.defineProperty(navigator, 'mediaDevices', { value: undefined }));
  await page.goto('/#/fixtures/scan/once');
  await scan(page);
  // The wait starts before the tap, because the file chooser may open before the next line runs.
  const chosen = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '拍照识别' }).click();
  // The last digit is the EAN check digit: 26 from the odd places plus 3 × 34 from the even ones
  // is 128, and 2 more make 130.
  const buffer = await drawCode('EAN13', '6901234567892');
  await (await chosen).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer });
  await expect(result(page)).toHaveText('6901234567892');
});
