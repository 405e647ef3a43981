/** The back key of a packed app's phone: it closes the page on top, and on a tab page it leaves the app. */
import { goBack, topPage } from './pageStack';

export async function watchBackKey() {
  const shell = (globalThis as { Capacitor?: { isNativePlatform(): boolean } }).Capacitor;
  if (!shell?.isNativePlatform()) return;
  const { App } = await import('@capacitor/app');
  await App.addListener('backButton', () => (topPage.value?.row?.tab ? void App.exitApp() : goBack()));
}
