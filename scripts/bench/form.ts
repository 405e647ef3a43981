/** Forms: how long a hundred fields take to open, and a keystroke in one of them, beside native inputs. */
import type { Page } from '@playwright/test';
import { createServer } from '../../sample-erp/server';
import { fixturesDir } from '../../tests/support/app';
import { phone } from '../../tests/support/phone';
import type { Measurement } from '../bench';
import { build } from '../steps.mjs';

export const name = 'A form of 100 fields, on a processor four times slower than this one';
const SLOWER = 4;
const KEYS = 30;

const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

/** Opens the form, or types into its first input, until the layout stands. */
const open = () => {
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '打开')!.click();
  return Promise.resolve().then(() => void document.body.offsetHeight);
};
const type = async (keys: number) => {
  const input = document.querySelector('input')!;
  for (let i = 0; i < keys; i++) {
    input.value += 'x';
    input.dispatchEvent(new Event('input', { bubbles: true }));
    await Promise.resolve();
    void document.body.offsetHeight;
  }
};

/** Counts what the page itself computes, so that other programs on this machine make no difference. */
async function clock(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const spent = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000 * SLOWER;
  };
  return async (step: () => Promise<void>) => {
    const before = await spent();
    await step();
    return (await spent()) - before;
  };
}

export const run: Measurement['run'] = async ({ browser }) => {
  if (!build(fixturesDir, 'tests/fixtures')) throw new Error('The fixture pages could not be built.');
  const server = createServer({ appDir: fixturesDir });
  const baseURL = await server.listen({ port: 0, host: '127.0.0.1' });
  const timesOf = async (query: string) => {
    const opened: number[] = [];
    const typed: number[] = [];
    for (let i = 0; i < 15; i++) {
      const page = await browser.newPage({ ...phone, baseURL });
      await page.goto(`/#/fixtures/forms/hundredFields${query}`);
      await page.getByRole('button', { name: '打开' }).waitFor();
      const time = await clock(page);
      opened.push(await time(() => page.evaluate(open)));
      typed.push((await time(() => page.evaluate(type, KEYS))) / KEYS);
      await page.close();
    }
    return { opened: median(opened), typed: median(typed) };
  };
  const [form, native] = [await timesOf(''), await timesOf('?native=1')];
  await server.close();
  const ms = (time: number, other: number) => `${time.toFixed(1)} ms, native ${other.toFixed(1)} ms`;
  return [
    { what: 'to open', value: ms(form.opened, native.opened), reach: '200 ms' },
    { what: 'a keystroke', value: ms(form.typed, native.typed), reach: '5 ms' },
  ];
};
