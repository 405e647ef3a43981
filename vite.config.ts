import vue from '@vitejs/plugin-vue';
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
      `export { importFetched as __vitePreload, importFetched as __vitePreloadThunk } from '@/platform/codeFiles';`,
  },
};

const markSettings: Plugin = {
  name: 'mark-settings',
  apply: 'build',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'settings', content: settingsMark() } }],
};

export default defineConfig({
  base: './',
  plugins: [vue(), importFetched, markSettings],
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
