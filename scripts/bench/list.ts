/** Lists: what a further page costs when many are there already, and how ten thousand records scroll. */
import type { Page } from '@playwright/test';
import { phone, signIn } from '../../tests/support/phone';
import type { Measurement } from '../bench';
import { median } from '../fixtureTimes';

export const name = 'A list of 10,000 records, on a processor four times slower than this one';
export const rows = 10000;

/** Notes for each page that arrives how long the app takes from the reply to the finished layout. */
function watchPages() {
  const noted = { times: [] as number[], replied: 0 };
  Object.assign(window, { noted });
  const read = Response.prototype.text;
  Response.prototype.text = async function () {
    const text = await read.call(this);
    noted.replied = performance.now();
    return text;
  };
  new MutationObserver(changes => {
    const hasCards = changes.some(({ addedNodes }) =>
      [...addedNodes].some(node => (node as Element).matches?.('.cards')),
    );
    if (!noted.replied || !hasCards) return;
    void document.body.offsetHeight;
    noted.times.push(performance.now() - noted.replied);
    noted.replied = 0;
  }).observe(document, { childList: true, subtree: true });
}

async function openList(page: Page) {
  await page.goto('/#/subPackageC/fiCashier/fiCashierList/fiCashierList');
  await page.locator('.card').first().waitFor();
}

/** Scrolls on until so many cards have come. */
const scrollUntil = (page: Page, wanted: number) =>
  page.evaluate(async wanted => {
    const pages = document.getElementsByClassName('cards');
    const scroller = pages[0]!.closest('.scroller')!;
    while (pages.length * 20 < wanted) {
      scroller.scrollTop = scroller.scrollHeight;
      await new Promise(requestAnimationFrame);
    }
  }, wanted);

/** The median of the pages that bring the list from one length to another. */
async function timeOfPage(page: Page, from: number, to: number) {
  await scrollUntil(page, from);
  await page.evaluate(() => ((window as any).noted.times = []));
  await scrollUntil(page, to);
  return median(await page.evaluate(() => (window as any).noted.times));
}

/** The same cards as one text, put in without the app. */
async function timeByHand(page: Page) {
  const times = await page.evaluate(() => {
    const last = [...document.querySelectorAll('.cards')].at(-1)!;
    const text = last.outerHTML;
    return Array.from({ length: 15 }, () => {
      const start = performance.now();
      last.insertAdjacentHTML('afterend', text);
      void document.body.offsetHeight;
      const time = performance.now() - start;
      last.nextElementSibling!.remove();
      return time;
    });
  });
  return median(times);
}

/** Frames of a fast scroll back to the top, the quickest first. */
const scrollFrames = (page: Page) =>
  page.evaluate(async () => {
    const scroller = document.querySelector('.card')!.closest('.scroller')!;
    const frames: number[] = [];
    let last = await new Promise<number>(requestAnimationFrame);
    while (frames.length < 300) {
      scroller.scrollTop -= 60;
      const now = await new Promise<number>(requestAnimationFrame);
      frames.push(now - last);
      last = now;
    }
    return frames.sort((a, b) => a - b);
  });

export const run: Measurement['run'] = async ({ browser, url }) => {
  const page = await browser.newPage({ ...phone, baseURL: url });
  await page.addInitScript(watchPages);
  // The list opens on the current month.
  await page.route('**/fiCashier/listData', route =>
    route.continue({
      postData: route
        .request()
        .postData()!
        .replace(/(DealDate)=[^&]*/g, '$1='),
    }),
  );
  await signIn(page);
  const processor = await page.context().newCDPSession(page);
  const slowDown = (rate: number) => processor.send('Emulation.setCPUThrottlingRate', { rate });
  await openList(page);
  // Cold code takes twice as long, however short the list is: what counts is the second time.
  await scrollUntil(page, 1000);
  await page.goBack();
  await page.waitForFunction(() => !document.querySelector('.cards'));
  await openList(page);

  await slowDown(4);
  const few = await timeOfPage(page, 20, 240);
  const many = await timeOfPage(page, 1000, 3000);
  const byHand = await timeByHand(page);
  await slowDown(1);
  await scrollUntil(page, rows);
  await slowDown(4);
  const frames = await scrollFrames(page);
  await page.close();

  const ms = (time: number) => `${time.toFixed(1)} ms`;
  return [
    { what: '20 more cards in a list of 20 to 240', value: ms(few), reach: '' },
    { what: '20 more cards in a list of 1,000', value: ms(many), reach: 'the same time' },
    { what: 'the same 20 cards written by hand', value: ms(byHand), reach: 'at least half that time' },
    { what: 'scrolling 10,000 cards, longest of 100 frames', value: ms(frames[296]!), reach: '50 ms' },
  ];
};
