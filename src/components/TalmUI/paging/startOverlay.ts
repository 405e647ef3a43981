/** The page's overlay while a list starts. Further pages leave the reader free to scroll, and need none. */
import { onUnmounted, watch } from 'vue';
import { onHide, onShow, usePage } from '@/platform/pageStack';
import { hideLoading, showLoading } from '@/utils/pageFeedback';
import type { Paging } from './usePaging';

export function useStartOverlay({ isStarting, retry }: Paging) {
  const page = usePage();
  let hiding: ReturnType<typeof setTimeout> | undefined;
  const show = () => {
    clearTimeout(hiding);
    showLoading(page);
  };
  watch(isStarting, now => (now ? show() : (hiding = setTimeout(() => hideLoading(page), 500))), { immediate: true });
  onUnmounted(() => hideLoading(page));

  // A call without a login is never answered: the overlay makes way for the login page, and the way back asks again.
  let wasStarting = false;
  onHide(() => {
    wasStarting = isStarting.value;
    if (wasStarting) hideLoading(page);
  });
  onShow(() => {
    if (!wasStarting || !isStarting.value) return;
    show();
    retry();
  });
}
