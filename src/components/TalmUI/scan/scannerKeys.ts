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

type TextField = HTMLInputElement | HTMLTextAreaElement;
/** The search box that codes are looked for in, if it has the focus. */
let seeking: TextField | undefined;

const fieldOf = (target: EventTarget | null) =>
  target instanceof Element && target.matches('textarea, input:not([type=checkbox]):not([type=radio])')
    ? (target as TextField)
    : undefined;

/** Whose a code is that is scanned while this field has the focus, or none; undefined where the field keeps it. */
function takerOf(own?: TextField) {
  if (own?.form && !own.form.matches('[role=search]')) return undefined;
  if (own && own === seeking) return 'search box';
  // Whose page was left hears nothing.
  if (listeners.some(({ page }) => !pagesAside.value.includes(page))) return 'listener';
  return isNumberInput(own) ? 'nobody' : undefined;
}
type Taker = NonNullable<ReturnType<typeof takerOf>>;

/** What came in one go. */
interface Typing {
  keys: string;
  /** The field that has the focus, and what stood there before. */
  field?: TextField;
  before: string;
  firstKey: number;
  lastKey: number;
}
let typing: Typing | undefined;

/**
 * Milliseconds after which typing begins anew: nobody aims a scanner faster, and some pause within a code. Without a field
 * there is no text to tell from a code, and a slow scanner has its time.
 */
const pauseIn = (own?: TextField) => (own ? 300 : 1000);
/** Milliseconds for each key of a text: nobody types a whole word that fast. */
const FASTEST = 50;

function isCode({ keys, field, firstKey, lastKey }: Typing, taker: Taker) {
  if (!field) return keys.length > 1;
  const isFast = keys.length > 5 && lastKey - firstKey < keys.length * FASTEST;
  const number = isNumberInput(field) && plainNumber(keys);
  // What is counted in boxes has no letters, nor that many digits. Elsewhere somebody may type "12kg" or "12800.50".
  return number ? (taker !== 'nobody' || isFast) && (/[^\d.-]/.test(number) || number.length > 7) : isFast;
}

/** Runs it now or, while a scanner is typing, when its code is whole: until then, its keys may stand in a number. */
export function afterCode(run: () => void) {
  const isTyping = typing && typing.keys.length > 1 && performance.now() - typing.lastKey < FASTEST;
  if (isTyping) setTimeout(() => afterCode(run), FASTEST);
  else run();
}

function put(text: string, own: TextField) {
  own.value = text;
  own.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Brings a code to its taker; the field keeps what stood there before. */
function take({ keys, field, before }: Typing, taker: Taker, enter: KeyboardEvent) {
  const code = keys.trim();
  // Enter then looks for it.
  if (taker === 'search box') return put(code, field!);
  enter.preventDefault();
  enter.stopPropagation();
  if (field) {
    put(before, field);
    // What is typed next takes the place of the number, as it would have before.
    if (taker === 'nobody') field.select();
    // Who looks for a name goes on with it: left, the field would drop it.
    else if (!field.matches('[role=combobox]')) field.blur();
  }
  if (taker === 'nobody') toast('这里不能扫码，数字没有改变');
  else if (code) tell(code);
}

function heard(event: KeyboardEvent) {
  const { key, target, ctrlKey, metaKey, altKey, timeStamp } = event;
  const field = fieldOf(target);
  const taker = takerOf(field);
  const goesOn = taker && typing && field === typing.field && timeStamp - typing.lastKey <= pauseIn(field);
  typing = goesOn ? { ...typing!, lastKey: timeStamp } : undefined;
  if (!taker || key === 'Shift') return;

  if (key.length === 1 && !ctrlKey && !metaKey && !altKey) {
    typing ??= { keys: '', field, before: field?.value ?? '', firstKey: timeStamp, lastKey: timeStamp };
    typing.keys += key;
    // A blank would press the button that has the focus.
    if (typing.keys.length > 1 && !field) event.preventDefault();
    return;
  }
  const ended = typing;
  typing = undefined;
  if (ended && key === 'Enter' && isCode(ended, taker)) take(ended, taker, event);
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
