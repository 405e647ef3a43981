/** Figures of the home page and the statistics tab. */
import type { Calls, Context } from './calls';
import { since, until } from './filters';
import { day, sum } from './values';

/** How many documents of a kind fall between two days, and what they come to. */
function turnover({ company }: Context, table: string, begin = day(), end = begin) {
  const rows = company.table(table).rows.filter(row => since('dealDate')(row, begin) && until('dealDate')(row, end));
  return { count: rows.length, amount: sum(rows, row => row.totalAmt).toFixed(2) };
}

export const reportCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnAmtReport': (_fields, context) => {
    const ordered = turnover(context, 'omContract');
    return {
      omContractAmt: ordered.amount,
      contractNum: ordered.count,
      omOrderAmt: turnover(context, 'omOrder').amount,
      omReturnAmt: turnover(context, 'omReturnorder').amount,
    };
  },
  '/app/om/omReport/findOrderOrReturnDetailReport': ({ beginDealDate, endDealDate }, context) => {
    const sold = turnover(context, 'omOrder', beginDealDate, endDealDate);
    return { orderNum: sold.count, totalAmt: sold.amount };
  },
};
