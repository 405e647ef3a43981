/** The quote that is being written, kept on the phone: it goes on after a reload, and between its form and the goods. */
import { storage } from '@/platform/storage';
import { cache } from '@/utils/cache';

type Row = Record<string, any>;

const [GOODS, LINES, HEADER] = ['carProData', 'editProData', 'editFormObj'];

const listAt = (key: string): Row[] => {
  const kept = storage.get(key);
  return Array.isArray(kept) ? kept : [];
};

export const quoteCart = {
  /** The goods that were ticked for it. */
  goods: () => listAt(GOODS),
  keepGoods: (goods: Row[]) => storage.set(GOODS, goods),
  clear() {
    storage.remove(GOODS);
    storage.remove(LINES);
    cache.remove(HEADER);
  },
};
