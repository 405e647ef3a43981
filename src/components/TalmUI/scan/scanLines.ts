/** Lines that grow by scanning: one for each goods on each shelf, with the codes that were counted on it. */
import { v4 } from 'uuid';
import { nextTick } from 'vue';
import { useStore } from '@/store';
import { MOULDED, RAW } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { Material, Product } from '@/records/goods';
import type { SavedScannedLine, ScannedLine, ScanTime } from '@/records/stockDocuments';
import { goodsOf } from '@/utils/goods';
import { numAdd, numSub } from '@/utils/numbers';
import { showTips } from '@/utils/pageFeedback';
import { takeOut } from '@/utils/records';
import { warehouseIdOf, type GivenShelf } from '../picker/shelfField';
import { showPlace } from '../form/problem/problem';

export type ScannedItem = Partly<Product | Material>;

export interface Shelf {
  id: string;
  wholeName: string;
  /** Id of the warehouse that holds it. */
  rootParent: string;
}

export interface ScanLine {
  goods: ScannedItem;
  /** Without one it lies on the shelf that the form names. */
  shelf?: Shelf;
  /** Stored lines may hold more pieces than codes. */
  num: number;
  scans: { code: string; time: string }[];
  /** 红冲: its codes are taken off again. */
  isReversed: boolean;
  /** How much of the goods lay on the shelf. */
  stock?: number | string;
}

export const DUPLICATE = '该条形码已记录，请勿重复扫码';
export const NO_GOODS = '没有该商品!';

export const isMaterial = (item: ScannedItem): item is Partly<Material> => item.type === RAW || item.type === MOULDED;
const keyOf = (goods: ScannedItem) => `${isMaterial(goods)}:${goods.id}`;
export const isSameGoods = (one: ScannedItem, other: ScannedItem) => keyOf(one) === keyOf(other);
const isOn = ({ shelf }: ScanLine, wanted?: Shelf) => (shelf?.id ?? '') === (wanted?.id ?? '');

export const holds = ({ scans }: ScanLine, code: string) => scans.some(scan => scan.code === code);

export const NOT_COUNTED = '当前条码未记录，无法红冲！';
export const emptied = '当前条码商品的数量已为 0 ，已从列表中删除！';

/** The card of the line that was counted last comes into view, unless its user is writing elsewhere. */
function showLine(line: ScanLine) {
  const isWriting = document.activeElement?.matches('input, textarea');
  if (!isWriting) void nextTick(() => showPlace(line, false));
}

function keepRecord(operationType: '添加' | '删除', code: string, goods: ScannedItem, time: string) {
  const { no, name } = goodsOf(goods);
  useStore().saveScanningRecord({ id: v4(), code, name: `[${no}]${name}`, type: '商品条码', operationType, time });
}

/** Takes a code off its line; the last piece takes the line along. */
export function takeOff(lines: ScanLine[], line: ScanLine, code: string, time: string, gone = emptied) {
  keepRecord('删除', code, line.goods, time);
  const at = line.scans.findLastIndex(scan => scan.code === code);
  if (at < 0) return NOT_COUNTED;
  line.scans.splice(at, 1);
  line.num = numSub(line.num, 1);
  if (line.num > 0) return showLine(line);
  takeOut(lines, line);
  showTips(gone);
}

/** Those whose 红冲 is on. */
export const reversedLines = <Of extends { isReversed: boolean }>(lines: Of[]) =>
  lines.filter(({ isReversed }) => isReversed);

/**
 * Counts a code that was scanned at that time, or takes it off a line in reversal; says what stands in the way. Its answer
 * may come late: `reversed` are the lines that were in reversal at the scan.
 */
export function countCode(
  lines: ScanLine[],
  code: string,
  { time, ...item }: Pick<ScanLine, 'goods' | 'shelf' | 'stock'> & { time: string },
  reversed = reversedLines(lines),
  gone?: string,
): string | void {
  const { goods, shelf } = item;
  const line =
    // One that lies on two shelves goes from where 红冲 is on.
    lines.find(each => reversed.includes(each) && holds(each, code)) ??
    lines.find(each => holds(each, code)) ??
    lines.find(each => isSameGoods(each.goods, goods) && isOn(each, shelf));
  if (line && reversed.includes(line)) return takeOff(lines, line, code, time, gone);
  // Its last box went after the scan: this one was meant to go, too, and is no new one.
  if (reversed.some(each => isSameGoods(each.goods, goods) && !lines.includes(each))) return NOT_COUNTED;
  if (line && holds(line, code)) return DUPLICATE;
  if (line) {
    line.scans.push({ code, time });
    line.num = numAdd(line.num, 1);
  } else lines.push({ ...item, num: 1, scans: [{ code, time }], isReversed: false });
  keepRecord('添加', code, goods, time);
  showLine(line ?? lines.at(-1)!);
}

