/*
 * Checks how `narrowings` puts a query into words, one line for each field that leaves something
 * out. The cases share one structure that holds each kind of field: hidden, a pair of days, a
 * picked record, options of its own, options from the dictionary, and ticks. Each case varies the
 * query and whether a text was typed, and both pass through `soughtValue` before they become text.
 */
import { expect, test } from 'vitest';
import { keepDictionary } from '@/utils/dictionary';
import { dateRange, fixedField, optionsOf, type SearchField } from '../tl_searchPage/searchFields';
import { narrowings } from './narrowing';

/**
 * Both options are ticked at the start, which leaves everything in, so the field gets no line
 * until one is unticked.
 */
const shown: SearchField = {
  name: 'shown',
  label: '库存显示',
  tag: 'checkboxs',
  value: ['0', '1'],
  array: ['正库存', '负库存'].map((label, i) => ({ label, value: String(i) })),
};
/**
 * The hidden `endStatus` must not appear in any expected line. `withTime` adds its suffixes in
 * `searchQuery` alone, so the lines name bare days.
 */
const structure: SearchField[] = [
  fixedField('endStatus', 0),
  ...dateRange(['begin', 'end'], () => ({ startTime: '2026-12-30', endTime: '2027-01-01' }), { withTime: true }),
  { name: 'customer', label: '客户', tag: 'jumpSelectPage', picked: { customer: 'name', unitId: 'id' } },
  { name: 'source', label: '来源', tag: 'picker', array: optionsOf(['业务生成', '手动生成']) },
  { name: 'mode', label: '结款方式', tag: 'picker', dict: 'settlement_mode' },
  shown,
];

// An empty day in the query counts as chosen and beats the start value: `begin: ''` gives 至
// 2027-01-01, not 2026-12-30.
test.each<[string, Parameters<typeof narrowings>[1], boolean, string[]]>([
  ['the days that the list starts with', undefined, false, ['日期 2026-12-30 至 2027-01-01']],
  ['nothing while a typed text is looked for on any day', undefined, true, []],
  [
    'what the user chose, and no codes',
    { begin: '2027-01-01', end: '2027-01-01', customer: '海天', unitId: '6', source: '0', mode: '2', shown: ['1'] },
    true,
    ['日期 2027-01-01', '客户 海天', '来源 业务生成', '结款方式 月结', '库存显示 负库存'],
  ],
  ['days without a beginning', { begin: '' }, false, ['日期 至 2027-01-01']],
  ['days without an end', { end: '' }, false, ['日期 2026-12-30 起']],
])('a list names %s', (_, queryObj, isTyped, expected) => {
  // `mode` has no array, so its code 2 becomes 月结 through the dictionary, which must be filled
  // first.
  keepDictionary('settlement_mode', [{ text: '月结', value: '2' }]);
  expect(narrowings(structure, queryObj, isTyped)).toEqual(expected);
});
