/** Dictionaries: the ERP server's short code lists. */
import type { Named } from '@/records/common';
import type { DictionaryEntry } from '@/records/dictionaries';
import type { Reply } from '@/utils/calls';
import { quietGet } from './endpoint';

interface Entries {
  list?: DictionaryEntry[];
}

/**
 * Both lists answer in the same shape and differ only in their address.
 */
const [getDict, getEnum] = [
  quietGet<Entries, 'type'>('/app/dict/getDictList'),
  quietGet<Entries, 'type'>('/app/dict/getEnumList'),
];

export const getDictList = (type: string, ok?: Reply<Entries>, fail?: Reply) => getDict({ type }, ok, fail);
export const getEnumList = (type: string, ok?: Reply<Entries>, fail?: Reply) => getEnum({ type }, ok, fail);

/**
 * Unlike the dictionaries above, these rows arrive under `data` and have names and ids in place of
 * labels and values.
 */
export const getWmsProductType = quietGet<{ data?: Named[] }, 'type'>('/app/wms/wmsProductType/treeData');
