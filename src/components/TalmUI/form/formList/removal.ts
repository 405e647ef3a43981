/** What follows a removed line moves up under the finger: a double tap must not take it as well. */
export function useRemoval() {
  let removedAt = -Infinity;

  /** Of a mouse the browser counts the clicks; fingers are told by their haste. */
  const isDoubleTap = ({ detail, pointerType, timeStamp }: PointerEvent) =>
    pointerType === 'mouse' ? detail > 1 : timeStamp - removedAt < 400;

  return function tapped(event: Event, remove: () => void) {
    if (isDoubleTap(event as PointerEvent)) return;
    removedAt = event.timeStamp;
    remove();
  };
}
