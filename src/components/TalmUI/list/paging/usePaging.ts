/** Takes the pages of a server list one after the other, as far as its reader scrolls. */
import { computed, ref, shallowRef } from 'vue';
import type { Fields } from '@/platform/http';
import type { ByName } from '@/records/fields';
import type { Failure, Reply } from '@/utils/calls';
import { loadProblem } from '@/utils/pageFeedback';

/** A function of a server-call module: fields, success, failure. */
export type ListCall<Of, Totals = unknown, Name extends string = string> = (
  query: ByName<Name, any> & Record<'pageSize' | 'pageNo', number>,
  ok: (reply: ListReply<Of> & Partial<Totals>) => void,
  fail: Reply<Failure>,
) => void;

/** Some calls name the rows `list`, and some say no more than whether this is the last page. */
interface ListReply<Of> {
  data?: Of[];
  list?: Of[];
  count?: number | string;
  lastPage?: boolean | number;
}

export interface PagingOptions {
  pageSize?: number;
  /** Stands before the server's reason when it refuses. */
  refused?: string;
  /** Gets each reply that counts, before its rows show. */
  replied?: (reply: any) => void;
}

/** The query is asked for when the list starts; all its pages belong to that one query. */
export function usePaging<Row, Totals = unknown>(
  getDataFun: ListCall<Row, Totals>,
  getQuery: () => Fields,
  options: PagingOptions = {},
) {
  const { pageSize = 20, refused, replied } = options;
  /** The rows as they arrived, so that a further page draws itself and no other. */
  const pages = shallowRef<Row[][]>([]);
  const count = ref(0);
  /** The last reply, with what it says of all rows of the query. */
  const answer = shallowRef<ListReply<Row> & Partial<Totals>>();
  const state = ref<'loading' | 'failed' | 'more' | 'end'>('loading');
  /** The first page is on its way, alone or with all that were there. */
  const isStarting = ref(true);
  /** Why the last call failed: what the server said, if it said anything. */
  const refusal = ref('');
  /** Why the rows that were there could not be loaded again, as long as they stand here as they were. */
  const staleness = ref('');

  let query: Fields = {};
  let nextPage = 1;
  let latest = 0;
  let again = () => {};

  /** Asks for some pages at once and puts them behind those that stay. */
  function ask(firstPage: number, howMany = 1) {
    again = () => ask(firstPage, howMany);
    /** Where the list stands, should the rows that are there stay. */
    const before = state.value === 'end' ? 'end' : 'more';
    state.value = 'loading';
    isStarting.value = firstPage === 1;
    const asked = ++latest;
    const size = pageSize * howMany;
    const ok = (reply: ListReply<Row> & Partial<Totals>) => {
      if (asked !== latest) return;
      const rows: Row[] = reply.data ?? reply.list ?? [];
      const arrived = Array.from({ length: Math.ceil(rows.length / pageSize) }, (_, i) =>
        rows.slice(i * pageSize, (i + 1) * pageSize),
      );
      replied?.(reply);
      answer.value = reply;
      if (firstPage === 1) staleness.value = '';
      nextPage = firstPage + howMany;
      count.value = Number(reply.count) || 0;
      // Some servers say neither how many there are nor which page is the last.
      const isLast =
        reply.count == null ? (reply.lastPage ?? rows.length < size) : (nextPage - 1) * pageSize >= count.value;
      pages.value = [...(firstPage > 1 ? pages.value : []), ...arrived];
      isStarting.value = false;
      state.value = isLast || !rows.length ? 'end' : 'more';
    };
    const fail = (reply?: Failure) => {
      if (asked !== latest) return;
      const failure = loadProblem(reply, refused);
      const isReload = firstPage === 1 && pages.value.length > 0;
      (isReload ? staleness : refusal).value = failure;
      if (!pages.value.length) count.value = 0;
      isStarting.value = false;
      state.value = isReload ? before : 'failed';
    };
    getDataFun({ pageSize: size, pageNo: firstPage, ...query }, ok, fail);
  }

  /** Starts over: a reply to an earlier query that is still on its way will be dropped. */
  function start() {
    query = getQuery();
    pages.value = [];
    answer.value = undefined;
    staleness.value = '';
    ask(1);
  }

  /** Takes the next page, or the one that failed; nothing while one is on its way. */
  function next() {
    if (state.value === 'more') ask(nextPage);
    else if (state.value === 'failed') again();
  }

  return {
    pages,
    rows: computed(() => pages.value.flat()),
    count,
    answer,
    state,
    isStarting,
    refusal,
    staleness,
    start,
    next,
    /** Asks once more for what was asked last. */
    retry: () => again(),
    /** Takes every page that is there once more, in one call; the rows stay until the new ones arrive. */
    reload: () => ask(1, Math.max(1, nextPage - 1)),
  };
}

export type Paging = ReturnType<typeof usePaging>;
