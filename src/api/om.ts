/** Sales: orders, deliveries and their reports. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

/** Today's figures. */
export const findOrderOrReturnAmtReport = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxGet('/app/om/omReport/findOrderOrReturnAmtReport', fields, ok, fail);

/** Count and amount of the sales of a period. */
export const findOrderOrReturnDetailReportData = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost('/app/om/omReport/findOrderOrReturnDetailReport', fields, ok, fail);
