import { defineConfig } from '@playwright/test';
import { launchOptions, phone } from './tests/support/phone';

// The sample ERP stands where its users are: their days begin together.
process.env.TZ = phone.timezoneId;

export default defineConfig({
  testDir: 'tests',
  globalSetup: './tests/support/buildApp.ts',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // A busy machine takes its time.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  // It may still be late once; a fault comes back.
  retries: process.env.CI ? 2 : 0,
  // A click that can't succeed says where it stood, long before its test ends.
  use: { ...phone, launchOptions, screenshot: 'only-on-failure', actionTimeout: 20_000 },
});
