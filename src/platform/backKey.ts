/** The back key of a packed app's phone: it closes the page on top, and on a tab page it leaves the app. */
import { uncoverPage } from './covers';
import { goBack, topPage } from './pageStack';
import { isPhoneApp } from './system';

export async function watchBackKey() {
  if (!isPhoneApp()) return;
  const { App } = await import('@capacitor/app');
  await App.addListener('backButton', () => {
    if (uncoverPage()) return;
    const page = topPage.value;
    if (page?.row?.tab) void App.exitApp();
    else if (page?.back) page.back();
    else goBack();
  });
}
