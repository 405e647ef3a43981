/** npm run routes: how many pages of the page table are built, and which are not. */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { pages } from '../src/pages';
import { root } from './steps.mjs';

const missing = pages.filter(({ path, shared }) => !shared && !existsSync(join(root, `src${path}.vue`)));

for (const { path, title } of missing) console.log(`  ${path}  ${title}`);
console.log(`${pages.length - missing.length} of ${pages.length} pages are built`);
