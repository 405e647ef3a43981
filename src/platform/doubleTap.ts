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

/**
 * What slides in takes no taps until it stands (`settle` in the theme). This keeps them from what comes to light when
 * something closes: a double tap on the 确定 of a picker must not press the 提交 of the form below.
 */
export function watchDoubleTaps() {
  let last = { timeStamp: -Infinity, clientX: 0, clientY: 0, top: whatIsOnTop() };
  addEventListener(
    'click',
    event => {
      const tap = event as PointerEvent;
      // Keys click, too.
      if (!tap.detail) return;
      const { timeStamp, clientX, clientY } = tap;
      const isNear = Math.hypot(clientX - last.clientX, clientY - last.clientY) < NEAR;
      if (isNear && isSecondTap(tap, last.timeStamp) && last.top !== whatIsOnTop()) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else last = { timeStamp, clientX, clientY, top: whatIsOnTop() };
    },
    true,
  );
}
