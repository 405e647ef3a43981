/** The lines of a dispatch order: steps of work orders, or goods to work on. */
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import type { Money, Quantity } from '@/records/common';
import type { Partly, Told } from '@/records/fields';
import type { DispatchLine, WorkStep } from '@/records/production';
import { goodsIn, quantityText, sumOf, unitOf } from '@/utils/goods';
import { numMul, toFixed } from '@/utils/numbers';

type Stored = Partly<DispatchLine>;
type Kept = 'id' | 'product' | 'material' | 'pdmWork' | 'pdmTechnology' | 'workType' | 'unitType' | 'planNum';

/** A line as the form holds it. */
export interface FormLine extends Pick<Stored, Kept | 'price' | 'deliverDate'>, Told<'amount'> {
  /** What is dispatched; the record calls it `arrangeNum`. */
  num?: Quantity;
  unit: string;
  /** Goods that were picked: they make way for steps. */
  isGoods?: boolean;
}

const lineOf = (row: Stored, price?: Money): FormLine => ({
  ...row,
  price,
  num: row.arrangeNum ?? '',
  unit: goodsIn(row).unitType?.name ?? '',
});

export const storedLine = (line: Stored) => lineOf(line, line.price);
export const stepLine = (step: Partly<WorkStep>) => lineOf(step, step.processingCost);
/** Picked goods cost what the order's technology costs. */
export const goodsLine = ({ id, product, unitType }: Stored, processingPrice: Money = ''): FormLine => ({
  ...lineOf({ id, product, unitType }, processingPrice),
  isGoods: true,
});

export const amount = ({ num, price }: FormLine) => numMul(num || 0, price || 0);

export const lineRecord = (line: FormLine, i: number) =>
  ({
    id: line.id ?? '',
    delFlag: 0,
    product: { id: line.product?.id ?? '' },
    // Stored orders may be for materials, too.
    ...(line.material?.id && { material: { id: line.material.id } }),
    pdmTechnology: { id: line.pdmTechnology?.id ?? '' },
    pdmWork: { id: line.pdmWork?.id ?? '' },
    price: line.price || 0,
    workType: line.workType ?? '',
    unitType: line.unitType ?? '',
    amount: amount(line),
    sort: i + 1,
    arrangeNum: line.num || 0,
    deliverDate: line.deliverDate ?? '',
  }) satisfies Stored & { delFlag: 0 };

export const dispatchLines = (add: () => void): LineSection<FormLine> => ({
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
