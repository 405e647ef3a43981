/** What the form holds of a goods change, what is wrong with it, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { getDays } from '@/utils/dates';
import { sumOf } from '@/utils/goods';
import { isTooMuch, titles, type Section } from './changeLines';

type Row = Record<string, any>;

const headFields = () =>
  formFields([
    { name: 'no', label: '改货单号', tag: 'input', disabled: true },
    { name: 'date', label: '改货日期', tag: 'datetime', type: 2, required: true },
    { name: 'why', label: '改货原因', tag: 'input' },
  ]);
const moreFields = () => formFields([{ name: 'remarks', label: '备注', tag: 'textarea' }]);

export interface Change extends Record<Section, Line[]> {
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
}

/** A line for a row of the stock: one that is there, or one that the change will make. */
export const changeLine = (wmsStock: Row, { customerName, num = 0, remarks = '' }: Row = {}): Line => ({
  product: wmsStock.product ?? {},
  wmsStock: { ...wmsStock },
  num,
  remarks,
  customerName: customerName ?? wmsStock.customerName ?? '',
});

/** Goods that will lie where the user says. */
const arriving = { warehouse: { id: '', name: '' } };

export const orderLine = ({ id, product, customerName, ...line }: Row) => {
  const { omContractNo = '', omContractBatchNo = '', omContractId = '', omContractDetailId = id } = line;
  const { cubicNum = '', cubicNumShow = '' } = product ?? {};
  const order = { omContractNo, omContractBatchNo, omContractId, omContractDetailId };
  return changeLine({ ...arriving, ...order, product, cubicNum, cubicNumShow }, { customerName });
};

export const commonLine = ({ product, wmsStock }: Row) => changeLine({ ...wmsStock, ...arriving, product });

export function openChange(stored: Row): Change {
  const linesOf = (lines: Row[] = []) => lines.map(line => changeLine(line.wmsStock, line));
  const head = fillFields(headFields(), { ...stored, date: stored.date?.split(' ')[0] ?? getDays(0).endTime });
  fieldsByName(head).no.isHidden = !stored.id;
  return {
    id: stored.id ?? '',
    head,
    more: fillFields(moreFields(), stored),
    wmsUpdateStockDetailList: linesOf(stored.wmsUpdateStockDetailList),
    inOrderStockList: linesOf(stored.inOrderStockList),
    inCommonStockList: linesOf(stored.inCommonStockList),
  };
}

function lineProblem(section: Section, line: Line, i: number): string | false {
  const isSource = section === 'wmsUpdateStockDetailList';
  const place = `${titles[section]}序号为${i + 1}的`;
  if (!(Number(line.num) > 0)) return `${place}改货数量必须大于零！`;
  if (isSource) return isTooMuch(line) && `${place}改货数量不能大于可改货数量！`;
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
  const sum = (lines: Line[]) => sumOf(lines, ({ num }) => num);
  if (sum(sources) !== sum([...inOrderStockList, ...inCommonStockList]))
    return { text: '改货出库的商品数量合计和改货入库的商品数量合计需要相等!' };
}

export function changeRecord(change: Change): Row {
  const lines = (section: Section, type: string) =>
    change[section].map(({ product, num, remarks, wmsStock }, i) => ({
      id: '',
      type,
      delFlag: 0,
      product: { id: product.id ?? '' },
      price: 0,
      costPrice: 0,
      sort: i + 1,
      num: num || 0,
      remarks,
      wmsStock,
    }));
  return {
    id: change.id,
    type: '0',
    ...recordOf(change.head),
    ...recordOf(change.more),
    wmsUpdateStockDetailList: lines('wmsUpdateStockDetailList', '1'),
    inOrderStockList: lines('inOrderStockList', '2'),
    inCommonStockList: lines('inCommonStockList', '0'),
  };
}
