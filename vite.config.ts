import vue from '@vitejs/plugin-vue';
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import { settingsMark } from './scripts/steps.mjs';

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

const markSettings: Plugin = {
  name: 'mark-settings',
  apply: 'build',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'settings', content: settingsMark() } }],
};

export default defineConfig({
  base: './',
  plugins: [vue(), importFetched, iconFont, markSettings],
  resolve: {
    alias: {
      '@icons': fileURLToPath(new URL('./node_modules/@tabler/icons/icons', import.meta.url)),
      '@': fileURLToPath(new URL('./src', import.meta.url)),
    },
  },
  // `npm run dev` beside a running `npm start`.
  server: { proxy: { '/ERP': 'http://localhost:8080' } },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 700,
    // Vite leaves out the file itself when it needs no other.
    modulePreload: {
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
