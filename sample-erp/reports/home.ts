/** Figures of the home page. */
import type { Today } from '@/records/reports';
import type { Calls, Context } from '../calls';
import { day, sum } from '../values';
import { within } from './sales';

/** How many documents of a kind there are today, and what they come to. */
function turnover(context: Context, table: string) {
  const rows = context.company.table(table).rows.filter(within(day()));
  return { count: rows.length, amount: sum(rows, row => row.amount).toFixed(2) };
}

export const homeCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnAmtReport': (_fields, context): Today => {
    const ordered = turnover(context, 'omContract');
    return {
      omContractAmt: ordered.amount,
      contractNum: ordered.count,
      omOrderAmt: turnover(context, 'omOrder').amount,
      omReturnAmt: turnover(context, 'omReturnorder').amount,
    };
  },
};
