/** Warehouse and purchasing. */
import { cachedPost, post } from './endpoint';

const SUPPLIERS = '/app/wms/wmsSupplier/listData';

export const getWmsSupplierList = post(SUPPLIERS);

/** For fields that search while the user types. */
export const searchWmsSuppliers = cachedPost(SUPPLIERS);
