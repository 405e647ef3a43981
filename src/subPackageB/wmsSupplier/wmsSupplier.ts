/** Suppliers: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import type { Supplier } from '@/records/partners';

export const formPage: PageAddress = '/subPackageB/wmsSupplier/wmsSupplierForm';
export const viewPage: PageAddress = '/subPackageB/wmsSupplier/wmsSupplierList/wmsSupplierView';

/**
 * Built once when the module loads and shared by whoever imports it; it reads the supplier's
 * auditStatus.
 */
export const state = auditTag<Supplier>('auditStatus');
