/*
 * Tries the rules of the entry form without a page. Fields are built by `entryFields` from a saved
 * or partial entry, then changed or checked, and `entryRecord` turns them back into what is saved.
 * The category helpers are tested on their own.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { categoryOptions, categoryTree } from './categories';
import { amountProblem, changeUnitType, entryFields, entryRecord } from './entry';

// The child 'b' comes before its parent 'a', so nesting in a single pass over the rows would lose
// it.
test('categories nest whatever their order; one without its parent is left out', () => {
  const rows = [
    { id: 'b', pId: 'a', name: '货款' },
    { id: 'a', pId: '0', name: '收入' },
    { id: 'x', pId: 'gone', name: '旧类别' },
  ];
  const tree = categoryTree(rows);
  expect(tree).toMatchObject([{ id: 'a', children: [{ id: 'b', children: [] }] }]);
  expect(categoryOptions(tree)).toEqual([
    { text: '收入', value: 'a' },
    { text: '收入/货款', value: 'b' },
  ]);
});

test.each([
  ['12.345', '', undefined],
  ['', '-5', undefined],
  ['1', '1', '不能同时填写借贷金额'],
  ['', '0', '请至少填写一个借贷金额'],
  ['1,200', '', undefined],
])('%j in and %j out: %s', (borrowAmount, loanAmount, problem) => {
  // '-5' alone passes, since only an amount equal to 0 counts as none. '1,200' becomes NaN, which
  // is neither 0 nor above 0, so neither rule applies.
  expect(amountProblem(entryFields('1', { borrowAmount, loanAmount }, []))?.text).toBe(problem);
});

const saved = {
  id: '7',
  dealDate: '2027-01-01',
  notes: '货款',
  borrowAmount: '',
  loanAmount: '8.125',
  fiCostBase: { id: 'c', name: '采购付款', debitCredit: '1' },
  settleUnitId: 'u',
  settleUnitName: '大华纸品',
};

test.each([
  ['0', 'searchAndSelect', 'u'],
  ['1', 'searchAndSelect', 'u'],
  ['2', 'input', ''],
  ['3', 'input', 'u'],
])('a saved entry of unit type %s opens with its own control and saves as it was', (settleUintType, tag, unitId) => {
  const fields = entryFields('1', { ...saved, settleUintType }, []);
  const { settleUnitName, borrowAmount } = fieldsByName(fields);
  // The category has `debitCredit` '1', which locks the incoming amount.
  expect([settleUnitName.tag, borrowAmount.disabled]).toEqual([tag, true]);
  // Compared as text, so the order of the keys counts too. Type '2' is typed by hand and drops the
  // unit's id.
  expect(JSON.stringify(entryRecord(fields, '1', '7'))).toBe(
    JSON.stringify({
      borrowAmount: '',
      customizedType: '1',
      dealDate: '2027-01-01',
      fiCostBase: { id: 'c', name: '采购付款' },
      fiFinanceAccount: { id: '' },
      id: '7',
      loanAmount: '8.125',
      notes: '货款',
      settleUintType,
      settleUnitId: unitId,
      settleUnitName: '大华纸品',
    }),
  );
});

test('another unit type empties the unit, the same one keeps it, and that of a loan comes back', () => {
  const loan = { ...saved, settleUintType: '3' };
  const fields = entryFields('1', loan, []);
  // Looked up anew each time, because `changeUnitType` may replace the field object in the array
  // and an older reference would go stale.
  const unit = () => fieldsByName(fields).settleUnitName;
  changeUnitType(fields, '2', loan);
  expect(unit().value).toBe('');
  unit().value = '顺路物流';
  changeUnitType(fields, '2', loan);
  expect(unit().value).toBe('顺路物流');
  changeUnitType(fields, '3', loan);
  expect(unit()).toMatchObject({ value: '大华纸品', valueId: 'u' });
});
