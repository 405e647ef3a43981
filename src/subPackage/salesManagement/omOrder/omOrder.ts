/** Deliveries: what their list, form and view share. */
import { auditTag } from '@/components/TalmUI/list/tl_dataTable/card';
import type { PageAddress } from '@/pages';
import { goodsKinds } from '@/records/codes';
import type { SalesDelivery } from '@/records/deliveries';
import { bill } from '@/utils/bill';
import type { PrintParams } from '@/utils/printing';

/**
 * The page addresses below are built on this, so formPage comes to
 * '/subPackage/salesManagement/omOrder/omOrderForm'. They are typed as PageAddress, and a page
 * that this type doesn't know fails to compile.
 */
const folder = '/subPackage/salesManagement/omOrder';
export const formPage: PageAddress = `${folder}/omOrderForm`;
export const viewPage: PageAddress = `${folder}/omOrderList/omOrderView`;
export const listPage: PageAddress = `${folder}/omOrderList/omOrderList`;
export const orderPicker: PageAddress = `${folder}/reportContract/reportContractList`;

/** "成品销货单", by the kind of goods. */
export const nameOf = (type: string) => goodsKinds[Number(type || NaN)] && `${goodsKinds[Number(type)]}销货单`;

/**
 * Built on the delivery's status field, whose name is checked against SalesDelivery.
 */
export const state = auditTag<SalesDelivery>('status');

export const print: PrintParams = {
  printUrl: '/om/omOrder/printPreview',
  printType: 'document',
  billType: bill.OM_ORDER,
};
