/** The confirm key of the keyboard leads to the form's next input, and closes the keyboard after the last one. */
const TYPED = 'input:not([type=radio]):not([type=checkbox]):not([readonly]):not(:disabled), textarea:not(:disabled)';

function nextInput({ currentTarget, target }: Event) {
  const inputs = [...(currentTarget as HTMLElement).querySelectorAll<HTMLElement>(TYPED)];
  const at = inputs.indexOf(target as HTMLElement);
  return at < 0 ? undefined : inputs[at + 1];
}

const isLine = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && target.matches(TYPED);

export const enterMoves = {
  focusin(event: FocusEvent) {
    if (!isLine(event.target) || event.target.enterKeyHint === 'search') return;
    event.target.enterKeyHint = nextInput(event) ? 'next' : 'done';
  },
  keydown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.isComposing || event.defaultPrevented || !isLine(event.target)) return;
    event.preventDefault();
    const next = nextInput(event);
    if (next) next.focus();
    else event.target.blur();
  },
};

/** On some phones a tap on a button leaves the input focused, and what was typed unreported. */
export function leaveInput() {
  if (document.activeElement?.matches('input, textarea')) (document.activeElement as HTMLElement).blur();
}
