/** Operations on several ticked records: the check of their state, the question, and the hand-over to the list. */
import type { AnyRecord } from '@/records/fields';
import type { Reply } from './calls';
import { showTipModal, type FeedbackHost } from './pageFeedback';

export type BatchCall = (fields: { ids: string[] }, ok: Reply, fail: Reply) => void;

interface BatchAction {
  text: string;
  apiFunction: BatchCall;
  /** Gives the ids to send, or nothing when a row stands in the way. */
  checkFunction: (rows: AnyRecord[], list: BatchList) => string[] | '';
  confirmText?: string;
}

/** The list as its operations see it. */
export interface BatchList extends FeedbackHost {
  /** What messages call its documents. */
  billName?: string;
  batchSelectList: AnyRecord[];
  /** Takes the rows again. */
  reload?(): void;
  /** Nothing is ticked any more: for operations that go on with a page of their own. */
  endSelection?(): void;
  /** Makes the call with these ids, shows the answer and takes the list again. */
  operateDataList(apiFunction: BatchCall, ids: string[]): void;
}

/** A condition such as "auditStatus=0"; without a field or a value it always holds. */
function holds(row: AnyRecord, condition: string) {
  const [field, value] = condition.split('=');
  return !field || !value || row[field] === value;
}

/**
 * The ids of the rows when all of them are in the required state; else says why not and gives the empty text. Each
 * condition has its reason, or all share the first. Somebody else may have been faster: the list is taken again.
 */
export function getIdsWithCheck(
  rows: AnyRecord[],
  billName = '单据',
  action = '操作',
  conditions: string[] = [],
  reasons: string[] = [],
  host?: FeedbackHost & Pick<BatchList, 'reload'>,
): string[] | '' {
  const failed = rows.map(row => conditions.findIndex(condition => !holds(row, condition))).find(at => at >= 0);
  if (failed === undefined) return rows.map(({ id }) => id);
  const which = rows.length > 1 ? '有' : '该';
  const refusal = `所选${which}${billName}${reasons[failed] ?? reasons[0] ?? ''}，不能${action}！`;
  if (host) showTipModal(host, refusal, undefined, false, () => host.reload?.());
  return '';
}

export function handleBatchOperation(list: BatchList, action: BatchAction) {
  const rows = list.batchSelectList;
  const ids = action.checkFunction(rows, list);
  if (!ids.length) return;
  const question = action.confirmText ?? `确定要${rows.length > 1 ? '批量' : ''}${action.text}吗?`;
  showTipModal(list, question, () => list.operateDataList(action.apiFunction, ids as string[]), true);
}
