/** What the form holds of a lock or an unlock, what is wrong with it, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { Partly, Told } from '@/records/fields';
import type { StockLot } from '@/records/stock';
import type { LockedLine, SavedLock, SavedLockedLine, StockLock } from '@/records/stockDocuments';
import { lotValues } from '@/subPackage/stockRows/rowLines';
import { dateOnly, today } from '@/utils/dates';
import { packingText, quantityText, unitOf, volumeText } from '@/utils/goods';
import { factValues, type LotLine } from '@/subPackage/stockRows/goodsFacts';
import { lockTypeOf, wordOf, type LockType } from '../wmsLockStock';

/**
 * The word is 冻结 or 解冻, so the fields can be made only once the type is known.
 */
const headFields = (word: string) =>
  formFields([
    { name: 'no', label: '单号', tag: 'input', disabled: true },
    { name: 'date', label: `${word}日期`, tag: 'datetime', type: 2, required: true },
    {
      name: 'wmsWarehouse.name',
      label: '仓库',
      tag: 'jumpSelectPage',
      extParams: pickers.warehouse,
      required: true,
    },
  ] satisfies recordField<StockLock>[]);

/**
 * The type is shown but can't be changed; `openLock` sets it and hides it for unlocks.
 */
const moreFields = () =>
  formFields([
    { name: 'type', label: '冻结类型', tag: 'picker', dict: 'lock_type', disabled: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<StockLock>[]);

export interface LockLine extends LotLine, Told<'available'> {}

export interface Lock {
  /**
   * Empty for a new document.
   */
  id: string;
  /**
   * Settled when the form opens; it decides the wording, the amount that limits a line, and the
   * code that is saved.
   */
  lockType: LockType;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  lines: LockLine[];
  /** The warehouse that the lines lie in. */
  warehouseId: string;
}

/**
 * Serves both a row of stock, where the amount starts empty, and a stored line, whose `lockNum`
 * becomes `num`.
 */
export function lockLine(
  wmsStock: Partly<StockLot>,
  { lockNum: num = '', remarks = '' }: Partly<LockedLine> = {},
): LockLine {
  // The goods are lifted onto the line, where helpers such as `unitOf` look for them. `wmsStock`
  // is copied one level deep: setting a field on the copy leaves the given row alone, but nested
  // objects such as its warehouse stay shared.
  const { product, material, equipment } = wmsStock;
  return { wmsStock: { ...wmsStock }, product, material, equipment, num, remarks };
}

/** `asked` is what a new document is to be; a stored one says so itself. */
export function openLock(stored: Partly<StockLock>, asked: LockType): Lock {
  // `== null` catches both null and undefined. A stored 解冻单 gives "1" even when "0" was asked for.
  const lockType = stored.lockType == null ? asked : lockTypeOf(stored.lockType);
  const date = dateOnly(stored.date) || today();
  const head = fillFields(headFields(wordOf(lockType)), { ...stored, date });
  // A new document has no number to show yet. The field is changed in place, so this must come
  // after `fillFields`.
  fieldsByName(head).no.isHidden = !stored.id;
  // `type` stands after the spread and so is "1" whatever was stored; `lockRecord` saves the same
  // value.
  const more = fillFields(moreFields(), { ...stored, type: '1' });
  fieldsByName(more).type.isHidden = lockType === '1';
  return {
    id: stored.id ?? '',
    lockType,
    head,
    more,
    lines: (stored.wmsLockDetailStockList ?? []).map(line => lockLine(line.wmsStock ?? {}, line)),
    warehouseId: stored.wmsWarehouse?.id ?? '',
  };
}

/** How much of a row can be locked, or unlocked. */
const available = (type: LockType) => (type === '1' ? 'lockNum' : 'num');

/**
 * Declares the columns of the detail lines. The limit shown as `available` is read from the same
 * field that `lockProblem` compares with, so what the user sees is what is enforced.
 */
export function lockLines(type: LockType, add: () => void): LineSection<LockLine> {
  const word = wordOf(type);
  return {
    title: `${word}明细`,
    add,
    totals: { 总数量: quantityText, 总立方数: volumeText },
    values: {
      ...lotValues,
      'wmsStock.warehouse.wholeName': {
        tag: 'shelf',
        label: '仓位',
        required: true,
        isLongText: true,
        picked: { 'wmsStock.warehouse.wholeName': 'wholeName', 'wmsStock.warehouse.id': 'id' },
      },
      available: { label: `可${word}数量`, text: ({ wmsStock }) => wmsStock[available(type)] },
      num: {
        // One below 0 stays to be seen, and is refused.
        tag: 'number',
        label: `${word}数量`,
        unit: packingText,
        min: -999999,
        // Gives the message, or false when the amount is fine. Negating `> 0` also catches an
        // empty amount, which counts as 0, and text that is no number.
        typed: ({ num }) => !(Number(num) > 0) && `${word}数量必须大于零！`,
      },
      ...factValues('(', ')'),
    },
  };
}

/**
 * Returns the first problem found, or undefined when the lock can be saved. `at` carries the line
 * itself, while the text counts lines from 1.
 */
export function lockProblem({ lockType, lines }: Lock): Problem | undefined {
  if (!lines.length) return { text: '必须添加明细' };
  const word = wordOf(lockType);
  for (const [i, line] of lines.entries()) {
    const place = `${word}明细序号为${i + 1}的 ${word}数量`;
    if (!(Number(line.num) > 0)) return { text: `${place} 必须大于零！`, at: line };
    // A missing amount counts as 0, so any positive number is then refused. With 2 free and 6
    // locked, 5 is too much to lock but not to unlock.
    if (Number(line.num) > Number(line.wmsStock[available(lockType)] || 0))
      return { text: `${place} 不能大于 可${word}数量！`, at: line };
  }
}

/**
 * Writes the lines anew: their ids are empty, and `sort` follows their present order from 1. An
 * empty amount is saved as 0, so `lockProblem` should be asked first. The warehouse comes from the
 * head field, not from `warehouseId`.
 */
export function lockRecord({ id, lockType, head, more, lines }: Lock) {
  const { no, date, wmsWarehouse } = recordOf(head);
  return {
    id,
    no,
    lockType,
    type: '1',
    date,
    wmsWarehouse,
    remarks: recordOf(more).remarks,
    wmsLockDetailStockList: lines.map((line, i): Partly<SavedLockedLine> => ({
      id: '',
      delFlag: 0,
      wmsStock: line.wmsStock,
      lockType: '',
      cubicNum: line.wmsStock.warehouse?.cubic ?? '',
      unitType: unitOf(line),
      sort: i + 1,
      lockNum: line.num || 0,
      remarks: line.remarks,
    })),
  } satisfies Partly<SavedLock>;
}
