/** How every form is saved: checked, sent once, and answered. */
import { onUnmounted, watch } from 'vue';
import { bus } from '@/platform/bus';
import { pageUrl } from '@/platform/address';
import { hideToast } from '@/platform/feedback';
import { whenStill } from '@/platform/historyMoves';
import { endAwaiting, goBack, onHide, onShow, openPage, replacePage, topPage, usePage } from '@/platform/pageStack';
import type { PageUrl } from '@/platform/pageTable';
import type { Failure, Reply, Said } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { askUser, hideLoading, offerChoice, showLoading, showTipModal, showTips } from '@/utils/pageFeedback';
import { MAYBE_SAVED, useUnsavedWork, type Sent } from '@/utils/unsavedWork';
import { showCut } from '../tl_form/cutNumber';
import { holdsOf, useWaiting } from './holds';
import { recordOn } from './useFormRecord';

/** New records come back with their id. */
export type Saved = Said & { id?: string };

export interface SubmitOptions {
  /** All that the user can change in the form: with a change in it, the form asks before it goes. */
  work?: () => unknown;
  /** Where the document itself keeps what became of it; else it is forgotten with the form. */
  sent?: Sent;
  /** The form's checks; they tell the user themselves what is wrong. They run once more after each question. */
  check?: () => boolean;
  /** A question to confirm before the form is sent, if there is one. */
  question?: () => string | undefined;
  /**
   * Reads once more what the record was written from. Where others have changed that meanwhile, the user confirms a
   * question before the record is sent.
   */
  reread?: (same: () => void, changed: (question: string) => void, fail: Reply<Failure>) => void;
  send: (ok: Reply<Saved>, fail: Reply) => void;
  /** Address of the saved record's view, which takes the form's place. */
  view?: (reply: Saved) => PageUrl;
  /** A form whose records have no view closes. */
  isClosing?: boolean;
  /** What follows the save of a form that stays open; the view, if there is one, then lies over it. */
  saved?: (reply: Saved) => void;
  /** Address of the list that says what became of a save without an answer. */
  list?: PageUrl;
  /** Stands before the server's message when it refuses. */
  refusal?: string;
  /** Sent once more, it makes nothing new: nobody has to be asked. */
  isRepeatable?: () => boolean;
  /** What a sheet is open with, which enters one record after the other. */
  entered?: () => unknown;
}

const NO_ANSWER = '没有收到服务器的答复，单据可能已经保存。请先到列表中核对，再决定是否重新提交。';
/** A new record is made once more by it. */
const AGAIN = `${MAYBE_SAVED}确定再提交一次吗？`;
const CHANGED = '在您打开之后，别人修改并保存了这份资料。';
const CHOICE = '保存您的，会替换现在的内容；看新的，会放弃您的修改。';
/** The same after a save without an answer. */
const CHANGED_BY_US = '服务器上的资料已经变化，上次提交可能已经保存。';

