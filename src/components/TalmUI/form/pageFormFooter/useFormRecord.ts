/** The record that a form edits. Until it has loaded, the form cannot be submitted. */
import { useRecord } from '@/components/TalmUI/view/documentView/useRecord';
import { holdSubmit } from './holds';

/** Loads when the page shows; gives the function that loads once more. */
export function useFormRecord(...given: Parameters<typeof useRecord>) {
  const { state, refusal, start } = useRecord(...given);
  holdSubmit({
    reason: () => (state.value === 'loaded' ? '' : state.value === 'failed' ? refusal.value : '正在加载...'),
    get again() {
      return state.value === 'failed' ? start : undefined;
    },
  });
  return start;
}
