/*
 * Checks how pictures are taken in and stored files handed out, on a fixture page that tells its
 * result in a status element. Pictures go in through the browser's file chooser; stored files are
 * served by routes that the tests set up. The wait for a chooser, tab or download starts before
 * the tap that causes it, or the event could be missed.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './support/fixtures';

const result = (page: Page) => page.getByRole('status');
const pick = (page: Page) => page.getByRole('button', { name: '选择图片' }).click();

/** A photo as a phone stores it: red at the left, blue at the right, with the note that its left side is up. */
async function takePhoto(page: Page) {
  const pixels = await page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 4000, height: 3000 });
    const pen = canvas.getContext('2d')!;
    const picture = pen.createImageData(4000, 3000);
    for (let i = 0; i < picture.data.length; i += 4) {
      // Four bytes make a pixel, so i / 4 counts pixels and the remainder is the column: i = 8000
      // is pixel 2000, the first of the right half.
      const isLeft = (i / 4) % 4000 < 2000;
      // Noise compresses badly, which gets the file over the 4 MiB checked below. At 90 at most it
      // leaves the colours clear: red is above 165 at the left and below 90 at the right.
      const noise = Math.random() * 90;
      picture.data.set([isLeft ? 255 - noise : noise, noise, isLeft ? noise : 255 - noise, 255], i);
    }
    pen.putImageData(picture, 0, 0);
    const blob = await new Promise<Blob>(done => canvas.toBlob(file => done(file!), 'image/jpeg', 0.95));
    // evaluate can hand back plain data but no Blob, so the file travels as base64.
    const reader = new FileReader();
    reader.readAsDataURL(blob);
    await new Promise(done => (reader.onload = done));
    return (reader.result as string).split(',')[1]!;
  });
  const jpeg = Buffer.from(pixels, 'base64');
  const turned = Buffer.from('ffe1002245786966000049492a0008000000010012010300010000000600000000000000', 'hex');
  // The first two bytes of a JPEG mark its start; the note goes in right behind them, ahead of the
  // picture.
  return Buffer.concat([jpeg.subarray(0, 2), turned, jpeg.subarray(2)]);
}

test('a large photo gets small enough and stays upright', async ({ page }) => {
  await page.goto('/#/fixtures/files');
  const buffer = await takePhoto(page);
  expect(buffer.length).toBeGreaterThan(4 * 1024 ** 2);
  const chosen = page.waitForEvent('filechooser');
  await pick(page);
  await (await chosen).setFiles({ name: 'IMG_01.JPEG', mimeType: 'image/jpeg', buffer });
  await expect(result(page)).toHaveText('IMG_01.jpg image/jpeg true', { timeout: 25000 });

  const photo = page.getByRole('img', { name: '照片' });
  const seen = await photo.evaluate(async (img: HTMLImageElement) => {
    await img.decode();
    const pen = document.createElement('canvas').getContext('2d')!;
    // Drawn at 30 by 40, the points at heights 5 and 35 lie near the top and the bottom. With the
    // left side up, red must be above blue.
    pen.drawImage(img, 0, 0, 30, 40);
    const colour = (y: number) => (pen.getImageData(15, y, 1, 1).data[0]! > 127 ? 'red' : 'blue');
    return [img.naturalHeight > img.naturalWidth, colour(5), colour(35)];
  });
  expect(seen).toEqual([true, 'red', 'blue']);
});

// Without a listener for its file chooser, the browser cancels it.
test('a picker that is cancelled gives nothing', async ({ page }) => {
  await page.goto('/#/fixtures/files');
  await pick(page);
  await expect(result(page)).toHaveText('nothing');
});

test.describe('on Android', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/130.0 Mobile' });

  test('the user chooses between camera and album', async ({ page }) => {
    await page.goto('/#/fixtures/files');
    for (const [choice, capture] of [
      ['拍照', 'environment'],
      ['从相册选择', null],
    ] as const) {
      await pick(page);
      // Here the first tap brings up a sheet, so the chooser is awaited from the second on.
      const chosen = page.waitForEvent('filechooser');
      await page.getByRole('button', { name: choice }).click();
      expect(await (await chosen).element().getAttribute('capture')).toBe(capture);
    }
    await pick(page);
    await page.getByRole('button', { name: '取消' }).click();
    await expect(result(page)).toHaveText('nothing');
  });

  test('a choice that can not be fetched says so, and opens once the network is back', async ({ page }) => {
    const sheets = '**/assets/overlays*.js';
    await page.route(sheets, route => route.abort());
    await page.goto('/#/fixtures/files');
    await pick(page);
    await expect(page.getByText('加载失败，请检查网络')).toBeVisible();
    // The failed load must not be remembered: the same tap has to fetch the file again, without a
    // reload of the page.
    await page.unroute(sheets);
    await pick(page);
    await expect(page.getByRole('button', { name: '拍照' })).toBeVisible();
  });
});

test('a stored document is shown or saved, but never run', async ({ page, context }) => {
  await page.route('**/stored/**', route => {
    if (route.request().url().endsWith('gone.pdf')) return route.fulfill({ status: 404, body: 'no such file' });
    return route.fulfill({ contentType: 'text/html', body: '<script>localStorage.stolen = 1</script>' });
  });
  await page.goto('/#/fixtures/files');
  const opened = context.waitForEvent('page');
  await page.getByRole('button', { name: 'a.txt' }).click();
  // The markup is visible as text, so the tab has not taken it for a page, though it was served as
  // text/html.
  await expect((await opened).getByText('<script>')).toBeVisible();

  // Most Android phones have no viewer for the second.
  await page.evaluate(() => Object.defineProperty(navigator, 'pdfViewerEnabled', { value: false }));
  for (const name of ['b.html', 'c.pdf']) {
    const saved = page.waitForEvent('download');
    await page.getByRole('button', { name }).click();
    expect((await saved).suggestedFilename()).toBe(name);
  }
  // Tabs of one origin share local storage, so a script that ran in the opened one would have left
  // its trace here.
  expect(await page.evaluate(() => localStorage.stolen)).toBeUndefined();

  await page.getByRole('button', { name: 'gone.pdf' }).click();
  await expect(result(page)).toHaveText('failed');
});

test('a text is read as its bytes are written', async ({ page, context }) => {
  // The same two characters in five encodings. swap16 exchanges the bytes of each pair, which
  // turns little-endian into big-endian, mark included. GBK is given as bytes because Buffer can't
  // write it.
  const texts = {
    'UTF-8': Buffer.from('小熊'),
    'UTF-8 with a mark': Buffer.from('\ufeff小熊'),
    'UTF-16': Buffer.from('\ufeff小熊', 'utf16le'),
    'UTF-16, the other way round': Buffer.from('\ufeff小熊', 'utf16le').swap16(),
    GBK: Buffer.from('d0a1d0dc', 'hex'),
  };
  await page.goto('/#/fixtures/files');
  for (const [kind, body] of Object.entries(texts)) {
    // Serves one request and is then spent; the next round brings its own bytes.
    await page.route('**/stored/a.txt', route => route.fulfill({ contentType: 'text/plain', body }), { times: 1 });
    const opened = context.waitForEvent('page');
    await page.getByRole('button', { name: 'a.txt' }).click();
    await expect((await opened).locator('body'), kind).toHaveText('小熊');
  }
});
