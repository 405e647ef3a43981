/** What the form holds of a work report, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Partly } from '@/records/fields';
import type { OpenDispatchLine, WorkReport, WorkStep } from '@/records/production';
import { numSub } from '@/utils/numbers';
import { membersOf } from '@/utils/records';
import { itemsKey, nobody, numberOf, putLines, sources, storedBatches, type Batch, type BillType } from './batches';
import { amount, defective, made, type FormLine } from './reportLines';

type HeadField = recordField<WorkReport>;

export interface Report {
  id: string;
  head: HeadField[];
  more: HeadField[];
  /** What its lines come from; a blank report can have lines of either kind. */
  type?: BillType;
  batches: Batch[];
}

/** Each line is paid by the piece unless it says otherwise. */
const lineOf = (row: FormLine): FormLine => ({ ...row, billingMethod: row.billingMethod || '0' });

/** A report without lines is of the given kind, if any. */
export function openReport(stored: Partly<WorkReport>, kind?: BillType): Report {
  const head: HeadField[] = [
    { name: 'no', label: '报工单号', tag: 'text', isHidden: !stored.id },
    { name: 'billDate', label: '报工日期', tag: 'datetime', type: 2, required: true },
  ];
  const more: HeadField[] = [
    { name: 'billTypeShow', label: '前置单据类型', tag: 'input', disabled: true },
    { name: 'billNo', label: '前置单据', tag: 'input', disabled: true },
    { name: 'qualifiedNum', label: '合格数量', tag: 'input', disabled: true },
    { name: 'defectiveNum', label: '不合格数量', tag: 'input', disabled: true },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  const { type = kind, batches } = storedBatches(stored);
  if (type) putLines((stored.mesWorkInDetailList ?? []).map(lineOf), batches, type);
  return { id: stored.id ?? '', head: fillFields(head, stored), more: fillFields(more, stored), type, batches };
}

export const linesOf = ({ batches }: Report) => batches.flatMap(batch => batch[itemsKey]);

/** A dispatched line with what nobody has reported yet. Steps are offered so. */
function openLine(line: Partly<OpenDispatchLine>) {
  const arrangeNum = Math.max(0, numSub(line.arrangeNum || 0, line.fetchedNum || 0));
  return { ...line, arrangeNum, amount: amount({ ...line, arrangeNum }) };
}

/** Adds lines of earlier documents. Those of the other kind make way. */
export function takeInto(report: Report, type: BillType, rows: Partly<OpenDispatchLine | WorkStep>[]) {
  if (report.type !== type) report.batches = [];
  report.type = type;
  const [first] = report.batches;
  putLines(
    rows.map(row => lineOf(type === 1 ? openLine(row) : row)),
    report.batches,
    type,
  );
  // The first batch can't be deleted itself: once its lines are gone, it makes way for another.
  if (report.batches.length > 1 && first?.[itemsKey].length === 0) report.batches.shift();
}

/** Tells what the report is on, by its first batch, and what was made, good and bad. */
export function sumUp(report: Report) {
  const { more, type, batches } = report;
  const { billTypeShow, billNo, qualifiedNum, defectiveNum } = fieldsByName(more);
  const [first] = batches;
  billTypeShow.value = first && type ? sources[type].name : '';
  billNo.value = first && type ? numberOf(first, type) : '';
  const lines = linesOf(report);
  defectiveNum.value = defective(lines);
  qualifiedNum.value = numSub(made(lines), defectiveNum.value);
}

const words = {
  1: { batch: '派工单号', line: '派工单号', place: '下派工明细序号为', none: '派工明细不能为空' },
  2: { batch: '工单单号', line: '工序单号', place: '下工单明细序号为', none: '工序明细不能为空' },
};

export function reportProblem(report: Report): Problem | undefined {
  const { type = 1, batches } = report;
  const word = words[type];
  if (!linesOf(report).length) return { text: word.none };
  for (const [i, batch] of batches.entries()) {
    const place = `${numberOf(batch, type)}${word.place}${i + 1}`;
    if (![batch.pdmWorkCenter, batch.hrEmployee, batch.wmsEquipment].every(chosen => chosen?.id))
      return { text: `${word.batch}${place}的车间、工人或机器有缺失，请检查！`, at: batch };
    const lines = batch[itemsKey];
    const flawed = (text: string, isWrong: (line: FormLine) => boolean) => {
      const at = lines.findIndex(isWrong);
      return at >= 0 && { text: `${word.line}${place}的商品序号为${at + 1}的${text}，请检查！`, at: lines[at] };
    };
    const problem =
      flawed('报工数量必须大于零', ({ arrangeNum }) => !(Number(arrangeNum) > 0)) ||
      flawed('不合格数量不能大于报工数量', ({ arrangeNum, defectiveNum }) => Number(defectiveNum) > Number(arrangeNum));
    if (problem) return problem;
  }
}

export function reportRecord(report: Report) {
  const { id, head, more, type, batches } = report;
  const bare = batches.map(({ [itemsKey]: _lines, ...batch }) => batch);
  return {
    id,
    ...recordOf(head),
    ...recordOf(more),
    billType: String(type),
    pdmWorkCenter: nobody(),
    hrEmployee: nobody(),
    wmsEquipment: nobody(),
    printCount: '',
    mesWorkInProcessBatchList: type === 2 ? bare : [],
    mesWorkInBatchList: type === 1 ? bare.map(batch => ({ workId: batch.id, ...batch })) : [],
    mesWorkInDetailList: linesOf(report).map(line => ({ ...line, amount: amount(line) })),
  } satisfies Partly<WorkReport>;
}

/** What others can change of a report. How far its orders and steps have come moves with each report on them. */
export function reportVersion(stored: Partly<WorkReport>) {
  const { head, more, batches } = openReport(stored);
  return {
    ...recordOf(head),
    remarks: recordOf(more).remarks,
    batches: batches.map(batch => ({
      ...membersOf(batch, 'pdmWorkCenter', 'hrEmployee', 'wmsEquipment'),
      lines: batch[itemsKey].map(line =>
        membersOf(line, 'id', 'billingMethod', 'price', 'arrangeNum', 'defectiveNum', 'remarks'),
      ),
    })),
  };
}
