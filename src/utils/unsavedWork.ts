/** Work that would be lost: whoever leaves its page, or starts over, is asked first. */
import { onMounted, onUnmounted, ref } from 'vue';
import { goBack, onShow, topPage, usePage, type Page } from '@/platform/pageStack';
import { useCover } from '@/platform/useCover';
import { askUser } from './pageFeedback';
import { contentOf } from './records';

const TOUCHES = ['pointerdown', 'keydown', 'input'];

/** What became of a document that was sent. Whoever keeps one beyond its page keeps this with it. */
export interface Sent {
  /** On its way to the server: whoever leaves is told how that went, and may come back. */
  isSending: boolean;
  /** The server may have saved it, or do so yet, and its answer was lost. */
  isUnknown: boolean;
}

interface UnsavedWork {
  /** Whether the user has done something that is not saved. */
  isChanged(): boolean;
  /** Whether it is more than what a new document starts from: such work stays of its day. */
  isBegun(): boolean;
  /** Nothing would be lost: it was saved, loaded anew or given up. */
  settle(): void;
  /** What is there is not saved, though the user has just begun: all of it, or what it has beyond an `empty` one. */
  hold(empty?: unknown): void;
  /** Goes on at once where nothing would be lost, else when the user gives his work up. */
  orAsk(goOn: () => void): void;
  /** Whether that question is open. */
  isAsked(): boolean;
  sent: Sent;
}

const works = new WeakMap<Page, UnsavedWork>();
/** For pages with ticks. */
export const TICKS = '放弃已勾选的内容吗？';
/** Whoever gives up what was sent without an answer, or sends it again, is told first. */
export const MAYBE_SAVED = '没有收到上次提交的答复，单据可能已经保存。';

let isGivenUp = false;
/** Without a question of the browser: its user has agreed to lose what is unsaved, or has nothing to lose. */
export function reloadApp() {
  isGivenUp = true;
  // Going back stops a reload that is still under way: his work is there again.
  addEventListener('beforeunload', () => setTimeout(() => (isGivenUp = false)), { once: true });
  location.reload();
}

/** The work on a page, if it has any. */
export const workOn = (page: Page) => works.get(page);

/**
 * `work` gives all that the user can change here. What it says at his first touch is what he found; nothing has to tell
 * of changes.
 */
export function useUnsavedWork(
  work: () => unknown,
  question: string | (() => string) = '放弃已填写的内容吗？',
  sent: Sent = { isSending: false, isUnknown: false },
): UnsavedWork {
  const page = usePage();
  let original: string | undefined;
  /** He was asked, and hasn't answered. Another dialog may have kept the question away. */
  let wasAsked = false;
  /** The work lies over its page like a sheet, below all others: the back key meets it before the page. */
  const isCovering = ref(false);
  useCover(isCovering, () => own.orAsk(leave), true);

  function rest() {
    original = undefined;
    isCovering.value = wasAsked = false;
  }
  function stay() {
    wasAsked = false;
    isCovering.value = true;
  }

  const own: UnsavedWork = {
    sent,
    isChanged: () => original !== undefined && contentOf(work()) !== original,
    isBegun: () => own.isChanged() || sent.isSending || sent.isUnknown,
    settle() {
      rest();
      sent.isUnknown = false;
    },
    hold(empty) {
      original = contentOf(empty);
      isCovering.value = true;
    },
    orAsk(goOn) {
      const giveUp = () => {
        own.settle();
        goOn();
      };
      if (!sent.isSending && own.isChanged()) {
        const asked = typeof question === 'string' ? question : question();
        wasAsked = true;
        return askUser(page, (sent.isUnknown ? MAYBE_SAVED : '') + asked, giveUp, stay);
      }
      // What is the same as before may still have been sent.
      if (!sent.isSending) rest();
      goOn();
    },
    isAsked: () => wasAsked && !!page.$refs.tipModal?.isOpen,
  };
  works.set(page, own);
  onShow(() => (isCovering.value ||= own.isChanged()));

  const leave = page.back ?? goBack;
  page.back = () => own.orAsk(leave);

  // The title bar belongs to no form, its buttons below the fields do.
  const isOnForm = (target: Element) => page.$refs.scroller?.contains(target) || !!target.closest('.tl-footer');

  function touched({ type, target }: Event) {
    if (topPage.value !== page || (type === 'pointerdown' && !isOnForm(target as Element))) return;
    original ??= contentOf(work());
    isCovering.value = true;
  }
  /** The browser is about to close the app, or to load it anew. Most ask in words of their own. */
  function unloading(event: BeforeUnloadEvent) {
    // A form that was saved below another page stays locked until that page closes, and would lose nothing.
    const isUnsaved = own.isChanged() || page.isAwaiting || sent.isUnknown;
    if (isUnsaved && !isGivenUp) event.returnValue = '未保存的内容会丢失';
  }
  onMounted(() => {
    TOUCHES.forEach(name => addEventListener(name, touched, true));
    addEventListener('beforeunload', unloading);
  });
  onUnmounted(() => {
    TOUCHES.forEach(name => removeEventListener(name, touched, true));
    removeEventListener('beforeunload', unloading);
  });

  return own;
}
