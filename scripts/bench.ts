/**
 * npm run bench [part of a name]: runs the measurements in scripts/bench/ and prints what each gave beside what it is
 * to reach. Every measurement gets the built app with a sample ERP of its own.
 */
import { chromium, type Browser } from '@playwright/test';
import { readdirSync } from 'node:fs';
import { createServer } from '../sample-erp/server';
import { launchOptions } from '../tests/support/phone';
import { build, triedApp } from './steps.mjs';

export interface Measurement {
  name: string;
  /** Fills the lists of the sample ERP to this many records. */
  rows?: number;
  run(app: { browser: Browser; url: string }): Promise<{ what: string; value: string; reach: string }[]>;
}

if (!build()) process.exit(1);

const wanted = process.argv[2] ?? '';
const browser = await chromium.launch(launchOptions);
for (const file of readdirSync(new URL('bench', import.meta.url)).sort()) {
  const { name, rows, run }: Measurement = await import(`./bench/${file}`);
  if (!name.includes(wanted)) continue;
  const server = createServer({ appDir: triedApp, rows });
  const url = await server.listen({ port: 0, host: '127.0.0.1' });
  const results = await run({ browser, url });
  await server.close();
  console.log(`\n${name}`);
  console.table(Object.fromEntries(results.map(({ what, value, reach }) => [what, { value, reach }])));
}
await browser.close();
