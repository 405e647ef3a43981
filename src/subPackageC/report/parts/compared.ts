import type { Comparison } from '@/records/reports';

/** This year beside last year, and by how much each period has grown since the year before and since the last period. */
export const compared = <Values>(
  names: [string, string, string, string],
  valuesOf: (field: keyof Comparison<unknown>) => Values,
) => [
  { name: names[0], values: valuesOf('yearAmt'), isBar: true },
  { name: names[1], values: valuesOf('lastYearAmt'), isBar: true },
  { name: names[2], values: valuesOf('yearOnYearRatio'), isRate: true, color: '#FC8452' },
  { name: names[3], values: valuesOf('monthOnMonthRatio'), isRate: true, color: '#ea7ccc' },
];
