/**
 * The page stack: which pages are open, bottom to top, in step with the browser's history. Every open page stays
 * mounted, so that it keeps its inputs and its place; only the top one shows. The tab pages stay until a restart.
 */
import { computed, inject, nextTick, onMounted, onUnmounted, shallowReactive, watch, type InjectionKey } from 'vue';
import { parseUrl } from './address';
import { createChannel, type Channel, type ChannelEnd } from './channel';
import { followCovers, keepCovers, topCover, uncoverPage } from './covers';
import { endTravel, inTurn, travel } from './historyMoves';
import {
  findPage,
  pageTable,
  usePageTable,
  type PageAddress,
  type PageQuery,
  type PageRow,
  type PageTable,
  type PageUrl,
} from './pageTable';

export interface Page {
  id: number;
  /** Place in the browser's history, counted from the first page of the app. */
  depth: number;
  url: string;
  path: string;
  query: PageQuery;
  row?: PageRow;
  title: string;
  /** The line to the page that opened this one; nobody listens after a reload. */
  opener: ChannelEnd;
  channel: Channel;
  /** The user comes back to it, after a reload or through the browser's history: what it kept of his work goes on. */
  wasOpen: boolean;
  /** Where 返回 leads, if not to the page below. */
  back?: () => void;
  /** The page's message dialog and loading overlay, and its scrolling area. */
  $refs: Record<string, any>;
  /** A tab page may cover the place of the tab bar. */
  hidesTabBar?: boolean;
  /** It waits for the answer to a save or an operation. Left meanwhile, it stays as it is: the answer may lead back to it. */
  isAwaiting?: boolean;
  /** Why the user should come back to a page that he has left. */
  recall?: string;
}

const stack = shallowReactive<Page[]>([]);
const tabs = shallowReactive<Page[]>([]);
/** Left, and not gone yet. */
const aside = shallowReactive(new Set<Page>());
const top = () => stack[stack.length - 1];
let lastId = 0;

export const topPage = computed(top);
/** In the order in which they were opened, so that no page moves in the document. */
export const openPages = computed(() => [...new Set([...tabs, ...aside, ...stack])].sort((a, b) => a.id - b.id));

function createPage(url: string, depth: number, channel = createChannel(), wasOpen = false): Page {
  const { path, query } = parseUrl(url);
  const row = findPage(path);
  const title = row?.title ?? '页面不存在';
  const page = { id: ++lastId, depth, url, path, query, row, title, channel, opener: channel.opener, wasOpen };
  return shallowReactive<Page>({ ...page, $refs: {} });
}

function close(pages: Page[]) {
  for (const page of pages.filter(each => !tabs.includes(each))) {
    if (page.isAwaiting) aside.add(page);
    else page.channel.close();
  }
}

/** Puts the page of an address at a depth; what lay there or above is closed. */
function place(url: string, depth: number, channel?: Channel, wasOpen?: boolean) {
  const known = tabs.find(tab => tab.path === parseUrl(url).path);
  const page = known ?? createPage(url, depth, channel, wasOpen);
  page.depth = depth;
  // A tab page stays as it is, and hears what it is opened with.
  if (known) Object.assign(known, { url, query: parseUrl(url).query });
  if (page.row?.tab && !known) tabs.push(page);
  const from = stack.findIndex(open => open.depth >= depth);
  close(stack.splice(from < 0 ? stack.length : from, Infinity, page));
}

/** The paths of all pages up to the one on top, which the history keeps: after a reload, the stack has only the last. */
let trail: string[] = [];

function write(how: 'pushState' | 'replaceState', url: string, depth: number) {
  trail = [...trail.slice(0, depth), parseUrl(url).path];
  history[how]({ depth, url, trail }, '', `#${url}`);
}

/** Makes a page anew in its own place, from what its opener has told it. */
export function remakePage(page: Page) {
  page.channel.opener.repeat();
  const anew = createPage(page.url, page.depth, page.channel);
  for (const pages of [stack, tabs]) if (pages.includes(page)) pages.splice(pages.indexOf(page), 1, anew);
}

const enteredUrl = () => (location.hash.length > 2 ? location.hash.slice(1) : pageTable.entryPage);

/** An address that was entered, though its page is open, or waits below its login page. Tells whether it was. */
function stayOpen() {
  const [page, below] = [top()!, stack.at(-2)];
  if (history.state) return false;
  const url = enteredUrl();
  const isSame = page.url === url;
  if (!isSame && !(page.path === pageTable.loginPage && below?.url === url)) return false;
  if (isSame) write('replaceState', url, page.depth);
  void inTurn(async () => {
    // Below the first page lies what was open before the app.
    if (!isSame || page.depth) await travel(-1);
    // A browser may also put the entry in place of the same one: then this was a step too far.
    if (history.state?.depth !== page.depth) await travel(1);
    await keepCovers();
  });
  return true;
}

/** Shows the page of the current history entry: after the back button, a reload or a typed address. */
function follow() {
  const entry = history.state as { depth: number; url: string; trail?: string[] } | null;
  const url = entry?.url ?? enteredUrl();
  const depth = entry?.depth ?? (top() ? top()!.depth + 1 : 0);
  if (entry) trail = entry.trail ?? [];
  else write('replaceState', url, depth);
  const open = stack.findIndex(page => page.depth === depth && page.url === url);
  if (open < 0) place(url, depth, undefined, !!entry);
  else close(stack.splice(open + 1));
}

