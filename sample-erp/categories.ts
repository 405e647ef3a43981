import type { Calls } from './calls';
import { treeCalls } from './trees';

export const categoryCalls: Calls = {
  ...treeCalls('/app/wms/wmsProductType', { table: 'wmsProductType', usedBy: { wmsProduct: 'productType.id' } }),
  ...treeCalls('/app/wms/wmsMaterialType', { table: 'wmsMaterialType', usedBy: { wmsMaterial: 'wmsMaterialType.id' } }),
  ...treeCalls('/app/crm/crmCustomerType', { table: 'crmCustomerType', usedBy: { crmCustomer: 'customerType.id' } }),
  ...treeCalls('/app/wms/wmsSupplierType', { table: 'wmsSupplierType', usedBy: { wmsSupplier: 'supplierType.id' } }),
  ...treeCalls('/app/wms/wmsWarehouseType', {
    table: 'wmsWarehouseType',
    usedBy: { wmsWarehouse: 'warehouseType.id' },
  }),
};
