/** System settings: print templates. */
import type { Fields } from '@/platform/http';
import type { PrintPreview, PrintTemplate } from '@/records/printing';
import type { Reply, Said } from '@/utils/calls';
import { get, written, type One } from './endpoint';

/** The print templates of a bill type. */
export const sysPrintSetting = get<Partial<One<PrintTemplate[]>>, 'billType'>('/app/sys/getPrintTemplateList');

/** Makes a template the default of its bill type. */
export const configDefaultPrint = get<Said, 'printId'>('/app/sys/configDefaultPrint');

/** A link may name any path: only those that print are called. */
const printPath = /^(\/\w+)+\/print\w*$/;

/** The records to print and their template; each document kind has a path of its own. */
export function printPreview(printUrl: string, fields: Fields, ok: Reply<One<Partial<PrintPreview>>>, fail?: Reply) {
  if (printPath.test(printUrl)) written('post')<One<Partial<PrintPreview>>>(`/app${printUrl}`)(fields, ok, fail);
  else fail?.({ msg: '打印地址有误' });
}
