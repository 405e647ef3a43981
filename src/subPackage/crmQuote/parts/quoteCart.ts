/**
 * The quote that is being written, kept for its browser tab: it passes between the pages of goods and its form, and
 * goes on after a reload.
 */
import { bus } from '@/platform/bus';
import { tabStorage as storage } from '@/platform/storage';
import { quotedProduct, type Goods, type QuoteLine } from './quote';

type Row = Record<string, any>;

const [GOODS, LINES, HEADER] = ['carProData', 'editProData', 'editFormObj'] as const;

const listAt = (key: string): any[] => {
  const kept = storage.get(key);
  return Array.isArray(kept) ? kept : [];
};

export const quoteCart = {
  /** The goods that were chosen for it. */
  goods: (): Goods[] => listAt(GOODS),
  keepGoods: (goods: Row[]) =>
    storage.set(
      GOODS,
      goods.map(({ id, product }): Goods => ({ id, product: quotedProduct(product) })),
    ),

  lines: (): QuoteLine[] => listAt(LINES),
  keepLines: (lines: QuoteLine[]) => storage.set(LINES, lines),

  forgetLines: () => storage.remove(LINES),

  header: (): Row | undefined => storage.get(HEADER),
  keepHeader: (header: Row) => storage.set(HEADER, header),

  /** After lines were taken away: goods leave the quote with the last of theirs. */
  keepRest(lines: QuoteLine[]) {
    quoteCart.keepLines(lines);
    quoteCart.keepGoods([...new Map(lines.map(line => [line.id, line])).values()]);
    bus.emit('updateProductSelectedStatus');
  },

  /** Another quote begins, and nothing of the last one stays. */
  begin(lines: QuoteLine[] = []) {
    storage.remove(HEADER);
    quoteCart.keepRest(lines);
  },
};
