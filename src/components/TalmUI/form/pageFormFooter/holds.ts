/** What keeps the form of a page from being submitted: a record that has not loaded, a picture on its way. */
import { onUnmounted, shallowReactive } from 'vue';
import { usePage, type Page } from '@/platform/pageStack';

export interface SubmitHold {
  /** What the user is told; the empty text while nothing is in the way. */
  reason(): string;
  /** Tries once more what failed. */
  again?(): void;
}

const holds = new WeakMap<Page, Set<SubmitHold>>();

export function holdsOf(page: Page): Set<SubmitHold> {
  if (!holds.has(page)) holds.set(page, shallowReactive(new Set()));
  return holds.get(page)!;
}

/** Called by a page or by any component on it; the hold ends with them. */
export function holdSubmit(hold: SubmitHold) {
  const own = holdsOf(usePage());
  own.add(hold);
  onUnmounted(() => own.delete(hold));
}
