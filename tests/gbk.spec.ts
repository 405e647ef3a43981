/*
 * Compiles the encoder's source to a browser module, loads it into a page from a data URL and
 * checks that the browser's own GBK decoder gives back what was encoded.
 */
import { expect, test } from '@playwright/test';
import { readFileSync } from 'node:fs';
import ts from 'typescript';

const source = readFileSync(new URL('../src/utils/bluePrintUtils/gbk.ts', import.meta.url), 'utf8');
const encoder = ts.transpile(source, { target: ts.ScriptTarget.ES2022, module: ts.ModuleKind.ESNext });

// Only browsers know the whole table; Node's decoder lacks some rare characters.
test('every character that a printer knows survives the way to it', async ({ page }) => {
  const { known, changed } = await page.evaluate(
    async address => {
      const { encodeGbk } = await import(address);
      const decoder = new TextDecoder('gbk');
      const texts: string[] = [];
      for (let high = 0x81; high <= 0xfe; high++)
        for (let low = 0x40; low <= 0xfe; low++) texts.push(decoder.decode(Uint8Array.of(high, low)));
      // 0x81 with 0x7F, for one, decodes to U+FFFD and a control character, so its length drops
      // it; private use characters go too.
      const known = texts.filter(text => text.length === 1 && !/[\uE000-\uF8FF\uFFFD]/.test(text));
      return { known: known.length, changed: known.filter(text => decoder.decode(encodeGbk(text)) !== text) };
    },
    `data:text/javascript,${encodeURIComponent(encoder)}`,
  );
  // An empty list would pass the next check.
  expect(known).toBeGreaterThan(21_000);
  expect(changed).toEqual([]);
});
