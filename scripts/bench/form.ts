/** Forms: how long a hundred fields take to open, and a keystroke in one of them, beside native inputs. */
import type { Page } from '@playwright/test';
import { createServer } from '../../sample-erp/server';
import { fixturesDir } from '../../tests/support/app';
import { phone } from '../../tests/support/phone';
import type { Measurement } from '../bench';
import { build } from '../steps.mjs';

export const name = 'A form of 100 fields, on a phone four times slower than this machine';

const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

/** Opens the form and types into its first input; gives the two times until the layout stands. */
const measure = (page: Page) =>
  page.evaluate(async () => {
    const watch = {
      async time(step: () => void) {
        const start = performance.now();
        step();
        await new Promise<void>(done => queueMicrotask(done));
        await Promise.resolve();
        void document.body.offsetHeight;
        return performance.now() - start;
      },
    };
    const button = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '打开')!;
    const opened = await watch.time(() => button.click());
    const input = document.querySelector('input')!;
    const keys: number[] = [];
    for (let i = 0; i < 30; i++)
      keys.push(
        await watch.time(() => {
          input.value += 'x';
          input.dispatchEvent(new Event('input', { bubbles: true }));
        }),
      );
    return { opened, typed: keys.sort((a, b) => a - b)[15]! };
  });

export const run: Measurement['run'] = async ({ browser }) => {
  if (!build(fixturesDir, 'tests/fixtures')) throw new Error('The fixture pages could not be built.');
  const server = createServer({ appDir: fixturesDir });
  const baseURL = await server.listen({ port: 0, host: '127.0.0.1' });
  const timesOf = async (query: string) => {
    const times: Awaited<ReturnType<typeof measure>>[] = [];
    for (let i = 0; i < 7; i++) {
      const page = await browser.newPage({ ...phone, baseURL });
      const speed = await page.context().newCDPSession(page);
      await page.goto(`/#/fixtures/forms/hundredFields${query}`);
      await page.getByRole('button', { name: '打开' }).waitFor();
      await speed.send('Emulation.setCPUThrottlingRate', { rate: 4 });
      times.push(await measure(page));
      await page.close();
    }
    return { opened: median(times.map(({ opened }) => opened)), typed: median(times.map(({ typed }) => typed)) };
  };
  const [form, native] = [await timesOf(''), await timesOf('?native=1')];
  await server.close();
  const ms = (time: number, other: number) => `${time.toFixed(1)} ms, native ${other.toFixed(1)} ms`;
  return [
    { what: 'to open', value: ms(form.opened, native.opened), reach: '200 ms' },
    { what: 'a keystroke', value: ms(form.typed, native.typed), reach: '5 ms' },
  ];
};
