/*
 * Drives the real page stack with a simulated back key: a login page over home closes, whereas
 * home itself and a login page with nothing below leave the app.
 */
import { App } from '@capacitor/app';
import { afterEach, expect, test, vi } from 'vitest';
import { watchBackKey } from './backKey';
import { openPage, restart, startPages, topPage } from './pageStack';
import type { PageRow } from './pageTable';

vi.mock('@capacitor/app', () => ({ App: { addListener: vi.fn(), exitApp: vi.fn() } }));
afterEach(() => vi.unstubAllGlobals());

test('the back key closes a page, and leaves the app on a tab page and after a logout', async () => {
  // Has to come before `watchBackKey`, which registers nothing outside a phone app.
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  await watchBackKey();
  // The handler is the second argument of `addListener`, after the event's name.
  const pressBack = vi.mocked(App.addListener).mock.calls[0]![1] as () => void;

  const home: PageRow = {
    path: '/fixtures/home',
    title: '首页',
    package: '',
    tab: { path: '/fixtures/home', text: '', icon: '', selectedIcon: '' },
  };
  startPages({ pages: [home], entryPage: '/fixtures/home', loginPage: '/fixtures/login' });
  openPage('/fixtures/login');
  expect(topPage.value?.path).toBe('/fixtures/login');
  pressBack();
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/home'));
  expect(App.exitApp).not.toHaveBeenCalled();

  pressBack();
  expect(App.exitApp).toHaveBeenCalledOnce();

  restart('/fixtures/login');
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/fixtures/login'));
  pressBack();
  // Counts the exit from home as well, since the mock isn't cleared in between.
  expect(App.exitApp).toHaveBeenCalledTimes(2);
});
