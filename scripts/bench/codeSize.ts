/** How much code the app sends, compressed: until home stands after a login, and for one page more. */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build, type Manifest } from 'vite';
import { phone, signIn } from '../../tests/support/phone';
import type { Measurement } from '../bench';

export const name = 'Code sent (JavaScript and CSS, gzip)';

/**
 * Counts 1000 bytes to the kB: 30460 bytes give "30.5 kB".
 */
const kB = (bytes: number) => `${(bytes / 1000).toFixed(1)} kB`;

async function untilHome(browser: Parameters<Measurement['run']>[0]['browser'], url: string) {
  const page = await browser.newPage({ ...phone, baseURL: url });
  const sizes: Promise<number>[] = [];
  // Has to listen before signIn loads the first page, or the earliest scripts would be missing
  // from the sum.
  page.on('response', response => {
    if (!['script', 'stylesheet'].includes(response.request().resourceType())) return;
    // Compresses the body here, so the figure doesn't depend on how the server sends it.
    sizes.push(response.body().then(body => gzipSync(body).length));
  });
  await signIn(page);
  // The bodies must be read before the page closes.
  const sent = await Promise.all(sizes);
  await page.close();
  return sent.reduce((sum, size) => sum + size, 0);
}

/** Is fetched with the first chart, by whichever page shows it. */
const CHARTS = /drawChart/;

/** The page that brings most code of its own, and the charts; what several pages use is shared. */
async function furtherCode() {
  const outDir = mkdtempSync(join(tmpdir(), 'app-'));
  await build({ logLevel: 'error', build: { outDir, manifest: true, copyPublicDir: false } });
  const manifest: Manifest = JSON.parse(readFileSync(join(outDir, '.vite/manifest.json'), 'utf8'));

  // Collects a chunk, its CSS and what it imports statically; chunks that are loaded on demand
  // aren't followed. The shared set also ends the recursion when chunks import each other.
  const filesOf = (key: string, found = new Set<string>()) => {
    const { file, css = [], imports = [] } = manifest[key]!;
    if (!found.has(file)) {
      [file, ...css].forEach(name => found.add(name));
      imports.forEach(next => filesOf(next, found));
    }
    return found;
  };
  const pages = Object.keys(manifest).filter(key => /^src\/(main|sub)Package/.test(key));
  // Counts how many entries need each file. The start page is one of them, so a file that it
  // shares with a single page counts 2 and isn't charged to that page.
  const users = new Map<string, number>();
  for (const key of ['index.html', ...pages])
    for (const file of filesOf(key)) users.set(file, (users.get(file) ?? 0) + 1);

  const size = (file: string) => gzipSync(readFileSync(join(outDir, file))).length;
  const own = pages.map(key => ({
    key,
    bytes: [...filesOf(key)].filter(file => users.get(file) === 1).reduce((sum, file) => sum + size(file), 0),
  }));
  // The sizes are all computed by now; before that, the files are still needed.
  rmSync(outDir, { recursive: true });
  const isChart = ({ key }: { key: string }) => CHARTS.test(key);
  // Sorts the copy that filter made. Without any page this gives undefined, which run shows as 0.
  const [page] = own.filter(each => !isChart(each)).sort((a, b) => b.bytes - a.bytes);
  return { page, charts: own.find(isChart) };
}

export const run: Measurement['run'] = async ({ browser, url }) => {
  const home = await untilHome(browser, url);
  const { page, charts } = await furtherCode();
  return [
    { what: 'login and home', value: kB(home), reach: '104 kB' },
    { what: `largest further page (${page?.key})`, value: kB(page?.bytes ?? 0), reach: '30 kB' },
    { what: 'with the first chart', value: kB(charts?.bytes ?? 0), reach: '' },
  ];
};
