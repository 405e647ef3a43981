/*
 * Loads the settings with a stubbed ERP address and checks both addresses that come from it.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllEnvs());

test('the address of an ERP may end in a slash, and its host may be named like its context', async () => {
  // Must precede the import, since config.ts works out `PICSERVER_ADDRESS` while it loads.
  vi.stubEnv('VITE_ERP_URL', 'https://kq.example.com/ERP/kq/');
  const { interfaceUrl, PICSERVER_ADDRESS } = await import('./config');
  expect([interfaceUrl(), PICSERVER_ADDRESS]).toEqual(['https://kq.example.com/ERP/kq', 'https://kq.example.com/ERP']);
});
