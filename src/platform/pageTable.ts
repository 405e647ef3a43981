/** The table of all pages. The app brings it along when it starts: this layer knows none of them. */
import type { Component } from 'vue';

/** A page without a file of its own names a shared page and that page's settings. */
export interface PageOptions {
  title: string;
  shared?: () => Promise<{ default: Component }>;
  settings?: Record<string, unknown>;
  /** No title bar: the page fills the screen. */
  fullScreen?: boolean;
}

export interface PageRow extends PageOptions {
  path: string;
  /** The package that delivers the page; the main package has no name. */
  package: string;
  tab?: TabRow;
}

export interface TabRow {
  path: PageAddress;
  text: string;
  icon: string;
  selectedIcon: string;
}

/** The app's addresses: its page table puts them in here. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface PageAddresses {}
/** The address of a page, without a query: the types find a misspelt one. */
export type PageAddress = keyof PageAddresses;
/** The same with or without a query, as `pageUrl` joins it. */
export type PageUrl = PageAddress | `${PageAddress}?${string}`;

/** What addresses say to their pages, by name: the app puts these in here, too. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface PageQuery {}

export interface PageTable {
  pages: PageRow[];
  /** Where the app opens, and where its users sign in. */
  entryPage: PageAddress;
  loginPage: PageAddress;
}

export const pageTable = { pages: [] as PageRow[] } as PageTable;

const byPath = new Map<string, PageRow>();
export const findPage = (path: string) => byPath.get(path);

export function usePageTable(table: PageTable) {
  Object.assign(pageTable, table);
  byPath.clear();
  for (const row of table.pages) byPath.set(row.path, row);
}
