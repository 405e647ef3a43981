/** Numbers from the number pad: never below 0, and as long as their box allows. */
import { typedNumber } from '@/components/TalmUI/lines/tl_formTable/typedNumber';
import { gateway } from '@/utils/gateway';

export function enteredNumber(typed: string, max: number) {
  const text = typedNumber(typed).replace('-', '');
  if (text.length > max) gateway.toast('超出限制,不可输入');
  return text.slice(0, max);
}

/** A point without digits is nothing, and one behind all digits says nothing. */
export const finishedNumber = (text: string) => (text === '0.' ? '' : text.replace(/\.$/, ''));
