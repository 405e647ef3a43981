/** What a test of fixture pages starts with: the app with the pages of tests/fixtures, and a sample ERP of its own. */
import { createServer } from '../../sample-erp/server';
import { fixturesDir, test as base } from './app';

export const test = base.extend({
  baseURL: async ({}, use) => {
    const server = createServer({ appDir: fixturesDir });
    await use(await server.listen({ port: 0, host: '127.0.0.1' }));
    await server.close();
  },
});

export { expect } from '@playwright/test';
