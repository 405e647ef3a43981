/** The kinds of goods that purchasing documents are for. */
import { goodsKinds } from '@/utils/goods';

const kinds: Record<string, string> = { ...Object.fromEntries(goodsKinds.entries()), 6: '生产设备' };

/** "原材料采购单详情" as the title of a view; documents of no known kind keep the page's own. */
export const detailsTitle = (type: string, billName: string) => kinds[type] && `${kinds[type]}${billName}详情`;
