/**
 * A keyboard scanner types its code and ends it with Enter, also while nothing that takes text has the focus, or the
 * number of the line that was scanned before.
 */
import { onMounted, onUnmounted } from 'vue';
import { isNumberInput } from '../lines/tl_formTable/typedNumber';

type Heard = (code: string) => void;

/** Whoever came last hears the scanner, under any dialog and any page that lies over his. */
const listeners: Heard[] = [];
let typed = '';

/** The number field that has the focus, and what stood in it before the typing began. */
let field: HTMLInputElement | undefined;
let number = '';
let lastKey = 0;
/** Milliseconds after which typing in a number field begins anew: nobody aims a scanner faster. */
const PAUSE = 300;

const takesText = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, select, input:not([type=checkbox], [type=radio])'));

/** No quantity has letters, or that many digits. */
const isCode = (text: string) => (field ? /[^\d.-]/.test(text) || text.length > 7 : text.length > 1);

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey, timeStamp } = event;
  const own = isNumberInput(target) ? target : undefined;
  if (own !== field || (own && timeStamp - lastKey > PAUSE)) typed = '';
  [field, lastKey] = [own, timeStamp];
  if (takesText(target) && !own) typed = '';
  else if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    if (own && !typed) number = own.value;
    typed += key;
    // A blank would press the button that has the focus.
    if (typed.length > 1 && !own) event.preventDefault();
  } else if (key === 'Enter' && isCode(typed)) {
    event.preventDefault();
    event.stopPropagation();
    const code = typed.trim();
    typed = '';
    if (own) {
      own.value = number;
      own.dispatchEvent(new Event('input', { bubbles: true }));
      own.blur();
    }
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
