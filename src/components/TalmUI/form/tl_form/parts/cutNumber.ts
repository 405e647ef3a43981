/** Numbers that could not be kept as they were typed: the user sees them before anything is saved. */
import { showTips } from '@/utils/pageFeedback';
import { leaveInput } from '../enterKey';

let unseen: { text: string; input: HTMLElement } | undefined;

/** Says so at once. Whoever goes on to another input has seen it. */
export function tellCut(text: string, input: HTMLElement) {
  unseen = { text, input };
  showTips(text);
}

document.addEventListener('focusin', ({ target }) => {
  if ((target as Element).matches('input, textarea')) unseen = undefined;
});

/** For whatever saves or closes: leads back to a number that this very tap has cut. */
export function showCut(): boolean {
  leaveInput();
  const { text, input } = unseen ?? {};
  unseen = undefined;
  if (!text || !input?.offsetParent) return false;
  showTips(text);
  // The notice lies over the middle.
  (input.closest('.tl-line, .tl-field') ?? input).scrollIntoView({ block: 'start' });
  input.focus({ preventScroll: true });
  return true;
}
