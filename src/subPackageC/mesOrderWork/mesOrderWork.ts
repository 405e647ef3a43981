/** Work reports: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/mesOrderWork';
export const formPage = `${folder}/mesOrderWorkForm`;
export const viewPage = `${folder}/mesOrderWorkView`;
/** Offers lines of dispatch orders, without those in `excludeIds`. */
export const dispatchPicker = `${folder}/mesOrderWorkSelectDetail/mesOrderWorkSelectDetailList`;

export const print: PrintParams = {
  printUrl: '/mes/mesWorkIn/printPreview',
  printType: 'document',
  billType: 'mesWorkIn',
};

export const state = auditTag('status');
