/** Dates and times by their type: which wheels they have, and how they are written. */
const units = ['year', 'month', 'day', 'hour', 'minute', 'second'] as const;
type unit = (typeof units)[number];
/** From one unit to another. */
const span = (from: number, to: number) => units.slice(from, to);

const wheelsOf: Record<number, readonly unit[]> = {
  1: span(0, 5),
  2: span(0, 3),
  3: span(0, 2),
  4: span(3, 5),
  5: span(3, 6),
  6: span(4, 6),
  7: span(0, 6),
  8: span(0, 4),
};

export interface dateBounds {
  /** Gives the latest day to choose, as in "2027-01-31"; the bounds below hold in every year and month alike. */
  lastDay?: () => string;
  endYear?: number | string;
  endMonth?: number | string;
  endDay?: number | string;
}

/** A confirmed choice: the chosen numbers of its type, and its text. */
type dateResult = Partial<Record<unit, number | string>> & { result: string };

const twoDigits = (value: number) => String(value).padStart(2, '0');
const names = { year: '年', month: '月', day: '日', hour: '时', minute: '分', second: '秒' };

export function dateKind(type: string | number | undefined) {
  const kind = Number(type) || 1;
  const wheels = wheelsOf[kind] ?? wheelsOf[1]!;

  /** The options of each wheel; the days follow the chosen year and month. */
  function columns(chosen: number[], { lastDay, endYear, endMonth, endDay }: dateBounds) {
    const [year = 0, month = 1] = chosen;
    const [lastYear, lastMonth, last] = lastDay?.().split('-').map(Number) ?? [];
    const inLastYear = year === lastYear;
    const bounds: Record<unit, [number, number]> = {
      year: [1970, lastYear || Number(endYear) || new Date().getFullYear() + 100],
      month: [1, (inLastYear && lastMonth) || Number(endMonth) || 12],
      day: [1, (inLastYear && month === lastMonth && last) || Number(endDay) || new Date(year, month, 0).getDate()],
      hour: [0, 23],
      minute: [0, 59],
      second: [0, 59],
    };
    return wheels.map(unit => {
      const [first, last] = bounds[unit];
      return Array.from({ length: last - first + 1 }, (_, i) => first + i).map(value => ({
        value,
        text: twoDigits(value) + names[unit],
      }));
    });
  }

  /** Where the wheels stand for a text; for one that is no date, at the present moment. */
  function read(text: unknown): number[] {
    const now = new Date();
    const moment = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
    const clock = [now.getHours(), now.getMinutes(), now.getSeconds()];
    const [, date, time] = /^\s*(\d{4}-\d+(?:-\d+)?)?[ T]*(\d+:\d+(?::\d+)?)?/.exec(String(text ?? ''))!;
    const numbers = (part: string) => part.split(/[-:]/).map(Number);
    if (date) moment.splice(0, 3, ...[...numbers(date), 1].slice(0, 3));
    if (date || time) clock.splice(0, 3, 0, 0, 0);
    if (time) clock.splice(wheels[0] === 'minute' ? 1 : 0, numbers(time).length, ...numbers(time));
    const all = [...moment, ...clock];
    return wheels.map(unit => all[units.indexOf(unit)]!);
  }

  function write(chosen: number[]): dateResult {
    const parts = wheels.map((unit, i) => [unit, unit === 'year' ? chosen[i]! : twoDigits(chosen[i]!)] as const);
    const join = (from: number, to: number, mark: string) =>
      parts
        .filter(([unit]) => span(from, to).includes(unit))
        .map(([, value]) => value)
        .join(mark);
    const time = join(3, 6, ':') + (kind === 8 ? ':00' : '');
    return { ...Object.fromEntries(parts), result: [join(0, 3, '-'), time].filter(Boolean).join(' ') };
  }

  /** Whether a choice lies ahead; a day from its first moment on, a time without a day never. */
  function isLater(chosen: number[]) {
    const [year, month, day = 1, ...clock] = chosen;
    return wheels[0] === 'year' && new Date(year!, month! - 1, day, ...clock) > new Date();
  }

  return { columns, read, write, isLater };
}
