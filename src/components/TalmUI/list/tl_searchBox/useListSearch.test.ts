/*
 * Mounts `useListSearch` in a bare component and follows its query through three events: opening
 * with a stored search, answers and resets of the search page, and the turn of a day. The search
 * page and the day's clock are mocked, so a test plays both: it calls what the list handed to
 * `openSearchPage`, and turns the day itself. A day turns in two steps: `today` changes first,
 * then `dayTurns` tells the list.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { nextTick, ref } from 'vue';
import { pageKey } from '@/platform/pageStack';
import { storage } from '@/platform/storage';
import type { AnyRecord } from '@/records/fields';
import { openSearchPage } from '../tl_searchPage/searchChannel';
import { dateRange, fixedField } from '../tl_searchPage/searchFields';
import { useListSearch, type FoundList, type ListSearch } from './useListSearch';

// Its recorded calls are what the tests read: the second argument holds `queryObj` and `reset`,
// the third takes the answer of the page.
vi.mock('../tl_searchPage/searchChannel', () => ({ openSearchPage: vi.fn() }));
/**
 * Holds the listener of the list that registered last, so an earlier list in the same test no
 * longer hears the day turn.
 */
let dayTurns = () => {};
vi.mock('@/utils/newDay', () => ({ onNewDay: (turned: () => void) => (dayTurns = turned) }));

/**
 * The composable injects its page, so it has to run in the setup of a mounted component. Mounting
 * is synchronous: `found` is set before it is returned.
 */
function open(list: ListSearch<AnyRecord>, options?: { isTicked: () => boolean }) {
  let found!: FoundList;
  mount(
    { setup: () => void (found = useListSearch(list, options)), render: () => null },
    { global: { provide: { [pageKey as symbol]: { query: {} } } } },
  );
  return found;
}

test('a search that an app was closed over is made for the next supplier', () => {
  // Must be stored before the list opens. Supplier 1 is left from the earlier list; the new one is
  // fixed to supplier 2, so just `no` may come back.
  storage.set('orderLines', { supplier: '1', no: 'CG1' });
  const getDataFun = vi.fn();
  const picker = { getDataFun, searchUrl: '/fixtures/search' as const, storageKey: 'orderLines' };
  const found = open({ ...picker, searchStructure: [fixedField('supplier', '2')] });
  found.openSearch!();
  expect(vi.mocked(openSearchPage).mock.lastCall![1].queryObj).toEqual({ no: 'CG1' });
});

test('after a night, the search page starts from the days of now, and from nothing that its user has reset', () => {
  let today = '03-31';
  // The days are read from `today` at each call, so a new value counts without a new structure.
  const searchStructure = dateRange(['begin', 'end'], () => ({ startTime: today, endTime: today }));
  const list = { getDataFun: vi.fn(), searchUrl: '/fixtures/search' as const, storageKey: 'report', searchStructure };
  const found = open(list);
  const opened = () => {
    found.openSearch!();
    return vi.mocked(openSearchPage).mock.lastCall!;
  };
  found.start();
  // Plays the user's answer: `begin` differs from the start day and is a choice, while `end` still
  // equals it. After the turn `begin` stays 03-01 and `end` moves from 03-31 to 04-01.
  opened()[2]({ begin: '03-01', end: today, no: 'CG1' }, []);
  today = '04-01';
  dayTurns();
  expect(opened()[1].queryObj).toEqual({ begin: '03-01', end: '04-01', no: 'CG1' });
  // A reset leaves no days behind, and the next turn must not bring them back.
  opened()[1].reset!();
  today = '04-02';
  dayTurns();
  expect(opened()[1].queryObj).toEqual({});
});

test('a new day asks again for what depends on it, once nothing is ticked, and leaves every other list alone', async () => {
  let today = '03-31';
  const isTicked = ref(false);
  const asked: string[] = [];
  // Notes the first day of each request, so `asked` shows both how often and for which day the
  // list was fetched.
  const getDataFun = ({ begin }: AnyRecord) => void asked.push(begin ?? 'any day');
  const turn = async (day: string) => {
    today = day;
    dayTurns();
    await nextTick();
  };

  const goods = open({ getDataFun }, { isTicked: () => isTicked.value });
  const search = (goods.queryObj.value = { name: '积木' });
  goods.start();
  await turn('04-01');
  // The one request is that of `start`; the new day adds none. `splice` also empties the record
  // for the second list.
  expect(asked.splice(0)).toEqual(['any day']);
  // Pages sort anew for each other search.
  expect(goods.queryObj.value).toBe(search);

  const searchStructure = dateRange(['begin', 'end'], () => ({ startTime: today }));
  const found = open({ getDataFun, searchStructure }, { isTicked: () => isTicked.value });
  // The search page was left as it was.
  found.queryObj.value = { begin: today };
  found.start();
  // Ticks hold back two turns. The list and its narrowing stay at 04-01, and unticking asks once,
  // for 04-03: the day between is skipped.
  isTicked.value = true;
  await turn('04-02');
  await turn('04-03');
  expect([asked, found.narrowing.value]).toEqual([['04-01'], ['日期 04-01 起']]);
  isTicked.value = false;
  await nextTick();
  expect([asked, found.narrowing.value]).toEqual([['04-01', '04-03'], ['日期 04-03 起']]);
});
