/** What the form holds of goods that come in, and the record that is saved. */
import { selectListData } from '@/api/crm';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import { addScanned, lineRecords, storedLines, timesOf, type ScanLine } from '@/components/TalmUI/scan/scanLines';
import { DRIVERS, FOLLOWERS } from '@/records/codes';
import type { Partly } from '@/records/fields';
import type { Shelf } from '@/records/stock';
import type { SavedScans, StockIn } from '@/records/stockDocuments';
import { dateOnly, today } from '@/utils/dates';
import { chosenShelf, storedShelf } from '../../scannedStock/headShelf';

/**
 * Makes a search field for one role. With the label 司机, the key 司机名称 is turned into `name` with
 * that cell's value, and other keys give their cell unchanged. The generic `Name` keeps the field
 * name as a literal type, so that the `satisfies` check below can test it.
 */
const person = <Name extends string>(name: Name, label: string, moduleType: string) => ({
  name,
  label,
  tag: 'searchAndSelect' as const,
  extParams: {
    apiFunction: selectListData,
    queryBody: { moduleType },
    noJumpTo: true,
    // Each name stands under the title of its role.
    specialFormatFun: (row: Record<string, string>, key: string) =>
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
  ] satisfies recordField<StockIn & { mode: string; shelf: Shelf }>[]);

const moreFields = () =>
  formFields([
    { name: 'carLicenseNo', label: '车牌号', tag: 'input' },
    person('driverUser.name', '司机', DRIVERS),
    person('carFollowUser.name', '跟车人', FOLLOWERS),
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<StockIn>[]);

/** What the form holds. */
export interface StockInContent {
  /**
   * Empty for a document that was never stored.
   */
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  /**
   * The lines as they were when the form opened; `stockInRecord` takes its lines as an argument
   * and does not read these.
   */
  lines: ScanLine[];
}

/** The form of a stored document, or a new one. Both go on with what was scanned. */
export function openStockIn(stored: Partly<StockIn>, lines: ScanLine[] = []): StockInContent {
  // A stored document keeps its own lines and gets the newly scanned ones added to them; a new one
  // simply starts with the scanned lines.
  const own = stored.id
    ? addScanned(storedLines(stored.wmsInstockRealDetailList ?? [], stored.codeWithScanDate), lines)
    : lines;
  // `||` rather than `??`, so that an empty text also gives way to today.
  const dealDate = dateOnly(stored.dealDate) || today();
  // The values after the spread win over stored ones of the same name, so the mode starts as 普通模式
  // each time. The shelf is that of the first line, which is why `own` must be ready before the
  // head is filled.
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, mode: '普通模式', dealDate, shelf: storedShelf(own) }),
    more: fillFields(moreFields(), stored),
    lines: own,
  };
}

/**
 * Builds the record from the head, the further fields and the lines handed in. The scan times and
 * the details come from the same `lines`, so they must be the current ones. The mode is not saved,
 * and the head's shelf goes only into the details.
 */
export function stockInRecord(content: StockInContent, lines: ScanLine[], warehouseId: string) {
  const { inStockBy, instockType, dealDate } = recordOf(content.head);
  const { carLicenseNo, driverUser, carFollowUser, remarks } = recordOf(content.more);
  return {
    id: content.id,
    dealData: dealDate,
    wmsWarehouse: { id: warehouseId },
    inStockBy,
    instockType,
    carLicenseNo,
    driverUser,
    carFollowUser,
    remarks,
    way: '1',
    codeWithScanDate: timesOf(lines),
    wmsInstockRealDetailList: lineRecords(lines, chosenShelf(content), {}),
  } satisfies SavedScans<StockIn>;
}
