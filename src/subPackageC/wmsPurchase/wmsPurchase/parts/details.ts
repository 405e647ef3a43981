/** What the view and the track page tell of the head of a purchase order. */
import { auditedBy, dictText, madeBy, stepText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { PurchaseOrder } from '@/records/purchasing';
import { linked } from '@/utils/records';

/**
 * Both lists below use this one reader, so an order's source code gets the same words on either
 * page.
 */
const source = dictText<PurchaseOrder>('purchase_source', 'source');

export const details: CardLines<PurchaseOrder>[] = [
  {
    // linked stands between the record and its field because an order may lack a supplier;
    // openOrder reads through it in the same way.
    供应商: ({ wmsSupplier }) => linked(wmsSupplier).name,
    采购员: ({ dealBy }) => linked(dealBy).name,
    结款方式: 'settlementModeShow',
    来源: source,
    mrp编码: ({ mesMrp }) => linked(mesMrp).code,
    交货日期: 'deliverDate',
  },
  { 收货地址: { text: 'deliverAddr', isLongText: true }, 备注: { text: 'remarks', isLongText: true } },
  { ...madeBy('日期'), ...auditedBy('日期') },
];

/**
 * A single group here, while details splits its labels into three; the long remarks close it.
 */
export const tracked: CardLines<PurchaseOrder>[] = [
  {
    单号: 'no',
    业务日期: 'dealDate',
    mrp编码: ({ mesMrp }) => linked(mesMrp).code,
    来源: source,
    供应商: ({ wmsSupplier }) => linked(wmsSupplier).name,
    采购员: ({ dealBy }) => linked(dealBy).name,
    // The two words belong to auditStatus; history.ts words the field state with the shared
    // auditStates instead.
    审核状态: ({ auditStatus }) => stepText(['未审核', '已审核'], auditStatus),
    备注: { text: 'remarks', isLongText: true },
  },
];
