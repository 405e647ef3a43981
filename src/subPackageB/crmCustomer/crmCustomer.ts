/** Customers: what their list, form, view and track page share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import type { Customer } from '@/records/partners';

/**
 * The form page sits right in this folder, while list, view and track share the subfolder
 * crmCustomerList.
 */
const folder = '/subPackageB/crmCustomer';
export const formPage: PageAddress = `${folder}/crmCustomerForm`;
export const listPage: PageAddress = `${folder}/crmCustomerList/crmCustomerList`;
export const viewPage: PageAddress = `${folder}/crmCustomerList/crmCustomerView`;
export const trackPage: PageAddress = `${folder}/crmCustomerList/crmCustomerTrack`;

/**
 * Customers keep their audit state in `status`; goods keep it in `auditStatus`.
 */
export const state = auditTag<Customer>('status');
