/** A sheet whose code is fetched when it is first opened. */
import { markRaw, ref, shallowRef, type Component } from 'vue';
import { fetched } from '@/platform/feedback';

export function useSheet(load: () => Promise<{ default: Component }>) {
  const sheet = shallowRef<Component>();
  const isOpen = ref(false);

  async function open() {
    sheet.value ??= markRaw((await fetched(load())).default);
    isOpen.value = true;
  }

  return { sheet, isOpen, open };
}
