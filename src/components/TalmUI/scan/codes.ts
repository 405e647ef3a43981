/** Scanned codes wait in a row: they are asked for until there is an answer, and counted in the order of the scans. */
import { computed, onUnmounted, ref, shallowReactive } from 'vue';
import { vibrateShort } from '@/platform/system';
import type { Reply } from '@/utils/calls';
import { gateway, NoAnswer } from '@/utils/gateway';
import { showTips } from '@/utils/pageFeedback';
import { holdSubmit } from '../form/pageFormFooter/holds';

export interface Lookup {
  send: (ok: Reply, fail: Reply) => void;
  /** Counts what came; says what the user should know. */
  found: (reply: any) => string | void;
}

interface Waiting {
  code: string;
  lookup: Lookup;
  isAsked?: boolean;
  hasFailed?: boolean;
  /** Counts the code; it is there when the server has answered. */
  count?: () => string | void;
}

/** Milliseconds between the tries of a code that gets no answer. */
const PAUSE = 3000;
/** Milliseconds for which a notice stands. */
const NOTICE = 2000;
/** On a slow network, who scans faster than it answers would wait for each code in turn. */
const AT_ONCE = 4;

/** `lookUp` is called in the moment of the scan, when it still knows on which shelf; a text says why nothing is asked. */
export function useCodes(lookUp: (code: string) => Lookup | string) {
  const waiting = shallowReactive<Waiting[]>([]);
  const hasNoAnswer = ref(false);
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** What the last notice says; the next one leaves it there, or a code that doesn't count would go unseen. */
  let told: string[] = [];
  let silence: ReturnType<typeof setTimeout> | undefined;

  function tell(code: string, text: string | void) {
    if (!text) return;
    vibrateShort();
    told = [...told.slice(-4), `${code} ${text}`];
    showTips(told.join('\n'));
    clearTimeout(silence);
    silence = setTimeout(() => (told = []), NOTICE);
  }

  function countAnswered() {
    // Where the server fails on one code alone, those behind it go past.
    const next = waiting.findIndex(({ count, hasFailed }) => count || !hasFailed);
    if (!waiting[next]?.count) return ask();
    const [{ code, count }] = waiting.splice(next, 1) as [Required<Waiting>];
    try {
      tell(code, count());
    } finally {
      countAnswered();
    }
  }

  function send(each: Waiting) {
    const { lookup } = each;
    each.isAsked = true;
    const answered = (count: Waiting['count']) => {
      // It was given up.
      if (!waiting.includes(each)) return;
      hasNoAnswer.value = false;
      each.count = count;
      countAnswered();
    };
    const retry = () => {
      if (!waiting.includes(each)) return;
      Object.assign(each, { isAsked: false, hasFailed: true });
      hasNoAnswer.value = true;
      clearTimeout(timer);
      timer = setTimeout(() => ask(true), PAUSE);
      countAnswered();
    };
    lookup.send(
      reply => answered(() => lookup.found(reply)),
      reply => (reply instanceof NoAnswer ? retry() : answered(() => reply?.msg)),
    );
    // The call was dropped, and the login page opens.
    if (!gateway.getToken()) retry();
  }

  function ask(isRetry = false) {
    const next = waiting.filter(({ count }) => !count).slice(0, AT_ONCE);
    for (const each of next) if (!each.isAsked && (isRetry || !each.hasFailed)) send(each);
  }

  function take(code: string) {
    const lookup = lookUp(code);
    if (typeof lookup === 'string') return tell(code, lookup);
    waiting.push({ code, lookup });
    ask();
  }

  function giveUp() {
    clearTimeout(timer);
    waiting.splice(0);
    hasNoAnswer.value = false;
  }
  onUnmounted(giveUp);

  const reason = () => (waiting.length ? `还有${waiting.length}个条码在查询，请稍候` : '');
  holdSubmit({ reason });

  return { take, giveUp, reason, hasNoAnswer, count: computed(() => waiting.length) };
}

export type Codes = ReturnType<typeof useCodes>;
