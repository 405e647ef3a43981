/** The form of a cashier entry: its fields, the rules between them, and the record that is saved. */
import { customerSearch, supplierSearch } from '@/components/TalmUI/form/documentForm/partners';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { choiceOf, fieldsByName, formFields } from '@/components/TalmUI/form/tl_form/values';
import type { Partly } from '@/records/fields';
import type { CashierEntry, FundCategory } from '@/records/finance';
import { today } from '@/utils/dates';
import { getFieldValue, isBlank, linked } from '@/utils/records';
import { accountPicker, CUSTOM, CUSTOMER, LENDER, SUPPLIER, unitTypeOption } from '../fiCashier';
import type { CategoryNode } from './categories';

type Entry = Partly<CashierEntry>;

/** Settlement units that the server knows are searched for, all others are typed. */
const unitSearches = { [CUSTOMER]: customerSearch, [SUPPLIER]: supplierSearch };

function unitField(
  type: string,
  { settleUnitName = '', settleUnitId = '' }: Entry,
): fieldObj & { name: 'settleUnitName' } {
  const unit = {
    name: 'settleUnitName' as const,
    label: '结算单位',
    required: true,
    value: settleUnitName,
    valueId: settleUnitId,
  };
  const search = unitSearches[type];
  return search
    ? { ...unit, tag: 'searchAndSelect', ...search }
    : { ...unit, tag: 'input', type, ...(type === LENDER && { required: false, disabled: true }) };
}

/** The fields of a new entry, or of a saved one. */
export function entryFields(kind: string, entry: Entry, treeArray?: CategoryNode[]) {
  const type = isBlank(entry.settleUintType) ? CUSTOM : String(entry.settleUintType);
  // Loans come from the server alone: an entry of one keeps it, and a new entry can't name any.
  const types = [CUSTOM, CUSTOMER, SUPPLIER, ...(type === LENDER ? [LENDER] : [])];
  const category = linked(entry.fiCostBase);
  // Cash has no account to choose.
  const pageUrl = kind === '0' ? '' : accountPicker;
  const fields = formFields([
    { name: 'dealDate', label: '记账日期', tag: 'datetime', type: 2, required: true, lastDay: today },
    { name: 'notes', label: '摘要', tag: 'textarea' },
    { name: 'fiCostBaseName', label: '资金类别', tag: 'selectTree', required: true, treeArray, ...choiceOf(category) },
    { name: 'settleUnitTypeName', label: '结算单位类型', tag: 'picker', array: types.map(unitTypeOption), value: type },
    unitField(type, entry),
    {
      name: 'fiAccountName',
      label: '结算账户',
      tag: 'jumpSelectPage',
      extParams: { pageUrl },
      ...choiceOf(entry.fiFinanceAccount),
    },
    { name: 'borrowAmount', label: '收入金额(借)', tag: 'input', inputType: 'digit', canBeNegative: true },
    { name: 'loanAmount', label: '支出金额(贷)', tag: 'input', inputType: 'digit', canBeNegative: true },
  ]);
  lockAmounts(fields, category);
  for (const field of fields) field.value ||= getFieldValue(entry, field.name);
  return fields;
}
export type EntryFields = ReturnType<typeof entryFields>;

/** Another type has another control for the unit; choosing the same type once more keeps the unit. */
export function changeUnitType(fields: EntryFields, type: string, saved: Entry) {
  const at = fields.findIndex(({ name }) => name === 'settleUnitName');
  const unit = unitField(type, type === LENDER ? saved : {});
  if (unit.type !== fields[at]!.type) fields[at] = unit;
}

/** A category that only takes money in leaves no amount going out, and the other way round. */
export function lockAmounts(fields: EntryFields, { debitCredit }: Partial<FundCategory>) {
  const { borrowAmount, loanAmount } = fieldsByName(fields);
  borrowAmount.disabled = debitCredit === '1';
  loanAmount.disabled = debitCredit === '0';
  for (const amount of [borrowAmount, loanAmount]) if (amount.disabled) amount.value = '';
}

/** Money comes in or goes out: the user hears of it when he leaves the second amount. */
export function bothAmounts(fields: EntryFields): Problem | undefined {
  const { borrowAmount, loanAmount } = fieldsByName(fields);
  if (Number(borrowAmount.value) > 0 && Number(loanAmount.value) > 0)
    return { text: '不能同时填写借贷金额', at: loanAmount };
}

/** Why an entry with these amounts can't be saved. */
export function amountProblem(fields: EntryFields): Problem | undefined {
  const { borrowAmount, loanAmount } = fieldsByName(fields);
  const isNone = [borrowAmount, loanAmount].every(({ value }) => Number(value) === 0);
  if (isNone) return { text: '请至少填写一个借贷金额', at: borrowAmount.disabled ? loanAmount : borrowAmount };
  return bothAmounts(fields);
}

export function entryRecord(fields: EntryFields, customizedType: string, id: string): Entry {
  const field = fieldsByName(fields);
  const settleUintType = field.settleUnitTypeName.value;
  return {
    borrowAmount: field.borrowAmount.value,
    customizedType,
    dealDate: field.dealDate.value,
    fiCostBase: { id: field.fiCostBaseName.valueId, name: field.fiCostBaseName.value },
    fiFinanceAccount: { id: field.fiAccountName.valueId },
    id,
    loanAmount: field.loanAmount.value,
    notes: field.notes.value,
    settleUintType,
    settleUnitId: settleUintType === CUSTOM ? '' : field.settleUnitName.valueId,
    settleUnitName: field.settleUnitName.value,
  };
}
