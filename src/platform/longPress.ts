/** A press of one second with a finger or the mouse. Letting go or moving away ends it, and so does a finger that scrolls. */
const LENGTH = 1000;
const STILL = 10;

/** Gives what to run when a finger or the mouse button goes down. */
function longPress(pressed: () => void) {
  return (down: PointerEvent) => {
    if (down.button) return;
    const press = new AbortController();
    const { signal } = press;
    const timer = setTimeout(() => {
      press.abort();
      swallowClick();
      pressed();
    }, LENGTH);
    signal.addEventListener('abort', () => clearTimeout(timer));

    const end = () => press.abort();
    const moved = ({ clientX, clientY }: PointerEvent) =>
      Math.hypot(clientX - down.clientX, clientY - down.clientY) > STILL && end();
    addEventListener('pointermove', moved, { signal });
    for (const name of ['pointerup', 'pointercancel']) addEventListener(name, end, { signal });
  };
}

/** Letting go after a long press is no tap on what lies under the finger by then. */
function swallowClick() {
  const tap = new AbortController();
  const swallow = (click: Event) => {
    click.stopPropagation();
    click.preventDefault();
  };
  addEventListener('click', swallow, { capture: true, once: true, signal: tap.signal });
  for (const name of ['pointerdown', 'keydown'])
    addEventListener(name, () => tap.abort(), { capture: true, once: true });
}

/** For `v-on`: the right mouse button and the menu key do what a long press does; the menu of a finger comes too early. */
export const held = (pressed: () => void) => ({
  pointerdown: longPress(pressed),
  contextmenu(event: MouseEvent) {
    event.preventDefault();
    if ((event as PointerEvent).pointerType !== 'touch') pressed();
  },
});
