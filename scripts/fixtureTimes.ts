/** Measures fixture pages with a button 打开: what it costs to open them, and a keystroke in their first input. */
import type { Browser, Page } from '@playwright/test';
import { createServer } from '../sample-erp/server';
import { fixturesDir } from '../tests/support/app';
import { phone } from '../tests/support/phone';
import { build } from './steps.mjs';

const SLOWER = 4;
const KEYS = 30;

export const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

/** Stands where content comes later. */
const EMPTY = '.tl-rest';

/** Opens the page, until its first screen is drawn and takes a tap. */
const open = async (empty: string) => {
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '打开')!.click();
  const heights = Array.from({ length: 20 }, (_, i) => ((i + 0.5) * innerHeight) / 20);
  do await new Promise(requestAnimationFrame);
  while (heights.some(y => document.elementFromPoint(innerWidth / 2, y)?.matches(empty)));
  await new Promise(resolve => setTimeout(resolve));
};
/** Types into the first input, until the layout stands. */
const type = async (keys: number) => {
  const input = document.querySelector('input')!;
  for (let i = 0; i < keys; i++) {
    input.value += '1';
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

/** The times in ms, on a processor four times slower than this one, of a page and of the same with native inputs. */
export async function compareFixtures(browser: Browser, address: string, native: string) {
  if (!build(fixturesDir, 'tests/fixtures')) throw new Error('The fixture pages could not be built.');
  const server = createServer({ appDir: fixturesDir });
  const baseURL = await server.listen({ port: 0, host: '127.0.0.1' });
  const times = { opened: [[], []] as number[][], typed: [[], []] as number[][] };
  for (let i = 0; i < 30; i++) {
    const page = await browser.newPage({ ...phone, baseURL });
    await page.goto(`/#/fixtures/${i % 2 ? native : address}`);
    await page.getByRole('button', { name: '打开' }).waitFor();
    const time = await clock(page);
    times.opened[i % 2]!.push(await time(() => page.evaluate(open, EMPTY)));
    await page.waitForFunction(empty => !document.querySelector(empty), EMPTY);
    times.typed[i % 2]!.push((await time(() => page.evaluate(type, KEYS))) / KEYS);
    await page.close();
  }
  await server.close();
  const text = ([own, other]: number[][]) => `${median(own!).toFixed(1)} ms, native ${median(other!).toFixed(1)} ms`;
  return { opened: text(times.opened), typed: text(times.typed) };
}