/** Gives the function behind 提交. */
export function useSubmit({
  work,
  sent: kept,
  check,
  question,
  reread,
  send,
  view,
  isClosing,
  saved,
  list,
  refusal = '保存失败!!!   ',
  isRepeatable,
  entered,
}: SubmitOptions) {
  const page = usePage();
  const waitFor = useWaiting();
  const awaited = () => [...holdsOf(page)].flatMap(({ isWork, reason }) => (isWork && reason()) || []);
  // Where nothing is awaited, it is what the form holds alone, as `hold` compares it.
  const unsaved = work && useUnsavedWork(() => (awaited().length ? [work(), awaited()] : work()), undefined, kept);
  const sent = unsaved?.sent ?? { isSending: false, isUnknown: false };
  if (entered) watch(entered, () => (sent.isUnknown = false));
  // Whoever leaves the form finds the truth in the list.
  let wasLost = false;
  onUnmounted(() => wasLost && bus.emit('updateList'));

  function lock(isLocked: boolean) {
    sent.isSending = page.isAwaiting = isLocked;
  }

  /** What remains to be done when the user is back on the form: another page must not be replaced. */
  let finish: (() => void) | undefined;
  const finishOnTop = () => {
    if (topPage.value !== page) return;
    finish?.();
    finish = undefined;
  };
  onShow(finishOnTop);
  // What is missing or wrong in the form is out of place over the page that comes next.
  onHide(hideToast);

  // An answer may come in the moment in which the user leaves: `ok` and `unlock` wait until he has left.
  const ok = (reply: Saved) =>
    whenStill(() => {
      hideLoading(page);
      unsaved?.settle();
      sent.isUnknown = false;
      if (endAwaiting(page)) return showTips('已保存');
      finish = () => {
        // A form that goes stays locked until it is gone.
        if (view && !saved) return replacePage(view(reply));
        if (isClosing) return goBack();
        lock(false);
        saved?.(reply);
        if (view) openPage(view(reply));
      };
      finishOnTop();
    });

  /** The form is open again for what its user has to read there, or to decide; `ask` shows it. He may have left. */
  const unlock = (message: string, ask: () => void) =>
    whenStill(() => {
      lock(false);
      hideLoading(page);
      hideToast(); // the dialog says more
      if (endAwaiting(page, message)) showTips(message);
      ask();
    });

  function fail(reply: Failure) {
    const isLost = reply instanceof NoAnswer;
    if (isLost) sent.isUnknown = wasLost = true;
    const message = isLost ? NO_ANSWER : `${refusal}${reply?.msg ?? ''}`;
    unlock(message, () => {
      if (!isLost || !list) return showTipModal(page, message);
      const openList = { text: '打开列表', run: () => openPage(pageUrl(list, { anyDay: 1 })) };
      offerChoice(page, message, openList, { text: '留在这里' });
    });
  }

  /** Locks the form and makes a call for it. */
  function call(run: () => void) {
    lock(true);
    showLoading(page, '正在提交中...');
    try {
      run();
    } catch (error) {
      lock(false);
      hideLoading(page);
      throw error;
    }
  }
  const sendIt = () => call(() => send(ok, fail));

  /** Questions that its user has said yes to since he tapped 提交. */
  const agreed = new Set<string>();

  /** Goes on when the form is complete, and its user agrees where it asks something. */
  function whenReady(goOn: () => void) {
    const hold = [...holdsOf(page)].map(({ reason }) => reason()).find(Boolean);
    if (hold) return showTips(hold);
    if (check && !check()) return;
    hideToast(); // what was missing is there
    waitFor(holdsOf(page), () => {
      // He has thought better of it, and may yet stay.
      if (unsaved?.isAsked()) return;
      const asked = question?.();
      if (asked && !agreed.has(asked)) ask(asked, goOn);
      else goOn();
    });
  }

  /** Boxes count under a question, too: what stands on the form after it may lack something, or raise another one. */
  function ask(asked: string, goOn: () => void) {
    askUser(page, asked, () => {
      agreed.add(asked);
      whenReady(goOn);
    });
  }

  const unread = (reply: Failure) =>
    reply instanceof NoAnswer ? fail({ msg: '没有收到服务器的答复，还没有提交，请再试一次。' }) : fail(reply);

  function save() {
    if (!reread) return sendIt();
    const changed = (asked: string) => unlock(asked, () => ask(asked, sendIt));
    call(() => reread(sendIt, changed, unread));
  }

  /** Others have saved the record since it was opened: what stands here would replace theirs. */
  function choose(show: () => void, see: () => void) {
    const message = (sent.isUnknown ? CHANGED_BY_US : CHANGED) + CHOICE;
    const keep = () => {
      see();
      whenReady(save);
    };
    unlock(message, () => offerChoice(page, message, { text: '看新的', run: show }, { text: '保存我的', run: keep }));
  }

  function sendOnce() {
    if (sent.isSending) return;
    // A sheet on a form's page saves a record of its own.
    const stored = work && recordOn(page);
    if (stored) call(() => stored.read(save, choose, unread));
    else if (sent.isUnknown && !isRepeatable?.()) ask(AGAIN, save);
    else save();
  }

  return function submit() {
    if (sent.isSending || showCut()) return;
    agreed.clear();
    whenReady(sendOnce);
  };
}
