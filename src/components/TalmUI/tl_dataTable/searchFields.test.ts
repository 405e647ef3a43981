/*
 * Checks `searchQuery` against one structure that mixes tab, fixed, date and picked fields. Each
 * case lists only what differs from the query of an untouched list.
 */
import { expect, test } from 'vitest';
import { dateRange, fixedField, headerTabField, searchQuery, tabField, type Search } from './searchFields';
import type { SearchField } from './declaration';

const structure: SearchField[] = [
  tabField('status'),
  tabField('endStatus', ['', '', '1']),
  headerTabField('queryType'),
  fixedField('despatchType', 109),
  ...dateRange(['begin', 'end'], { startTime: '2027-01-01', endTime: '2027-01-31' }, { withTime: true }),
  { name: 'account', tag: 'jumpSelectPage', picked: { account: 'name', 'account.id': 'id' } },
];

const days = { begin: '2027-01-01 00:00:00', end: '2027-01-31 23:59:59' };
/**
 * `account.id` has no field of its own; it is here because `withCompanions` adds the missing names
 * of `picked`.
 */
const first = { status: '', endStatus: '', queryType: '', despatchType: 109, ...days, account: '', 'account.id': '' };

// Tab 2 gives '1' twice, by default position and from the field's own list. In the last case
// `status` stays '' because tab fields ignore `queryObj`, while the emptied day still gets its
// suffix.
test.each<[string, Search, object]>([
  ['starts with what the fields say', { tab: 0, headerTab: '' }, {}],
  ['follows the tabs', { tab: 2, headerTab: 1 }, { status: '1', endStatus: '1', queryType: 1 }],
  [
    'takes the answer of the search page, emptied values too, and no name that the list lacks',
    { tab: 0, headerTab: '', queryObj: { begin: '', account: '现金', 'account.id': '6', status: '1', other: 'x' } },
    { begin: ' 00:00:00', account: '现金', 'account.id': '6' },
  ],
])('the query %s', (_, search, expected) => {
  expect(searchQuery(structure, search)).toEqual({ ...first, ...expected });
});
