/** The four kinds of goods, by their code: where they are kept, and what their list can be sorted by. */
import { pageUrl } from '@/platform/address';
import type { PageAddress } from '@/platform/pageTable';
import { isProduct } from '@/records/codes';

const pageOf = (kind: string, page: 'View' | 'Form'): PageAddress =>
  `/subPackageB/${isProduct(kind) ? 'wmsProduct/wmsProduct' : 'wmsMaterial/wmsMaterial'}${page}`;

export const viewUrl = (kind: string, id: string) => pageUrl(pageOf(kind, 'View'), { id, type: kind });
export const formUrl = (kind: string, id?: string) => pageUrl(pageOf(kind, 'Form'), { type: kind, ...(id && { id }) });

/** Columns of the server by their captions. */
export const sortColumns = (kind: string): Record<string, string> =>
  isProduct(kind) ? { 品号: 'a.no', 品名: 'a.name', 货号: 'a.main_no' } : { 品号: 'a.code', 品名: 'a.name' };
