/** Takes the README's pictures of the app: `npx tsx scripts/picture-of-app.ts`. */
import { chromium } from '@playwright/test';
import { join } from 'node:path';
import { createServer } from '../sample-erp/server';
import { launchOptions, phone, signIn } from '../tests/support/phone';
import { build, root, triedApp } from './steps.mjs';

// Without a fresh build the pictures could show an older app.
if (!build()) process.exit(1);

const server = createServer({ appDir: triedApp });
/**
 * Port 0 lets the system choose a free one.
 */
const baseURL = await server.listen({ port: 0, host: '127.0.0.1' });
const browser = await chromium.launch(launchOptions);
const page = await browser.newPage({ ...phone, baseURL });
await signIn(page);

async function take(name: string) {
  await page.waitForLoadState('networkidle');
  // Waiting for hidden also succeeds at once when no such text is there.
  await page.getByText('正在加载...', { exact: true }).first().waitFor({ state: 'hidden' });
  await page.screenshot({ path: join(root, `docs/${name}.png`) });
}
await take('home');

await page.goto('/#/pages/tabbar/wmsProduct/wmsProduct');
await page.getByText('库存').first().waitFor();
await take('goods');

await page.goto('/#/subPackageB/instockReal/commonInstockReal/commonInstockRealFormForSingleShelf');
await page.getByRole('button', { name: '提交' }).waitFor();
// Types each code and ends it with Enter, as a barcode scanner with a keyboard interface does; no
// field is focused from here.
for (const code of ['TM000001', 'TM000002', 'TM000040']) {
  await page.keyboard.type(code);
  await page.keyboard.press('Enter');
}
// Counting starts at 0, so this waits for the second match before the picture is taken.
await page.getByText('红冲').nth(1).waitFor();
await take('scanning');
await page.goto('/#/subPackageC/report/saleTrendReport/saleTrendReport');
// The chart's canvas has to exist first, as take itself waits only for the network and the loading
// text.
await page.locator('canvas').waitFor();
await take('trend');
await browser.close();
await server.close();
