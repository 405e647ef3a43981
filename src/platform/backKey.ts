/**
 * The back key of a packed app's phone: it closes the page on top, and on a tab page it leaves the app. So it does on the
 * login page after a logout, which nothing lies below; one that asks for a login lies over its user's work.
 */
import { uncoverPage } from './covers';
import { goBack, topPage } from './pageStack';
import { pageTable } from './pageTable';
import { isPhoneApp } from './system';

export async function watchBackKey() {
  if (!isPhoneApp()) return;
  const { App } = await import('@capacitor/app');
  await App.addListener('backButton', () => {
    if (uncoverPage()) return;
    const page = topPage.value;
    const isLoggedOut = page?.path === pageTable.loginPage && !page.depth;
    if (page?.row?.tab || isLoggedOut) void App.exitApp();
    else if (page?.back) page.back();
    else goBack();
  });
}
