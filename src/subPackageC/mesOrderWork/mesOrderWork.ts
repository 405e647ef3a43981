/** Work reports: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import { isEnded } from '@/records/codes';
import type { WorkReport } from '@/records/production';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/mesOrderWork';
export const formPage: PageAddress = `${folder}/mesOrderWorkForm`;
export const viewPage: PageAddress = `${folder}/mesOrderWorkView`;
/** Offers lines of dispatch orders, without those in `excludeIds`. */
export const dispatchPicker: PageAddress = `${folder}/mesOrderWorkSelectDetail/mesOrderWorkSelectDetailList`;

/** By `endStatus`. */
export const endTexts = ['未结束', '已结束', '异常结束'];
export const state = auditTag<WorkReport>('status', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/mes/mesWorkIn/printPreview',
  printType: 'document',
  billType: 'mesWorkIn',
};
