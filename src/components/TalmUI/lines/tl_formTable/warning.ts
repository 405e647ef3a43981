/** Warnings of a number that was typed into a line; after 确定 the user is back where it stands. */
import { usePage } from '@/platform/pageStack';
import { showTipModal } from '@/utils/pageFeedback';

export function useWarning() {
  const page = usePage();
  let returnedTo: EventTarget | undefined;
  return {
    warn(text: string | false | void, input?: HTMLElement | null) {
      if (!text) return;
      showTipModal(page, text, undefined, false, () => {
        returnedTo = input ?? undefined;
        input?.focus();
      });
    },
    /** Whoever leaves a number as it is has heard of it, and so has one whose input lost the focus to the warning. */
    isHeard({ target, relatedTarget }: FocusEvent) {
      const isBack = returnedTo === target;
      returnedTo = undefined;
      return isBack || !!(relatedTarget as Element | null)?.closest('[role=dialog]');
    },
  };
}
