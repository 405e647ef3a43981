/** The lines of a work report stand in one batch for each dispatch order, or work order, that they come from. */
import type { Named } from '@/records/common';
import type { FieldName, Partly } from '@/records/fields';
import type { DispatchBatch, ReportLine, StepBatch, WorkReport } from '@/records/production';
import { getFieldValue } from '@/utils/records';

export const itemsKey = 'mesOrderWorkDetailList';

type Line = Partly<ReportLine>;
/** What it holds beside its lines depends on what it is for. */
export interface Batch extends Partly<DispatchBatch>, Partly<Pick<StepBatch, 'name' | 'pdmWork'>> {
  [itemsKey]: Line[];
}

interface Source {
  name: string;
  title: string;
  /** The list of its batches in the record. */
  field: 'mesWorkInBatchList' | 'mesWorkInProcessBatchList';
  /** Where batches and lines carry the number of the earlier document. */
  number: FieldName<ReportLine> & FieldName<Batch>;
  batchOf: (line: Line) => Omit<Batch, typeof itemsKey>;
}

/** What lines can come from, by the `billType` of their report. */
export const sources = {
  1: {
    name: '派工单',
    title: '派工明细',
    field: 'mesWorkInBatchList',
    number: 'mesWork.no',
    batchOf: ({ arrangeNum, amount, pdmTechnology, price, mesWork }) => ({
      arrangeNum,
      amount,
      pdmTechnology,
      price,
      ...mesWork,
      mesWork,
    }),
  },
  2: {
    name: '工单',
    title: '工单明细',
    field: 'mesWorkInProcessBatchList',
    number: 'pdmWork.code',
    batchOf: ({ pdmTechnology, pdmWork }) => ({ ...pdmTechnology, pdmWork }),
  },
} satisfies Record<string, Source>;

export type BillType = keyof typeof sources;

export const numberOf = (row: Line | Batch, type: BillType): string => getFieldValue(row, sources[type].number);

/** What tells the batches apart. Forms and views name the dispatch order in different places. */
const keyOf = (row: Line | Batch, type: BillType) =>
  type === 2 ? row.pdmWork?.code : (row.mesWorkInBatch?.workId ?? row.mesWork?.id ?? row.id);

export const batchFor = (line: Line, batches: Batch[], type: BillType) =>
  batches.find(batch => keyOf(batch, type) === keyOf(line, type));

/** The kind of a stored report, and its batches without their lines; nothing in a blank one. */
export function storedBatches(report: Partly<WorkReport>): { type?: BillType; batches: Batch[] } {
  const type = ([2, 1] as const).find(each => report[sources[each].field]?.length);
  const batches = (type && report[sources[type].field]) ?? [];
  return { type, batches: batches.map(batch => ({ ...batch, [itemsKey]: [] })) };
}

export const nobody = (): Named => ({ id: '', name: '' });

/** Puts lines into their batches. A line that has none yet brings one. */
export function putLines(lines: Line[], batches: Batch[], type: BillType) {
  for (const line of lines) {
    const workers: Partly<Batch> = { pdmWorkCenter: nobody(), hrEmployee: nobody(), wmsEquipment: nobody() };
    const own = batchFor(line, batches, type);
    if (own) own[itemsKey].push(line);
    else batches.push({ ...workers, ...sources[type].batchOf(line), [itemsKey]: [line] });
  }
}
