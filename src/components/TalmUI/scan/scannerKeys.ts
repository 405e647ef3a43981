/** A keyboard scanner types its code and ends it with Enter, also while nothing that takes text has the focus. */
import { onMounted, onUnmounted } from 'vue';

type Heard = (code: string) => void;

/** Whoever came last hears the scanner, under any dialog and any page that lies over his. */
const listeners: Heard[] = [];
let typed = '';

const takesText = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, select, input:not([type=checkbox], [type=radio])'));

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey } = event;
  if (takesText(target)) typed = '';
  else if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    typed += key;
    // A blank would press the button that has the focus.
    if (typed.length > 1) event.preventDefault();
  } else if (key === 'Enter' && typed.length > 1) {
    event.preventDefault();
    event.stopPropagation();
    const code = typed.trim();
    typed = '';
    if (code) listeners.at(-1)?.(code);
  } else if (key !== 'Shift') typed = '';
}

export function useScannerKeys(take: Heard) {
  onMounted(() => {
    if (!listeners.length) document.addEventListener('keydown', heard, true);
    listeners.push(take);
  });
  onUnmounted(() => {
    listeners.splice(listeners.indexOf(take), 1);
    if (!listeners.length) document.removeEventListener('keydown', heard, true);
  });
}
