/** The trees of categories: the calls that keep each, and what its nodes carry beside their name and their place. */
import * as api from '@/api/categories';
import type { Fields } from '@/platform/http';
import { isProduct } from '@/records/codes';
import type { Category, SavedCategory } from '@/records/common';
import type { Reply, Said } from '@/utils/calls';

type Call<Sent = Fields, Answer = Said> = (fields: Sent, ok?: Reply<Answer>, fail?: Reply) => void;

export interface CategoryKind {
  load: Call<Fields, { data?: Category[] }>;
  save: Call<SavedCategory>;
  remove: Call;
  /** Narrows the tree. */
  query?: Fields;
  marks: Partial<SavedCategory>;
  /** Each category says what kind of sale its customers mean. */
  hasSaleType?: boolean;
  /** What a refused deletion says, whatever the server does. */
  refusal?: string;
}

const plain = { type: '', readonly: 'false' };
const refusal = '该节点中存在数据，不能删除！';

/** A map: an address may name anything. */
const others = new Map<string, CategoryKind>([
  [
    '1',
    {
      load: api.crmCustomerTypeTreeData,
      save: api.saveCrmCustomerType,
      remove: api.deleteCrmCustomerType,
      marks: { type: 'saleType' },
      hasSaleType: true,
    },
  ],
  [
    '2',
    {
      load: api.WmsSupplierTypeTreeData,
      save: api.saveWmsSupplierType,
      remove: api.deleteWmsSupplierType,
      marks: plain,
    },
  ],
  [
    '3',
    {
      load: api.wmsWarehouseTypeTreeData,
      save: api.wmsWarehouseTypeSave,
      remove: api.deleteWmsWarehouseType,
      marks: plain,
      refusal,
    },
  ],
  ['4', { load: api.getTreeData, save: api.saveTreeData, remove: api.deleteTreeData, marks: plain, refusal }],
]);

/** By the kind of records that the categories are for; those of goods by the type of goods, too. */
export function categoryKind(billType = '', productType = ''): CategoryKind | undefined {
  if (billType !== '0') return others.get(billType);
  const query = { type: productType };
  const [load, save, remove] = isProduct(productType)
    ? [api.getWmsProductTypeTree, api.saveWmsProductTypeTree, api.deleteWmsProductTypeTree]
    : [api.getWmsMaterialTypeTree, api.saveWmsMaterialTypeTree, api.deleteWmsMaterialTypeTree];
  return { load, save, remove, query, marks: query };
}
