/** What every browser test starts with: the built app and a sample ERP of its own. */
import { test as base } from '@playwright/test';
import { resolve } from 'node:path';
import { createServer } from '../../sample-erp/server';

/** Where the tested app lies; with APP_DIR, two builds can be tested side by side. */
export const appDir = resolve(process.env.APP_DIR || 'dist');
/** The app with the pages of tests/fixtures. */
export const fixturesDir = process.env.APP_DIR ? `${appDir}-fixtures` : resolve('.cache/fixtures');

export const test = base.extend({
  baseURL: async ({}, use) => {
    const server = createServer({ appDir });
    await use(await server.listen({ port: 0, host: '127.0.0.1' }));
    await server.close();
  },
});

export { expect } from '@playwright/test';
export { signIn } from './phone';
