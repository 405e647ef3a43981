/*
 * Feeds one code into the unit type and both review states of an entry and reads the view's lines
 * back by caption. '0' must find the first text, a blank nothing.
 */
import { expect, test } from 'vitest';
import { shownLines } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CashierEntry } from '@/records/finance';
import { details } from './details';

test.each([
  ['0', '客户', '未复核'],
  ['', '', ''],
])('the codes %j stand for "%s" and "%s"', (code, unitType, review) => {
  const entry = { settleUintType: code, reviewStatus: code, reviewStatus2: code } as CashierEntry;
  const texts = Object.fromEntries(
    details.flatMap(group => shownLines(entry, group).map(({ label, text }) => [label, text])),
  );
  expect(texts).toMatchObject({ 结算单位类型: unitType, 复核状态1: review, 复核状态2: review });
});
