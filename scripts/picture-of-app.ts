/** Takes the README's picture of the app: `npx tsx scripts/picture-of-app.ts`. */
import { chromium } from '@playwright/test';
import { join } from 'node:path';
import { createServer } from '../sample-erp/server';
import { launchOptions, phone, signIn } from '../tests/support/phone';
import { build, root } from './steps.mjs';

if (!build()) process.exit(1);

const server = createServer({ appDir: join(root, 'dist') });
const baseURL = await server.listen({ port: 0, host: '127.0.0.1' });
const browser = await chromium.launch(launchOptions);
const page = await browser.newPage({ ...phone, baseURL });
await signIn(page);
await page.waitForLoadState('networkidle');
await page.screenshot({ path: join(root, 'docs/home.png') });
await browser.close();
await server.close();
