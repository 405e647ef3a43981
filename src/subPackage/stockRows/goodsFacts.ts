/** What the lines of changes and locks tell of their goods, in forms and views; only the brackets differ. */
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import type { Quantity } from '@/records/common';
import type { Partly, Told } from '@/records/fields';
import type { AnyGoods, Product } from '@/records/goods';
import type { StockLot } from '@/records/stock';
import { goodsIn } from '@/utils/goods';

type Fact = 'spec' | 'weight' | 'boxSpec' | 'boxVolume' | 'volume' | 'netAndGrossWeight';

/** A line of a form with a lot of the stock: one that is there, or one that will be. */
export interface LotLine extends Partly<AnyGoods>, Told<Fact> {
  wmsStock: Partly<StockLot>;
  num: Quantity;
  remarks: string;
}

type WithLot = Pick<LotLine, 'wmsStock'>;

const goodsText = (name: keyof Product) => (line: WithLot) => (goodsIn(line) as Partly<Product>)[name] || '';

const facts = (open = '（', close = '）') => ({
  spec: { label: '产品规格', text: goodsText('spec') },
  weight: { label: '产品重量', text: goodsText('weightShow') },
  boxSpec: { label: '外箱规格', text: goodsText('outerBoxSpecs') },
  boxVolume: { label: `立方数${open}单箱${close}`, text: goodsText('cubicNumShow') },
  volume: { label: `立方数${open}汇总${close}`, text: ({ wmsStock }: WithLot) => wmsStock?.cubicNumTotalShow },
  netAndGrossWeight: { label: '净重/毛重', text: goodsText('netWeightAndRoughWeightShow') },
});

export const goodsFacts = <Line extends WithLot>(...brackets: string[]): CardLines<Line> =>
  Object.fromEntries(Object.values(facts(...brackets)).map(({ label, text }) => [label, text]));

/** The same for the lines of a form, which have their remarks, too. */
export const factValues = (...brackets: string[]): LineValues<LotLine> => ({
  ...facts(...brackets),
  remarks: { tag: 'textarea', label: '备注', isLongText: true },
});
