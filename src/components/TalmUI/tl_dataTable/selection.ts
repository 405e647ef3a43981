/** The ticked rows of a list, known by their ids: a row that a reload has removed is no longer ticked. */
import { computed, reactive, ref, type Ref } from 'vue';
import type { Row } from './declaration';

export function useSelection(rows: Ref<Row[]>) {
  const isBatch = ref(false);
  const ticked = reactive(new Set<string>());

  /** In the order in which they were ticked. */
  const batchSelectList = computed(() => {
    const loaded = new Map(rows.value.map(row => [row.id, row]));
    return [...ticked].flatMap(id => loaded.get(id) ?? []);
  });
  const isAll = computed(() => rows.value.length > 0 && rows.value.every(row => ticked.has(row.id)));

  return {
    isBatch,
    isTicked: (row: Row) => ticked.has(row.id),
    batchSelectList,
    isAll,
    toggle: (row: Row) => void (ticked.delete(row.id) || ticked.add(row.id)),
    toggleAll() {
      const wasAll = isAll.value;
      ticked.clear();
      if (!wasAll) rows.value.forEach(row => ticked.add(row.id));
    },
    clear: () => ticked.clear(),
    /** Forgets the ticks of rows that are gone, so that they don't come back with a later page. */
    prune() {
      if (!ticked.size) return;
      const loaded = new Set(rows.value.map(row => row.id));
      ticked.forEach(id => loaded.has(id) || ticked.delete(id));
    },
    start(row: Row) {
      isBatch.value = true;
      ticked.add(row.id);
    },
    end() {
      isBatch.value = false;
      ticked.clear();
    },
  };
}

export type Selection = ReturnType<typeof useSelection>;
