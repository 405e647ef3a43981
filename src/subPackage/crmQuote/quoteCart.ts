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

const KEY = 'carProData';
/** Kept for their browser tab, each under the place of its lowest page in the browser's history. */
type Kept = Partial<Record<number, WrittenQuote>>;

function keptQuotes(): Kept {
  const kept = storage.get<Kept>(KEY);
  // An earlier app has left a list of goods there.
  return !kept || Array.isArray(kept) ? {} : kept;
}
/** The same for the pages that are open: they share a quote, and hear of each change in it. */
const written = new Map<number, WrittenQuote>();

function keep(quote: WrittenQuote, depth: number) {
  const place = quote.goodsAt ?? depth;
  written.set(place, quote);
  storage.set(KEY, { ...keptQuotes(), [place]: quote.isSaved ? undefined : quote });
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
  const kept = keptQuotes()[depth];
  const known = written.get(depth);
  if (!kept || known?.isSaved) return undefined;
  if (known) return known;
  // After a reload, nobody waits for the answer any more.
  const quote = reactive({ ...kept, isSending: false, isUnknown: kept.isUnknown || kept.isSending });
  written.set(depth, quote);
  return quote;
}

/** The page there is closed. */
export const forgetQuote = (depth: number) => storage.set(KEY, { ...keptQuotes(), [depth]: undefined });

/** The page keeps its quote as long as it is on top. */
export function keepShown(quote: () => WrittenQuote) {
  const page = usePage();
  const run = () => topPage.value === page && keep(quote(), page.depth);
  onShow(run);
  watch(quote, run, { deep: true });
}

export const isAboveGoods = (form: Page, { goodsAt }: WrittenQuote) => goodsAt === form.depth - 1;

/** A form that was left while it was sent is still there, and knows how that went. */
const leftForm = (quote: WrittenQuote) => pagesAside.value.find(form => workOn(form)?.sent === quote);

export function openForm(quote: WrittenQuote, url: PageUrl) {
  const left = leftForm(quote);
  if (left) bringBack(left);
  else openPage(url);
}

const goodsIn = (lines: CartLine[]) => lines.map(({ id }) => id).join();

/** For goods that were ticked on a page below: the same ones, ticked while their quote is sent, are no second quote. */
export function quoteFor(lines: CartLine[], depth: number) {
  const last = quoteAt(depth);
  const isSame = last && leftForm(last) && goodsIn(last.lines) === goodsIn(lines);
  return isSame ? last : beginQuote(depth, { lines });
}
