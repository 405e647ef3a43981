/** Scanned codes wait in a row: they are asked for until there is an answer, and counted in the order of the scans. */
import { computed, onUnmounted, shallowReactive, watch } from 'vue';
import { findShelf } from '@/api/warehouses';
import { usePage } from '@/platform/pageStack';
import type { Shelf } from '@/records/stock';
import type { Reply } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { workOn } from '@/utils/unsavedWork';
import { holdSubmit } from '../form/pageFormFooter/holds';
import { recordOn } from '../form/pageFormFooter/useFormRecord';
import { refuseCode, settleCode } from './refusedCodes/refusedCodes';
import { NO_GOODS } from './scanLines';
import { afterCode } from './scannerKeys';

export interface Lookup {
  /** It only reads, and is sent again where no answer comes. The signal ends a call that has taken too long. */
  send: (ok: Reply<any>, fail: Reply, signal: AbortSignal) => void;
  /** Counts what came; a text says why it doesn't count, and false that its user is still asked for its lot. */
  count: (reply: any) => string | false | void;
}

interface Waiting {
  code: string;
  lookup: Lookup;
  /** How often it got no answer. From the first time on, those behind it go past. */
  losses: number;
  /** Milliseconds that the server is given for the next answer. */
  patience: number;
  /** Under way. */
  call?: AbortController;
  isResting?: boolean;
  /** Counts the code; it is there when the server has answered. */
  count?: () => string | false | void;
}

/** Milliseconds until a code without an answer is asked for again. A slow server is given twice as long each time. */
const PATIENCE = 3000;
const MOST_PATIENCE = 48_000;
/** Milliseconds until the next try where the network says at once that it is gone. */
const PAUSE = 3000;
/** On a slow network, who scans faster than it answers would wait for each code in turn. */
const AT_ONCE = 4;

/** Why a code doesn't count that was scanned for the shelf before. */
export const OTHER_SHELF = '仓位已更换，没有计入';

/** The shelf that a page asks for: while it has none, a scanned code may be the label of one. */
export interface WantedShelf {
  isMissing: () => boolean;
  choose: (shelf: Shelf) => void;
}

/** `lookUp` is called in the moment of the scan, when it still knows on which shelf; a text says why nothing is asked. */
export function useCodes(lookUp: (code: string) => Lookup | string, wanted?: WantedShelf) {
  const page = usePage();
  const waiting = shallowReactive<Waiting[]>([]);

  function countAnswered() {
    const next = waiting.findIndex(({ count, losses }) => count || !losses);
    if (!waiting[next]?.count) return ask();
    const [{ code, count }] = waiting.splice(next, 1) as [Required<Waiting>];
    try {
      const reason = count();
      if (reason === NO_GOODS) seekShelf(code, reason);
      else if (reason) refuseCode(code, reason);
    } finally {
      countAnswered();
    }
  }

  function send(each: Waiting) {
    const { lookup, losses, patience } = each;
    const call = new AbortController();
    each.call = call;
    /** It was answered or given up, or the next try is under way. */
    const isOver = () => each.call !== call || !waiting.includes(each);

    function answered(count: Waiting['count']) {
      if (isOver()) return;
      Object.assign(each, { call: undefined, count });
      afterCode(countAnswered);
    }
    function lose(pause: number) {
      if (isOver()) return;
      Object.assign(each, { call: undefined, isResting: true, losses: losses + 1 });
      call.abort();
      setTimeout(() => {
        each.isResting = false;
        ask();
      }, pause);
      countAnswered();
    }

    setTimeout(() => {
      if (!isOver()) each.patience = Math.min(patience * 2, MOST_PATIENCE);
      lose(0);
    }, patience);
    lookup.send(
      reply => answered(() => lookup.count(reply)),
      reply =>
        reply instanceof NoAnswer ? lose(PAUSE) : answered(() => seekShelf(each.code, reply?.msg || '查询失败')),
      call.signal,
    );
  }

  function ask() {
    if (waiting.filter(({ call }) => call).length >= AT_ONCE) return;
    const idle = waiting.filter(({ call, isResting, count }) => !call && !isResting && !count);
    // Those that were never asked for come first.
    const next = idle.find(({ losses }) => !losses) ?? idle[0];
    if (!next) return;
    send(next);
    ask();
  }

  function add(code: string, lookup: Lookup) {
    waiting.push(shallowReactive({ code, lookup, losses: 0, patience: PATIENCE }));
    ask();
  }

  /** What is no goods may be the label of a shelf; `reason` is why it doesn't count if it isn't. */
  function seekShelf(code: string, reason: string) {
    if (!wanted) return refuseCode(code, reason);
    const wasMissing = wanted.isMissing();
    add(code, {
      send: (...answered) => findShelf(code, ...answered),
      count(shelf?: Shelf) {
        const isMissing = wanted.isMissing();
        if (shelf && isMissing) {
          settleCode(code);
          wanted.choose(shelf);
        }
        // Its user takes the next boxes for counted there.
        else if (shelf) refuseCode(code, '这是仓位标签，仓位没有更换');
        else if (isMissing || !wasMissing) refuseCode(code, reason);
        // The label came just before.
        else take(code);
      },
    });
  }

  function take(code: string) {
    if (workOn(page)?.sent.isSending) return refuseCode(code, '单据正在提交，没有计入');
    const lookup = lookUp(code);
    if (typeof lookup !== 'string')
      return add(code, { ...lookup, count: reply => lookup.count(reply) ?? settleCode(code) });
    const state = recordOn(page)?.state;
    if (!state || state.value === 'loaded') return seekShelf(code, lookup);
    if (state.value === 'failed') return refuseCode(code, '单据没有加载，没有计入');
    /** Whoever leaves would lose the box. What has loaded counts as untouched, so this is said again then. */
    const hold = () => workOn(page)?.hold();
    hold();
    // A stored document that is still loading brings what is missing, such as its shelf.
    watch(
      state,
      () => {
        hold();
        take(code);
      },
      // The page has drawn it by then.
      { once: true, flush: 'post' },
    );
  }

  function end(): string[] {
    const ended = waiting.splice(0);
    ended.forEach(({ call }) => call?.abort());
    return ended.map(({ code }) => code);
  }
  onUnmounted(end);
  /** What waits is not counted, and its user hears why. */
  const giveUp = (reason: string) => end().forEach(code => refuseCode(code, reason));

  const reason = () => (waiting.length ? `还有${waiting.length}个条码在查询，请稍候` : '');
  holdSubmit({ reason, isWork: true });

  return {
    take,
    giveUp,
    reason,
    count: computed(() => waiting.length),
    hasNoAnswer: computed(() => waiting.some(({ losses }) => losses)),
  };
}

export type Codes = ReturnType<typeof useCodes>;
