/** Warehouse and purchasing. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

const SUPPLIERS = '/app/wms/wmsSupplier/listData';

export const getWmsSupplierList = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost(SUPPLIERS, fields, ok, fail);

/** For fields that search while the user types. */
export const searchWmsSuppliers = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.cacheAjaxPost(SUPPLIERS, fields, ok, fail);
