/** Customers, and the registry of people by role. */
import type { Reply } from '@/utils/calls';
import { cachedPost } from './endpoint';

const getPeople = cachedPost('/app/crm/crmConsignee/getList');

/** The people of a role: "2" drivers, "3" car followers, "4" salesmen, "6" workshops, "8" purchasers. */
export const getCrmConsigneeList = (
  moduleType: string,
  isPage: string,
  query: object,
  pageSize: number | string,
  pageNo: number | string,
  ok: Reply,
  fail?: Reply,
) => getPeople({ moduleType, isPage, queryStr: JSON.stringify(query), pageSize, pageNo }, ok, fail);

/** The people of a role to choose from while typing, each name under the title of the role. */
export const selectListData = cachedPost('/app/crm/crmConsignee/selectListData');

export const getFormalCustomerData = cachedPost('/app/crm/crmCustomer/getListData');

/** Leads: customers to be. */
export const getLatentCustomerData = cachedPost('/app/crm/crmClue/getList');
