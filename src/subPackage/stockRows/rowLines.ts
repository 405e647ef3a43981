/** Rows of the stock as the lines of a document that counts or moves them. */
import { codeText, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { reversedLines } from '@/components/TalmUI/scan/scanLines';
import type { Quantity } from '@/records/common';
import type { Partly, Told } from '@/records/fields';
import type { AnyGoods, Material, Product } from '@/records/goods';
import type { StockLot } from '@/records/stock';
import { goodsOf, unitOf } from '@/utils/goods';
import { numAdd, numSub } from '@/utils/numbers';

/** A row of the stock as a form holds it. Its quantity is empty until somebody has counted: 0 may be what he found. */
export interface RowLine extends Partly<AnyGoods>, Told<'before' | 'difference' | 'movable' | 'price'> {
  wmsStock: Partly<StockLot>;
  num: Quantity;
  remarks: string;
  /** 红冲: scans take off again. */
  isReversed: boolean;
}

export const rowLine = (wmsStock: Partly<StockLot>, num: Quantity = '', remarks = ''): RowLine => {
  const { product, material, equipment } = wmsStock;
  return { wmsStock, product, material, equipment, num, remarks, isReversed: false };
};

/**
 * A new row comes without a quantity, so that looking at it counts nothing; one that is there counts one more, in reversal
 * one less, and no more than the most. Its answer may come late: `reversed` are the lines in reversal at the scan.
 */
export function countRow(
  lines: RowLine[],
  row: Partly<StockLot>,
  most = Infinity,
  reversed = reversedLines(lines),
): { line: RowLine; isNew?: boolean; isFull?: boolean } {
  const line = lines.find(({ wmsStock }) => wmsStock.id === row.id);
  if (!line) {
    lines.push(rowLine(row));
    return { line: lines.at(-1)!, isNew: true };
  }
  const isLess = reversed.includes(line);
  const isFull = !isLess && Number(line.num) >= most;
  if (!isFull) line.num = isLess ? numSub(line.num, 1) : numAdd(line.num, 1);
  return { line, isFull };
}

/** What the cards of both documents hold beside their own: a switch for scans that take off again, and the quantity. */
export const quantityValues = (label: string, note?: (line: RowLine) => string): LineValues<RowLine> => ({
  isReversed: { tag: 'switch', label: '红冲', only: 'card' },
  // Empty, it can't be saved.
  num: {
    tag: 'numberBox',
    label,
    note,
    unit: unitOf,
    hint: () => '未计数',
    min: -100000,
    max: 100000,
    isBatch: false,
  },
});

/** Lots of one product differ in the order that they are kept for; others are for anybody, or scrap. */
export const lotValues: LineValues<{ wmsStock: Partly<StockLot> }> = {
  'wmsStock.omContractNo': { label: '订单号', visible: ({ wmsStock }) => wmsStock.omContractNo },
  'wmsStock.isCommon': {
    label: '库存属性',
    text: codeText('WmsStock.CommonEnum', 'wmsStock.isCommon'),
    visible: ({ wmsStock }) => !wmsStock.omContractNo,
  },
};

/** `isEmpty` says which quantity can't be saved. */
export function linesProblem(
  lines: RowLine[],
  missing: string,
  isEmpty = (num: Quantity) => !Number(num),
): Problem | undefined {
  if (!lines.length) return { text: missing };
  const empty = lines.find(({ num }) => isEmpty(num));
  if (!empty) return;
  const { no, name } = goodsOf(empty);
  return { text: `${no} ${name}的调整数量不能为0 !!`, at: empty };
}

const savedGoods = ({ name = '', type = '', unitType }: Partly<Product | Material> = {}) => ({
  name,
  type,
  unitType: unitType ?? '',
});

/** The row as it is saved: its goods under `product` or `material`, and the other one with empty texts. */
export function stockRecord({ wmsStock, product, material }: RowLine) {
  const [own, other] = product?.id ? [product] : [undefined, material?.id ? material : undefined];
  return {
    id: wmsStock.id,
    product: { no: own?.no ?? '', ...savedGoods(own) },
    material: { code: other?.code ?? '', ...savedGoods(other) },
  };
}

/** What counts and moves are about, by their `type`: where a line and where its lot have that quantity. */
const conditions = {
  0: { text: '调整良品', inLine: 'goodNum', inLot: 'num' },
  1: { text: '调整次品', inLine: 'scrapNum', inLot: 'numScrap' },
  2: { text: '调整废品', inLine: 'badNum', inLot: 'numBad' },
} as const;

export const conditionOf = (type: unknown) => conditions[Number(type || 0) as keyof typeof conditions] ?? conditions[2];

/** Some rows carry the text itself. */
export const kindText = ({ type }: { type?: string }) =>
  stepText(
    Object.values(conditions).map(({ text }) => text),
    type || '0',
  );

/** A save would drop a line of anything else, such as equipment. */
export const refuseOtherGoods = (lines: { wmsStock?: Partly<StockLot> }[] = []) =>
  (!lines.length || lines.some(({ wmsStock }) => !wmsStock?.product?.id && !wmsStock?.material?.id)) &&
  '暂时只支持编辑成品跟物料';

/** For views: lines name their goods like those of other documents. */
export const withGoods = <Line extends { wmsStock: StockLot }>(lines: Line[] = []): (Line & AnyGoods)[] =>
  lines.map(line => {
    const { product, material, equipment } = line.wmsStock ?? {};
    return { ...line, product, material, equipment };
  });
