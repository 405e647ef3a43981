/** Finds the code of a page: a route is a file, unless its row in the page table names a shared page. */
import type { Component } from 'vue';
import { pageTable, type PageRow } from '@/platform/pageTable';

export interface PageFile {
  default: Component;
}

const files = import.meta.glob<PageFile>([
  '/src/mainPackage/**/*.vue',
  '!**/parts/**',
  '!/src/mainPackage/index/index.vue',
]);
// Home comes with the app. As a file of its own it would be asked for only once the app runs.
const home = import.meta.glob<PageFile>(['/src/mainPackage/index/index.vue'], { eager: true });
for (const file in home) files[file] = async () => home[file]!;

/** Addresses of the main package begin with the word that they always had. */
const fileOf = ({ path }: PageRow) => `/src${path.replace(/^\/pages\//, '/mainPackage/')}.vue`;

async function loadFromPackage(row: PageRow) {
  const { packageFiles } = await import('./packageFiles');
  return packageFiles[fileOf(row)]?.();
}

export const pageLoader = (row?: PageRow) =>
  row && (row.shared ?? (row.package ? () => loadFromPackage(row) : files[fileOf(row)]));

/** What any page may open at any time: dialogs, sheets, pictures, the scanner and wheels. */
const overlays = [
  () => import('@/platform/overlays'),
  () => import('@/platform/camera/scanLayer'),
  () => import('../pageSheet/wheelSheet.vue'),
  () => document.fonts.load('16px vant-icon'),
];

/** Fetches them while the network is there. */
export async function preloadOverlays() {
  for (const load of overlays) await load().catch(() => undefined);
}

/** Fetches the pages of a package one after the other, so that they open at once later. */
export async function preloadPackage(name: string) {
  for (const row of pageTable.pages.filter(page => page.package === name))
    await pageLoader(row)?.().catch(() => undefined);
}
