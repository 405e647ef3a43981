/** Dictionaries: the ERP server's short code lists. */
import type { Reply } from '@/utils/calls';
import { cachedGet, get } from './endpoint';

const [getDict, getEnum] = [cachedGet('/app/dict/getDictList'), get('/app/dict/getEnumList')];

export const getDictList = (type: string, ok?: Reply, fail?: Reply) => getDict({ type }, ok, fail);
export const getEnumList = (type: string, ok?: Reply, fail?: Reply) => getEnum({ type }, ok, fail);

export const getWmsProductType = cachedGet('/app/wms/wmsProductType/treeData');
