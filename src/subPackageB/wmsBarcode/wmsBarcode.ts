/** Codes of goods: what their list, form and view share. */
import type { StatusTag } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { Barcode } from '@/records/barcodes';
import { isEnded } from '@/records/codes';
import type { PrintParams } from '@/utils/printing';

/** The server tells the state as a text. */
export const [OPEN, ENDED] = ['未结束', '正常结束'];
export const state: StatusTag<Barcode> = ({ endStatus }) =>
  isEnded(endStatus) ? { text: '已结束', step: 1 } : { text: endStatus ?? '', step: 0 };

export const print: PrintParams = { printUrl: '/wms/wmsBarcode/printBarcode', printType: 'barCode', billType: '89' };
