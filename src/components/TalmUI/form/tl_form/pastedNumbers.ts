/**
 * An input that is as long as its numbers would cut "单价：12,800.50元" before anybody has found the number in it. It cuts
 * what was found.
 */
import { isNumberInput } from '@/platform/typedInputs';

function makeRoom(event: Event) {
  const { target, data, isComposing } = event as InputEvent;
  // What a keyboard proposes comes without a paste.
  const isText = event.type === 'paste' || (!isComposing && !!data && data.length > 1);
  if (!isText || !isNumberInput(target) || target.maxLength < 0) return;
  const { maxLength } = target;
  target.removeAttribute('maxlength');
  setTimeout(() => {
    target.maxLength = maxLength;
    if (target.value.length <= maxLength || Number.isNaN(Number(target.value))) return;
    target.value = target.value.slice(0, maxLength);
    target.dispatchEvent(new InputEvent('input', { bubbles: true }));
  });
}

document.addEventListener('paste', makeRoom, true);
document.addEventListener('beforeinput', makeRoom, true);
