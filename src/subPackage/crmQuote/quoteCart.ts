/**
 * Quotes while they are written. The goods and the form above them show one quote, and these pages go, come back and
 * reload: whether it is on its way to the server, may have been saved, or is saved, belongs to the quote.
 */
import { reactive, watch } from 'vue';
import { bringBack, onShow, openPage, pagesAside, topPage, usePage, type Page } from '@/platform/pageStack';
import type { PageUrl } from '@/platform/pageTable';
import { tabStorage as storage } from '@/platform/storage';
import { workOn, type Sent } from '@/utils/unsavedWork';
import type { CartLine, Header } from './quote';

export interface WrittenQuote extends Sent {
  lines: CartLine[];
  header?: Header;
  /** The quote that is edited or copied, and what it held when it was read. */
  source: string;
  version: string;
  /** Its user has changed something in the form. */
  isChanged: boolean;
  isSaved: boolean;
  /** Where its page of goods lies in the browser's history, as long as it has one. */
  goodsAt?: number;
}

/** What is kept for the browser tab of the quote whose lowest page lies there. */
const keyAt = (depth: number) => `writtenQuote${depth}`;
const written = new Map<string, WrittenQuote>();

function keep(quote: WrittenQuote, depth: number) {
  const key = keyAt(quote.goodsAt ?? depth);
  written.set(key, quote);
  if (quote.isSaved) storage.remove(key);
  else storage.set(key, quote);
}

export function beginQuote(depth: number, begun: Partial<WrittenQuote> = {}) {
  const quote: WrittenQuote = reactive({
    lines: [],
    source: '',
    version: '',
    isChanged: false,
    isSending: false,
    isUnknown: false,
    isSaved: false,
    ...begun,
  });
  keep(quote, depth);
  return quote;
}

export function quoteAt(depth: number) {
  const key = keyAt(depth);
  const kept = storage.get<WrittenQuote>(key);
  const known = written.get(key);
  if (!kept || known?.isSaved) return undefined;
  if (known) return known;
  // After a reload, nobody waits for the answer any more.
  const quote = reactive({ ...kept, isSending: false, isUnknown: kept.isUnknown || kept.isSending });
  written.set(key, quote);
  return quote;
}

/** The page there is closed. */
export const forgetQuote = (depth: number) => storage.remove(keyAt(depth));

/** The page keeps its quote as long as it is on top. */
export function keepShown(quote: () => WrittenQuote) {
  const page = usePage();
  const run = () => topPage.value === page && keep(quote(), page.depth);
  onShow(run);
  watch(quote, run, { deep: true });
}

export const isAboveGoods = (form: Page, { goodsAt }: WrittenQuote) => goodsAt === form.depth - 1;

/** A form that was left while it was sent is still there, and knows how that went. */
export function openForm(quote: WrittenQuote, url: PageUrl) {
  const left = pagesAside.value.find(form => workOn(form)?.sent === quote);
  if (left) bringBack(left);
  else openPage(url);
}
