/** The phone that the app is tried on, its user's way in, and a network that is slow. */
import type { BrowserContextOptions, LaunchOptions, Locator, Page, Route } from '@playwright/test';
import { findBrowser } from '../../scripts/steps.mjs';

export const phone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
};

/** A browser with a camera that shows a test picture, and with Bluetooth. */
export const launchOptions: LaunchOptions = {
  executablePath: findBrowser(),
  args: ['--enable-features=WebBluetooth', '--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
};

/** Through the login page to home, wherever the app is served from. */
export async function signIn(page: Page, app = '/') {
  await page.goto(`${app}#/pages/login/login`);
  await page.getByPlaceholder('请输入用户名').fill('demo');
  await page.getByPlaceholder('请输入密码').fill('demo');
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await page.getByText('今日概况').waitFor();
}

/** Through the login page that has opened over another page. */
export async function signInAgain(page: Page, name = 'demo') {
  const login = page.getByRole('region', { name: '登录' });
  await login.getByRole('textbox', { name: '用户名' }).fill(name);
  await login.getByRole('textbox', { name: '密码' }).fill('demo');
  await login.getByRole('checkbox', { name: '已阅读并同意' }).check();
  await login.getByRole('button', { name: '登录', exact: true }).click();
}

/** Calls to this address wait for the function that it gives, and then go on as usual or as `goOn` says. */
export async function holdBack(page: Page, address: string, goOn = (route: Route) => route.continue()) {
  let letGo = () => {};
  const isOver = new Promise<void>(resolve => (letGo = resolve));
  await page.route(address, route => isOver.then(() => goOn(route)));
  return letGo;
}

/** Lets a late reply go, and comes back when the page has drawn what it makes of it. */
export async function hearLate(page: Page, address: string, letGo: () => unknown) {
  const reply = page.waitForResponse(address);
  await letGo();
  await (await reply).finished();
  await page.evaluate(() => new Promise(drawn => requestAnimationFrame(() => setTimeout(drawn))));
}

/** Where an element stands once it takes taps: a page takes none while it settles, and nothing does below an overlay. */
export async function placeToTap(element: Locator) {
  await element.click({ trial: true });
  const { x, y, width, height } = (await element.boundingBox())!;
  return { x, y, width, height, centre: [x + width / 2, y + height / 2] as const };
}

/** A code from a keyboard scanner, as fast as that also on a busy machine: in a text, haste tells a code from words. */
export const scanByKeys = (page: Page, code: string) =>
  page.evaluate(
    keys => {
      for (const key of keys) {
        const target = document.activeElement!;
        const isTyped = target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
        if (isTyped && key !== 'Enter' && target.matches('input')) document.execCommand('insertText', false, key);
      }
    },
    [...code, 'Enter'],
  );

/** Whether it is on the screen where it stands, with nothing such as a footer over it. */
export const isInReach = (place: Locator) =>
  place.evaluate(element => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });
