/** Numbers from the number pad: never below 0, and no longer than their box allows. */
import { typedNumber } from '@/platform/typedText';
import { gateway } from '@/utils/gateway';

/** What the box holds after a key or a pasted text. What is no number, or too long, leaves what was there. */
export function enteredNumber(typed: string, before: string, max: number) {
  const text = typedNumber(typed, typed.length < before.length).replace(/^-/, '');
  const isNumber = /^\d*\.?\d*$/.test(text);
  if (isNumber && (text.length <= max || text.length < before.length)) return text;
  gateway.toast(isNumber ? '超出限制,不可输入' : '只能填数字');
  return before;
}
