/** What the lines of changes and locks tell of their goods, in forms and views; only the brackets differ. */
import type { CardLines, Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { goodsIn } from '@/utils/goods';

const fact = (name: string) => (line: Row) => goodsIn(line)[name] || '';

export const goodsFacts = (open = '（', close = '）') =>
  ({
    产品规格: fact('spec'),
    产品重量: fact('weightShow'),
    外箱规格: fact('outerBoxSpecs'),
    [`立方数${open}单箱${close}`]: fact('cubicNumShow'),
    [`立方数${open}汇总${close}`]: ({ wmsStock }) => wmsStock?.cubicNumTotalShow,
    '净重/毛重': fact('netWeightAndRoughWeightShow'),
  }) satisfies CardLines;

/** The same for the lines of a form, which have their remarks, too. */
export const factValues = (...brackets: string[]): LineValues => ({
  ...Object.fromEntries(Object.entries(goodsFacts(...brackets)).map(([label, text]) => [label, { label, text }])),
  remarks: { tag: 'textarea', label: '备注', isLongText: true },
});
