import { defineConfig } from '@playwright/test';
import { launchOptions, phone } from './tests/support/phone';

export default defineConfig({
  testDir: 'tests',
  globalSetup: './tests/support/buildApp.ts',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  use: { ...phone, launchOptions, screenshot: 'only-on-failure' },
});
