import { onReturn } from '@/platform/pageStack';
import { today } from './dates';

/** When a page that was left open over night is seen again: what it says of today is old. It gets the day before. */
export function onNewDay(turned: (before: string) => void) {
  let day = today();
  onReturn(() => {
    const before = day;
    day = today();
    if (day !== before) turned(before);
  });
}
