/** What keeps the form of a page from being submitted: a record that has not loaded, a picture on its way. */
import { getCurrentScope, onUnmounted, shallowReactive, watch } from 'vue';
import { usePage, type Page } from '@/platform/pageStack';
import { hideLoading, showLoading, showTips } from '@/utils/pageFeedback';

export interface SubmitHold {
  /** What the user is told; the empty text while nothing is in the way. */
  reason(): string;
  /** Tries once more what failed. */
  again?(): void;
  /** Whether it ends by itself, such as a picture on its way: the user need not wait for it, nor tap again. */
  isPassing?(): boolean;
  /** Whether whoever leaves would lose what this waits for, such as a box that was scanned. */
  isWork?: boolean;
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

/** Gives a function that goes on once nothing is on its way any more. What fails meanwhile is told, and ends it. */
export function useWaiting() {
  const page = usePage();
  const scope = getCurrentScope()!;
  let isWaiting = false;

  return function waitFor(awaited: Iterable<SubmitHold>, goOn: () => void) {
    if (isWaiting) return;
    const reason = () => [...awaited].map(hold => hold.reason()).find(Boolean);
    const isPassing = () => !reason() && [...awaited].some(hold => hold.isPassing?.());
    const ended = () => {
      const failure = reason();
      if (failure) showTips(failure);
      else goOn();
    };
    if (!isPassing()) return ended();
    isWaiting = true;
    showLoading(page, '文件正在上传，完成后自动继续...');
    scope.run(() => {
      // At once: what can't be uploaded is taken off the form as soon as it has failed.
      const options = { flush: 'sync' } as const;
      const stop = watch(
        isPassing,
        () => {
          stop();
          isWaiting = false;
          hideLoading(page);
          ended();
        },
        options,
      );
    });
  };
}
