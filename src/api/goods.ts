/** Products and materials, finished or not: "0" and "1" are products by type, "2" and "3" materials. */
import type { Fields } from '@/platform/http';
import type {
  FoundMould,
  GoodsInStock,
  Material,
  MaterialToEdit,
  MaterialToRead,
  Product,
  ProductToEdit,
  TotalStock,
} from '@/records/goods';
import type { OfferedGroup, OfferedProduct, ProductTypeCount } from '@/records/quotes';
import type { Reply } from '@/utils/calls';
import { cachedPost, change, openPost, post, save, type Rows } from './endpoint';

/**
 * Stems of the paths below; stock totals and moulds are asked for under addresses of their own.
 */
const [PRODUCT, MATERIAL] = ['/app/wms/wmsProduct', '/app/wms/wmsMaterial'];

/** How many products there are of each type; the first entry counts all. */
export const getProductTypeList = cachedPost<{ numByProductTypes?: ProductTypeCount[] }, 'customerId'>(
  `${PRODUCT}/getProductTypeList`,
);

/**
 * Differs from `Rows`: the entries come in `list`, which may be left out, and there is no `count`,
 * so only `lastPage` tells whether to ask for more.
 */
interface OfferedProducts {
  list?: (OfferedProduct | OfferedGroup)[];
  lastPage: boolean;
}

/**
 * Not cached, because prices are taken from it. The server wants the query as JSON text, which the
 * function below makes from plain fields. Mind its order: `pageSize` stands before `pageNo`, and
 * since both are numbers, swapped ones still compile.
 */
const products = post<OfferedProducts, 'orderBy' | 'sortType' | 'queryStr'>(`${PRODUCT}/getList`);

/** Products of one type; without a type, groups of them. */
export const getProductList = (
  orderBy: string,
  sortType: string,
  query: Fields,
  pageSize: number,
  pageNo: number,
  ok: Reply<OfferedProducts>,
  fail?: Reply,
) => products({ orderBy, sortType, queryStr: JSON.stringify(query), pageSize, pageNo }, ok, fail);

interface GoodsReply {
  /** Goods of every type, also materials. */
  wmsProduct: Product & Material;
  /**
   * Optional: a reader has to cope with goods that come without totals.
   */
  wmsStock?: TotalStock;
}
export const getProduct = post<GoodsReply, 'warehouseId' | 'type'>(`${PRODUCT}/getProduct`);
/** For the customer who was sent them. */
export const getSharedProduct = openPost<GoodsReply, 'warehouseId' | 'type'>(`${PRODUCT}/getProduct`);
export const getWmsStockByProduct = post<Rows<GoodsInStock>, 'type'>('/app/wms/wmsStock/wmsStockByProduct');
/**
 * May answer from a reply up to ten minutes old, so no price should be taken from it;
 * `getProductList` asks anew.
 */
export const getWmsProductForList = cachedPost<Rows<Product>>(`${PRODUCT}/getListForSingleTable`);
export const getWmsProductFormData = post<{ wmsProduct: ProductToEdit }>(`${PRODUCT}/form`);
/**
 * Without type arguments `save` accepts any object, so the compiler checks none of the product's
 * fields. The same holds for `saveWmsMaterial`.
 */
export const saveWmsProduct = save(`${PRODUCT}/save`, 'wmsProductJson');
export const wmsProductAudit = change(`${PRODUCT}/audit`);
export const wmsProductRevoke = change(`${PRODUCT}/revoke`);

export const getMaterial = post<{ wmsMaterial: MaterialToRead }, 'warehouseId' | 'type'>(`${MATERIAL}/view`);
export const getWmsMaterialFormData = post<{ wmsMaterial: MaterialToEdit }>(`${MATERIAL}/form`);
export const saveWmsMaterial = save(`${MATERIAL}/save`, 'wmsMaterialJson');
export const wmsMaterialAudit = change(`${MATERIAL}/audit`);
export const wmsMaterialRevoke = change(`${MATERIAL}/revoke`);
/**
 * Left uncached like `getProductList`, since what a mould costs a piece is read from it.
 */
export const getWmsSplittingForList = post<Rows<FoundMould>>('/app/pdm/pdmMouldCombine/getMouldDetailListForTable');
/**
 * The filter is part of the address, so callers need not pass it among their fields.
 */
export const getWmsColorNameForList = cachedPost<Rows<Material>>(
  `${MATERIAL}/getListForTable?customDevIdList=dev_1_materialToner`,
);
