/** Pick-ups and containers: a head of their own above goods that they share. */
import { fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfValue } from '@/components/TalmUI/picker/shelfField';
import type { Named } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { CarryOrder, LoadedContainer, PickUp } from '@/records/logistics';
import { dateOnly, today } from '@/utils/dates';
import { amountOf, packingText, quantityText } from '@/utils/goods';
import { addGoods, customerOf, lineRecord, storedLine, type LoadedLine } from './carriedLines';

/**
 * Has the fields of both kinds, so that one form and one set of functions can serve either.
 */
export type CargoOrder = PickUp & LoadedContainer;
export type CargoField = recordField<CargoOrder>;

/**
 * The kind of order is not held here: `cargoRecord` is told it when saving. `customer` is kept
 * only to go back with the save.
 */
export interface Cargo {
  id: string;
  customer?: Partly<Named>;
  head: CargoField[];
  more: CargoField[];
  lines: LoadedLine[];
}

/** `own` are the fields of this kind of order, below its number and its day. */
export function openCargo(stored: Partly<CargoOrder>, dayLabel: string, own: CargoField[]): Cargo {
  // The caller's fields are copied, so the form does not hold the very objects that were passed
  // in.
  const head: CargoField[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: dayLabel, tag: 'datetime', type: 2, required: true },
    ...own.map(field => ({ ...field })),
  ];
  const dealDate = dateOnly(stored.dealDate) || today();
  // Loading that costs nothing was entered, too.
  const containerCostAmt = String(stored.containerCostAmt ?? '');
  // `dealDate` and `containerCostAmt` follow the spread to replace the stored values. A stored
  // cost of 0 has become '0' by then, while a missing one is blank.
  return {
    id: stored.id ?? '',
    customer: stored.customer,
    head: fillFields(head, { ...stored, dealDate, containerCostAmt }),
    more: fillFields([{ name: 'remarks', label: '备注', tag: 'textarea' }], stored),
    lines: (stored.tmsCarryDetailList ?? []).map(storedLine),
  };
}

/**
 * The amount is worked out for display from the line and its discount; `lineRecord` does not save
 * it.
 */
export const cargoLines = ({ lines }: Cargo): LineSection<LoadedLine> => ({
  title: '主商品信息',
  totalsTitle: '主商品合计信息',
  // Chosen goods are pushed into the very array that was passed in. If `lines` were replaced by
  // another array, this declaration would go on filling the old one until it is built again.
  add: () => addGoods('产品列表', lines),
  values: {
    omOrderNo: { label: '销货单号', visible: ({ omOrderNo }) => omOrderNo },
    'customer.name': { label: '客户', visible: ({ customer }) => customer?.id, isLongText: true },
    omContractNo: '订单号',
    omContractBatchNo: '订单批次号',
    ...shelfValue('wmsWarehouse', '仓位', { required: true, only: 'popup' }),
    // It can be sent without one.
    shelf: { label: '仓库', text: 'wmsWarehouse.wholeName', isLongText: true, only: 'card' },
    price: { tag: 'number', label: '单价', unit: '元', only: 'popup' },
    num: { tag: 'numberBox', label: '数量', unit: packingText, required: true },
    discount: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100, only: 'popup' },
    amount: { label: '金额(元)', text: line => amountOf(line, line.discount), isAmount: true, only: 'popup' },
    remarks: { tag: 'textarea', label: '备注', isLongText: true },
  },
  totals: { 总数量: quantityText },
});

/**
 * The number is filtered out, so it is not sent back. Fields are spread after `id` and
 * `despatchType`, so one with either name would override it. `order` still holds the customer,
 * which is added only if it has an id. `map` hands `lineRecord` the index as `sort`, so the lines
 * are numbered from 0 in the order shown.
 */
export const cargoRecord = ({ id, head, more, lines, ...order }: Cargo, despatchType: number) =>
  ({
    id,
    despatchType,
    ...recordOf([...head, ...more].filter(({ name }) => name !== 'no')),
    ...customerOf(order),
    tmsCarryDetailList: lines.map(lineRecord),
  }) satisfies Partly<CarryOrder>;
