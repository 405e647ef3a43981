/** Scanned codes wait in a row: each is looked up when the one before it has its answer, and asked for until there is one. */
import { computed, onUnmounted, ref, shallowReactive } from 'vue';
import { vibrateShort } from '@/platform/system';
import type { Reply } from '@/utils/calls';
import { gateway } from '@/utils/gateway';
import { showTips } from '@/utils/pageFeedback';
import { holdSubmit } from '../form/pageFormFooter/holds';

export interface Lookup {
  send: (ok: Reply, fail: Reply) => void;
  /** Counts what came; says what the user should know. */
  found: (reply: any) => string | void;
}

/** Milliseconds between the tries of a code that gets no answer. */
const PAUSE = 3000;

/** `lookUp` is called in the moment of the scan, when it still knows on which shelf; a text says why nothing is asked. */
export function useCodes(lookUp: (code: string) => Lookup | string) {
  const waiting = shallowReactive<{ code: string; lookup: Lookup }[]>([]);
  const hasNoAnswer = ref(false);
  /** Answers to an earlier try, or to codes that were given up, count no more. */
  let attempt = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function tell(code: string, text: string | void) {
    if (!text) return;
    vibrateShort();
    showTips(`${code} ${text}`);
  }

  function ask() {
    clearTimeout(timer);
    const [first] = waiting;
    if (!first) return;
    const current = ++attempt;
    const answered = (text: () => string | void) => {
      if (current !== attempt) return;
      hasNoAnswer.value = false;
      waiting.shift();
      try {
        tell(first.code, text());
      } finally {
        ask();
      }
    };
    const retry = () => {
      if (current !== attempt) return;
      hasNoAnswer.value = true;
      timer = setTimeout(ask, PAUSE);
    };
    first.lookup.send(
      reply => answered(() => first.lookup.found(reply)),
      reply => (reply?.code == null ? retry() : answered(() => reply.msg)),
    );
    // The call was dropped, and the login page opens.
    if (!gateway.getToken()) retry();
  }

  function take(code: string) {
    const lookup = lookUp(code);
    if (typeof lookup === 'string') return tell(code, lookup);
    waiting.push({ code, lookup });
    if (waiting.length === 1) ask();
  }

  function giveUp() {
    attempt++;
    clearTimeout(timer);
    waiting.splice(0);
    hasNoAnswer.value = false;
  }
  onUnmounted(giveUp);

  const reason = () => (waiting.length ? `还有${waiting.length}个条码在查询，请稍候` : '');
  holdSubmit({ reason });

  return { take, giveUp, ask, reason, hasNoAnswer, count: computed(() => waiting.length) };
}

export type Codes = ReturnType<typeof useCodes>;
