/** Document lines: how long 300 of them take to open, and a keystroke in one, beside a page written by hand. */
import type { Measurement } from '../bench';
import { compareFixtures } from '../fixtureTimes';

export const name = 'A document of 300 lines, on a processor four times slower than this one';

export const run: Measurement['run'] = async ({ browser }) => {
  const { opened, typed } = await compareFixtures(
    browser,
    'lines/contract?lines=300&closed=1',
    'lines/byHand?lines=300',
  );
  return [
    { what: 'to open', value: opened, reach: '0.7 times the native time' },
    { what: 'a keystroke, with the totals', value: typed, reach: 'the native time' },
  ];
};
