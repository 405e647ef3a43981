/** Open lists take their rows again, in place, when a record has changed. */
import { onUnmounted } from 'vue';
import { bus } from '@/platform/bus';
import { onShow } from '@/platform/pageStack';
import { takeOut } from '@/utils/records';

interface OpenList {
  isOutdated: boolean;
  update(): void;
}

const openLists: OpenList[] = [];

// The list that was opened last is what its user comes back to: it is up to date by then. Others wait until they show.
bus.on('updateList', () => {
  for (const list of openLists) list.isOutdated = true;
  openLists.at(-1)?.update();
});

export function onUpdateList(reload: () => void) {
  const list: OpenList = {
    isOutdated: false,
    update() {
      if (list.isOutdated) reload();
      list.isOutdated = false;
    },
  };
  openLists.push(list);
  onShow(list.update);
  onUnmounted(() => takeOut(openLists, list));
}
