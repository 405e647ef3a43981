/** How the form shows the lines of a work report and their batches. */
import type { FieldValue, LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { optionsOf } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import type { ByName, FieldName, Partly, Told } from '@/records/fields';
import type { ReportLine, Workers } from '@/records/production';
import { sumOf } from '@/utils/goods';
import { numMul, toFixed } from '@/utils/numbers';
import { machine, worker, workshop } from '../../mesDispatchWork/lookups';
import { itemsKey, sources, type Batch, type BillType } from './batches';

/** A line as the form holds it. */
export type FormLine = Partly<ReportLine> & Told<'billing' | 'defects'>;

/**
 * A blank quantity or price counts as 0. The quantity includes defective pieces, so 60 made with 5
 * of them bad at 0.5 still come to 30. The card, the totals and the saved record share this sum.
 */
export const amount = ({ arrangeNum, price }: FormLine) => numMul(arrangeNum || 0, price || 0);
/**
 * Good and bad pieces together; sumUp takes the defective ones off to get the qualified number.
 */
export const made = (lines: FormLine[]) => sumOf(lines, ({ arrangeNum }) => arrangeNum);
export const defective = (lines: FormLine[]) => sumOf(lines, ({ defectiveNum }) => defectiveNum);
/**
 * Adds up the lines first and formats only the finished sum, so line amounts are not cut one by
 * one.
 */
const money = (lines: FormLine[]) => toFixed(sumOf(lines, amount));

/**
 * One pick fills both the name and the id of that member of the batch. The id matters most:
 * reportProblem turns down a batch in which one of the three lacks it.
 */
const chosen = (name: keyof Workers, field: Omit<FieldValue, 'picked'>) =>
  ({ ...field, picked: { [`${name}.name`]: 'name', [`${name}.id`]: 'id' } }) as FieldValue<Batch>;

/** Who did the work, and on which machine. */
const workers: LineValues<Batch> = {
  'pdmWorkCenter.name': chosen('pdmWorkCenter', workshop('报工车间')),
  'hrEmployee.name': chosen('hrEmployee', worker),
  'wmsEquipment.name': chosen('wmsEquipment', machine),
};

const inPopup = (captions: ByName<FieldName<Batch>, string>): LineValues<Batch> =>
  Object.fromEntries(Object.entries(captions).map(([name, label]) => [name, { label, only: 'popup' }]));

/**
 * A dispatch order brings its own quantity and amount, shown as stored. A work step has neither
 * for this report, so both are worked out from the batch's lines and follow what is typed there.
 */
const batchValues: Record<BillType, LineValues<Batch>> = {
  1: {
    ...inPopup({ no: '派工单号', 'pdmTechnology.name': '工艺名称' }),
    ...workers,
    ...inPopup({
      price: '加工单价',
      arrangeNum: '数量',
      amount: '总金额',
      date: '日期',
      planDateStart: '预计开工日期',
      planDateEnd: '预计完工日期',
      realDateStart: '实际开工日期',
      realDateEnd: '实际完工日期',
      deliverDate: '预交付时间',
    }),
  },
  2: {
    ...inPopup({ 'pdmWork.code': '工单单号', 'pdmWork.date': '日期', no: '工序号', name: '工序名称' }),
    ...workers,
    ...inPopup({ 'pdmWork.productionNum': '生产数量', 'pdmWork.producedNum': '已生产数量' }),
    totalNum: { label: '总报工数', text: batch => made(batch[itemsKey] ?? []), only: 'popup' },
    amount: { label: '总金额', text: batch => money(batch[itemsKey] ?? []), only: 'popup' },
  },
};

/**
 * The position is the stored code: '0' is piecework, '1' is timework. Reordering them would
 * relabel saved lines.
 */
const methods = ['计件', '计时'];

/** A line that was just taken is the one that counts; later it carries that one along. */
const counter = (name: 'fetchedNum' | 'finishNum') => (line: FormLine) => (line.mesWorkDetail ?? line)[name];

const taken: LineValues<FormLine> = {
  fetchedNum: { label: '已取单量', text: counter('fetchedNum'), only: 'card' },
};
const reported: LineValues<FormLine> = {
  qualifiedReportedNum: { label: '已报合格数量', only: 'card' },
  defectiveReportedNum: { label: '已报不合格数量', only: 'card' },
};

/**
 * Billing method and defects each appear under two names, because one key can hold just one entry:
 * a plain text for the card and an input for the popup. For dispatch lines the spreads of `false`
 * add nothing.
 */
export const reportLines = (type: BillType): LineSection<FormLine, Batch> => ({
  title: sources[type].title,
  groups: { itemsKey, title: '报工批次', about: sources[type].number, values: batchValues[type] },
  values: {
    'pdmWork.code': '工单单号',
    'pdmTechnology.name': '工序名称',
    billing: { label: '计价方式', text: ({ billingMethod }) => methods[billingMethod === '1' ? 1 : 0], only: 'card' },
    billingMethod: { tag: 'picker', label: '计价方式', array: optionsOf(methods), only: 'popup', isBatch: true },
    price: { tag: 'number', label: '加工单价', unit: '元', disabled: true },
    arrangeNum: { tag: 'number', label: '报工量' },
    amount: { label: '总金额', text: amount, isAmount: true },
    planNum: '计划量',
    ...(type === 2 && taken),
    finishNum: { label: '已报单量', popupLabel: '已报工量', text: counter('finishNum') },
    ...(type === 2 && reported),
    defects: { label: '不合格数量', text: 'defectiveNum', only: 'card' },
    defectiveNum: { tag: 'number', label: '不合格数量', only: 'popup' },
    remarks: { tag: 'textarea', label: '备注', isLongText: true, isBatch: true },
  },
  totals: { 总金额: money, 总数量: made },
});
