/** System settings: print templates. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { get, post } from './endpoint';

/** The print templates of a bill type. */
export const sysPrintSetting = get('/app/sys/getPrintTemplateList');

/** Makes a template the default of its bill type. */
export const configDefaultPrint = get('/app/sys/configDefaultPrint');

/** The records to print and their template; each document kind has a path of its own. */
export const printPreview = (printUrl: string, fields: Fields, ok: Reply, fail?: Reply) =>
  post(`/app${printUrl}`)(fields, ok, fail);
