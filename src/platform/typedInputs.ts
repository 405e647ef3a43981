/** Typing, before the controls of a page hear of it: they find a number in an input for numbers. */
import { finishedNumber, plainNumber, plainPhone, typedNumber } from './typedText';

export const isNumberInput = (target: unknown): target is HTMLInputElement =>
  target instanceof HTMLInputElement && /decimal|numeric|none/.test(target.inputMode);

/** What is typed or scanned then replaces the text that stands there. */
export function selectText(target: HTMLInputElement) {
  target.select();
  // On some phones the tap that led here sets the caret at last. Once something is typed, a tap may do so.
  let selecting: ReturnType<typeof setTimeout> | undefined;
  const again = () => (selecting = setTimeout(() => target.select()));
  const typed = () => {
    clearTimeout(selecting);
    target.removeEventListener('click', again);
  };
  target.addEventListener('click', again, { once: true });
  target.addEventListener('input', typed, { once: true });
}

/** A 5 typed before a 0 would be 50. */
export function selectNumber({ target }: Event) {
  if (isNumberInput(target)) selectText(target);
}

const tell = (input: HTMLInputElement, data?: string) =>
  input.dispatchEvent(new InputEvent('input', { bubbles: true, data }));

/** The input that was typed into last. What came from the server, such as "0E-8", stays as it is. */
let written: EventTarget | null = null;
/** What it shows, and what that was made of: a 5 behind "12-" makes "12-5" of it, though only 12 shows. */
let [shown, source] = ['', ''];

function keepNumber(input: HTMLInputElement, data?: string | null) {
  const { value } = input;
  // After composing, some browsers and controls tell of the same text again. Typed over itself, it is new.
  if (value === shown && value !== data) return;
  // What ⌫ leaves of "12-5" is "12-".
  if (shown.startsWith(value)) {
    shown = source = value;
    return;
  }
  const before = value.slice(0, input.selectionStart!);
  // Another number may have taken the place of what was typed.
  const goesOn = before === value && value === shown + data;
  source = plainNumber(goesOn ? source + data : value);
  // Who makes 200 of 100 deletes the 1 first: the zeros behind the caret wait for the 2.
  shown = typedNumber(source, before !== value);
  if (shown === value) return;
  input.value = shown;
  const caret = before === value ? shown.length : typedNumber(before, true).length;
  input.setSelectionRange(caret, caret);
}

function typed(event: Event) {
  const { target } = event;
  if (written !== target) [shown, source] = ['', ''];
  written = target;
  if (!isNumberInput(target)) return;
  // What is still composed is no number yet, and a control that wrote into its input would end the composing.
  const { isComposing, data } = event as InputEvent;
  if (isComposing) event.stopPropagation();
  else keepNumber(target, data);
}

function finish(input: HTMLInputElement) {
  const { value } = input;
  if (isNumberInput(input)) input.value = finishedNumber(value);
  if (input.inputMode === 'tel') input.value = plainPhone(value);
  if (input.value !== value) tell(input);
}

/** The input that stays in use while the phone shows another app: that is no leaving, and coming back no new visit. */
let kept: EventTarget | null = null;

function left(event: Event) {
  const { target } = event;
  if (!(target instanceof Element)) return;
  kept = target === document.activeElement ? target : null;
  if (kept) event.stopPropagation();
  else if (target === written) {
    finish(target as HTMLInputElement);
    written = null;
  }
}

function entered(event: Event) {
  if (event.target === kept) return event.stopPropagation();
  const relatedTarget = document.activeElement;
  if (!kept || kept === relatedTarget) return;
  // It lost the focus while the other app was in front, and browsers tell that to nobody.
  const input = kept;
  kept = null;
  input.dispatchEvent(new FocusEvent('blur', { relatedTarget }));
  input.dispatchEvent(new FocusEvent('focusout', { relatedTarget, bubbles: true }));
}

export function watchInputs() {
  const hear = (names: string, listener: (event: Event) => void) =>
    names.split(' ').forEach(name => addEventListener(name, listener, true));
  hear('input', typed);
  hear('compositionend', event => isNumberInput(event.target) && tell(event.target, (event as CompositionEvent).data));
  hear('blur focusout', left);
  hear('focus focusin', entered);
}
