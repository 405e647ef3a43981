/** What a print page is asked to print. */
import { printPreview } from '@/api/sys';
import type { Query } from '@/platform/address';
import { parsePrintDataRecords, type PrintStruct } from '@/utils/bluePrintUtils/template';
import { talme } from '@/utils/talme';

export interface PrintRequest {
  /** "document": one record, as a page; "barCode": several, as labels. */
  printType: string;
  printUrl: string;
  ids: string[];
}

function readList(json: string): string[] {
  try {
    return [JSON.parse(json)].flat().map(String);
  } catch {
    return [];
  }
}

export const printRequest = ({ printType = '', printUrl = '' }: Query, id = ''): PrintRequest => ({
  printType,
  printUrl,
  ids: printType === 'barCode' ? readList(id) : [id],
});

/** Gives the records filled into their template; nothing after a failure, of which the user is told here. */
export function loadPrintStruct({ printUrl, ids }: PrintRequest, templateId: string, done: (s?: PrintStruct) => void) {
  printPreview(
    printUrl,
    { templateId, ids: ids.join(',') },
    ({ data }) => {
      try {
        done(parsePrintDataRecords(data.dataMapList, data.detailDataMapList, data.sysPrintSetting));
      } catch {
        talme.showTips('打印模板有误，无法预览');
        done();
      }
    },
    reply => {
      if (reply?.msg) talme.showTips(reply.msg);
      done();
    },
  );
}
