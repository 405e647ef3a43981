/** Reading codes with the camera. */
import type { CodeFormat } from './camera/codeReader';
import { askInSettings, isCameraAllowed } from './camera/permission';
import { fetched } from './feedback';
import { vibrateShort } from './system';

/** 1 when granted. The phone's picture picker asks for itself, so that there is nothing to refuse before it opens. */
export async function checkPermission(kind: 'CAMERA' | 'CAMERA_EXTERNAL_STORAGE'): Promise<number> {
  if (kind !== 'CAMERA') return 1;
  return (await isCameraAllowed()) || (await askInSettings()) ? 1 : 0;
}

/** The text of one code, of any kind unless `formats` names some. Rejects when the user refuses or cancels. */
export async function scanCode({ formats }: { formats?: CodeFormat[] } = {}): Promise<string> {
  if ((await checkPermission('CAMERA')) !== 1) throw new Error('refused');
  const { openScanLayer } = await fetched(import('./camera/scanLayer'));
  const text = await openScanLayer(formats);
  vibrateShort();
  return text;
}
