/** Draws columns and lines over periods. The chart library is large: a file of its own, fetched with the first chart. */
import { BarChart, LineChart } from 'echarts/charts';
import { DataZoomInsideComponent, GridComponent, LegendComponent, TooltipComponent } from 'echarts/components';
import { init, use } from 'echarts/core';
import { CanvasRenderer } from 'echarts/renderers';
import { money, type Operand } from '@/utils/numbers';
import { isBlank } from '@/utils/records';

use([BarChart, LineChart, DataZoomInsideComponent, GridComponent, LegendComponent, TooltipComponent, CanvasRenderer]);

export interface Series {
  name: string;
  values: unknown[];
  /** Columns; lines otherwise. */
  isBar?: boolean;
  /** Per cent, on an axis of their own; amounts otherwise. */
  isRate?: boolean;
  color?: string;
}

export interface ChartData {
  periods: string[];
  series: Series[];
}

const colors = ['#1890FF', '#91CB74', '#FAC858', '#EE6666', '#73C0DE', '#3CA272', '#FC8452', '#9A60B4', '#ea7ccc'];

/** "12.5万": axes have little room. */
function shortAmount(value: number) {
  const [unit, size] = Math.abs(value) >= 1e8 ? ['亿', 1e8] : Math.abs(value) >= 1e4 ? ['万', 1e4] : ['', 1];
  return `${Number((value / Number(size)).toFixed(2))}${unit}`;
}

/** Without their year, six months fit on the narrowest phone; the touched period tells it. */
const shortPeriod = (period: string) => period.replace(/^\d{4}-(\d\d)$/, '$1月').replace(/^\d{4}-(?=\d\d-)/, '');

const percent = (value: unknown) => `${isBlank(value) ? '--' : value}%`;

/** The periods in view end with the newest one that has a value: of a year, the coming months are empty. */
function viewOf({ periods, series }: ChartData, inView: number) {
  const last = periods.findLastIndex((_, i) => series.some(({ values }) => Number(values[i])));
  const endValue = Math.min(Math.max(last, inView - 1), periods.length - 1);
  return { startValue: Math.max(0, endValue - inView + 1), endValue };
}

export function drawChart(place: HTMLElement, data: ChartData, inView: number) {
  const { periods, series } = data;
  const hasRates = series.some(({ isRate }) => isRate);
  const isMixed = series.some(({ isBar }) => isBar);
  const grid = { lineStyle: { color: '#CCCCCC', type: [isMixed ? 4 : 2] } };
  const axis = { type: 'value' as const, splitNumber: 5, axisLabel: { fontSize: 12 } };
  const chart = init(place);
  chart.setOption({
    animation: false,
    color: colors,
    textStyle: { fontFamily: 'inherit' },
    legend: { top: 4, itemGap: 14, itemWidth: 16, textStyle: { fontSize: 13 } },
    grid: { top: 66, right: 14, bottom: 10, left: 14, containLabel: true },
    tooltip: {
      trigger: 'axis',
      confine: true,
      backgroundColor: 'rgb(0 0 0 / 75%)',
      borderWidth: 0,
      textStyle: { color: '#fff' },
      valueFormatter: (value: Operand) => (isBlank(value) ? '--' : money(value)),
    },
    dataZoom: { type: 'inside', zoomLock: true, ...viewOf(data, inView) },
    xAxis: { type: 'category', data: periods, axisLabel: { fontSize: 12, interval: 0, formatter: shortPeriod } },
    yAxis: [
      { ...axis, splitLine: grid, axisLabel: { fontSize: 12, formatter: shortAmount } },
      ...(hasRates ? [{ ...axis, splitLine: { show: false }, axisLabel: { fontSize: 12, formatter: percent } }] : []),
    ],
    series: series.map(({ name, values, isBar, isRate, color }) => ({
      name,
      data: values as number[],
      ...(isBar
        ? { type: 'bar' as const, barMaxWidth: 20 }
        : { type: 'line' as const, smooth: !isMixed, smoothMonotone: 'x' as const }),
      ...(isRate && { yAxisIndex: 1, tooltip: { valueFormatter: percent } }),
      ...(color && { color }),
    })),
  });
  // An open tooltip would be filled again by position, with the figures of another period.
  function hideTip() {
    chart.dispatchAction({ type: 'hideTip' });
    chart.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'leave' });
  }
  return {
    /** After its place has got another size. */
    resize() {
      hideTip();
      chart.resize();
    },
    show(inView: number) {
      hideTip();
      chart.dispatchAction({ type: 'dataZoom', ...viewOf(data, inView) });
    },
    dispose: () => chart.dispose(),
  };
}
