/** Sorting by several columns: the one chosen first sorts first. */
export interface SortEntry {
  orderBy: string;
  sortOrder: 'asc' | 'desc';
}

/** Sort keys by the captions of their columns. */
export type SortColumns = Record<string, string>;

export const sortOrderOf = (sortArr: SortEntry[], orderBy: string) =>
  sortArr.find(entry => entry.orderBy === orderBy)?.sortOrder;

/** A tap on a column: up, down, not at all. Switched on again, it sorts last. */
export function tapped(sortArr: SortEntry[], orderBy: string): SortEntry[] {
  const order = sortOrderOf(sortArr, orderBy);
  if (!order) return [...sortArr, { orderBy, sortOrder: 'asc' }];
  if (order === 'desc') return sortArr.filter(entry => entry.orderBy !== orderBy);
  return sortArr.map(entry => (entry.orderBy === orderBy ? { orderBy, sortOrder: 'desc' } : entry));
}

/** As the server reads it: "productNo=asc,num=desc" or, in some of its calls, with a blank in place of each "=". */
export const sortText = (sortArr: SortEntry[], sign = '=') =>
  sortArr.map(({ orderBy, sortOrder }) => `${orderBy}${sign}${sortOrder}`).join(',');
