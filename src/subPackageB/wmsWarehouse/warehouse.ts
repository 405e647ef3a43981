/** Warehouses: what their list, form and view share. */
import { stepTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { StatusTag } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { Warehouse } from '@/records/stock';

/** By `delFlag`, which some warehouses lack. */
export const states = ['未注销', '已注销'];
export const state: StatusTag<Warehouse> = warehouse =>
  stepTag<Warehouse>('delFlag', states)({ ...warehouse, delFlag: warehouse.delFlag || '0' });

export const negativeStock = { 0: '不允许', 1: '允许' };
/** What a warehouse or a shelf is there for, and what is special about it: "1" under each of these that holds. */
export const scopes = { omScope: '销售', wmsScope: '采购', pdmScope: '生产' } satisfies {
  [Name in keyof Warehouse]?: string;
};
export const special = {
  isScene: '现场组装仓',
  isConsign: '委外仓',
  isSample: '样品仓',
  considerNoCalNum: '不计算可用量',
} satisfies { [Name in keyof Warehouse]?: string };
