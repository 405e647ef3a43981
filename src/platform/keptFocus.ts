/** What lies under a sheet or a question takes no focus and no key. Once that is closed, keys go on where they were. */
import { getCurrentScope, nextTick, onScopeDispose, watch, type Ref } from 'vue';
import { topPage } from './pageStack';

/** The ids of the dialogs that are open, in the order in which they came. */
const open = new Set<string>();
let last = 0;

/** A button that keys have led to. Before iOS 15.4 there is no name for that, and nothing but keys leads to one there. */
const byKeys = () => (CSS.supports('selector(:focus-visible)') ? 'button:focus-visible' : 'button');

/** Those of a page that lies under another one wait there, unseen. */
export const dialogOnTop = () =>
  [...open]
    .map(id => document.getElementById(id))
    .filter(dialog => dialog?.getClientRects().length)
    .pop();

/** From wherever it is led, the focus comes back at once: older phones know no `inert`, and it covers the page alone. */
function stay(event: FocusEvent) {
  const { target, relatedTarget: left } = event;
  const dialog = dialogOnTop();
  if (!dialog || dialog.contains(target as Node)) return;
  // A field would open its list, or think that somebody types there.
  event.stopImmediatePropagation();
  // The keyboard of a phone stays open, with the input that it belongs to.
  const isTyping = left instanceof HTMLElement && left.matches('input, textarea') && dialog.contains(left);
  (isTyping ? left : dialog).focus({ preventScroll: true });
}
document.addEventListener('focus', stay, true);

/** The content of the page takes no part until the dialog is closed: led there, the browser would scroll it, too. */
function cover(dialog: HTMLElement) {
  const page: Element | undefined =
    dialog.closest('.tl-page')?.querySelector('.scroller') ?? topPage.value?.$refs.scroller;
  // Some pages hold their questions themselves, with what darkens the page and keeps taps from it.
  const under = [...(page?.children ?? [])].filter(
    part => !part.matches('[inert], .van-overlay, .van-popup') && !part.contains(dialog),
  );
  if (!dialog.contains(document.activeElement)) dialog.focus({ preventScroll: true });
  under.forEach(part => part.setAttribute('inert', ''));
  return () => under.forEach(part => part.removeAttribute('inert'));
}

/** Gives the id that the dialog has to bear. */
export function useFocusWithin(isOpen: Ref<boolean>) {
  const id = `dialog${++last}`;
  let uncover: (() => void) | undefined;

  function letGo() {
    open.delete(id);
    uncover?.();
    uncover = undefined;
  }

  async function changed(now: boolean) {
    if (!now) return letGo();
    open.add(id);
    await nextTick();
    const dialog = document.getElementById(id);
    // Meanwhile it may have closed, and even opened again.
    if (dialog && open.has(id)) uncover ??= cover(dialog);
  }
  watch(isOpen, changed, { immediate: true });
  if (getCurrentScope()) onScopeDispose(letGo);
  return id;
}

/** The same, and what had the focus before gets it back. */
export function useKeptFocus(isOpen: Ref<boolean>) {
  const id = useFocusWithin(isOpen);
  let before: HTMLElement | undefined;
  watch(isOpen, now => {
    if (now) {
      const focused = document.activeElement as HTMLElement | null;
      // Who taps sees no focus, and a field would open its keyboard again.
      before = focused?.matches(byKeys()) ? focused : undefined;
    } else {
      before?.focus();
    }
  });
  return id;
}
