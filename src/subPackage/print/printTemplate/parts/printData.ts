/** What a print page is asked to print. */
import { printPreview } from '@/api/sys';
import type { One } from '@/api/endpoint';
import type { PageQuery } from '@/platform/pageTable';
import type { PrintPreview } from '@/records/printing';
import { parsePrintDataRecords, type PrintStruct } from '@/utils/bluePrintUtils/template';
import type { Reply } from '@/utils/calls';

interface PrintRequest {
  /** "document": one record, as a page; "barCode": several, as labels. */
  printType: string;
  printUrl: string;
  ids: string[];
}

/**
 * One value or a list, always as texts: `5` gives ['5'] and `["a","b"]` gives ['a', 'b']. Text
 * that is no JSON gives an empty list.
 */
function readList(json: string): string[] {
  try {
    return [JSON.parse(json)].flat().map(String);
  } catch {
    return [];
  }
}

/**
 * Only labels bring their ids as JSON. For other print types the id is taken as it is, so a
 * missing one becomes [''], while labels then have an empty list.
 */
export const printRequest = ({ printType = '', printUrl = '' }: PageQuery, id = ''): PrintRequest => ({
  printType,
  printUrl,
  ids: printType === 'barCode' ? readList(id) : [id],
});

/** Gives the records filled into their template. */
export function loadPrintStruct(
  { printUrl, ids }: PrintRequest,
  templateId: string,
  ok: (struct: PrintStruct) => void,
  fail: Reply,
) {
  const read = ({ data }: One<Partial<PrintPreview>>) => {
    // Only the parsing is inside the `try`: an error that `ok` throws must not be reported as a
    // faulty template.
    let struct: PrintStruct;
    try {
      struct = parsePrintDataRecords(data.dataMapList, data.detailDataMapList, data.sysPrintSetting);
    } catch {
      return fail({ msg: '打印模板有误，无法预览' });
    }
    ok(struct);
  };
  printPreview(printUrl, { templateId, ids: ids.join(',') }, read, fail);
}
