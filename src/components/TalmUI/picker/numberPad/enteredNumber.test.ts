import { expect, test, vi } from 'vitest';
import { gateway } from '@/utils/gateway';
import { enteredNumber } from './enteredNumber';

vi.mock('@/platform/feedback', () => ({ toast: () => undefined }));

test.each([
  ['12.5.', '12.5', '12.5', false],
  ['-3', '', '3', false],
  // The 1 of 100, to make 200 of it.
  ['00', '100', '00', false],
  // The 2 of 2.5, to make 1.5 of it.
  ['.5', '2.5', '.5', false],
  ['05', '0', '5', false],
  ['12.5.9', '12.5', '12.5', true],
  ['12345678901', '1234567890', '1234567890', true],
  // Longer than what can be typed, as a price from the server may be.
  ['1234.567890123', '1234.56789012', '1234.56789012', true],
  ['1234.5678901', '1234.56789012', '1234.5678901', false],
])('%s after %s leaves %s', (typed, before, kept, isRefused) => {
  const told = vi.spyOn(gateway, 'toast').mockClear();
  expect(enteredNumber(typed, before, 10)).toBe(kept);
  expect(told).toHaveBeenCalledTimes(Number(isRefused));
});
