/** Customers, and the registry of people by role. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

/** The people of a role: "2" drivers, "3" car followers, "4" salesmen, "6" workshops, "8" purchasers. */
export const getCrmConsigneeList = (
  moduleType: string,
  isPage: string,
  query: object,
  pageSize: number | string,
  pageNo: number | string,
  ok: Reply,
  fail?: Reply,
) => {
  const fields = { moduleType, isPage, queryStr: JSON.stringify(query), pageSize, pageNo };
  talme.cacheAjaxPost('/app/crm/crmConsignee/getList', fields, ok, fail);
};

/** The people of a role to choose from while typing, each name under the title of the role. */
export const selectListData = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost('/app/crm/crmConsignee/selectListData', fields, ok, fail);

export const getFormalCustomerData = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost('/app/crm/crmCustomer/getListData', fields, ok, fail);

/** Leads: customers to be. */
export const getLatentCustomerData = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost('/app/crm/crmClue/getList', fields, ok, fail);
