/**
 * The quote that is being written, kept for its browser tab: it passes between the pages of goods and its form, and
 * goes on after a reload.
 */
import { bus } from '@/platform/bus';
import { tabStorage as storage } from '@/platform/storage';
import { quotedGoods, type CartLine, type Goods, type Header } from './quote';

const KEYS = ['carProData', 'editProData', 'editFormObj'] as const;
const [GOODS, LINES, HEADER] = KEYS;

/** One quote for its pages to name. What is written of it stands here while another one is being written. */
interface Begun {
  aside: unknown[];
}
let current: Begun = { aside: [] };

interface KeptHeader extends Header {
  /** The quote that is edited or copied. */
  source: string;
}

const listAt = <Of>(key: string): Of[] => {
  const kept = storage.get(key);
  return Array.isArray(kept) ? kept : [];
};

export const quoteCart = {
  /** The goods that were chosen for it. */
  goods: (): Goods[] => listAt(GOODS),
  keepGoods: (goods: Goods[]) =>
    storage.set(
      GOODS,
      goods.map(({ id, product }): Goods => ({ id, product: quotedGoods(product) })),
    ),

  lines: (): CartLine[] => listAt(LINES),
  keepLines: (lines: CartLine[]) => storage.set(LINES, lines),

  forgetLines: () => storage.remove(LINES),

  header: (): KeptHeader | undefined => storage.get(HEADER),
  keepHeader: (header: KeptHeader) => storage.set(HEADER, header),

  /** After lines were taken away: goods leave the quote with the last of theirs. */
  keepRest(lines: CartLine[]) {
    quoteCart.keepLines(lines);
    quoteCart.keepGoods([...new Map(lines.filter(({ id }) => id).map(line => [line.id, line])).values()]);
    bus.emit('updateProductSelectedStatus');
  },

  /** Another quote begins. */
  begin(lines: CartLine[] = []) {
    resume({ aside: [] });
    quoteCart.keepRest(lines);
  },

  current: () => current,
  resume,

  /** It is saved: nothing of it stays. */
  end(quote: Begun) {
    quote.aside = [];
    if (quote !== current) return;
    storage.remove(HEADER);
    quoteCart.keepRest([]);
  },
};

/** Goes on with a quote. A form that was left while it was saved may come back when the next one has begun. */
function resume(quote: Begun) {
  if (quote === current) return;
  current.aside = KEYS.map(key => storage.get(key));
  current = quote;
  KEYS.forEach((key, i) => (quote.aside[i] ? storage.set(key, quote.aside[i]) : storage.remove(key)));
}
