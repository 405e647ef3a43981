/** What somebody who reads a record sees of its document, to tell whether others have changed that meanwhile. */
import { getImgArrByImgsString } from '@/utils/files';
import { contentOf, ownValue } from '@/utils/records';

/** What moves in a record when it is printed, or when others write documents of their own: nobody has changed this one. */
const moving = new Set([
  ...['printCount', 'print_count', 'print', 'updateBy', 'updateDate'],
  ...['fetchedNum', 'assistNum', 'wmsPurchaseNum', 'retreatCount', 'rebateFetchAmt'],
  ...['finishNum', 'qualifiedReportedNum', 'defectiveReportedNum', 'realDateStart', 'realDateEnd'],
  ...['approvalStatus', 'approvalAmount', 'fiWriteoffDetailList', 'amountUsed'],
  ...['totalStockNum', 'totalStockNumShow', 'pricePurchaseRecently'],
]);

/** Records inside another that are entered with it, as those of a customer: all that they hold is seen. */
const entered = new Set(['crmContacter', 'crmConsignee', 'crmCustomerCredit']);

function seen(name: string, value: any) {
  if (moving.has(name)) return undefined;
  // Who has added a file knows it by another name than the server.
  if (name === 'files')
    return getImgArrByImgsString(value)
      .map(({ url }) => url)
      .sort();
  return entered.has(name) ? value : ownValue(name, value);
}

type Tree = { [name: string]: Tree } | string | boolean | null | undefined;
const treeOf = (record: object): Tree => JSON.parse(contentOf(record, seen));

/** What differs from one reading to the next moves by itself, such as a count of readings. */
function differs(before: Tree, now: Tree, next: Tree): boolean {
  const parts = [before, now, next].map(tree => (typeof tree === 'object' ? tree : undefined));
  if (!parts.some(Boolean)) return before !== now && now === next;
  const names = new Set(parts.flatMap(part => Object.keys(part ?? {})));
  return [...names].some(name => differs(parts[0]?.[name], parts[1]?.[name], parts[2]?.[name]));
}

/** Whether the document is another one than its user has seen, in a reading and in the `next` one, if there is one yet. */
export const isChanged = (before: object, now: object, next = now) =>
  differs(treeOf(before), treeOf(now), treeOf(next));
