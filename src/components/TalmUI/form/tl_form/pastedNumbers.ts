/**
 * An input that is as long as its numbers would cut "单价：12,800.50元" before anybody has found the number in it. It cuts
 * what was found.
 */
import { isNumberInput } from '@/platform/typedInputs';

/** Of what is pasted, proposed by the keyboard or dictated, several letters come at once. */
function makeRoom({ target, data, isComposing }: InputEvent) {
  if (!data || data.length < 2 || !isNumberInput(target) || target.maxLength < 0) return;
  const { maxLength } = target;
  target.removeAttribute('maxlength');
  const cut = () => {
    target.maxLength = maxLength;
    if (target.value.length <= maxLength || Number.isNaN(Number(target.value))) return;
    target.value = target.value.slice(0, maxLength);
    target.dispatchEvent(new InputEvent('input', { bubbles: true }));
  };
  // Whoever wrote into the input before would end the composing.
  if (isComposing) target.addEventListener('compositionend', () => setTimeout(cut), { once: true });
  else setTimeout(cut);
}

document.addEventListener('beforeinput', makeRoom, true);
