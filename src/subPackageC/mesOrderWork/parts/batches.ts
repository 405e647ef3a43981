/** The lines of a work report stand in one batch for each dispatch order, or work order, that they come from. */
import type { Group, Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { getFieldValue } from '@/utils/records';

export const itemsKey = 'mesOrderWorkDetailList';

interface Source {
  name: string;
  title: string;
  /** The list of its batches in the record. */
  field: 'mesWorkInBatchList' | 'mesWorkInProcessBatchList';
  /** Where batches and lines carry the number of the earlier document. */
  number: 'mesWork.no' | 'pdmWork.code';
  batchOf: (line: Line) => Group;
}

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

export const numberOf = (row: Line, type: BillType): string => getFieldValue(row, sources[type].number);

/** What tells the batches apart. Forms and views name the dispatch order in different places. */
const keyOf = (row: Line, type: BillType) =>
  type === 2 ? row.pdmWork?.code : (row.mesWorkInBatch?.workId ?? row.mesWork?.id ?? row.id);

export const batchFor = (line: Line, batches: Group[], type: BillType) =>
  batches.find(batch => keyOf(batch, type) === keyOf(line, type));

/** The kind of a stored report, and its batches without their lines; nothing in a blank one. */
export function storedBatches(report: Line): { type?: BillType; batches: Group[] } {
  const type = ([2, 1] as const).find(each => report[sources[each].field]?.length);
  const batches: Group[] = type ? report[sources[type].field] : [];
  return { type, batches: batches.map(batch => ({ ...batch, [itemsKey]: [] })) };
}

const nobody = () => ({ id: '', name: '' });

/** Puts lines into their batches. A line that has none yet brings one. */
export function putLines(lines: Line[], batches: Group[], type: BillType) {
  for (const line of lines) {
    const people = { pdmWorkCenter: nobody(), hrEmployee: nobody(), wmsEquipment: nobody() };
    const own = batchFor(line, batches, type);
    if (own) own[itemsKey].push(line);
    else batches.push({ ...people, ...sources[type].batchOf(line), [itemsKey]: [line] });
  }
}
