/** Warehouses with their areas and shelf positions. */
import type { Partly } from '@/records/fields';
import type { SavedWarehouse, Shelf, Warehouse, WarehouseType } from '@/records/stock';
import type { Failure, Reply } from '@/utils/calls';
import { NoAnswer } from '@/utils/gateway';
import { cachedPost, change, post, save, shortPost, type One } from './endpoint';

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

const POSITIONS = `${WAREHOUSES}/getDetail`;
/** Shelf positions with the warehouse that holds them. */
export const getPositionList = cachedPost<{ list?: Shelf[] }, 'keywords'>(POSITIONS);
const seekPosition = shortPost<{ list?: Shelf[] }, 'keywords'>(POSITIONS);

/** The shelf whose label was scanned, if it is one. `lost` runs where no answer came. */
export const findShelf = (code: string, ok: (shelf?: Shelf) => void, lost: Reply<Failure>, signal?: AbortSignal) =>
  seekPosition(
    { keywords: code, pageNo: 1, pageSize: 20 },
    ({ list }) => ok(list?.find(({ no }) => no === code)),
    reply => (reply instanceof NoAnswer ? lost(reply) : ok()),
    signal,
  );
