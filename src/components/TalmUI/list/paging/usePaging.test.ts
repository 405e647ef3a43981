/*
 * Drives `usePaging` against a server that keeps each call until the test replies to it or fails
 * it, in whatever order the test needs. Replies are cut from a row count by the page and size that
 * were asked for, and each row carries its filter and position, as in "a21", so that a test can
 * tell which query and page it came from.
 */
import { expect, test } from 'vitest';
import { usePaging, type PagingOptions } from './usePaging';

/** A server whose replies arrive when the test says so. */
function server(total: number, style: 'count' | 'lastPage' | 'short page' = 'count', options?: PagingOptions) {
  const calls: { asked: Record<string, any>; reply: (total?: number) => void; fail: (reply?: object) => void }[] = [];
  let filter = 'a';
  const paging = usePaging<string>(
    (asked, ok, fail) =>
      calls.push({
        asked,
        fail: (reply = new Error()) => fail(reply),
        reply(count = total) {
          const start = (asked.pageNo - 1) * asked.pageSize;
          // With 45 rows, page 3 starts at 40 and gets min(20, 5) = 5 rows; a page past the end
          // gets none rather than a negative length.
          const data = Array.from({ length: Math.max(0, Math.min(asked.pageSize, count - start)) }, (_, i) =>
            [asked.filter, start + i + 1].join(''),
          );
          const isLast = start + asked.pageSize >= count;
          ok(style === 'count' ? { count, data } : { list: data, ...(style === 'lastPage' && { lastPage: isLast }) });
        },
      }),
    () => ({ filter }),
    options,
  );
  // The filter changes before `start`, which reads the query once for all pages that follow.
  return { paging, calls, search: (text: string) => ((filter = text), paging.start()) };
}

test.each(['count', 'lastPage', 'short page'] as const)(
  'takes page after page until the %s says that it is the last',
  style => {
    const { paging, calls } = server(45, style);
    paging.start();
    for (const shown of [20, 40, 45]) {
      paging.next(); // one page at a time
      calls.at(-1)!.reply();
      expect(paging.rows.value).toHaveLength(shown);
      // After the third reply the list is at `end`, so this adds no fourth call.
      paging.next();
    }
    expect(calls.map(({ asked }) => asked.pageNo)).toEqual([1, 2, 3]);
    expect(paging.state.value).toBe('end');
  },
);

test('a reply to an older search is dropped, and so is its failure', () => {
  const { paging, calls, search } = server(45);
  search('old');
  calls[0]!.reply();
  paging.next();
  search('new');
  calls[1]!.reply();
  expect(paging.rows.value).toEqual([]);
  calls[2]!.reply();
  // This call is outdated, so its failure must not turn the state to `failed` either.
  calls[1]!.fail();
  expect(paging.rows.value[0]).toBe('new1');
  expect(paging.rows.value).toHaveLength(20);
  expect(paging.state.value).toBe('more');
});

test('a page that failed is asked for again, not skipped', () => {
  const { paging, calls } = server(45);
  paging.start();
  calls[0]!.reply();
  paging.next();
  calls[1]!.fail({ code: 0, msg: '服务器繁忙' });
  expect([paging.state.value, paging.refusal.value]).toEqual(['failed', '加载失败：服务器繁忙']);
  // From `failed`, `next` repeats the same call, so page 2 follows a20 with a21.
  paging.next();
  calls[2]!.reply();
  expect(paging.rows.value.slice(18, 22)).toEqual(['a19', 'a20', 'a21', 'a22']);
});

test('all pages that are there come again in one call, and the next one follows them', () => {
  const { paging, calls, search } = server(100);
  search('a');
  calls[0]!.reply();
  paging.next();
  calls[1]!.reply();
  paging.reload();
  expect(paging.rows.value).toHaveLength(40);
  // Two pages came in one call, so the next is 1 + 2 = 3, in the usual size; 2 * 20 < 99 keeps the
  // list at `more`.
  calls[2]!.reply(99);
  paging.next();
  expect(calls.slice(2).map(({ asked: { pageNo, pageSize } }) => [pageNo, pageSize])).toEqual([
    [1, 40],
    [3, 20],
  ]);
});

test('rows that could not be loaded again stand as they were, and say so until they are new', () => {
  const { paging, calls } = server(45);
  paging.start();
  calls[0]!.reply();
  paging.reload();
  calls[1]!.fail({ code: 0, msg: '服务器繁忙' });
  expect([paging.staleness.value, paging.state.value]).toEqual(['加载失败：服务器繁忙', 'more']);
  // The failed reload left the next page at 2, so this adds rows 21 to 40. Only a reply that
  // begins at page 1 clears `staleness`.
  paging.next();
  calls[2]!.reply();
  expect(paging.rows.value).toHaveLength(40);
  expect(paging.staleness.value).toBe('加载失败：服务器繁忙');
  paging.reload();
  calls[3]!.reply();
  expect(paging.staleness.value).toBe('');
});

test('a server that promises more but sends nothing is not asked for ever', () => {
  const { paging, calls } = server(45);
  paging.start();
  calls[0]!.reply();
  paging.next();
  calls[1]!.reply(20);
  expect(paging.state.value).toBe('end');
});
