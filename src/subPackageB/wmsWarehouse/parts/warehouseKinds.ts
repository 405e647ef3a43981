/** The types of warehouses, beside a list of warehouses or of their shelves. */
import { getWarehouseTypeList } from '@/api/warehouses';
import type { Kind } from '@/components/TalmUI/picker/kindColumn/kindColumn.vue';
import type { RecordPicker } from '@/components/TalmUI/picker/recordPicker/recordPicker.vue';
import type { ShelfSearch, Warehouse, WarehouseSearch } from '@/records/stock';
import type { Reply } from '@/utils/calls';

/** `name` is the query field, and `all` what it carries for all types. */
export const warehouseKinds = <Name extends keyof (WarehouseSearch & ShelfSearch)>(
  name: Name,
  all: string,
  load: (ok: Reply<{ data?: Kind[] }>, fail: Reply) => void = getWarehouseTypeList,
): { name: Name } & Omit<NonNullable<RecordPicker<Warehouse>['kinds']>, 'name'> => ({
  name,
  all: { id: all, name: '所有' },
  load: (ok, fail) => load(({ data }) => ok((data ?? []).filter(({ id }) => id !== '0')), fail),
});