function move(step: () => unknown, isOpening = false) {
  while (uncoverPage(isOpening ? 'opening' : 'leaving'));
  return inTurn(step);
}

/** The page on top, or what lies over it. */
export const whatIsOnTop = () => topCover() ?? top();

export function startPages(table: PageTable) {
  usePageTable(table);
  addEventListener('popstate', () => {
    if (endTravel() || stayOpen()) return;
    // WebKit's back button skips the page below one that no touch has opened, with the work there.
    const withWork = stack.slice(0, -1).findLast(page => page.back);
    followCovers(top()!.depth, withWork?.depth);
    void inTurn(follow);
    // What covers the page that he has come to says so first.
    void inTurn(() => nextTick(keepCovers));
  });
  // A reload has taken away what lay over the page.
  void inTurn(keepCovers);
  follow();
}

/** Opens a page on top of the current one; gives the line to it. */
export function openPage(url: PageUrl): ChannelEnd {
  const channel = createChannel();
  if (findPage(parseUrl(url).path)?.tab) switchTab(url);
  else
    void move(() => {
      const depth = top()!.depth + 1;
      write('pushState', url, depth);
      place(url, depth, channel);
    }, true);
  return channel.opened;
}

export const pagesAside = computed(() => [...aside]);

/** Puts a page that was left on top again. */
export function bringBack(page: Page) {
  void move(() => {
    // A second tap finds it on top already.
    if (!aside.delete(page)) return;
    page.depth = top()!.depth + 1;
    write('pushState', page.url, page.depth);
    stack.push(page);
  }, true);
}

/**
 * The answer has come that a page was waiting for. With a `problem`, a user who has left is called back to it. Tells
 * whether the page is gone: then nobody reads what is shown there.
 */
export function endAwaiting(page: Page, problem = ''): boolean {
  page.isAwaiting = false;
  page.recall = problem;
  if (!problem && aside.delete(page)) page.channel.close();
  return !openPages.value.includes(page);
}

export function replacePage(url: PageUrl) {
  void move(() => {
    const old = top()!;
    if (old.row?.tab) tabs.splice(tabs.indexOf(old), 1);
    write('replaceState', url, old.depth);
    place(url, old.depth);
  });
}

export function goBack(pages = 1) {
  void move(async () => {
    const { depth } = top()!;
    if (!depth) return restartNow(pageTable.entryPage);
    await travel(-Math.min(pages, depth));
    await keepCovers();
    follow();
  });
}

/** Goes back to the page of this path. Where there is none below, a new one takes the place of the page on top. */
export function goBackTo(path: PageAddress) {
  const { depth } = top()!;
  const at = trail.slice(0, depth).lastIndexOf(path);
  if (at >= 0) goBack(depth - at);
  else replacePage(path);
}

export function switchTab(url: PageUrl) {
  void move(async () => {
    await travel(-top()!.depth);
    write('replaceState', url, 0);
    place(url, 0);
  });
}

/** Closes every page and opens this one. */
export function restart(url: PageUrl) {
  void move(async () => {
    await restartNow(url);
    aside.forEach(page => endAwaiting(page));
  });
}

async function restartNow(url: string) {
  await travel(-top()!.depth);
  tabs.splice(0);
  write('replaceState', url, 0);
  place(url, 0);
}

export const pageKey: InjectionKey<Page> = Symbol('page');

/** The page that a component stands on. */
export function usePage(): Page {
  return inject(pageKey)!;
}

/** Gives the element that holds the page's title and content. What is put into it, no scrolling area or card cuts off. */
export function usePageFrame() {
  const page = usePage();
  return (): HTMLElement | undefined => page?.$refs.scroller?.parentElement;
}

/** Once, when the page stands. */
export function onLoad(loaded: (query: PageQuery) => void) {
  const page = usePage();
  onMounted(() => loaded(page.query));
}

/** When the page stands and each time it comes back to the top. */
export function onShow(shown: () => void) {
  whenTop(true, shown);
}

/**
 * The same, and while the page is on top, each time the app comes to the front again or a day begins: what it shows may
 * be old.
 */
export function onReturn(returned: () => void) {
  const page = usePage();
  let day = new Date().getDate();
  let looking: ReturnType<typeof setInterval> | undefined;
  function seen() {
    day = new Date().getDate();
    if (document.visibilityState === 'visible' && topPage.value === page) returned();
  }
  onShow(returned);
  onMounted(() => {
    document.addEventListener('visibilitychange', seen);
    looking = setInterval(() => new Date().getDate() !== day && seen(), 60_000);
  });
  onUnmounted(() => {
    document.removeEventListener('visibilitychange', seen);
    clearInterval(looking);
  });
}

export function onHide(hidden: () => void) {
  whenTop(false, hidden);
}

function whenTop(wanted: boolean, run: () => void) {
  const page = usePage();
  onMounted(() => {
    if (wanted && topPage.value === page) run();
    watch(
      () => topPage.value === page,
      isTop => isTop === wanted && run(),
      { flush: 'post' },
    );
  });
}

export const onUnload = onUnmounted;
