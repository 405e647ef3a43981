/** The terms on which a customer pays: each mode of settlement has its own. */
import { monthlyTerm, type Term } from '@/components/TalmUI/form/termRow/terms';
import type { Quantity } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Customer } from '@/records/partners';

const days = (name: keyof Customer, label: string) => ({ name, label, kind: 'days' as const });

export const shipmentTerm: Term = ['出货后', days('settleAccountsSingleExpire', '到期天数'), '天后到期'];
export const paymentTerm: Term = ['交换回单后：', days('settleAccountsSinglePayment', '付款天数'), '天内付款到期'];

/** The modes whose terms are one sentence: monthly, and cash on delivery. */
export const sentences: Record<string, Term> = {
  3: monthlyTerm,
  2: [days('cashDeliveryDay', '催款天数'), '日内进行催款'],
};

/** The days on which receipts are exchanged. The server keeps Saturday and Sunday under each other's name. */
export const weekdays = {
  singleMonday: '星期一',
  singleTuesday: '星期二',
  singleWednesday: '星期三',
  singleThursday: '星期四',
  singleFriday: '星期五',
  singleSunday: '星期六',
  singleSaturday: '星期日',
} satisfies { [Name in keyof Customer]?: string };
type Weekday = keyof typeof weekdays;
export const dayParts = ['全天', '上午', '下午'];

const others = [
  'settleAccountsSingleExpire',
  'settleAccountsSinglePayment',
  'settleAccountsMonth',
  'settleAccountsMonthPayment',
  'cashDeliveryDay',
] as const satisfies (keyof Customer)[];

/** Terms by their names in the record. A weekday holds the part of the day, or null while it isn't ticked. */
export type Terms = { [Name in (typeof others)[number]]: Quantity } & { [Name in Weekday]: string | null };

export const termsOf = (customer: Partly<Customer>) =>
  Object.fromEntries([
    ...others.map(name => [name, customer[name] ?? '']),
    ...(Object.keys(weekdays) as Weekday[]).map(name => [name, customer[name] || null]),
  ]) as Terms;

export const termsRecord = (terms: Terms) =>
  Object.fromEntries(Object.entries(terms).map(([name, value]) => [name, value ?? ''])) as Pick<Customer, keyof Terms>;
