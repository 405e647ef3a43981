/** The record of a page: loaded when the page shows, and once more when that failed. */
import { onUnmounted, ref } from 'vue';
import type { One } from '@/api/endpoint';
import type { StatusTag } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { bus } from '@/platform/bus';
import { onShow, usePage } from '@/platform/pageStack';
import type { Reply } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { hideLoading, loadProblem, showLoading } from '@/utils/pageFeedback';

export const dataOf = (reply: any) => reply.data;

/** The record that was asked for by this id. One that has a name needn't repeat it. */
export const recordAs =
  <Of extends object, Answer = Partial<One<Of>>>(id: string, recordOf: (reply: Answer) => Of | undefined = dataOf) =>
  (reply: Answer) => {
    const record = recordOf(reply);
    return record && 'name' in record && record.name ? { ...record, id } : record;
  };

/** An answer that lacks the record is a failure too. */
export const refuseMissing =
  <Answer>(ok: Reply<Answer>, fail: Reply, recordOf: (reply: Answer) => { id?: unknown } | undefined = dataOf) =>
  (reply: Answer) =>
    recordOf(reply)?.id ? ok(reply) : fail({ msg: '没有找到这条记录' });

/** A record to edit: one that is audited, or was given up, says so before anything is typed. */
export const refuseClosed = <Answer, Of extends { id?: unknown }>(
  ok: Reply<Answer>,
  fail: Reply,
  state: StatusTag<Of>,
  recordOf: (reply: Answer) => Of | undefined = dataOf,
) =>
  refuseMissing<Answer>(
    reply => {
      const { text, step } = state(recordOf(reply)!);
      if (step) fail({ msg: `${text}，不能修改` });
      else ok(reply);
    },
    fail,
    recordOf,
  );

/** Whoever refuses a record knows more of it than its list shows: others have audited or deleted it. */
export const noteRefusal = (reply: unknown) => void (reply instanceof NoAnswer || bus.emit('updateList'));

export function useRecord<Answer>(
  load: (ok: Reply<Answer>, fail: Reply) => void,
  loaded: (reply: Answer) => void,
  /** Nothing has to be loaded at first. */
  isThere = false,
) {
  const page = usePage();
  const state = ref<'waiting' | 'loading' | 'loaded' | 'failed'>(isThere ? 'loaded' : 'waiting');
  const refusal = ref('');
  let isClosed = false;
  onUnmounted(() => (isClosed = true));

  function ended(reply: any, isLoaded: boolean) {
    if (isClosed) return;
    hideLoading(page);
    // Until the page has taken the record: one that it can't read has failed, too.
    state.value = 'failed';
    refusal.value = isLoaded ? '加载失败' : loadProblem(reply);
    if (!isLoaded) return noteRefusal(reply);
    loaded(reply);
    state.value = 'loaded';
  }

  function start() {
    state.value = 'loading';
    showLoading(page);
    load(
      reply => ended(reply, true),
      reply => ended(reply, false),
    );
  }

  onShow(() => state.value === 'waiting' && start());
  return { state, refusal, start };
}
