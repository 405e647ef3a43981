/** What the form holds of a customer, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { emptyFields, fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { Partly } from '@/records/fields';
import type { Customer, Person } from '@/records/partners';
import { linked } from '@/utils/records';
import { termsOf, termsRecord } from './settlement';

/**
 * The values are strings, and '0' is truthy, so switches have to be compared with '1' and not
 * merely tested.
 */
const yesOrNo = [
  { value: '1', label: '是' },
  { value: '0', label: '否' },
];

/**
 * Builds new field objects at each call, because filling, hiding and resetting change them in
 * place and two open forms must not share them. A dotted name reaches into a nested record. What
 * has no field here or in the other parts isn't saved, such as the id of a contact.
 */
const headFields = () =>
  formFields([
    { name: 'code', label: '客户编码', tag: 'input', disabled: true },
    { name: 'name', label: '客户名称', tag: 'input', required: true },
    { name: 'pinyinAbbreviation', label: '拼音简码', tag: 'input', required: true },
    {
      name: 'customerType.name',
      label: '客户分类',
      tag: 'jumpSelectPage',
      required: true,
      extParams: pickers.customerCategory,
    },
    // Follows from the category. The code is its id; the text shows.
    { name: 'customerClass', label: '销售类型', tag: 'text', required: true },
    { name: 'customerLevel', label: '客户等级', tag: 'picker', dict: 'customer_level' },
    { name: 'cooperateState', label: '合作状态', tag: 'picker', dict: 'cooperate_state' },
    {
      name: 'dealBy.name',
      label: '业务员',
      tag: 'jumpSelectPage',
      extParams: pickers.salesman,
    },
    { name: 'crmContacter.name', label: '联系人', tag: 'input' },
    { name: 'crmContacter.tel', label: '联系人电话', tag: 'input', inputType: 'phone' },
    { name: 'crmContacter.mobile', label: '联系人手机', tag: 'input', inputType: 'phone' },
    { name: 'crmContacter.address', label: '联系人地址', tag: 'textarea' },
    { name: 'crmConsignee.name', label: '收货人', tag: 'input' },
    { name: 'crmConsignee.tel', label: '收货人电话', tag: 'input', inputType: 'phone' },
    { name: 'crmConsignee.mobile', label: '收货人手机', tag: 'input', inputType: 'phone' },
    { name: 'crmConsignee.address', label: '收货人地址', tag: 'textarea' },
    { name: 'isCustomerCredit', label: '启用信用额度', tag: 'checkbox', array: yesOrNo },
    { name: 'crmCustomerCredit.amountTotal', label: '信用额度', tag: 'input', inputType: 'digit' },
    { name: 'crmCustomerCredit.amountUsed', label: '已用额度', tag: 'input', disabled: true },
    { name: 'retreatDotLaw', label: '退点规律', tag: 'picker', dict: 'retreat_dot_law' },
    { name: 'salesArea', label: '销售区域', tag: 'textarea' },
    { name: 'companyAddress', label: '公司地址', tag: 'textarea' },
    { name: 'address', label: '收货地址', tag: 'textarea' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
    { name: 'settlementMode', label: '结款方式', tag: 'picker', required: true, dict: 'settlement_mode' },
  ] satisfies recordField<Customer>[]);
export type Head = ReturnType<typeof headFields>;

/** Statements and rebates that the server writes by itself, each on its day of the month. */
export function automaticFields({ isGenStatement, isGenRebate, ...customer }: Partly<Customer>) {
  const fields = formFields([
    { name: 'isGenStatement', label: '是否自动对账', tag: 'checkbox', array: yesOrNo },
    { name: 'statementDay', tag: 'calendar', beforeFormLabel: '每月', afterFormLabel: '号,自动生成上月对账单' },
    { name: 'isGenRebate', label: '是否自动返利', tag: 'checkbox', array: yesOrNo },
    { name: 'genRebateDay', tag: 'calendar', beforeFormLabel: '每月', afterFormLabel: '号,自动生成上月返利单' },
  ] satisfies recordField<Customer>[]);
  // `||` lets a missing or empty switch count as off, so the checkbox has a definite value.
  fillFields(fields, { ...customer, isGenStatement: isGenStatement || '0', isGenRebate: isGenRebate || '0' });
  // Has to follow the filling, since it reads the switches that were just filled.
  hideDays(fields);
  return fields;
}
type Automatic = ReturnType<typeof automaticFields>;

/** What is switched off has no day. */
export function hideDays(fields: Automatic) {
  // Sets just the flag and leaves the typed day in its field, so switching off and on again brings
  // the day back. Call it after each change of a switch: customerRecord goes by isHidden, not by
  // the switch.
  const { isGenStatement, statementDay, isGenRebate, genRebateDay } = fieldsByName(fields);
  statementDay.isHidden = isGenStatement.value !== '1';
  genRebateDay.isHidden = isGenRebate.value !== '1';
}

/**
 * Used when openCustomer gets no customer at all; a stored one isn't completed from it. It has no
 * id, which becomes '' in the record. The last entry isn't a field of the head but reaches the
 * terms through termsOf.
 */
const newCustomer: Partly<Customer> = {
  isCustomerCredit: '1',
  crmCustomerCredit: { amountUsed: '0.00' },
  retreatDotLaw: '1',
  settleAccountsMonth: '0',
};

/** The form of a stored customer, or of a new one. */
export function openCustomer(customer: Partly<Customer> = newCustomer) {
  const head = headFields();
  const links = ['customerType', 'dealBy', 'crmContacter', 'crmConsignee'] as const;
  // The references are spread after the customer and so replace the raw ones. A consignee stored
  // as a bare name without an id thereby opens empty.
  fillFields(head, {
    ...customer,
    ...Object.fromEntries(links.map(name => [name, linked<{ id?: string }>(customer[name])])),
  });
  // customerRecord saves the valueId of this field and not its value, so the code has to be put
  // there in addition to the filling.
  fieldsByName(head).customerClass.valueId = customer.customerClass;
  return { id: customer.id ?? '', head, automatic: automaticFields(customer), terms: termsOf(customer) };
}
export type OpenCustomer = ReturnType<typeof openCustomer>;

export function resetHead(head: Head) {
  emptyFields(head);
  // Set after the emptying, so that credit ends up switched on whatever the stored customer had.
  fieldsByName(head).isCustomerCredit.value = '1';
}

export function customerRecord({ id, head, automatic, terms }: OpenCustomer): Partly<Customer> {
  const record = recordOf(head);
  // The used credit has a disabled field in the head for showing it; picking out the total keeps
  // it from being sent back.
  const { amountTotal } = record.crmCustomerCredit;
  const shown = automatic.filter(({ isHidden }) => !isHidden);
  // Later entries win, so the order matters. Both days start as '' and are overwritten by those
  // still shown: with statements on and day 5, '5' is saved; with rebates off and day 9 still in
  // its field, the '' stays. In the same way the code of the class replaces the text that the head
  // gives.
  return {
    ...record,
    id,
    customerClass: fieldsByName(head).customerClass.valueId,
    crmCustomerCredit: { amountTotal },
    statementDay: '',
    genRebateDay: '',
    ...recordOf(shown),
    ...termsRecord(terms),
  };
}

/** Why a customer can't be saved though nothing required is missing. */
export function customerProblem(customer: OpenCustomer): Problem | undefined {
  // The checks read the record that would be saved, in which a hidden day is already '', while the
  // fields are needed to say where the problem lies. The first problem found is returned, and
  // undefined means there is none.
  const record = customerRecord(customer);
  const [head, { genRebateDay, statementDay }] = [fieldsByName(customer.head), fieldsByName(customer.automatic)];
  // A person left wholly empty is fine. A phone '020-8000' without a name is not, since the
  // details would belong to nobody.
  const isNameless = ({ name, tel, mobile, address }: Partly<Person> = {}) => !name && (tel || mobile || address);
  if (record.isGenRebate === '1' && !record.genRebateDay) return { text: '请填写自动返利日期!', at: genRebateDay };
  if (record.isGenStatement === '1' && !record.statementDay) return { text: '请填写自动对账日期!', at: statementDay };
  if (isNameless(record.crmContacter)) return { text: '请先填写联系人!', at: head['crmContacter.name'] };
  if (isNameless(record.crmConsignee)) return { text: '请先填写收货人!', at: head['crmConsignee.name'] };
}
