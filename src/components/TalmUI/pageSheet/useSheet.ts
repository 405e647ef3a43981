/** A sheet whose code is fetched when it is first opened. */
import { markRaw, ref, shallowRef, type Component } from 'vue';
import { toast } from '@/platform/feedback';

export function useSheet(load: () => Promise<{ default: Component }>) {
  const sheet = shallowRef<Component>();
  const isOpen = ref(false);

  async function open() {
    try {
      sheet.value ??= markRaw((await load()).default);
      isOpen.value = true;
    } catch {
      toast('加载失败，请检查网络');
    }
  }

  return { sheet, isOpen, open };
}
