/** Codes of goods: what their list, form and view share. */
import { stepTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PrintParams } from '@/utils/printing';

/** The server tells the state as a text. */
export const [OPEN, ENDED] = ['未结束', '正常结束'];
export const state = stepTag('endStatus', [OPEN!, '已结束']);

export const print: PrintParams = { printUrl: '/wms/wmsBarcode/printBarcode', printType: 'barCode', billType: '89' };
