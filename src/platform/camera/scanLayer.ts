/** The camera over the page, until a code is read or the user leaves. */
import { h } from 'vue';
import { openOverlay } from '../overlays';
import { coverPage, uncoverPage } from '../covers';
import cameraView from './cameraView.vue';
import type { CodeFormat } from './codeReader';
import { askInSettings, isCameraAllowed } from './permission';

export async function openScanLayer(formats?: CodeFormat[]): Promise<string> {
  if (!(await isCameraAllowed()) && !(await askInSettings())) throw new Error('refused');
  return new Promise((resolve, reject) => {
    const onCode = (text: string) => {
      // Must come before `uncoverPage`, which runs the callback given to `coverPage`: its `reject`
      // then meets a promise that is already settled and does nothing.
      resolve(text);
      uncoverPage();
    };
    const close = openOverlay(() => h(cameraView, { formats, onCode, onClose: uncoverPage }));
    // A code, the view's close and the back key all end here, so `close` is called in one place.
    coverPage(() => {
      close();
      reject(new Error('cancelled'));
    });
  });
}
