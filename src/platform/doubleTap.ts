/** The second tap of a quick pair is meant for what the first one hit, not for what has taken its place since. */
import { whatIsOnTop } from './pageStack';

const QUICK = 350;
const NEAR = 24;

/** What was pressed last: on older phones, a click itself doesn't tell what it came from. */
let pressed = '';
addEventListener('pointerdown', ({ pointerType }) => (pressed = pointerType), true);

/** Of a mouse the browser counts the clicks; fingers are told by their haste. */
export const isSecondTap = ({ detail, pointerType = pressed, timeStamp }: PointerEvent, before: number) =>
  pointerType === 'mouse' ? detail > 1 : timeStamp - before < QUICK;

let last = { timeStamp: -Infinity, clientX: 0, clientY: 0, top: undefined as unknown, hasMoved: false };

/** The tap has added or removed a row, and another one comes under the finger. */
export const rowsMoved = () => (last.hasMoved = true);

/** Whether the tap is meant for what is no longer there. */
function isLate(tap: PointerEvent) {
  const isNear = Math.hypot(tap.clientX - last.clientX, tap.clientY - last.clientY) < NEAR;
  return isSecondTap(tap, last.timeStamp) && (last.hasMoved || (isNear && last.top !== whatIsOnTop()));
}

/** What slides in takes no taps until it stands (`settle` in the theme): they land on what darkens the page meanwhile. */
const isTooSoon = ({ target }: Event) => (target as Element).matches('.van-overlay[class*="-enter-active"]');

/**
 * Keeps quick taps from what comes to light when something closes, as well: a double tap on the 确定 of a picker must not
 * press the 提交 of the form below.
 */
export function watchDoubleTaps() {
  addEventListener(
    'click',
    event => {
      const tap = event as PointerEvent;
      // Keys click, too.
      if (!tap.detail) return;
      if (isLate(tap) || isTooSoon(tap)) {
        event.preventDefault();
        event.stopImmediatePropagation();
        return;
      }
      const { timeStamp, clientX, clientY } = tap;
      last = { timeStamp, clientX, clientY, top: whatIsOnTop(), hasMoved: false };
    },
    true,
  );
}
