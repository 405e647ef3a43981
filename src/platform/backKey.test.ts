import { App } from '@capacitor/app';
import { afterEach, expect, test, vi } from 'vitest';
import { watchBackKey } from './backKey';
import { openPage, startPages, topPage } from './pageStack';

vi.mock('@capacitor/app', () => ({ App: { addListener: vi.fn(), exitApp: vi.fn() } }));
afterEach(() => vi.unstubAllGlobals());

test('the back key closes a page, and leaves the app on a tab page', async () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  await watchBackKey();
  const pressBack = vi.mocked(App.addListener).mock.calls[0]![1] as () => void;

  const home = {
    path: '/home',
    title: '首页',
    package: '',
    tab: { path: '/home', text: '', icon: '', selectedIcon: '' },
  };
  startPages({ pages: [home], entryPage: '/home', loginPage: '/login' });
  openPage('/login');
  expect(topPage.value?.path).toBe('/login');
  pressBack();
  await vi.waitFor(() => expect(topPage.value?.path).toBe('/home'));
  expect(App.exitApp).not.toHaveBeenCalled();

  pressBack();
  expect(App.exitApp).toHaveBeenCalledOnce();
});
