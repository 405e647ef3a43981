/*
 * Gives `getSystemInfo` a stubbed navigator for each row and compares the three fields that are
 * read from it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getSystemInfo } from './system';

afterEach(() => vi.unstubAllGlobals());

const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko)';

// The same Mac agent is an iPad with 5 touch points and a computer with 0. Without `Version/` the
// iPad's system falls back to 13; where no pattern fits, `system` is `navigator.platform`.
test.each([
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 16_2 like Mac OS X)', 5, ['ios', 'iOS 16.2', 'iPhone']],
  ['Mozilla/5.0 (iPad; CPU OS 12_5 like Mac OS X)', 5, ['ios', 'iOS 12.5', 'iPad']],
  [`${mac} Version/17.4 Safari/605.1.15`, 5, ['ios', 'iOS 17.4', 'iPad']],
  [mac, 5, ['ios', 'iOS 13', 'iPad']],
  [`${mac} Version/17.4 Safari/605.1.15`, 0, ['other', 'MacIntel', '']],
  ['Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36', 5, ['android', 'Android 14', 'Pixel 8']],
])('%s with %i fingers', (userAgent, maxTouchPoints, told) => {
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints, platform: 'MacIntel' });
  const { platform, system, model } = getSystemInfo();
  expect([platform, system, model]).toEqual(told);
});
