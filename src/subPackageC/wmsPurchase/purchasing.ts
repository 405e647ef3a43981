/** What orders, receipts and returns have in common. */
import { supplierSearch } from '@/components/TalmUI/form/documentForm/partners';
import type { SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { goodsKinds } from '@/records/codes';

const kinds: Record<string, string> = { ...Object.fromEntries(goodsKinds.entries()), 6: '生产设备' };

/** "原材料采购单详情" as the title of a view; documents of no known kind keep the page's own. */
export const detailsTitle = (type: string, billName: string) => kinds[type] && `${kinds[type]}${billName}详情`;

/** The supplier whose documents a list shows, by his name and, under `idName`, his id. */
export const soughtSupplier = (idName: string, required = false): SearchField => ({
  name: 'supplier.name',
  label: '供应商',
  tag: 'searchAndSelect',
  required,
  ...supplierSearch,
  picked: { 'supplier.name': 'name', [idName]: 'id' },
});

/** Units come as records or as their names. */
export const unitName = (unit: any): string => (typeof unit === 'object' ? unit?.name : unit) ?? '';
