/** Numbers from the number pad: never below 0, and no longer than their box allows. */
import { typedNumber } from '@/components/TalmUI/lines/tl_formTable/typedNumber';
import { gateway } from '@/utils/gateway';

/** What the box holds after a key or a pasted text; beyond its length it keeps what was there. */
export function enteredNumber(typed: string, before: string, max: number) {
  const text = typedNumber(typed).replace('-', '');
  if (text.length <= max || text.length < before.length) return text;
  gateway.toast('超出限制,不可输入');
  return before;
}

/** A point without digits is nothing, and one behind all digits says nothing. */
export const finishedNumber = (text: string) => (text === '0.' ? '' : text.replace(/\.$/, ''));
