/** Warehouses with their areas and shelf positions. */
import type { Partly } from '@/records/fields';
import type { SavedWarehouse, Shelf, Warehouse, WarehouseType } from '@/records/stock';
import type { Reply } from '@/utils/calls';
import { cachedPost, change, post, save, type One } from './endpoint';

const WAREHOUSES = '/app/wms/wmsWarehouse';

export const getWmsWarehouseList = post<{ list?: Warehouse[]; lastPage: boolean }>(`${WAREHOUSES}/listData`);
export const getWmsWarehouseForm = post<One<Warehouse>>(`${WAREHOUSES}/form`);
export const getWmsWarehouseView = post<One<Warehouse>>(`${WAREHOUSES}/view`);
export const wmsWarehouseSave = save<Partly<SavedWarehouse>>(`${WAREHOUSES}/save`, 'wmsWarehouseJson');
export const wmsWarehouseDelete = change(`${WAREHOUSES}/delete`);
export const wmsWarehouseCancel = change(`${WAREHOUSES}/cancel`);
export const wmsWarehouseRevoke = change(`${WAREHOUSES}/replay`);

/** For pickers. */
export const getWarehouseList = cachedPost<{ list?: Warehouse[]; lastPage: boolean }>(`${WAREHOUSES}/listData`);

const types = cachedPost<{ data?: WarehouseType[] }, 'showCatagory'>(`${WAREHOUSES}/getWarehouseTypeList`);
export const getWarehouseTypeList = (ok: Reply<{ data?: WarehouseType[] }>, fail?: Reply) =>
  types({ showCatagory: 0 }, ok, fail);

/** Warehouses of those who work for the company, under their types. */
export const getWarehouseConsignList = cachedPost<{ data?: WarehouseType[] }>(
  `${WAREHOUSES}/getWarehouseWithType?isConsign=1`,
);

/** Shelf positions with the warehouse that holds them. */
export const getPositionList = cachedPost<{ list?: Shelf[] }, 'keywords'>(`${WAREHOUSES}/getDetail`);

/** The shelf whose label was scanned. `missing` runs where no shelf has this code, or nobody can tell. */
export const findShelf = (code: string, ok: (shelf: Shelf) => void, missing: () => void) =>
  getPositionList(
    { keywords: code, pageNo: 1, pageSize: 20 },
    ({ list }) => {
      const shelf = list?.find(({ no }) => no === code);
      if (shelf) ok(shelf);
      else missing();
    },
    missing,
  );
