/** The lines of a dispatch order: process steps of work orders, or goods to work on. */
import type { Line, LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { quantityText, sumOf, unitOf } from '@/utils/goods';
import { numMul, toFixed } from '@/utils/numbers';
import { linked } from '@/utils/records';

const lineOf = (row: Line, price: unknown): Line => ({
  ...row,
  price,
  num: row.arrangeNum ?? '',
  unit: linked(row.product).unitType?.name ?? '',
});

export const storedLine = (line: Line) => lineOf(line, line.price);
/** A step that was picked on the page of process lines. */
export const stepLine = (step: Line) => lineOf(step, step.processingCost);
/** Picked goods cost what the order's technology costs. They make way for steps. */
export const goodsLine = (goods: Line, processingPrice: unknown) => ({
  ...lineOf({ ...goods, arrangeNum: '' }, processingPrice ?? ''),
  isAddDetail: true,
});

export const amount = ({ num, price }: Line) => numMul(num || 0, price || 0);

export const lineRecord = (line: Line, i: number) => ({
  id: line.id ?? '',
  delFlag: line.delFlag || 0,
  product: { id: line.product?.id ?? '' },
  pdmTechnology: { id: line.pdmTechnology?.id ?? '' },
  pdmWork: { id: line.pdmWork?.id ?? '' },
  price: line.price || 0,
  workType: line.workType ?? '',
  unitType: line.unitType ?? '',
  amount: amount(line),
  sort: i + 1,
  arrangeNum: line.num || 0,
  deliverDate: line.deliverDate ?? '',
});

export const dispatchLines = (add: () => void): LineSection => ({
  title: '工单工序',
  values: {
    'pdmWork.code': '工单单号',
    'product.no': { label: '主件品号', only: 'popup' },
    'product.name': { label: '主件品名', only: 'popup' },
    unit: { label: '单位', only: 'popup' },
    'pdmTechnology.no': '工序号',
    'pdmTechnology.name': '工序名称',
    amount: { label: '总金额', text: amount, isAmount: true },
    planNum: '计划数量',
    price: { tag: 'number', label: '加工单价', unit: '元', disabled: true },
    num: { tag: 'number', label: '派工数量', unit: unitOf },
    deliverDate: { tag: 'datetime', label: '预交付日期', type: 2, isBatch: true },
  },
  totals: { 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
  add,
});
