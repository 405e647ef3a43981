/** Dispatch orders: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import { isEnded } from '@/records/codes';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/mesDispatchWork';
export const formPage = `${folder}/mesDispatchWorkForm`;
export const viewPage = `${folder}/mesDispatchWorkView`;
/** Offers process lines of work orders: of one technology with `pdmTechnologyId`, without those in `excludeIds`. */
export const stepPicker = `${folder}/mesWorkSelectDetail/mesWorkSelectDetailList`;

export const state = auditTag('status', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/mes/mesWork/printPreview',
  printType: 'document',
  billType: 'mesWork',
};
