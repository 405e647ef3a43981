/** Dictionaries: the ERP server's short code lists. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

export const getDictList = (type: string, ok?: Reply, fail?: Reply) =>
  talme.cacheAjaxGet('/app/dict/getDictList', { type }, ok, fail);

export const getEnumList = (type: string, ok?: Reply, fail?: Reply) =>
  talme.ajaxGet('/app/dict/getEnumList', { type }, ok, fail);

export const getWmsProductType = (fields: Fields, ok?: Reply, fail?: Reply) =>
  talme.cacheAjaxGet('/app/wms/wmsProductType/treeData', fields, ok, fail);
