/**
 * A keyboard scanner types its code and ends it with Enter, whatever has the focus: often a field that was filled in
 * before. Only a form that answers to Enter itself keeps what is typed there, such as a login, which is nobody's code.
 * Where nothing is scanned, a code still doesn't get into a number.
 */
import { onMounted, onUnmounted } from 'vue';
import { onShow, pagesAside, usePage, type Page } from '@/platform/pageStack';
import { toast } from '@/platform/feedback';
import { isNumberInput } from '@/platform/typedInputs';
import { plainNumber } from '@/platform/typedText';
import { takeOut } from '@/utils/records';

/** Who has no use for a code passes it on to those that came before; false when there is nobody. */
type Heard = (code: string, passOn: () => boolean) => void;

/** Whoever came up last hears the scanner, under any dialog and any page that lies over his. */
const listeners: { page: Page; hear: Heard }[] = [];

/** Who passes it on may do so late, when some of `those` have left. */
function tell(code: string, those = listeners): boolean {
  const present = those.filter(each => listeners.includes(each));
  const last = present.pop();
  last?.hear(code, () => tell(code, present));
  return !!last;
}

/** What came in one go, and when its first and its last key did. */
let typed = '';
let firstKey = 0;
let lastKey = 0;
type TextField = HTMLInputElement | HTMLTextAreaElement;
/** The field that has the focus, and what stood there before the typing began. */
let field: TextField | undefined;
let before = '';
/** The search box that codes are looked for in, if it has the focus. */
let seeking: TextField | undefined;

const fieldOf = (target: EventTarget | null) =>
  target instanceof Element && target.matches('textarea, input:not([type=checkbox]):not([type=radio])')
    ? (target as TextField)
    : undefined;

/**
 * Milliseconds after which typing begins anew: nobody aims a scanner faster, and some pause within a code. Without a field
 * there is no text to tell from a code, and a slow scanner has its time.
 */
const pauseIn = (own?: TextField) => (own ? 300 : 1000);
/** Milliseconds for each key of a text: nobody types a whole word that fast. */
const FASTEST = 50;

function isCode(keys: string, isHeard: boolean) {
  if (!field) return keys.length > 1;
  const isFast = keys.length > 5 && lastKey - firstKey < keys.length * FASTEST;
  const number = isNumberInput(field) && plainNumber(keys);
  // What is counted in boxes has no letters, nor that many digits. Elsewhere somebody may type "12kg" or "12800.50".
  return number ? (isHeard || isFast) && (/[^\d.-]/.test(number) || number.length > 7) : isFast;
}

/** Runs it now or, while a scanner is typing, when its code is whole: until then, its keys may stand in a number. */
export function afterCode(run: () => void) {
  if (typed.length > 1 && performance.now() - lastKey < FASTEST) setTimeout(() => afterCode(run), FASTEST);
  else run();
}

function put(text: string, own: TextField) {
  own.value = text;
  own.dispatchEvent(new Event('input', { bubbles: true }));
}

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey, timeStamp } = event;
  const own = fieldOf(target);
  // Whose page was left hears nothing.
  const isHeard = listeners.some(({ page }) => !pagesAside.value.includes(page));
  if (!isHeard && !(own && own === seeking) && !isNumberInput(own)) return;
  if (own !== field || timeStamp - lastKey > pauseIn(own)) typed = '';
  [field, lastKey] = [own, timeStamp];
  if (own?.form && !own.form.matches('[role=search]')) typed = '';
  else if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    if (!typed) [firstKey, before] = [timeStamp, own?.value ?? ''];
    typed += key;
    // A blank would press the button that has the focus.
    if (typed.length > 1 && !own) event.preventDefault();
  } else if (key === 'Enter' && isCode(typed, isHeard)) {
    const code = typed.trim();
    typed = '';
    // Enter then looks for it.
    if (own && own === seeking) return put(code, own);
    event.preventDefault();
    event.stopPropagation();
    if (own) {
      put(before, own);
      // What is typed next takes the place of the number, as it would have before.
      if (!isHeard) own.select();
      // Who looks for a name goes on with it: left, the field would drop it.
      else if (!own.matches('[role=combobox]')) own.blur();
    }
    if (!isHeard) toast('这里不能扫码，数字没有改变');
    else if (code) tell(code);
  } else if (key !== 'Shift') typed = '';
}

export function useScannerKeys(take: Heard) {
  const page = usePage();
  // Nobody sees what is counted on a page that was left.
  const hear: Heard = (code, passOn) => (pagesAside.value.includes(page) ? passOn() : take(code, passOn));
  const own = { page, hear };
  const leave = () => takeOut(listeners, own);

  function comeLast() {
    leave();
    listeners.push(own);
  }
  onMounted(comeLast);
  onShow(comeLast);
  onUnmounted(leave);
}

/**
 * On a page that finds things by their code, one that is scanned into the search box takes the place of its text. Called
 * when the box gets the focus. A page that hears the scanner itself knows better what a code is.
 */
export function seekCodes(search: HTMLInputElement, page: Page) {
  seeking = listeners.some(own => own.page === page) ? undefined : search;
}

document.addEventListener('keydown', heard, true);
