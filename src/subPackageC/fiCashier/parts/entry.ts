/** The form of a cashier entry: its fields, the rules between them, and the record that is saved. */
import { getFormalCustomerData } from '@/api/crm';
import { searchWmsSuppliers } from '@/api/wms';
import type { fieldObj } from '@/components/TalmUI/tl_form/types';
import { getDays } from '@/utils/dates';
import { accountPicker, CUSTOM, CUSTOMER, LENDER, SUPPLIER, unitTypeOption } from '../fiCashier';

type Row = Record<string, any>;

export interface Category {
  id: string;
  pId: string;
  name: string;
  /** Whether the category takes money in ("0"), out ("1") or both. */
  debitCredit?: string;
  children?: Category[];
  collapsed?: boolean;
}

/** Nests flat rows, all in sight; one whose parent is missing is left out. */
export function categoryTree(rows: Category[]): Category[] {
  const childrenOf = (id: string): Category[] =>
    rows
      .filter(({ pId }) => String(pId) === id)
      .map(row => ({ ...row, children: childrenOf(String(row.id)), collapsed: false }));
  return childrenOf('0');
}

/** The settlement unit is searched for where the server knows it, and typed otherwise. */
export function unitField(type: string, { settleUnitName = '', settleUnitId = '' }: Row = {}): fieldObj {
  const common = { name: 'settleUnitName', label: '结算单位', required: true, value: settleUnitName };
  if (type !== CUSTOMER && type !== SUPPLIER)
    return { ...common, tag: 'input', disabled: type === LENDER, valueId: type === LENDER ? settleUnitId : '' };
  const search =
    type === CUSTOMER
      ? { apiFunction: getFormalCustomerData, pageUrl: '/subPackage/crmCustomerSelect/index/crmCustomerSelect' }
      : {
          apiFunction: searchWmsSuppliers,
          pageUrl: '/subPackage/wmsSupplier/wmsSupplierSelect',
          queryBody: { 'supplierType.id': '', searchNo: '', supplierLevel: '' },
        };
  const kind = type === CUSTOMER ? 'searchAndSelectCustom' : 'searchAndSelectSupplier';
  return { ...common, tag: 'searchAndSelect', type: kind, valueId: settleUnitId, extParams: search };
}

/** The fields of a new entry, or of a saved one. */
export function entryFields(kind: string, entry: Row, treeArray: Category[]): fieldObj[] {
  const { settleUintType: type = CUSTOM, fiCostBase, fiFinanceAccount } = entry;
  // Loans come from the server alone: an entry of one keeps it, and a new entry can't name any.
  const types = [CUSTOM, CUSTOMER, SUPPLIER, ...(type === LENDER ? [LENDER] : [])];
  const amount = { tag: 'input', inputType: 'digit' } as const;
  const fields: fieldObj[] = [
    {
      ...{ name: 'dealDate', label: '记账日期', tag: 'datetime', type: 2, required: true },
      value: entry.dealDate ?? '',
      lastDay: getDays(0).endTime,
    },
    { name: 'notes', label: '摘要', tag: 'textarea', value: entry.notes ?? '' },
    {
      ...{ name: 'fiCostBaseName', label: '资金类别', tag: 'selectTree', required: true, showIcon: true },
      ...{ value: fiCostBase?.name ?? '', valueId: fiCostBase?.id ?? '' },
      treeArray,
    },
    {
      ...{ name: 'settleUnitTypeName', label: '结算单位类型', tag: 'picker', showIcon: true },
      value: type,
      array: types.map(unitTypeOption),
    },
    unitField(type, entry),
    {
      ...{ name: 'fiAccountName', label: '结算账户', tag: 'jumpSelectPage', showIcon: true },
      ...{ value: fiFinanceAccount?.name ?? '', valueId: fiFinanceAccount?.id ?? '' },
      // Cash lies in no account.
      extParams: { pageUrl: kind === '0' ? '' : accountPicker },
    },
    { ...amount, name: 'borrowAmount', label: '收入金额(借)', value: entry.borrowAmount || '' },
    { ...amount, name: 'loanAmount', label: '支出金额(贷)', value: entry.loanAmount || '' },
  ];
  lockAmounts(fields, fiCostBase?.debitCredit);
  return fields;
}

export const fieldIn = (fields: fieldObj[], name: string) => fields.find(field => field.name === name)!;

/** A category that only takes money in leaves no amount going out, and the other way round. Gives the locked field. */
export function lockAmounts(fields: fieldObj[], debitCredit?: string) {
  const [borrow, loan] = ['borrowAmount', 'loanAmount'].map(name => fieldIn(fields, name));
  borrow!.disabled = debitCredit == '1';
  loan!.disabled = debitCredit == '0';
  return [borrow!, loan!].find(field => field.disabled);
}

export function amountProblem(fields: fieldObj[]) {
  const [borrow, loan] = ['borrowAmount', 'loanAmount'].map(name => Number(fieldIn(fields, name).value || 0));
  if (borrow! > 0 && loan! > 0) return '不能同时填写借贷金额';
  return !borrow && !loan ? '请至少填写一个借贷金额' : undefined;
}

export function entryRecord(fields: fieldObj[], customizedType: string, id: string) {
  const { value: settleUintType } = fieldIn(fields, 'settleUnitTypeName');
  const [category, unit, account] = ['fiCostBaseName', 'settleUnitName', 'fiAccountName'].map(name =>
    fieldIn(fields, name),
  );
  return {
    borrowAmount: fieldIn(fields, 'borrowAmount').value,
    customizedType,
    dealDate: fieldIn(fields, 'dealDate').value,
    fiCostBase: { id: category!.valueId, name: category!.value },
    fiFinanceAccount: { id: account!.valueId },
    id,
    loanAmount: fieldIn(fields, 'loanAmount').value,
    notes: fieldIn(fields, 'notes').value,
    settleUintType,
    settleUnitId: settleUintType === CUSTOM ? '' : unit!.valueId,
    settleUnitName: unit!.value,
  };
}
