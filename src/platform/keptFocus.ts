/** Keys stay within a question until it is answered, and then go on where they were. */
import { getCurrentScope, onScopeDispose, watch, type Ref } from 'vue';

const openDialog = () => document.querySelector<HTMLElement>('.van-dialog:not([style*="display: none"])');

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
      before = focused?.matches('button:focus-visible') ? focused : undefined;
      document.addEventListener('focusin', stay);
    } else {
      letGo();
      before?.focus();
    }
  });
  if (getCurrentScope()) onScopeDispose(letGo);
}
