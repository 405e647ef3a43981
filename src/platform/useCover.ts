import { watch, type Ref } from 'vue';
import { coverPage } from './covers';
import { topPage, usePage } from './pageStack';

/** While something is open over its page, the back key closes it and not the page; `pressed` then runs. */
export function useCover(isOpen: Ref<boolean>, pressed?: () => void, isLowest?: boolean) {
  const page = usePage();
  let uncover: (() => void) | undefined;
  watch(
    // What opens on a page below covers nothing until that page is on top again.
    () => isOpen.value && topPage.value === page,
    covers => {
      if (covers) {
        // A page that opens on top leaves it as it is: what was open is still there when that page closes.
        uncover = coverPage(reason => {
          uncover = undefined;
          if (reason !== 'opening') isOpen.value = false;
          if (reason === 'back') pressed?.();
        }, isLowest);
      } else {
        uncover?.();
        uncover = undefined;
      }
    },
    { immediate: true },
  );
}
