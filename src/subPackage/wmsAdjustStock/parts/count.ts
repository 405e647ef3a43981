/** What the form holds of a count, and the record that is saved. */
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { LineSection, LineSources } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import type { Partly } from '@/records/fields';
import type { Shelf } from '@/records/stock';
import type { CountedLine, SavedCount, SavedLine, StockCount } from '@/records/stockDocuments';
import { dateOnly, today } from '@/utils/dates';
import { goodsOf, goodsTitle } from '@/utils/goods';
import { numSub } from '@/utils/numbers';
import { isBlank } from '@/utils/records';
import { linesProblem, lotValues, quantityValues, rowLine, stockRecord, type RowLine } from '../../stockRows/rowLines';

/**
 * Made anew for each count, since the fields carry the values: a shared set would show one count's
 * entries in the next.
 */
const headFields = () =>
  formFields([
    { name: 'date', label: '盘点日期', tag: 'datetime', type: 2, required: true },
    shelfField('warehouse', '盘点仓位', { required: true }),
    { name: 'why', label: '调整原因', tag: 'textarea', required: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<StockCount & { warehouse: Shelf }>[]);

/**
 * `rereadStock` changes the lines in place, and `countRecord` reads what stands here when it is
 * called. `id` is '' for a count that isn't stored yet.
 */
export interface Count {
  id: string;
  head: ReturnType<typeof headFields>;
  lines: RowLine[];
  /** The shelf that the lines lie on; it is known when the field is emptied, too. */
  shelfId: string;
}

/** A stored line knows the quantity and the prices that the row had when it was counted. */
function storedLine({ wmsStock, remarks, ...line }: Partly<CountedLine>): RowLine {
  // Spread after the row, so these win over what it holds: with 99 in the row, 0.1 before and 0.3
  // counted, the difference stays 0.2.
  const before = { num: line.oldGoodNum, costPrice: line.oldGoodCostPrice, salePrice: line.oldGoodPrice };
  return rowLine({ ...wmsStock, ...before }, line.goodNum, remarks);
}

export function openCount(stored: Partly<StockCount>): Count {
  const lines = stored.wmsAdjustStockDetailList ?? [];
  // The shelf is taken from the first line; without lines the field starts empty.
  const shelf = lines[0]?.wmsAdjust?.wmsWarehouse;
  // `rootParent` brings the warehouse along with the shelf, because `countRecord` takes the
  // warehouse's id from the shelf field.
  const warehouse = shelf && { ...shelf, rootParent: stored.wmsWarehouse };
  const date = dateOnly(stored.date) || today();
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, date, warehouse }),
    lines: lines.map(storedLine),
    shelfId: shelf?.id ?? '',
  };
}

/**
 * Counted less what was there: 0 of 5 gives -5. It reads the row at each call, so it follows the
 * stock that `rereadStock` puts there.
 */
const difference = ({ num, wmsStock }: RowLine) => numSub(num, wmsStock.num);

/**
 * `isBlank` lets a 0 pass and stops only lines that nobody has counted.
 */
export const countProblem = ({ lines }: Count) => linesProblem(lines, '请选择需要盘点的明细', isBlank);

/** Goods may be gone; a slip of the thumb would take them all off the books. */
export function goneQuestion({ lines }: Count) {
  // `Number` takes '0' and 0 alike, but also '', so `countProblem` has to turn away uncounted
  // lines first.
  const gone = lines.filter(({ num }) => Number(num) === 0).map(line => goodsTitle(goodsOf(line)));
  return gone.length ? `以下商品的盘点数量为0，确定提交吗？\n${gone.join('\n')}` : undefined;
}

/**
 * `isMore` decides on the difference and on empty remarks; a remark that exists is shown anyway.
 * The difference stays blank until there is a number, so that an uncounted line doesn't look like
 * missing goods.
 */
export const countLines = (sources: LineSources, isMore: () => boolean): LineSection<RowLine> => ({
  title: '盘点明细',
  ...sources,
  values: {
    ...lotValues,
    before: { label: '可盘点数量(前)', text: ({ wmsStock }) => wmsStock.num, isLongText: true },
    // It lies there, too, and isn't counted.
    'wmsStock.lockNum': { label: '冻结数量', visible: ({ wmsStock }) => Number(wmsStock.lockNum) > 0 },
    ...quantityValues('盘点数量(后)', ({ wmsStock: { lockNum } }) => (Number(lockNum) > 0 ? `不含冻结${lockNum}` : '')),
    difference: { label: '调整数量', text: line => (isBlank(line.num) ? '' : difference(line)), visible: isMore },
    remarks: { tag: 'textarea', label: '备注', isLongText: true, visible: line => isMore() || line.remarks },
  },
});

/**
 * Expects that `countProblem` found nothing: a blank quantity would be saved as a count of 0.
 */
export function countRecord({ id, head, lines }: Count) {
  const { date, why, remarks } = recordOf(head);
  return {
    id,
    date,
    wmsWarehouse: { id: fieldsByName(head)['warehouse.wholeName'].warehouseId ?? '' },
    why,
    remarks,
    source: '1',
    adjustType: '0',
    wmsAdjustStockDetailList: lines.map(line => {
      // A price that the row lacks is not sent.
      const { costPrice, salePrice } = line.wmsStock;
      // Turns null into undefined, which JSON leaves out; a price of 0 is kept.
      const [cost, price] = [costPrice ?? undefined, salePrice ?? undefined];
      // `goodNum` is the whole count and `adjustNum1` only the change: 6 counted where 4 lay gives
      // 6 and 2. Both pairs of prices are the row's own, as only the quantity differs.
      return {
        adjustCostPrice: cost,
        adjustPrice: price,
        adjustNum1: difference(line),
        adjustNum2: '',
        adjustNum3: '',
        goodNum: Number(line.num),
        scrapNum: '',
        badNum: '',
        goodCostPrice: cost,
        goodPrice: price,
        remarks: line.remarks,
        wmsStock: stockRecord(line),
      } satisfies Partly<SavedLine<CountedLine>>;
    }),
  } satisfies Partly<SavedCount>;
}
