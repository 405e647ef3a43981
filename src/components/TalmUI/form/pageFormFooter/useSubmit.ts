/** How every form is saved: checked, sent once, and answered. */
import { onUnmounted } from 'vue';
import { bus } from '@/platform/bus';
import { hideToast } from '@/platform/feedback';
import { goBack, onShow, openPage, replacePage, topPage, usePage } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { gateway, NoAnswer } from '@/utils/gateway';
import { hideLoading, showLoading, showTipModal, showTips } from '@/utils/pageFeedback';
import { showCut } from '../tl_form/parts/cutNumber';
import { holdsOf, useWaiting } from './holds';

export interface SubmitOptions {
  /** The form's checks; they tell the user themselves what is wrong. */
  check?: () => boolean;
  /** A question to confirm before the form is sent, if there is one. */
  question?: () => string | undefined;
  send: (ok: Reply, fail: Reply) => void;
  /** Address of the saved record's view, which takes the form's place; the lists load again. */
  view?: (reply: any) => string;
  /** A form whose records have no view closes; the lists load again, too. */
  isClosing?: boolean;
  /** What follows the save of a form that stays open; the view, if there is one, then lies over it. */
  saved?: (reply: any) => void;
  /** Stands before the server's message when it refuses. */
  refusal?: string;
}

const NO_ANSWER = '没有收到服务器的答复，单据可能已经保存。请先到列表中核对，再决定是否重新提交。';

/** Gives the function behind 提交. */
export function useSubmit({
  check,
  question,
  send,
  view,
  isClosing,
  saved,
  refusal = '保存失败!!!   ',
}: SubmitOptions) {
  const page = usePage();
  const waitFor = useWaiting();
  let isSending = false;
  let isClosed = false;
  /** The server may have saved, and its answer was lost: whoever leaves the form finds the truth in the list. */
  let isUnknown = false;
  const updateUnknown = () => isUnknown && bus.emit('updateList');
  onUnmounted(() => {
    isClosed = true;
    updateUnknown();
  });

  /** What remains to be done when the user is back on the form: another page must not be replaced. */
  let finish: (() => void) | undefined;
  const finishOnTop = () => {
    if (topPage.value !== page) return;
    finish?.();
    finish = undefined;
  };
  onShow(finishOnTop);

  function ok(reply: any) {
    hideLoading(page);
    // Whoever has left the form meanwhile finds the record in the list.
    if (view || isClosing || isClosed) bus.emit('updateList');
    if (isClosed) return;
    finish = () => {
      // A form that goes stays locked until it is gone.
      if (view && !saved) return replacePage(view(reply));
      if (isClosing) return goBack();
      isSending = false;
      saved?.(reply);
      if (view) openPage(view(reply));
    };
    finishOnTop();
  }

  function fail(reply: any) {
    isSending = false;
    hideLoading(page);
    const isLost = reply instanceof NoAnswer;
    if (isLost) hideToast(); // it speaks of a failure
    isUnknown ||= isLost;
    const message = isLost ? NO_ANSWER : `${refusal}${reply?.msg ?? ''}`;
    if (!isClosed) return showTipModal(page, message);
    showTips(message);
    updateUnknown();
  }

  function sendOnce() {
    if (isSending) return;
    // Without a login the call is dropped, and the login page opens.
    isSending = !!gateway.getToken();
    if (isSending) showLoading(page, '正在提交中...');
    try {
      send(ok, fail);
    } catch (error) {
      isSending = false;
      hideLoading(page);
      throw error;
    }
  }

  return function submit() {
    if (isSending || showCut()) return;
    const hold = [...holdsOf(page)].map(({ reason }) => reason()).find(Boolean);
    if (hold) return showTips(hold);
    if (check && !check()) return;
    waitFor(holdsOf(page), () => {
      const asked = question?.();
      if (asked) showTipModal(page, asked, sendOnce, true);
      else sendOnce();
    });
  };
}
