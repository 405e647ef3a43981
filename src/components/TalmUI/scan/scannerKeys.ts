/**
 * A keyboard scanner types its code and ends it with Enter, also while nothing that takes text has the focus, or a field
 * that was filled in before: the quantity of a line, or a remark.
 */
import { onMounted, onUnmounted } from 'vue';
import { onShow, pagesAside, usePage } from '@/platform/pageStack';
import { isNumberInput } from '@/platform/typedInputs';

/** Who has no use for a code passes it on to those that came before; false when there is nobody. */
type Heard = (code: string, passOn: () => boolean) => void;

/** Whoever came up last hears the scanner, under any dialog and any page that lies over his. */
const listeners: Heard[] = [];

function tell(code: string, who = listeners.length - 1): boolean {
  listeners[who]?.(code, () => tell(code, who - 1));
  return who >= 0;
}

/** What came in one go, and when its last key did. */
let typed = '';
let lastKey = 0;
/** The field that has the focus, where a code doesn't belong into it, and what stood there before the typing began. */
let field: HTMLInputElement | HTMLTextAreaElement | undefined;
let before = '';

const fieldOf = (target: EventTarget | null) =>
  isNumberInput(target) || target instanceof HTMLTextAreaElement ? target : undefined;

/** Milliseconds after which typing begins anew: nobody aims a scanner faster, or types a text without such pauses. */
const pauseIn = (own: typeof field) => (isNumberInput(own) ? 300 : 100);

const takesText = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, select, input:not([type=checkbox]):not([type=radio])'));

function isCode(keys: string) {
  // No quantity has letters, or that many digits.
  if (isNumberInput(field)) return /[^\d.-]/.test(keys) || keys.length > 7;
  return keys.length > (field ? 5 : 1);
}

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey, timeStamp } = event;
  const own = fieldOf(target);
  if (own !== field || (own && timeStamp - lastKey > pauseIn(own))) typed = '';
  [field, lastKey] = [own, timeStamp];
  if (takesText(target) && !own) typed = '';
  else if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    if (own && !typed) before = own.value;
    typed += key;
    // A blank would press the button that has the focus.
    if (typed.length > 1 && !own) event.preventDefault();
  } else if (key === 'Enter' && isCode(typed)) {
    event.preventDefault();
    event.stopPropagation();
    const code = typed.trim();
    typed = '';
    if (own) {
      own.value = before;
      own.dispatchEvent(new Event('input', { bubbles: true }));
      own.blur();
    }
    if (code) tell(code);
  } else if (key !== 'Shift') typed = '';
}

export function useScannerKeys(take: Heard) {
  const page = usePage();
  // Nobody sees what is counted on a page that was left.
  const own: Heard = (code, passOn) => (pagesAside.value.includes(page) ? passOn() : take(code, passOn));
  const leave = () => listeners.includes(own) && listeners.splice(listeners.indexOf(own), 1);

  function comeLast() {
    leave();
    listeners.push(own);
  }
  onMounted(() => {
    if (!listeners.length) document.addEventListener('keydown', heard, true);
    comeLast();
  });
  onShow(comeLast);
  onUnmounted(() => {
    leave();
    if (!listeners.length) document.removeEventListener('keydown', heard, true);
  });
}
