/** Figures of the home page. */
import type { Day, Money } from '@/records/common';
import type { Today } from '@/records/reports';
import type { Calls } from '../calls';
import { day, sum } from '../values';
import { within } from './sales';

/** How many documents of a kind there are today, and what they come to. */
function turnover<Of extends { dealDate: Day }>(documents: Of[], amount: (document: Of) => Money) {
  const rows = documents.filter(within(day()));
  return { count: rows.length, amount: sum(rows, amount).toFixed(2) };
}

export const homeCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnAmtReport': (_fields, { company }): Today => {
    const ordered = turnover(company.table('omContract').rows, ({ totalAmt }) => totalAmt);
    return {
      omContractAmt: ordered.amount,
      contractNum: ordered.count,
      omOrderAmt: turnover(company.table('omOrder').rows, ({ totalAmt }) => totalAmt).amount,
      omReturnAmt: turnover(company.table('omReturnorder').rows, ({ amount }) => amount).amount,
    };
  },
};
