/** Dispatch orders: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/platform/pageTable';
import { isEnded } from '@/records/codes';
import type { DispatchOrder } from '@/records/production';
import type { PrintParams } from '@/utils/printing';

const folder = '/subPackageC/mesDispatchWork';
export const formPage: PageAddress = `${folder}/mesDispatchWorkForm`;
export const viewPage: PageAddress = `${folder}/mesDispatchWorkView`;
/** Offers process lines of work orders: of one technology with `pdmTechnologyId`, without those in `excludeIds`. */
export const stepPicker: PageAddress = `${folder}/mesWorkSelectDetail/mesWorkSelectDetailList`;

/** What an order is for, by its `source`: steps of work orders, or goods of its own. */
export const [FOR_STEPS, FOR_GOODS] = ['0', '1'];

export const state = auditTag<DispatchOrder>('status', ({ endStatus }) => isEnded(endStatus));

export const print: PrintParams = {
  printUrl: '/mes/mesWork/printPreview',
  printType: 'document',
  billType: 'mesWork',
};
