import { watch, type Ref } from 'vue';
import { coverPage, topPage, uncoverPage, usePage } from './pageStack';

/** While something is open over its page, the back key closes it and not the page. */
export function useCover(isOpen: Ref<boolean>) {
  const page = usePage();
  let isCovering = false;
  watch(
    // What opens on a page below covers nothing until that page is on top again.
    () => isOpen.value && topPage.value === page,
    covers => {
      if (covers) {
        isCovering = true;
        // A page that opens on top leaves it open: it is still there when that page closes.
        coverPage(isOpening => {
          isCovering = false;
          isOpen.value = isOpening;
        });
      } else if (isCovering) uncoverPage();
    },
    { immediate: true },
  );
}
