/** Finance: the cashier's book. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

const cashierCall = (action: string) => (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost(`/app/fi/fiCashier/${action}`, fields, ok, fail);

export const getFiCashierList = cashierCall('listData');
export const fiCashierAudit = cashierCall('ajaxAudit');
export const fiCashierRevoke = cashierCall('ajaxRevoke');
export const fiCashierDelete = cashierCall('ajaxDelete');
