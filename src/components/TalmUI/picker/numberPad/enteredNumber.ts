/** Numbers from the number pad: never below 0, and no longer than their box allows. */
import { typedNumber } from '@/platform/typedText';
import { gateway } from '@/utils/gateway';

/** What the box holds after a key or a pasted text; beyond its length it keeps what was there. */
export function enteredNumber(typed: string, before: string, max: number) {
  const text = typedNumber(typed, typed.length < before.length).replace('-', '');
  if (text.length <= max || text.length < before.length) return text;
  gateway.toast('超出限制,不可输入');
  return before;
}
