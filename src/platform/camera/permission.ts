/** Whether the camera may be used, and what to do when it may not. */
import { ask } from '../feedback';
import { isPhoneApp } from '../system';
import { closeCamera, openCamera } from './camera';

export const REFUSED = '尚未进行摄像头权限授权，摄像头功能将无法使用';
const inBrowser = `${REFUSED}\n请在浏览器的网站设置中允许摄像头`;

let wasAllowed = false;

/** Asks the user when it is undecided. Where there is no camera, nothing is refused. */
export async function isCameraAllowed(): Promise<boolean> {
  const known = await readPermission();
  if (known === 'granted' || (wasAllowed && known !== 'denied')) return true;
  try {
    closeCamera(await openCamera());
    return (wasAllowed = true);
  } catch (error) {
    return (error as Error).name !== 'NotAllowedError';
  }
}

async function readPermission() {
  try {
    return (await navigator.permissions.query({ name: 'camera' as PermissionName })).state;
  } catch {
    return undefined; // this browser does not tell
  }
}

/** Explains the refusal, and leads to the phone's settings until the camera is allowed or the user gives up. */
export async function askInSettings(): Promise<boolean> {
  for (let hasCancel = false; await ask(isPhoneApp() ? REFUSED : inBrowser, hasCancel); hasCancel = true) {
    const wereOpen = await openSettings();
    if (await isCameraAllowed()) return ask('授权成功！', false).then(() => true);
    if (!wereOpen) break;
  }
  return false;
}

/** Fulfils when the user is back; false where settings can't be opened from an app. */
async function openSettings() {
  if (!isPhoneApp()) return false;
  try {
    const { BleClient } = await import('@capacitor-community/bluetooth-le');
    await BleClient.openAppSettings();
  } catch (error) {
    console.log('camera: the settings could not be opened', (error as Error).message);
    return false;
  }
  return new Promise<boolean>(resolve => {
    document.addEventListener('visibilitychange', function changed() {
      if (document.hidden) return;
      document.removeEventListener('visibilitychange', changed);
      resolve(true);
    });
  });
}
