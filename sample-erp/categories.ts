/*
 * Gives five category trees, of goods, partners and warehouses, the same calls, each under its own
 * path and on its own table.
 */
import type { Calls } from './calls';
import { treeCalls } from './trees';

export const categoryCalls: Calls = {
  ...treeCalls('/app/wms/wmsProductType', 'wmsProductType'),
  ...treeCalls('/app/wms/wmsMaterialType', 'wmsMaterialType'),
  ...treeCalls('/app/crm/crmCustomerType', 'crmCustomerType'),
  ...treeCalls('/app/wms/wmsSupplierType', 'wmsSupplierType'),
  ...treeCalls('/app/wms/wmsWarehouseType', 'wmsWarehouseType'),
};
