/** Trees of categories: each one's flat rows, and the save and the deletion of a node. */
import type { Category, SavedCategory } from '@/records/common';
import type { CustomerCategory } from '@/records/partners';
import { change, post, save } from './endpoint';

/**
 * Gives reading, saving and deleting in this fixed order, which the exports below take apart by
 * position. `as const` keeps it a tuple, so each position has its own type. With a `field` the
 * record is saved under that name; without one the save is a plain `change`.
 */
const tree = <Of extends Category = Category>(path: string, field?: string) =>
  [
    post<{ data?: Of[] }>(`${path}/treeData`),
    field ? save<SavedCategory>(`${path}/save`, field) : change(`${path}/save`),
    change(`${path}/delete`),
  ] as const;

export const [getWmsProductTypeTree, saveWmsProductTypeTree, deleteWmsProductTypeTree] = tree(
  '/app/wms/wmsProductType',
  'wmsProductTypeJson',
);
export const [getWmsMaterialTypeTree, saveWmsMaterialTypeTree, deleteWmsMaterialTypeTree] = tree(
  '/app/wms/wmsMaterialType',
  'wmsMaterialTypeJson',
);
/**
 * Rows of this tree carry the fields of a customer category beyond the common ones.
 */
export const [crmCustomerTypeTreeData, saveCrmCustomerType, deleteCrmCustomerType] = tree<CustomerCategory>(
  '/app/crm/crmCustomerType',
  'crmCustomerTypeJson',
);
export const [WmsSupplierTypeTreeData, saveWmsSupplierType, deleteWmsSupplierType] = tree(
  '/app/wms/wmsSupplierType',
  'wmsSupplierTypeJson',
);
export const [wmsWarehouseTypeTreeData, wmsWarehouseTypeSave, deleteWmsWarehouseType] = tree(
  '/app/wms/wmsWarehouseType',
  'wmsWarehouseTypeJson',
);
/**
 * No field name is given here, so saving goes through `change`.
 */
export const [getTreeData, saveTreeData, deleteTreeData] = tree('/app/tms/tmsCarCategory');
