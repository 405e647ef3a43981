/** The record that a form edits. Until it has loaded, the form cannot be submitted. */
import { onUnmounted, ref } from 'vue';
import { onShow, usePage } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { gateway } from '@/utils/gateway';
import { hideLoading, showLoading } from '@/utils/pageFeedback';
import { holdSubmit } from './holds';

/** Loads when the page shows; gives the function that loads once more. */
export function useFormRecord(load: (ok: Reply, fail: Reply) => void, loaded: (reply: any) => void) {
  const page = usePage();
  const state = ref<'waiting' | 'loading' | 'loaded' | 'failed'>('waiting');
  const refusal = ref('');
  let isClosed = false;
  onUnmounted(() => (isClosed = true));

  function ended(reply: any, isLoaded: boolean) {
    if (isClosed) return;
    hideLoading(page);
    state.value = 'failed';
    refusal.value = `加载失败：${(!isLoaded && reply?.msg) || '请检查网络'}`;
    if (!isLoaded) return;
    loaded(reply);
    state.value = 'loaded';
  }

  function start() {
    // Without a login the call is dropped, and the login page opens: the way back from there loads.
    state.value = gateway.getToken() ? 'loading' : 'waiting';
    if (state.value === 'loading') showLoading(page);
    load(
      reply => ended(reply, true),
      reply => ended(reply, false),
    );
  }

  onShow(() => state.value === 'waiting' && start());
  holdSubmit({
    reason: () => (state.value === 'loaded' ? '' : state.value === 'failed' ? refusal.value : '正在加载...'),
    get again() {
      return state.value === 'failed' ? start : undefined;
    },
  });
  return start;
}
