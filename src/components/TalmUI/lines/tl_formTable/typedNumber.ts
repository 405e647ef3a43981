/** Typing into number inputs. */

/** What a number input keeps of a typed or pasted text: digits, one point and a sign in front. */
export function typedNumber(text: string) {
  const digits = text
    .normalize('NFKC')
    .replace(/[。．]/g, '.')
    .replace(/[^\d.-]/g, '')
    .replace(/(?!^)-/g, '');
  const [whole, ...rest] = digits.split('.') as [string, ...string[]];
  const start = whole.replace(/^(-?)0+(?=\d)/, '$1');
  return rest.length ? `${start.replace(/^-?$/, '$&0')}.${rest.join('')}` : start;
}

export const isNumberInput = (target: unknown): target is HTMLInputElement =>
  target instanceof HTMLInputElement && /decimal|numeric/.test(target.inputMode);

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
