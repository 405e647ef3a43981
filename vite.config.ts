import vue from '@vitejs/plugin-vue';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build, type Plugin, type Rolldown } from 'vite';
import { defineConfig } from 'vitest/config';
import { runningServer, settingsMark } from './scripts/steps.mjs';

/** Puts the app's own loader around each `import()`, in place of Vite's. */
const importFetched: Plugin = {
  name: 'import-fetched',
  enforce: 'pre',
  load: {
    filter: { id: /vite\/preload-helper/ },
    handler: () =>
      `export { importFetched as __vitePreload, importThenRun as __vitePreloadThunk } from '@/platform/codeFiles';`,
  },
};

/** The font of the controls' few icons lies in their style sheet: as a file of its own, the first page needs none of it. */
const iconFont: Plugin = {
  name: 'icon-font',
  enforce: 'pre',
  apply: 'build',
  transform: {
    filter: { id: /vant\/es\/icon\/index\.css$/ },
    handler: css =>
      css.replace(/url\(data:font\/woff2[^,]*,([^)"']+)[^;}]*/, (_, font: string) => {
        const file = fileURLToPath(new URL('./node_modules/.cache/icons.woff2', import.meta.url));
        mkdirSync(dirname(file), { recursive: true });
        writeFileSync(file, Buffer.from(font, 'base64'));
        return `url(${file.replaceAll('\\', '/')}) format('woff2')`;
      }),
  },
};

/** Files such as .env.local hold the settings of the company's own ERP, which the sample would refuse: only its build reads them. */
const ownSettings: Plugin = {
  name: 'own-settings',
  config: (_config, { mode }) => (mode === 'production' ? undefined : { envDir: false }),
};

const markSettings: Plugin = {
  name: 'mark-settings',
  apply: 'build',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'settings', content: settingsMark() } }],
};

/** Chrome 88 also stands for the phone's own web view. The sentence for older ones is in public/oldPhones.js. */
const oldestPhones = ['chrome88', 'safari15'];

/** Packs the methods that old phones lack into a file of its own, which the page names. */
const missingMethods: Plugin = {
  name: 'missing-methods',
  apply: 'build',
  async buildStart() {
    const entry = fileURLToPath(new URL('./src/platform/missingMethods.ts', import.meta.url));
    const lib = { entry, formats: ['iife' as const], name: 'missingMethods' };
    const options = { write: false, target: oldestPhones, lib, copyPublicDir: false };
    const built = await build({ configFile: false, logLevel: 'warn', build: options });
    const [{ output }] = built as [Rolldown.RolldownOutput];
    this.emitFile({ type: 'asset', name: 'missingMethods.js', source: output[0].code });
  },
  transformIndexHtml(_html, { bundle }) {
    const file = Object.keys(bundle!).find(name => name.includes('missingMethods'));
    return [{ tag: 'meta', attrs: { name: 'missing-methods', content: `./${file}` } }];
  },
};

const licences = 'licenses.md';
/** Packages that the list lacks: they are packed apart from the app's code, or keep their text elsewhere. */
const packedApart = ['@tabler/icons/LICENSE', 'zxing-wasm/LICENSE', 'jsbarcode/MIT-LICENSE.txt', 'core-js/LICENSE'];

const allLicences: Plugin = {
  name: 'all-licences',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const list = bundle[licences] as Rolldown.OutputAsset;
      const texts = packedApart.map(file => `## ${dirname(file)}\n\n${readFileSync(`node_modules/${file}`, 'utf8')}`);
      list.source = [list.source, ...texts].join('\n');
    },
  },
};

export default defineConfig({
  base: './',
  plugins: [
    vue({ features: { optionsAPI: false } }),
    importFetched,
    iconFont,
    ownSettings,
    markSettings,
    missingMethods,
    allLicences,
  ],
  resolve: {
    alias: {
      '@icons': fileURLToPath(new URL('./node_modules/@tabler/icons/icons', import.meta.url)),
      '@': fileURLToPath(new URL('./src', import.meta.url)),
    },
  },
  // A build of the app beside it is no change of it.
  server: { proxy: { '/ERP': runningServer() }, watch: { ignored: ['**/{.cache,android,ios}/**'] } },
  build: {
    target: oldestPhones,
    chunkSizeWarningLimit: 700,
    license: { fileName: licences },
    // Vite leaves out the file itself when it needs no other.
    modulePreload: {
      // For links that the page doesn't have.
      polyfill: false,
      resolveDependencies: (file, files, { hostType }) => (hostType === 'js' && !files.length ? [file] : files),
    },
  },
  test: {
    environment: 'happy-dom',
    // Its styles are imported by its own modules.
    server: { deps: { inline: ['vant'] } },
    // A machine that is busy with other things is no fault of the code.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    include: ['src/**/*.test.ts', 'sample-erp/**/*.test.ts', 'scripts/**/*.test.ts'],
  },
});
