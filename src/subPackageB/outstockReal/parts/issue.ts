/** What the form holds of an issue, and the record that is saved. */
import { fieldsByName, fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { shelfField } from '@/components/TalmUI/picker/shelfField';
import { lineRecords, storedLines, timesOf, type ScanLine } from '@/components/TalmUI/scan/scanLines';
import type { DictionaryName } from '@/records/dictionaries';
import { shelfIn, storedShelf, today } from '../../instockReal/parts/receipt';

/**
 * With `any` the compiler checks no field name here, so a misspelt one shows up only as an empty
 * field.
 */
type Row = Record<string, any>;

const headFields = () =>
  formFields([
    { name: 'dealDate', label: '出库日期', tag: 'datetime', type: 2 },
    shelfField('shelf', '仓位', { required: true }),
    { name: 'outstockType', label: '出库类型', tag: 'picker', dict: 'outstock_type', required: true },
  ]);

/**
 * The people are picked by id, so their fields are named `driverBy.id` and `carFollowBy.id`, and
 * `recordOf` gives them back as nested objects.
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
  ]);

export interface Issue {
  id: string;
  head: ReturnType<typeof headFields>;
  more: ReturnType<typeof moreFields>;
  lines: ScanLine[];
}

/**
 * The lines are built first, because the head takes its shelf from them. Missing details or scan
 * times count as empty lists, so `{}` opens a new issue.
 */
export function openIssue(stored: Row): Issue {
  const lines = storedLines(stored.wmsOutstockRealDetailList ?? [], stored.scanTimes ?? []);
  // Keeps what stands before the first space, which drops a time. Only a missing date becomes
  // today; an empty text stays empty.
  const dealDate = stored.dealDate?.split(' ')[0] ?? today();
  return {
    id: stored.id ?? '',
    head: fillFields(headFields(), { ...stored, dealDate, shelf: storedShelf(lines) }),
    more: fillFields(moreFields(), stored),
    lines,
  };
}

/**
 * The shelf is read from the field `shelf.wholeName` of the head, so it follows what the user
 * picks and not what the lines were stored with.
 */
export const shelfOfIssue = ({ head }: Issue) => shelfIn(fieldsByName(head)['shelf.wholeName']);

/**
 * One shelf serves twice: its `rootParent` is the warehouse of the document, or an empty id
 * without a shelf, and the shelf itself goes to the details. The names of driver and follower are
 * blanked after the spread, so that no old name goes out beside a newly picked id.
 */
export function issueRecord(issue: Issue): Row {
  const { dealDate, outstockType } = recordOf(issue.head);
  const { carLicenseNo, driverBy, carFollowBy, remarks } = recordOf(issue.more);
  const shelf = shelfOfIssue(issue);
  return {
    id: issue.id,
    dealDate,
    wmsWarehouse: { id: shelf?.rootParent ?? '' },
    outstockType,
    carLicenseNo,
    carFollowBy: { ...carFollowBy, name: '' },
    driverBy: { ...driverBy, name: '' },
    way: '1',
    codeWithScanDate: timesOf(issue.lines),
    remarks,
    wmsOutstockRealDetailList: lineRecords(issue.lines, shelf, ''),
  };
}
