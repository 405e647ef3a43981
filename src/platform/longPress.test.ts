/*
 * Plays pointer events on a button under a fake clock and counts the long presses that `held`
 * reports and the clicks that still reach the button. The events bubble, since the listeners that
 * end a press sit on the window.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { held } from './longPress';

/**
 * Taken before a test swaps the global one: the wrapper below calls it, and `afterEach` puts it
 * back.
 */
const add = globalThis.addEventListener;
const pressed = vi.fn();
const tapped = vi.fn();
let button: HTMLElement;

const tell = (name: string, at: PointerEventInit = {}) =>
  button.dispatchEvent(new PointerEvent(name, { bubbles: true, ...at }));

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  button = document.body.appendChild(document.createElement('button'));
  button.addEventListener('pointerdown', held(pressed).pointerdown);
  button.addEventListener('click', tapped);
});

afterEach(() => {
  globalThis.addEventListener = add;
  vi.useRealTimers();
});

test.each([
  ['any phone', add],
  [
    'a phone that knows no `signal` of a listener',
    (name: string, listener: EventListener, options?: AddEventListenerOptions) =>
      add(name, listener, { ...options, signal: undefined }),
  ],
])('on %s, letting go after a long press is no tap, and the next tap is one', (_, addEventListener) => {
  globalThis.addEventListener = addEventListener as typeof add;
  // Some browsers tell of a click when the finger goes up, and others don't.
  for (const hasClick of [true, false]) {
    tell('pointerdown');
    vi.runAllTimers();
    tell('pointerup');
    if (hasClick) tell('click');
  }
  expect(pressed).toHaveBeenCalledTimes(2);
  expect(tapped).not.toHaveBeenCalled();
  // After the round without a click, the swallowing listener still waits: this `pointerdown` takes
  // it away, so the click counts.
  for (const name of ['pointerdown', 'pointerup', 'click']) tell(name);
  expect(tapped).toHaveBeenCalledOnce();
});

// The press starts at 0: 11 is past the 10 of `STILL` and ends it, 9 is not.
test.each([
  ['lifts', 'pointerup', 0, false],
  ['scrolls the page', 'pointercancel', 0, false],
  ['moves away', 'pointermove', 11, false],
  ['trembles', 'pointermove', 9, true],
])('a finger that %s before a second is over', (_, name, clientX, isPress) => {
  tell('pointerdown');
  tell(name, { clientX });
  vi.runAllTimers();
  expect(pressed).toHaveBeenCalledTimes(Number(isPress));
});
