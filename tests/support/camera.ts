/** A camera that looks at codes: the picture drifts and turns a little, as in a hand. */
import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { prepareZXingModule, writeBarcode, type WriterOptions } from 'zxing-wasm/writer';

const wasm = new URL('../../node_modules/zxing-wasm/dist/writer/zxing_writer.wasm', import.meta.url);
// The writer gets its binary from node_modules here; otherwise it would fetch the file by URL when
// the first code is drawn.
prepareZXingModule({ overrides: { wasmBinary: readFileSync(wasm).buffer as ArrayBuffer } });

/** Call it before the page opens. The permission stays the browser's own. */
export async function useCodeCamera(page: Page) {
  // The function is run in the page, ahead of the page's own scripts, so it can use nothing from
  // the scope of this module.
  await page.addInitScript(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1080, height: 1920 });
    const pen = canvas.getContext('2d')!;
    const code = new Image();
    const draw = (time: number) => {
      // The code stays within 40 pixels of (540, 860) and turns by at most 1/9 radian, about 6
      // degrees, to either side.
      const [x, y, angle] = [
        540 + 40 * Math.sin(time / 400),
        860 + 40 * Math.cos(time / 300),
        Math.sin(time / 500) / 9,
      ];
      // Without this reset the background would be painted with the turn of the previous frame and
      // leave corners uncovered.
      pen.setTransform(1, 0, 0, 1, 0, 0);
      pen.fillStyle = '#8a7f72';
      pen.fillRect(0, 0, 1080, 1920);
      pen.setTransform(Math.cos(angle), Math.sin(angle), -Math.sin(angle), Math.cos(angle), x, y);
      // The width is 0 until a picture has loaded, so up to then the camera sees the bare
      // background.
      if (code.width) pen.drawImage(code, -code.width / 2, -code.height / 2);
      requestAnimationFrame(draw);
    };
    requestAnimationFrame(draw);
    const tracks: MediaStreamTrack[] = [];
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async wanted => {
      // The real call comes first so that a refused permission still rejects; its own tracks are
      // stopped because the canvas takes their place.
      (await open(wanted)).getTracks().forEach(track => track.stop());
      const picture = canvas.captureStream(20);
      // Tracks of earlier calls stay in the list, so a stream that the app forgot to stop still
      // counts as a camera that is on.
      tracks.push(...picture.getTracks());
      return picture;
    };
    Object.assign(window, {
      showCode: (picture: string) => (code.src = picture),
      isCameraOn: () => tracks.some(track => track.readyState === 'live'),
    });
  });
}

/** A PNG. */
export async function drawCode(format: WriterOptions['format'], text: string) {
  const { image } = await writeBarcode(text, { format, scale: 4, addQuietZones: true });
  return Buffer.from(await image!.arrayBuffer());
}

export async function showCode(page: Page, format: WriterOptions['format'], text: string) {
  const picture = `data:image/png;base64,${(await drawCode(format, text)).toString('base64')}`;
  await page.evaluate(url => (window as any).showCode(url), picture);
}

export const isCameraOn = (page: Page): Promise<boolean> => page.evaluate(() => (window as any).isCameraOn());
