/** Keys stay within a question until it is answered, and then go on where they were. */
import { getCurrentScope, onScopeDispose, watch, type Ref } from 'vue';

const openDialog = () => document.querySelector<HTMLElement>('.van-dialog:not([style*="display: none"])');

/** A button that keys have led to. Before iOS 15.4 there is no name for that, and nothing but keys leads to one there. */
const byKeys = () => (CSS.supports('selector(:focus-visible)') ? 'button:focus-visible' : 'button');

function stay({ target }: FocusEvent) {
  const dialog = openDialog();
  if (dialog && !dialog.contains(target as Node)) dialog.focus();
}

export function useKeptFocus(isOpen: Ref<boolean>) {
  let before: HTMLElement | undefined;
  const letGo = () => document.removeEventListener('focusin', stay);
  watch(isOpen, now => {
    if (now) {
      const focused = document.activeElement as HTMLElement | null;
      // Who taps sees no focus, and a field would open its keyboard again.
      before = focused?.matches(byKeys()) ? focused : undefined;
      document.addEventListener('focusin', stay);
    } else {
      letGo();
      before?.focus();
    }
  });
  if (getCurrentScope()) onScopeDispose(letGo);
}
