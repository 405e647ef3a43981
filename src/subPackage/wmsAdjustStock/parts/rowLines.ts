/** Rows of the stock as the lines of a document that counts or moves them. */
import { stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Row } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import type { Line, LineValues, NumberValue } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { goodsOf, unitOf } from '@/utils/goods';
import { numAdd, numSub } from '@/utils/numbers';

export const rowLine = (wmsStock: Row, num: number | string = 0, remarks = ''): Line => {
  const { product, material, equipment } = wmsStock;
  return { wmsStock, product, material, equipment, num, remarks, isReversed: false };
};

/**
 * A new row comes with 0, so that looking at it counts nothing; one that is there counts one more, in reversal one less,
 * and no more than the most.
 */
export function countRow(lines: Line[], row: Row, most = Infinity): { line: Line; isFull?: boolean } {
  const line = lines.find(({ wmsStock }) => wmsStock.id === row.id);
  if (!line) {
    lines.push(rowLine(row));
    return { line: lines.at(-1)! };
  }
  const isFull = !line.isReversed && Number(line.num) >= most;
  if (!isFull) line.num = line.isReversed ? numSub(line.num, 1) : numAdd(line.num, 1);
  return { line, isFull };
}

/** What the cards of both documents hold beside their own: a switch for scans that take off again, and the quantity. */
export const quantity = (label: string): LineValues => ({
  isReversed: { tag: 'switch', label: '红冲', only: 'card' },
  num: { tag: 'numberBox', label, unit: unitOf, min: -100000, max: 100000, isBatch: false } satisfies NumberValue,
});

/** Lots of one product differ in the order that they are kept for. */
export const orderValue: LineValues = {
  'wmsStock.omContractNo': { label: '订单号', visible: ({ wmsStock }) => wmsStock.omContractNo },
};

export function linesProblem(lines: Line[], missing: string): Problem | undefined {
  if (!lines.length) return { text: missing };
  const empty = lines.find(({ num }) => !Number(num));
  if (!empty) return;
  const { no, name } = goodsOf(empty);
  return { text: `${no} ${name}的调整数量不能为0 !!`, at: empty };
}

/** The row as it is saved: some members of its goods under `product` or `material`, and the other one empty. */
export function stockRecord({ wmsStock, product, material }: Line, members: string[]) {
  const record = (goods: Row | undefined, number: string) =>
    Object.fromEntries([...members, number, 'name', 'type', 'unitType'].map(name => [name, goods?.[name] ?? '']));
  const isProduct = !!product?.id;
  return {
    id: wmsStock.id,
    product: record(isProduct ? product : undefined, 'no'),
    material: record(!isProduct && material?.id ? material : undefined, 'code'),
  };
}

/** What a document is about, by its type. */
export const kindText = ({ type }: Row) => stepText(['调整良品', '调整次品', '调整废品'], type || '0');

/** A save would drop a line of anything else, such as equipment. */
export const refuseGoods = (lines: Row[] = []) =>
  (!lines.length || lines.some(({ wmsStock }) => !wmsStock?.product?.id && !wmsStock?.material?.id)) &&
  '暂时只支持编辑成品跟物料';

/** For views: lines name their goods like those of other documents. */
export const withGoods = (lines: Row[] = []): Row[] =>
  lines.map(line => {
    const { product, material, equipment } = line.wmsStock ?? {};
    return { ...line, product, material, equipment };
  });
