/** What the form holds of a goods change, what is wrong with it, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Partly } from '@/records/fields';
import type { GoodsLine, Product } from '@/records/goods';
import type { StockLot } from '@/records/stock';
import type { ChangedLine, GoodsChange, SavedChangedLine } from '@/records/stockDocuments';
import { dateOnly, today } from '@/utils/dates';
import { sumOf } from '@/utils/goods';
import { isBeyondStock, titles, type ChangeLine, type Section } from './changeLines';

const headFields = () =>
  formFields([
    { name: 'no', label: '改货单号', tag: 'input', disabled: true },
    { name: 'date', label: '改货日期', tag: 'datetime', type: 2, required: true },
    { name: 'why', label: '改货原因', tag: 'input' },
  ] satisfies recordField<GoodsChange>[]);
const moreFields = () =>
  formFields([{ name: 'remarks', label: '备注', tag: 'textarea' }] satisfies recordField<GoodsChange>[]);

export interface Change extends Record<Section, ChangeLine[]> {
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
}

/** A line for a row of the stock: one that is there, or one that the change will make. */
export const changeLine = (
  wmsStock: Partly<StockLot>,
  { customerName, num = '', remarks = '' }: Partly<ChangedLine> = {},
): ChangeLine => ({
  product: wmsStock.product ?? {},
  wmsStock: { ...wmsStock },
  num,
  remarks,
  customerName: customerName ?? wmsStock.customerName ?? '',
});

/** Goods that will lie where the user says. */
const arriving = { warehouse: { id: '', name: '' } };

/** It names its order as a lot does that is kept for it. */
type OrderName = 'customerName' | 'omContractId' | 'omContractNo' | 'omContractBatchNo' | 'omContractDetailId';
type PickedOrderLine = Partly<Pick<StockLot, OrderName> & Pick<GoodsLine, 'id' | 'product'>>;

/** A line for an order line that was picked. */
export function orderLine({ id, product, customerName, ...line }: PickedOrderLine) {
  const { omContractNo = '', omContractBatchNo = '', omContractId = '', omContractDetailId = id } = line;
  const { cubicNum = '', cubicNumShow = '' } = product ?? {};
  const order = { omContractNo, omContractBatchNo, omContractId, omContractDetailId };
  return changeLine({ ...arriving, ...order, product, cubicNum, cubicNumShow }, { customerName });
}

/** A line for goods that were picked. */
export const commonLine = ({ product, wmsStock }: { product?: Partly<Product>; wmsStock?: Partly<StockLot> }) =>
  changeLine({ ...wmsStock, ...arriving, product });

const linesOf = (lines: Partly<ChangedLine>[] = []) => lines.map(line => changeLine(line.wmsStock ?? {}, line));

/** Older ones lie in a warehouse without a shelf, which has one name only. */
function arrivedLines(lines?: Partly<ChangedLine>[]) {
  const arrived = linesOf(lines);
  for (const { wmsStock } of arrived)
    wmsStock.warehouse = { wholeName: wmsStock.warehouse?.name, ...wmsStock.warehouse };
  return arrived;
}

export function openChange(stored: Partly<GoodsChange>): Change {
  const head = fillFields(headFields(), { ...stored, date: dateOnly(stored.date) || today() });
  fieldsByName(head).no.isHidden = !stored.id;
  return {
    id: stored.id ?? '',
    head,
    more: fillFields(moreFields(), stored),
    wmsUpdateStockDetailList: linesOf(stored.wmsUpdateStockDetailList),
    inOrderStockList: arrivedLines(stored.inOrderStockList),
    inCommonStockList: arrivedLines(stored.inCommonStockList),
  };
}

function lineProblem(section: Section, line: ChangeLine, i: number): string | false {
  const isSource = section === 'wmsUpdateStockDetailList';
  const place = `${titles[section]}序号为${i + 1}的`;
  if (!(Number(line.num) > 0)) return `${place}改货数量必须大于零！`;
  if (isSource) return isBeyondStock(line) && `${place}改货数量不能大于可改货数量！`;
  return !line.wmsStock.warehouse?.id && `请选择${place}仓库！`;
}

export function changeProblem(change: Change): Problem | undefined {
  const { wmsUpdateStockDetailList: sources, inOrderStockList, inCommonStockList } = change;
  if (!sources.length) return { text: '必须添加源商品明细' };
  for (const section of Object.keys(titles) as Section[]) {
    for (const [i, line] of change[section].entries()) {
      const text = lineProblem(section, line, i);
      if (text) return { text, at: line };
    }
  }
  const sum = (lines: ChangeLine[]) => sumOf(lines, ({ num }) => num);
  if (sum(sources) !== sum([...inOrderStockList, ...inCommonStockList]))
    return { text: '改货出库的商品数量合计和改货入库的商品数量合计需要相等!' };
}

export function changeRecord(change: Change) {
  const lines = (section: Section, type: string) =>
    change[section].map(({ product, num, remarks, wmsStock }, i): Partly<SavedChangedLine> => ({
      id: '',
      type,
      delFlag: 0,
      product: { id: product?.id ?? '' },
      price: 0,
      costPrice: 0,
      sort: i + 1,
      num: num || 0,
      remarks,
      wmsStock,
    }));
  const { no, date, why } = recordOf(change.head);
  return {
    id: change.id,
    type: '0',
    no,
    date,
    why,
    remarks: recordOf(change.more).remarks,
    wmsUpdateStockDetailList: lines('wmsUpdateStockDetailList', '1'),
    inOrderStockList: lines('inOrderStockList', '2'),
    inCommonStockList: lines('inCommonStockList', '0'),
  } satisfies Partly<GoodsChange>;
}
