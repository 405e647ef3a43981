/** What the form holds of goods that go out, and the record that is saved. */
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import { lineRecords, storedLines, timesOf, type ScanLine } from '@/components/TalmUI/scan/scanLines';
import type { DictionaryName } from '@/records/dictionaries';
import type { Partly } from '@/records/fields';
import type { Shelf } from '@/records/stock';
import type { SavedScans, StockOut } from '@/records/stockDocuments';
import { dateOnly, today } from '@/utils/dates';
import { chosenShelf, storedShelf } from '../../scannedStock/headShelf';

/**
 * `shelf` is added to the type because the head asks for one shelf for the whole document:
 * `openStockOut` takes it from the lines, and `stockOutRecord` writes it back to them.
 */
const headFields = () =>
  formFields([
    { name: 'dealDate', label: '出库日期', tag: 'datetime', type: 2 },
    shelfField('shelf', '仓位', { required: true }),
    { name: 'outstockType', label: '出库类型', tag: 'picker', dict: 'outstock_type', required: true },
  ] satisfies recordField<StockOut & { shelf: Shelf }>[]);

/**
 * The literal `Name` lets `satisfies` check the dotted names against `StockOut`. The picker binds
 * the id, not the name.
 */
const person = <Name extends string>(name: Name, label: string, dict: DictionaryName) => ({
  name,
  label,
  tag: 'picker' as const,
  dict,
  extParams: { hasEmptyOption: true },
});

const moreFields = () =>
  formFields([
    { name: 'carLicenseNo', label: '车牌号', tag: 'input' },
    person('driverBy.id', '司机', 'driverInfoList'),
    person('carFollowBy.id', '跟车人', 'carFollowInfoList'),
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ] satisfies recordField<StockOut>[]);

/** What the form holds. */
export interface StockOutContent {
  /**
   * Empty for a new document.
   */
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  lines: ScanLine[];
}

/**
 * Expects the scan times in `codeWithScanDate`, where `withScanTimes` puts them for a stored
 * document. The lines come first, since the head's shelf is that of the first one; without lines
 * the shelf stays undefined.
 */
export function openStockOut(stored: Partly<StockOut>): StockOutContent {
  const lines = storedLines(stored.wmsOutstockRealDetailList ?? [], stored.codeWithScanDate);
  // An empty date also becomes today, because `||` is used.
  const dealDate = dateOnly(stored.dealDate) || today();
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, dealDate, shelf: storedShelf(lines) }),
    more: fillFields(moreFields(), stored),
    lines,
  };
}

/**
 * Turns the content back into the record to save. The lines are taken from `content.lines`, so
 * later scans must be put there before this is called.
 */
export function stockOutRecord(content: StockOutContent) {
  const { dealDate, outstockType } = recordOf(content.head);
  const { carLicenseNo, driverBy, carFollowBy, remarks } = recordOf(content.more);
  // Undefined while the shelf field has no `valueId`; the warehouse id is then empty. Here
  // `rootParent` is the plain warehouse id, unlike in `storedShelf`, which wraps it as `{ id }`
  // for filling the field.
  const shelf = chosenShelf(content);
  // The details all get the shelf chosen in the head. `name: ''` stands after the spread so that
  // it replaces a stored name, which could belong to another person than the picked id.
  return {
    id: content.id,
    dealDate,
    wmsWarehouse: { id: shelf?.rootParent ?? '' },
    outstockType,
    carLicenseNo,
    carFollowBy: { ...carFollowBy, name: '' },
    driverBy: { ...driverBy, name: '' },
    way: '1',
    codeWithScanDate: timesOf(content.lines),
    remarks,
    wmsOutstockRealDetailList: lineRecords(content.lines, shelf, ''),
  } satisfies SavedScans<StockOut>;
}
