/** Figures of the home page and the statistics tab. */
import type { Calls } from './calls';

export const reportCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnAmtReport': () => ({
    omContractAmt: '26442.50',
    contractNum: 6,
    omOrderAmt: '18630.00',
    omReturnAmt: '320.00',
  }),
  '/app/om/omReport/findOrderOrReturnDetailReport': () => ({ orderNum: 5, totalAmt: '18630.00' }),
};
