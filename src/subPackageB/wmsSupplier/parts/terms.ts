/** How a supplier is paid, by the settlement mode; the other modes have no terms. */
import { monthlyTerm, type Term } from '@/components/TalmUI/form/termRow/terms';
import { IN_ADVANCE, MONTHLY, PER_SHIPMENT } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { Supplier } from '@/records/partners';

const inDays = (before: string, name: keyof Supplier, after: string): Term => [
  before,
  { name, label: '天数', kind: 'days' },
  after,
];

export const terms: Record<string, Term> = {
  [IN_ADVANCE]: inDays('收到货款：', 'settleAccountsAfterIntoDay', '天后进货'),
  [MONTHLY]: monthlyTerm,
  [PER_SHIPMENT]: inDays('进货：', 'settleAccountsSinglePayment', '天后，进行付款'),
};

/** All of them are saved, whatever the mode. */
export const termValues = (supplier?: Partly<Supplier>) =>
  ({
    settleAccountsSinglePayment: supplier?.settleAccountsSinglePayment ?? '',
    settleAccountsMonth: supplier ? (supplier.settleAccountsMonth ?? '') : '0',
    settleAccountsMonthPayment: supplier?.settleAccountsMonthPayment ?? '',
    settleAccountsAfterIntoDay: supplier?.settleAccountsAfterIntoDay ?? '',
  }) satisfies Partly<Supplier>;
