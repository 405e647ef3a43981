/** Finds the code of a page: a route is a file, unless its row in the page table names a shared page. */
import type { Component } from 'vue';
import { pages, type PageRow } from '@/pages';

const files = import.meta.glob<{ default: Component }>([
  '/src/{pages,subPackage,subPackageB,subPackageC,subPackageD}/**/*.vue',
  '!**/parts/**',
]);

export const pageLoader = (row?: PageRow) => row && (row.shared ?? files[`/src${row.path}.vue`]);

/** Fetches the pages of a package one after the other, so that they open at once later. */
export async function preloadPackage(name: string) {
  for (const row of pages.filter(page => page.package === name)) await pageLoader(row)?.().catch(() => undefined);
}
