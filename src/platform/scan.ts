/** Reading codes with the camera. */
import type { CodeFormat } from './camera/codeReader';
import { fetched } from './feedback';
import { vibrateShort } from './system';

/** The text of one code, of any kind unless `formats` names some. Rejects when the user refuses or cancels. */
export async function readCode({ formats }: { formats?: CodeFormat[] } = {}): Promise<string> {
  const { openScanLayer } = await fetched(import('./camera/scanLayer'));
  const text = await openScanLayer(formats);
  vibrateShort();
  return text;
}
