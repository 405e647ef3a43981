/**
 * A keyboard scanner types its code and ends it with Enter, whatever has the focus: often a field that was filled in
 * before. Only a box that answers to Enter itself keeps the code: it is scanned or searched for there.
 */
import { onMounted, onUnmounted } from 'vue';
import { onShow, pagesAside, usePage } from '@/platform/pageStack';
import { isNumberInput } from '@/platform/typedInputs';
import { plainNumber } from '@/platform/typedText';
import { takeOut } from '@/utils/records';

/** Who has no use for a code passes it on to those that came before; false when there is nobody. */
type Heard = (code: string, passOn: () => boolean) => void;

/** Whoever came up last hears the scanner, under any dialog and any page that lies over his. */
const listeners: Heard[] = [];

function tell(code: string, who = listeners.length - 1): boolean {
  listeners[who]?.(code, () => tell(code, who - 1));
  return who >= 0;
}

/** What came in one go, and when its first and its last key did. */
let typed = '';
let firstKey = 0;
let lastKey = 0;
type TextField = HTMLInputElement | HTMLTextAreaElement;
/** The field that has the focus, and what stood there before the typing began. */
let field: TextField | undefined;
let before = '';

const fieldOf = (target: EventTarget | null) =>
  target instanceof Element && target.matches('textarea, input:not([type=checkbox]):not([type=radio])')
    ? (target as TextField)
    : undefined;

/**
 * Milliseconds after which typing begins anew: nobody aims a scanner faster, or types a text without such pauses. Without
 * a field there is no text to tell from a code, and a slow scanner has its time.
 */
const pauseIn = (own?: TextField) => (!own ? 1000 : isNumberInput(own) ? 300 : 100);
/** Milliseconds for each key of a text: nobody types a whole word that fast. */
const FASTEST = 50;

function isCode(keys: string) {
  if (!field) return keys.length > 1;
  const number = isNumberInput(field) && plainNumber(keys);
  // No quantity has letters, or that many digits.
  if (number) return /[^\d.-]/.test(number) || number.length > 7;
  return keys.length > 5 && lastKey - firstKey < keys.length * FASTEST;
}

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey, timeStamp } = event;
  const own = fieldOf(target);
  if (own !== field || timeStamp - lastKey > pauseIn(own)) typed = '';
  [field, lastKey] = [own, timeStamp];
  if (own?.form) typed = '';
  else if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    if (!typed) [firstKey, before] = [timeStamp, own?.value ?? ''];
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
      // Who looks for a name goes on with it: left, the field would drop it.
      if (!own.matches('[role=combobox]')) own.blur();
    }
    if (code) tell(code);
  } else if (key !== 'Shift') typed = '';
}

export function useScannerKeys(take: Heard) {
  const page = usePage();
  // Nobody sees what is counted on a page that was left.
  const own: Heard = (code, passOn) => (pagesAside.value.includes(page) ? passOn() : take(code, passOn));
  const leave = () => takeOut(listeners, own);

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
