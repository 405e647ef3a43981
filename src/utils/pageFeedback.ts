/** Messages on a page: short notices, its dialog and its loading overlay. */
import { nextTick } from 'vue';
import { hideToast, toast } from '@/platform/feedback';
import { whenStill } from '@/platform/historyMoves';
import { endAwaiting, type Page } from '@/platform/pageStack';
import type { AnyRecord } from '@/records/fields';
import type { Said } from './calls';
import { NoAnswer } from './gateway';

/** A page, or a component that holds the dialog and the overlay under these references. */
export interface FeedbackHost {
  $refs: AnyRecord;
}

export const showTips = (text = '操作失败') => toast(text, 2000);

// Deferred, so that a page can call them in the step in which its components are created.
export const showLoading = (page: FeedbackHost, text?: string) => void nextTick(() => page.$refs.loading?.show(text));

export const hideLoading = (page: FeedbackHost) => void nextTick(() => page.$refs.loading?.hide());

/** `closed` runs however the dialog is closed. */
export const showTipModal = (
  page: FeedbackHost,
  message: string,
  confirmed?: () => void,
  isDouble?: boolean,
  closed?: () => void,
) => void nextTick(() => page.$refs.tipModal?.show(message, confirmed, isDouble, closed));

/** A question: 取消, the back key and whatever else closes it are a no. */
export function askUser(page: FeedbackHost, question: string, yes: () => void, no: () => void = () => undefined) {
  let isAgreed = false;
  const answered = () => (isAgreed ? yes : no)();
  showTipModal(page, question, () => (isAgreed = true), true, answered);
}

interface Choice {
  text: string;
  run?: () => void;
}

/** A message with two ways on, which say where they lead. The back key takes none. */
export function offerChoice(page: FeedbackHost, message: string, first: Choice, second: Choice) {
  let chosen: Choice | undefined;
  const words = { confirm: first.text, cancel: second.text, cancelled: () => (chosen = second) };
  void nextTick(() =>
    page.$refs.tipModal?.show(
      message,
      () => (chosen = first),
      true,
      () => chosen?.run?.(),
      words,
    ),
  );
}

/** Why something could not be loaded. A server that gives no reason may not have been reached. */
export const loadProblem = (reply?: Said, refused = '加载失败：') =>
  reply?.msg ? refused + reply.msg : '加载失败，请检查网络';

const NO_ANSWER = '没有收到服务器的答复，操作可能已经完成。请核对现在的状态。';

/** Before a call that changes records, and ends in `showAnswer`. */
export function awaitAnswer(page: Page) {
  page.isAwaiting = true;
  showLoading(page);
}

/**
 * Shows what the server answered to an operation, or what is `said` in its place; then the page takes its records again,
 * the more so when the answer was lost. Who has left the page is told, too. Tells whether there was an answer.
 */
export function showAnswer(page: Page, reply: Said | undefined, reload: () => void, said = reply?.msg) {
  hideLoading(page);
  const isAnswered = !(reply instanceof NoAnswer);
  hideToast(); // the dialog says more
  const isDone = reply?.code === 1;
  const text = isAnswered ? String(said || (isDone ? '操作成功' : '操作失败')) : NO_ANSWER;
  whenStill(() => {
    if (endAwaiting(page, isDone ? '' : text)) showTips(text);
    else showTipModal(page, text, undefined, false, reload);
  });
  return isAnswered;
}
