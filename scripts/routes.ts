/** npm run routes: how many pages of the page table are built, and which are not. */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pages } from '../src/pages';
import { root } from './steps.mjs';

const code = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
  .filter(file => /\.(vue|ts)$/.test(file) && file !== 'pages.ts')
  .map(file => readFileSync(join(root, 'src', file), 'utf8'))
  .join('\n');

/** A page without a file of its own, such as a search page, is there as soon as another one opens it. */
const isBuilt = ({ path, shared }: (typeof pages)[number]) =>
  shared ? code.includes(path) : existsSync(join(root, `src${path}.vue`));
const missing = pages.filter(page => !isBuilt(page));

for (const { path, title } of missing) console.log(`  ${path}  ${title}`);
console.log(`${pages.length - missing.length} of ${pages.length} pages are built`);
