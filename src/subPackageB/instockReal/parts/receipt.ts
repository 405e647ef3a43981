/** What the form holds of a receipt, and the record that is saved. */
import { selectListData } from '@/api/crm';
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import {
  addScanned,
  lineRecords,
  storedLines,
  timesOf,
  type ScanLine,
  type Shelf,
} from '@/components/TalmUI/scan/scanLines';
import { getDays } from '@/utils/dates';

type Row = Record<string, any>;

const person = (name: string, label: string, moduleType: string) => ({
  name,
  label,
  tag: 'searchAndSelect' as const,
  extParams: {
    apiFunction: selectListData,
    queryBody: { moduleType },
    noJumpTo: true,
    // Each name stands under the title of its role.
    specialFormatFun: (row: Row, key: string) =>
      key === `${label}名称` ? { newKey: 'name', value: row[key] } : row[key],
  },
});

const headFields = () =>
  formFields([
    {
      name: 'mode',
      label: '上架模式',
      tag: 'picker',
      array: ['普通模式', '边入边上'].map(text => ({ text, value: text })),
    },
    { name: 'dealDate', label: '入库日期', tag: 'datetime', type: 2 },
    shelfField('shelf', '仓位', { required: true }),
    { name: 'inStockBy.id', label: '入库车间', tag: 'picker', dict: 'workShopInfoList', required: true },
    { name: 'instockType', label: '入库类型', tag: 'picker', dict: 'instock_type', required: true },
  ]);

const moreFields = () =>
  formFields([
    { name: 'carLicenseNo', label: '车牌号', tag: 'input' },
    person('driverUser.name', '司机', '2'),
    person('carFollowUser.name', '跟车人', '3'),
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ]);

export interface Receipt {
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  lines: ScanLine[];
}

export const today = () => getDays(0).endTime;

/** The form of a stored receipt, or a new one. Both go on with what was scanned. */
export function openReceipt(stored: Row, lines: ScanLine[] = []): Receipt {
  const own = stored.id
    ? addScanned(storedLines(stored.wmsInstockRealDetailList ?? [], stored.scanTimes ?? []), lines)
    : lines;
  const dealDate = stored.dealDate?.split(' ')[0] ?? today();
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, mode: '普通模式', dealDate, shelf: storedShelf(own) }),
    more: fillFields(moreFields(), stored),
    lines: own,
  };
}

/** The form names the shelf of the first line. */
export const storedShelf = ([first]: ScanLine[]) =>
  first?.shelf && { ...first.shelf, rootParent: { id: first.shelf.rootParent } };

/** The shelf that a field holds. */
export const shelfIn = ({ value, valueId, warehouseId = '' }: fieldOf<'shelf'>): Shelf | undefined =>
  valueId ? { id: valueId, wholeName: value, rootParent: warehouseId } : undefined;

/** Says whether another shelf was picked than the one before. Who picks none keeps that one. */
export function isOtherShelf(field: fieldOf<'shelf'>, before: Shelf | undefined): boolean {
  if (!before) return false;
  const { id, wholeName, rootParent } = before;
  if (!field.valueId) Object.assign(field, { value: wholeName, valueId: id, warehouseId: rootParent });
  return field.valueId !== id;
}

export const shelfOfReceipt = ({ head }: Receipt) => shelfIn(fieldsByName(head)['shelf.wholeName']);

export function receiptRecord(receipt: Receipt, lines: ScanLine[], warehouseId: string): Row {
  const { inStockBy, instockType, dealDate } = recordOf(receipt.head);
  return {
    id: receipt.id,
    dealData: dealDate,
    wmsWarehouse: { id: warehouseId },
    inStockBy,
    instockType,
    ...recordOf(receipt.more),
    way: '1',
    codeWithScanDate: timesOf(lines),
    wmsInstockRealDetailList: lineRecords(lines, shelfOfReceipt(receipt), {}),
  };
}
