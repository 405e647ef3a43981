/*
 * Checks both halves of a batch operation on a faked list: the check of states, which gives ids or
 * a refusal, and the question whose confirmation starts the call. The dialog merely records what
 * it is given, so a test can read the text and confirm by hand. Each test waits a tick before it
 * looks at the dialog.
 */
import { expect, test, vi } from 'vitest';
import { nextTick } from 'vue';
import { handleBatchOperation, getIdsWithCheck } from './batch';

/**
 * Ids count from 1, and endStatus is "1" in each row. So the condition "endStatus=0" fails for all
 * of them, while "endStatus=" names no value and holds.
 */
const rows = (...states: unknown[]) => states.map((status, i) => ({ id: `${i + 1}`, status, endStatus: '1' }));

/** A list whose dialog keeps what it was asked to show. */
function list(ticked: ReturnType<typeof rows>) {
  const show = vi.fn();
  return { show, $refs: { tipModal: { show } }, batchSelectList: ticked, operateDataList: vi.fn() };
}

test.each([
  [rows('0'), ['status=0'], ['1'], undefined],
  [rows('0', '0'), ['status=0', 'endStatus='], ['1', '2'], undefined],
  [rows('0', '1', '0'), ['status=0'], '', '所选有报价单已审核，不能删除！'],
  [rows('1'), ['status=0'], '', '所选该报价单已审核，不能删除！'],
  [rows('0'), ['status=0', 'endStatus=0'], '', '所选该报价单已结束，不能删除！'],
])(
  'ticked rows are all in the required state, or the first that is not is refused',
  async (ticked, conditions, ids, refusal) => {
    const host = list(ticked);
    expect(getIdsWithCheck(ticked, '报价单', '删除', conditions, ['已审核', '已结束'], host)).toEqual(ids);
    await nextTick();
    expect(host.show.mock.calls[0]?.[0]).toBe(refusal);
  },
);

test('an operation runs once its question is confirmed, and not at all when its check stops it', async () => {
  const remove = () => {};
  const several = list(rows('0', '0'));
  handleBatchOperation(several, {
    text: '删除',
    apiFunction: remove,
    checkFunction: ticked => ticked.map(({ id }) => id),
  });
  await nextTick();
  const [question, confirmed] = several.show.mock.calls[0]!;
  expect(question).toBe('确定要批量删除吗?');
  expect(several.operateDataList).not.toHaveBeenCalled();
  confirmed();
  expect(several.operateDataList).toHaveBeenCalledWith(remove, ['1', '2']);

  const stopped = list(rows('1'));
  // The empty text has no length, which ends the operation before its question.
  handleBatchOperation(stopped, { text: '删除', apiFunction: remove, checkFunction: () => '' });
  await nextTick();
  expect(stopped.show).not.toHaveBeenCalled();
});
