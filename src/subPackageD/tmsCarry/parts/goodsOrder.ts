/** Pick-ups and containers: a head of their own above goods that they share. */
import { fillFields, formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import type { Line, LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfValue } from '@/components/TalmUI/picker/shelfField';
import { getDays } from '@/utils/dates';
import { amountOf, packingText, quantityText, unitOf } from '@/utils/goods';
import { numMul, toFixed } from '@/utils/numbers';
import { addGoods, lineRecord, storedLine } from './goodsLines';

type Row = Record<string, any>;

/**
 * Opened by openOrder, edited in place and read by orderRecord. orderLines adds goods to this same
 * `lines` array, so it must be changed in place and not replaced.
 */
export interface GoodsOrder {
  id: string;
  head: fieldObj[];
  more: fieldObj[];
  lines: Line[];
}

/** `own` are the fields of this kind of order, below its number and its day. */
export function openOrder(stored: Row, dayLabel: string, own: fieldObj[]): GoodsOrder {
  // The number is shown only for a stored order. The own fields are copied because the caller may
  // use one list for several forms, and values filled in must not end up in it.
  const head: fieldObj[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: dayLabel, tag: 'datetime', type: 2, required: true },
    ...own.map(field => ({ ...field })),
  ];
  // Keeps the day of "2027-01-04 08:00:00"; a missing or empty date becomes today.
  const dealDate = stored.dealDate?.split(' ')[0] || getDays(0).endTime;
  // Loading that costs nothing was entered, too.
  const containerCostAmt = String(stored.containerCostAmt ?? '');
  // The prepared date and cost follow the spread so that they win over the stored ones. A cost of
  // 0 arrives as the text "0", while a missing one stays blank.
  return {
    id: stored.id ?? '',
    head: fillFields(head, { ...stored, dealDate, containerCostAmt }),
    more: fillFields(formFields([{ name: 'remarks', label: '备注', tag: 'textarea' }]), stored),
    lines: (stored.tmsCarryDetailList ?? []).map(storedLine),
  };
}

/** Boxes are priced by the piece. */
function amount(line: Line) {
  // Two boxes with a packingCount of 12 are priced as 24 pieces. A missing or zero count is taken
  // as 1, so the amount does not drop to nothing; units other than 箱 are not multiplied.
  const pieces = unitOf(line) === '箱' ? Number(line.product.packingCount) || 1 : 1;
  return toFixed(amountOf({ num: numMul(line.num || 0, pieces), price: line.price }, line.discount), 4) || '';
}

export const orderLines = ({ lines }: GoodsOrder): LineSection => ({
  title: '主商品信息',
  totalsTitle: '主商品合计信息',
  // Pushes the chosen goods into the order's own lines, so they are there when the order is saved.
  add: () => addGoods('产品列表', lines),
  values: {
    omContractNo: '订单号',
    omContractBatchNo: '订单批次号',
    ...shelfValue('wmsWarehouse', '仓库', { popupLabel: '仓位', batchLabel: '仓位', required: true }),
    price: { tag: 'number', label: '单价', unit: '元', only: 'popup' },
    fetchedNum: { label: '剩余可退数量', visible: ({ fetchedNum }) => fetchedNum },
    num: {
      tag: 'numberBox',
      label: '数量',
      popupLabel: '销退数量',
      batchLabel: '退货数量',
      unit: packingText,
      required: true,
    },
    discount: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100, only: 'popup' },
    amount: { label: '金额(元)', text: amount, only: 'popup' },
    remarks: { tag: 'textarea', label: '备注', isLongText: true },
  },
  totals: { 总数量: quantityText },
});

/**
 * The number is only shown, so it is taken out before saving. The remaining fields are spread
 * after id and despatchType, so an own field must not bear either name, or it would replace that
 * value.
 */
export const orderRecord = ({ id, head, more, lines }: GoodsOrder, despatchType: number) => {
  const told = recordOf([...head, ...more].filter(({ name }) => name !== 'no'));
  // map passes the index as second argument, which lineRecord takes as `sort`, so the saved order
  // follows the order on the screen.
  return { id, despatchType, ...told, tmsCarryDetailList: lines.map(lineRecord) };
};
