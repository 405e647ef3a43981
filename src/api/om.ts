/** Sales: orders, deliveries and their reports. */
import { get, post } from './endpoint';

/** Today's figures. */
export const findOrderOrReturnAmtReport = get('/app/om/omReport/findOrderOrReturnAmtReport');

/** Count and amount of the sales of a period. */
export const findOrderOrReturnDetailReportData = post('/app/om/omReport/findOrderOrReturnDetailReport');
