/** Payment terms: a sentence with values in it, which a partner's record holds. */
import type { AnyRecord } from '@/records/fields';

/** A number of days to type, a month after this one, or a day of the month. */
export interface TermValue {
  name: string;
  label: string;
  kind: 'days' | 'month' | 'dayOfMonth';
}
export type Term = (string | TermValue)[];

export const months = ['本月', '次月', '2个月后', '3个月后', '4个月后', '5个月后'];
export const monthText = (code: unknown) => (code === '' ? '' : (months[Number(code)] ?? ''));

const month: TermValue = { name: 'settleAccountsMonth', label: '结款月份', kind: 'month' };
const dayOfMonth: TermValue = { name: 'settleAccountsMonthPayment', label: '结款日', kind: 'dayOfMonth' };
export const monthlyTerm: Term = [month, dayOfMonth, '号前结清上月货款'];

export const termText = (term: Term, record: AnyRecord) =>
  term
    .map(part =>
      typeof part === 'string'
        ? part
        : part.kind === 'month'
          ? `${monthText(record[part.name])} `
          : (record[part.name] ?? ''),
    )
    .join('');
