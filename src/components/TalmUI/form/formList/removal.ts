import { isSecondTap } from '@/platform/doubleTap';

/** What follows a removed line moves up under the finger: a double tap must not take it as well. */
export function useRemoval() {
  let removedAt = -Infinity;

  return function tapped(event: Event, remove: () => void) {
    if (isSecondTap(event as PointerEvent, removedAt)) return;
    removedAt = event.timeStamp;
    remove();
  };
}
