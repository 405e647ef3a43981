/** How a supplier is paid, by the settlement mode; the other modes have no terms. */
import { monthlyTerm, type Term } from '@/components/TalmUI/form/termRow/terms';

const inDays = (before: string, name: string, after: string): Term => [
  before,
  { name, label: '天数', kind: 'days' },
  after,
];

export const terms: Record<string, Term> = {
  1: inDays('收到货款：', 'settleAccountsAfterIntoDay', '天后进货'),
  3: monthlyTerm,
  4: inDays('进货：', 'settleAccountsSinglePayment', '天后，进行付款'),
};

/** All of them are saved, whatever the mode. */
export const termValues = (supplier?: Record<string, any>) => ({
  settleAccountsSinglePayment: supplier?.settleAccountsSinglePayment ?? '',
  settleAccountsMonth: supplier ? (supplier.settleAccountsMonth ?? '') : '0',
  settleAccountsMonthPayment: supplier?.settleAccountsMonthPayment ?? '',
  settleAccountsAfterIntoDay: supplier?.settleAccountsAfterIntoDay ?? '',
});
