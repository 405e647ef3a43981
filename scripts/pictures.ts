/** npm run pictures: draws every picture below public/ from one icon set. */
import { chromium } from '@playwright/test';
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, extname, join } from 'node:path';
import { findBrowser, root } from './steps.mjs';
import { png, svg, type Picture } from './pictures/draw';
import { pictures } from './pictures/table';

/** The one picture named as a photo is written by the browser; the renderer knows PNG only. */
async function jpeg(picture: Picture) {
  const browser = await chromium.launch({ executablePath: findBrowser() });
  const { width = 96, height = width } = picture;
  const page = await browser.newPage({ viewport: { width, height } });
  await page.setContent(`<body style="margin:0">${svg(picture)}`);
  const bytes = await page.screenshot({ type: 'jpeg', quality: 80 });
  await browser.close();
  return bytes;
}

const writers: Record<string, (picture: Picture) => string | Buffer | Promise<Buffer>> = {
  '.svg': svg,
  '.png': png,
  '.jpg': jpeg,
};

for (const [path, picture] of Object.entries(pictures)) {
  const file = join(root, 'public', path);
  const write = writers[extname(path)];
  if (!write) throw new Error(`${path}: nothing draws such a picture`);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, await write(picture));
}
console.log(`${Object.keys(pictures).length} pictures drawn`);