/** Puts lines onto a shelf that may hold lines already. A code on both counts once. */
export function mergeLines(into: ScanLine[], from: ScanLine[], shelf: Shelf): ScanLine[] {
  for (const line of from) {
    const same = into.find(each => isSameGoods(each.goods, line.goods));
    if (!same) {
      into.push({ ...line, shelf });
      continue;
    }
    const added = line.scans.filter(({ code }) => !holds(same, code));
    same.scans.push(...added);
    same.num = numAdd(same.num, numSub(line.num, line.scans.length - added.length));
  }
  return into;
}

/** One line for each goods, with what lies of it on all shelves; 红冲 on it is one on all of them. */
export function sumLines(lines: ScanLine[]): ScanLine[] {
  const alike = new Map<string, ScanLine[]>();
  for (const line of lines) {
    const key = keyOf(line.goods);
    alike.set(key, [...(alike.get(key) ?? []), line]);
  }
  return [...alike.values()].map(own => ({
    ...own[0]!,
    num: own.reduce((sum, { num }) => numAdd(sum, num), 0),
    get isReversed() {
      return own.some(line => line.isReversed);
    },
    set isReversed(isReversed) {
      own.forEach(line => (line.isReversed = isReversed));
    },
  }));
}

interface StoredLine extends Omit<Partly<ScannedLine>, 'warehouse'> {
  warehouse?: GivenShelf;
}

/** The lines of a stored document. A code that stands on two shelves takes its times in turn. */
export function storedLines(details: StoredLine[], times: Partly<ScanTime>[] = []): ScanLine[] {
  const left = new Map<string, string[]>();
  for (const { code, date } of times) {
    const key = String(code);
    left.set(key, [...(left.get(key) ?? []), ...String(date ?? '').split(',')]);
  }
  const codesOf = (text: unknown) =>
    String(text ?? '')
      .split(',')
      .filter(Boolean);
  return details.flatMap(({ product, material, warehouse, num, barcodes, stock }) => {
    const goods = product?.id ? product : material;
    if (!goods?.id) return [];
    const { id, wholeName = '' } = warehouse ?? {};
    return {
      goods,
      shelf: id ? { id, wholeName, rootParent: warehouseIdOf(warehouse) } : undefined,
      num: Number(num) || 0,
      scans: codesOf(barcodes).map(code => ({ code, time: left.get(code)?.shift() ?? '' })),
      isReversed: false,
      stock: stock?.totalStockNum,
    };
  });
}

/** Puts what was scanned onto the lines of a stored document, which may hold some of the codes already. */
export function addScanned(stored: ScanLine[], scanned: ScanLine[]): ScanLine[] {
  const first = stored[0]?.shelf;
  const known = new Set(stored.flatMap(({ scans }) => scans.map(({ code }) => code)));
  for (const line of scanned) {
    const scans = line.scans.filter(({ code }) => !known.has(code));
    if (!scans.length) continue;
    const shelf = line.shelf ?? first;
    const same = stored.find(each => isSameGoods(each.goods, line.goods) && isOn(each, shelf));
    if (!same) stored.push({ ...line, shelf, num: scans.length, scans });
    else {
      same.scans.push(...scans);
      same.num = numAdd(same.num, scans.length);
    }
  }
  return stored;
}

/** When each code was scanned; one whose time nobody knows has none. */
export const timesOf = (lines: ScanLine[]) =>
  lines.flatMap(({ scans }) => scans.flatMap(({ code, time }) => (time ? { code, date: time } : [])));

/** The lines as they are saved. `none` stands for the unit of the goods that a line doesn't have. */
export const lineRecords = (lines: ScanLine[], shelf: Shelf | undefined, none: '' | object): SavedScannedLine[] =>
  lines.map(({ goods, num, scans, shelf: own }) => {
    const { id, type = '', unitType } = goods;
    const [there, absent] = [
      { id, type, unitType },
      { id: '', type: '', unitType: none },
    ];
    return {
      num,
      barcodes: scans.map(({ code }) => code).join(),
      warehouse: { id: (own ?? shelf)?.id ?? '' },
      type,
      unitType: unitType?.name ?? '',
      product: isMaterial(goods) ? absent : there,
      material: isMaterial(goods) ? there : absent,
    };
  });
