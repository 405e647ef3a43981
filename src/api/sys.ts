/** System settings: print templates. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

/** The print templates of a bill type. */
export const sysPrintSetting = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxGet('/app/sys/getPrintTemplateList', fields, ok, fail);

/** Makes a template the default of its bill type. */
export const configDefaultPrint = (fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxGet('/app/sys/configDefaultPrint', fields, ok, fail);

/** The records to print and their template; each document kind has a path of its own. */
export const printPreview = (printUrl: string, fields: Fields, ok: Reply, fail?: Reply) =>
  talme.ajaxPost(`/app${printUrl}`, fields, ok, fail);
