/** A press of one second with a finger or the mouse. Letting go or moving away ends it, and so does a finger that scrolls. */
const LENGTH = 1000;
const STILL = 10;

const ENDS = ['pointerup', 'pointercancel'];

/** Gives what to run when a finger or the mouse button goes down. */
function longPress(pressed: () => void) {
  return (down: PointerEvent) => {
    if (down.button) return;
    const timer = setTimeout(() => {
      end();
      swallowClick();
      pressed();
    }, LENGTH);
    // By name: a phone of some years ago knows no `signal` that takes them all away.
    const end = () => {
      clearTimeout(timer);
      removeEventListener('pointermove', moved);
      for (const name of ENDS) removeEventListener(name, end);
    };
    const moved = ({ clientX, clientY }: PointerEvent) =>
      Math.hypot(clientX - down.clientX, clientY - down.clientY) > STILL && end();
    addEventListener('pointermove', moved);
    for (const name of ENDS) addEventListener(name, end);
  };
}

/** Letting go after a long press is no tap on what lies under the finger by then. */
function swallowClick() {
  const swallow = (click: Event) => {
    click.stopPropagation();
    click.preventDefault();
  };
  addEventListener('click', swallow, { capture: true, once: true });
  const letGo = () => removeEventListener('click', swallow, true);
  for (const name of ['pointerdown', 'keydown']) addEventListener(name, letGo, { capture: true, once: true });
}

/** For `v-on`: the right mouse button and the menu key do what a long press does; the menu of a finger comes too early. */
export const held = (pressed: () => void) => ({
  pointerdown: longPress(pressed),
  contextmenu(event: MouseEvent) {
    event.preventDefault();
    if ((event as PointerEvent).pointerType !== 'touch') pressed();
  },
});
