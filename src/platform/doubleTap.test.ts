import { expect, test } from 'vitest';
import { isSecondTap } from './doubleTap';

/** A click that doesn't say what it came from, as on phones of some years ago. */
const click = (detail: number) => ({ detail, timeStamp: 1200 }) as PointerEvent;

test.each([
  ['a mouse that clicks quickly in two places', 'mouse', 1, 1000, false],
  ['a double click', 'mouse', 2, 1000, true],
  ['a finger that taps twice', 'touch', 1, 1000, true],
  ['a finger that taps again later', 'touch', 1, 800, false],
])('%s, where clicks do not tell it', (_, pointerType, detail, before, isSecond) => {
  dispatchEvent(new PointerEvent('pointerdown', { pointerType }));
  expect(isSecondTap(click(detail), before)).toBe(isSecond);
});
