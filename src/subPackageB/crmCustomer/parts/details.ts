/** What the view and the track page tell of a customer. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLine, CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { FieldName } from '@/records/fields';
import type { Customer } from '@/records/partners';
import { exactAmount } from '@/utils/numbers';
import { isZero, linked } from '@/utils/records';

const text = (name: FieldName<Customer>): CardLine<Customer> => ({ text: name, isLongText: true });
/**
 * Takes the name of the reference first and the customer later, so one function serves for both
 * persons, the category and the salesman.
 */
const nameIn = (name: 'customerType' | 'dealBy' | 'crmContacter' | 'crmConsignee') => (customer: Customer) =>
  linked(customer[name]).name;
/**
 * The captions are built from the label: '联系人' heads the name itself, and '联系人电话' the phone.
 * Changing a label therefore changes the captions of all four lines.
 */
const person = (name: 'crmContacter' | 'crmConsignee', label: string): CardLines<Customer> => ({
  [label]: nameIn(name),
  [`${label}电话`]: customer => linked(customer[name]).tel,
  [`${label}手机`]: customer => linked(customer[name]).mobile,
  [`${label}地址`]: { text: customer => linked(customer[name]).address, isLongText: true },
});
/**
 * A zero amount shows as blank instead of 0. The `!` relies on isZero also holding for a customer
 * without a credit record, as nothing else guards that access.
 */
const credit =
  (name: 'amountTotal' | 'amountUsed') =>
  ({ crmCustomerCredit }: Customer) =>
    isZero(crmCustomerCredit?.[name]) ? '' : exactAmount(crmCustomerCredit![name]);

const customerType = nameIn('customerType');
/**
 * Shared by the short summary and the full details, so a line added here appears in both.
 */
const dealings: CardLines<Customer> = {
  客户等级: dictText('customer_level', 'customerLevel'),
  合作状态: dictText('cooperate_state', 'cooperateState'),
  业务员: nameIn('dealBy'),
};

export const standing: CardLines<Customer> = { 客户分类: customerType, ...dealings };

/**
 * Each object is a group of lines. Spreading keeps the order of the keys, which places the shared
 * dealings after the sales type.
 */
export const details: CardLines<Customer>[] = [
  {
    客户编码: 'code',
    客户名称: 'name',
    拼音简码: 'pinyinAbbreviation',
    客户分类: customerType,
    销售类型: dictText('customer_type', 'customerClass'),
    ...dealings,
  },
  person('crmContacter', '联系人'),
  person('crmConsignee', '收货人'),
  {
    启用信用额度: 'isCustomerCreditShow',
    信用额度: credit('amountTotal'),
    已用额度: credit('amountUsed'),
    退点规律: dictText('retreat_dot_law', 'retreatDotLaw'),
  },
  { 销售区域: text('salesArea'), 公司地址: text('companyAddress'), 收货地址: text('address'), 备注: text('remarks') },
  { 结款方式: dictText('settlement_mode', 'settlementMode') },
];
