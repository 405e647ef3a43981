/** Numbers that could not be kept as they were typed: the user sees them before anything is saved. */
import { toast } from '@/platform/feedback';
import { leaveInput } from './enterKey';

let unseen: { text: string; input: HTMLElement } | undefined;

/** Notices lie over the middle, and this one above a number that stands there. */
function tell(text: string, input: HTMLElement) {
  const isHigh = input.getBoundingClientRect().top < window.innerHeight / 3;
  toast(text, 2000, undefined, isHigh ? undefined : 'top');
}

/** Says so at once. Whoever goes on to another input has seen it. */
export function tellCut(text: string, input: HTMLElement) {
  unseen = { text, input };
  tell(text, input);
}

/** Whoever takes a number on from there has seen it, too. */
export const sawCut = () => void (unseen = undefined);

document.addEventListener('focusin', ({ target }) => {
  if ((target as Element).matches('input, textarea')) sawCut();
});

/** For whatever saves or closes: leads back to a number that this very tap has cut. */
export function showCut(): boolean {
  leaveInput();
  const { text, input } = unseen ?? {};
  // One of the page below an open sheet waits until that is closed.
  if (input?.closest('[inert]')) return false;
  unseen = undefined;
  if (!text || !input?.offsetParent) return false;
  (input.closest('.tl-line, .tl-field') ?? input).scrollIntoView({ block: 'start' });
  input.focus({ preventScroll: true });
  tell(text, input);
  return true;
}
