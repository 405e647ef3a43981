/** Forms: how long a hundred fields take to open, and a keystroke in one of them, beside native inputs. */
import type { Measurement } from '../bench';
import { compareFixtures } from '../fixtureTimes';

export const name = 'A form of 100 fields, on a processor four times slower than this one';

export const run: Measurement['run'] = async ({ browser }) => {
  const form = 'forms/hundredFields';
  const { opened, typed } = await compareFixtures(browser, form, `${form}?native=1`);
  return [
    { what: 'to open', value: opened, reach: '1.5 times the native time' },
    { what: 'a keystroke', value: typed, reach: '5 ms' },
  ];
};
