/** What orders, receipts and returns have in common. */
import { supplierSearch } from '@/components/TalmUI/form/documentForm/partners';
import { marked } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardText } from '@/components/TalmUI/list/tl_dataTable/declaration';
import type { SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { goodsKinds } from '@/records/codes';
import type { Money, Named, Quantity } from '@/records/common';
import type { ByName, PickedName } from '@/records/fields';
import type { PurchaseOrderLine, ReceiptLine, ReturnLine } from '@/records/purchasing';
import { amountOf, quantityText } from '@/utils/goods';
import { numMul, numSub } from '@/utils/numbers';

/** A map: an address may name anything. */
const kinds = new Map([...goodsKinds.map((kind, code) => [String(code), kind] as const), ['6', '生产设备']]);

/** "原材料采购单详情" as the title of a view; documents of no known kind keep the page's own. */
export const detailsTitle = (type: string, billName: string) =>
  kinds.has(type) ? `${kinds.get(type)}${billName}详情` : undefined;

/** The supplier whose documents a list shows, by his name and, under `idName`, his id. */
export const soughtSupplier = <Id extends string>(idName: Id, required = false): SearchField<'supplier.name' | Id> => ({
  name: 'supplier.name',
  label: '供应商',
  tag: 'searchAndSelect',
  required,
  ...supplierSearch,
  picked: { 'supplier.name': 'name', [idName]: 'id' } as ByName<'supplier.name' | Id, PickedName>,
});

/** What a stored line tells beside its amount. */
export const figures: CardText<PurchaseOrderLine | ReceiptLine | ReturnLine>[] = [
  marked('￥', 'price'),
  marked('折扣', 'discountRate', '%'),
  line => `x${quantityText([line])}`,
];

/** A unit, or its name: documents that are being written hold either. */
export type Unit = Named | string;
export const unitName = (unit?: Partial<Named> | string): string => (typeof unit === 'object' ? unit.name : unit) ?? '';

interface Priced {
  num?: Quantity;
  price?: Money;
  discountRate?: Quantity;
}

/** What a line costs, what it would cost without its discount, and what that takes off. */
export const amount = (line: Priced) => amountOf(line, line.discountRate);
export const total = ({ num, price }: Priced) => numMul(num || 0, price || 0);
export const rebate = (line: Priced) => numSub(total(line), amount(line));
