/** Messages on a page: short notices, its dialog and its loading overlay. */
import { nextTick } from 'vue';
import { hideToast, toast } from '@/platform/feedback';

/** A page, or a component that holds the dialog and the overlay under these references. */
export interface FeedbackHost {
  $refs: Record<string, any>;
}

export function showTips(text: string) {
  toast(text, 2000);
  setTimeout(hideToast, 2000);
}

// Deferred, so that a page can call them in the step in which its components are created.
export const showLoading = (page: FeedbackHost, text?: string) => void nextTick(() => page.$refs.loading?.show(text));

export const hideLoading = (page: FeedbackHost) => void nextTick(() => page.$refs.loading?.hide());

export const showTipModal = (page: FeedbackHost, message: string, confirmed?: () => void, isDouble?: boolean) =>
  void nextTick(() => page.$refs.tipModal?.show(message, confirmed, isDouble));

/**
 * Shows what the server answered to an operation; then the page takes its records again. Without an answer it does so
 * at once, as the server may have done it; the lost connection has said so already. Tells whether there was an answer.
 */
export function showAnswer(page: FeedbackHost, reply: any, reload: () => void) {
  hideLoading(page);
  if (reply?.code == null) {
    reload();
    return false;
  }
  const text = String(reply.msg || (reply.code == 1 ? '操作成功' : '操作失败'));
  void nextTick(() => page.$refs.tipModal?.show(text, undefined, false, reload));
  return true;
}
