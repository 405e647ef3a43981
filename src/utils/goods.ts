/** Goods in the lines of documents: what they are called, and what their quantities come to. */
import { pageUrl } from '@/platform/address';
import type { PageUrl } from '@/platform/pageTable';
import type { Quantity } from '@/records/common';
import type { AnyRecord, Partly } from '@/records/fields';
import type { Material, Product } from '@/records/goods';
import { getTargetDictTypeName, labelOrCode } from './dictionary';
import { isWeightUnit, numAdd, numMul, toFixed, type Operand } from './numbers';
import { isBlank } from './records';

/** Products and materials hold different facts, most of them under the same names. */
type AnyGoods = Partly<Product & Material>;

export interface Goods {
  no: string;
  name: string;
  picture: string;
  /** What tells it from others of its name. */
  chips: string[];
  unit: string;
  /** The chips and the unit on one line. */
  marks: string;
}

/** Reports name goods without an id, some by their number alone. */
const isGoods = (goods?: AnyGoods) => !!(goods?.id || goods?.name || goods?.no || goods?.code);

/** The goods in a line or a stock row; a row without any is the goods itself. */
export const goodsIn = (row: AnyRecord): AnyGoods =>
  [row.product, row.material, row.equipment, row.goods].find(isGoods) ?? row;

/** Comes as a code or as its text. A customer has no dictionary, and reads nothing in place of a code. */
export const printedVersion = (version: unknown) =>
  /^\d+$/.test(String(version)) ? labelOrCode('printed_version', version) : (version ?? '');

/**
 * The unit that a row counts in, a record or a text: a line of a document and a row of the stock say it themselves, a line
 * that holds such a row counts in the row's, all others in that of their goods. Only where nobody says one, `stockUnit` does.
 */
export function unitOf(row: AnyRecord): string {
  const goods = goodsIn(row) as AnyRecord;
  const units = [row.unit, row.unitType, row.wmsStock?.unit, goods.unitType, row.stockUnit, goods.stockUnit];
  return units.map(unit => (typeof unit === 'object' ? unit?.name : unit)).find(Boolean) ?? '';
}

/** Products, materials and equipment name the same things differently. */
export function goodsOf(row: AnyRecord): Goods {
  const goods = goodsIn(row);
  const told = [
    goods.mainNo,
    printedVersion(goods.printedVersion),
    goods.packingAndinnerBoxCountShow ?? row.packingAndinnerBoxCountShow,
    goods.wmsMaterialTypeName,
  ];
  const [chips, unit] = [told.filter(Boolean), unitOf(row)];
  return {
    no: goods.no ?? goods.code ?? '',
    name: goods.name ?? '',
    picture: String(goods.productImg ?? goods.productThumImg ?? goods.materialImg ?? '').split(';')[0]!,
    chips,
    unit,
    marks: [...chips, unit].filter(Boolean).join(' | '),
  };
}

/** "[CP000012] 赛车": what titles a line. Quotes have lines without goods, too. */
export const goodsTitle = ({ no, name }: Pick<Goods, 'no' | 'name'>) =>
  [no && `[${no}]`, name].filter(Boolean).join(' ') || '无商品';

/** The stored pictures of goods; materials keep them under another name. */
export const picturesOf = ({ productImg, materialImg }: AnyRecord): string[] =>
  String(productImg || materialImg || '')
    .split(';')
    .filter(Boolean);

/** The page that tells all about the goods in a line, if they have one. */
export function goodsPage({ product, material }: AnyRecord): PageUrl | undefined {
  if (product?.id)
    return pageUrl('/subPackageB/wmsProduct/wmsProductView', { id: product.id, type: product.type ?? '0' });
  if (material?.id)
    return pageUrl('/subPackageB/wmsMaterial/wmsMaterialView', { id: material.id, type: material.type ?? '2' });
}

const piecesIn = (line: AnyRecord) => Number(goodsIn(line).packingCount) || 1;

/** "箱(240)只": the unit, and the pieces when several are packed together. */
export function packingText(line: AnyRecord) {
  const pieces = Number(line.num) && piecesIn(line) > 1 ? `(${numMul(line.num, piecesIn(line))})只` : '';
  return unitOf(line) + pieces;
}

/** The field that has the price of a line's unit: one in boxes may have the price of a whole box beside the other. */
export const priceField = (line: AnyRecord) =>
  unitOf(line) === '箱' && line.packingCount > 0 && !isBlank(line.priceTwo) ? 'priceTwo' : 'price';

/** Per cent of the price that is paid. An empty discount is none; one of 0 makes the goods free. */
export const paidPercent = (discount?: Quantity): Quantity => (isBlank(discount) ? 100 : discount!);

export const sumOf = <Line = any>(lines: Line[], read: (line: Line) => Operand) =>
  lines.reduce((sum: number, line) => numAdd(sum, read(line)), 0);

/** Quantity × price × discount, unrounded. */
export const amountOf = ({ num, price }: AnyRecord, discount?: Quantity) =>
  numMul(numMul(num || 0, price || 0), numMul(paidPercent(discount), 0.01));

/** Quantities by unit, boxes with their pieces: "10箱(240只), 5个". */
export function quantityText(lines: AnyRecord[]) {
  const counted = lines.filter(({ num }) => Number(num));
  const texts = [...new Set(counted.map(unitOf))].map(unit => {
    const alike = counted.filter(line => unitOf(line) === unit);
    const packed = unit === '箱' ? alike.filter(line => Number(goodsIn(line).packingCount) > 0) : [];
    const pieces = packed.length ? `(${sumOf(packed, line => numMul(line.num, piecesIn(line)))}只)` : '';
    return `${sumOf(alike, ({ num }) => num)}${unit}${pieces}`;
  });
  return texts.join(', ') || 0;
}

/** A weight of goods in grams. Its unit comes as a code or as its text; without one it is in kilograms. */
export const inGrams = (weight: Operand, unit?: string) =>
  numMul(weight, isBlank(unit) ? 1000 : isWeightUnit(getTargetDictTypeName('weight', unit) || unit) || 0);

/** Cubic metres. */
export const volumeText = (lines: AnyRecord[]) =>
  `${toFixed(
    sumOf(lines, line => numMul(goodsIn(line).cubicNum || 0, line.num || 0)),
    4,
  )}m³`;
