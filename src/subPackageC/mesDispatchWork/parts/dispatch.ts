/** What the form holds of a dispatch order, and the record that is saved. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import { fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { Partly } from '@/records/fields';
import type { DispatchOrder, Technology } from '@/records/production';
import { linked } from '@/utils/records';
import { lineRecord, storedLine, type FormLine } from './dispatchLines';
import { technology, worker, workshop } from '../lookups';

type HeadField = recordField<DispatchOrder>;

/**
 * The state of the form. The fields are in two lists because `head` is saved whole and `more` only
 * in part. The order of `lines` matters, as each is saved with its position as `sort`.
 */
export interface Dispatch {
  id: string;
  head: HeadField[];
  more: HeadField[];
  /** The chosen one with its price; `{}` while there is none. */
  technology: Partly<Technology>;
  lines: FormLine[];
}

const day = { tag: 'datetime', type: 2 } as const;

/**
 * An empty `stored` opens a new order: its id is '', it has no lines, and the number stays hidden
 * because there is none yet.
 */
export function openDispatch(stored: Partly<DispatchOrder>): Dispatch {
  const head: HeadField[] = [
    { name: 'no', label: '派工单号', tag: 'text', isHidden: !stored.id },
    { ...day, name: 'date', label: '派工日期', required: true },
    { ...technology, name: 'pdmTechnology.name' },
    { ...workshop('车间'), name: 'pdmWorkCenter.name' },
    { ...worker, name: 'hrEmployee.name' },
    { ...day, name: 'planDateStart', label: '预计开工日期', required: true },
    { ...day, name: 'planDateEnd', label: '预计完工日期', required: true, notBefore: 'planDateStart' },
  ];
  const more: HeadField[] = [
    { name: 'source', label: '来源', tag: 'picker', dict: 'dispatchWork_source', disabled: true },
    { ...day, name: 'realDateStart', label: '实际开工日期', disabled: true },
    { ...day, name: 'realDateEnd', label: '实际完工日期', disabled: true },
    { ...day, name: 'deliverDate', label: '预交付时间' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  return {
    id: stored.id ?? '',
    head: fillFields(head, stored),
    more: fillFields(more, stored),
    technology: linked(stored.pdmTechnology),
    lines: (stored.mesWorkDetailList ?? []).map(storedLine),
  };
}

/**
 * Returns the first problem only, or undefined when the order can be saved. An order without lines
 * is reported before any quantity is looked at.
 */
export function dispatchProblem({ lines }: Dispatch): Problem | undefined {
  if (!lines.length) return { text: '必须添加明细' };
  // Written as "not above zero" rather than "at most zero", because '-' becomes NaN, for which
  // every comparison is false; `<= 0` would let it through.
  const at = lines.findIndex(({ num }) => !(Number(num) > 0));
  if (at >= 0) return { text: `工单工序序号为${at + 1}的 派工数量 必须大于零！`, at: lines[at] };
}

/**
 * Reads the fields as they stand and checks nothing, so `dispatchProblem` has to be asked before.
 */
export function dispatchRecord({ id, head, more, lines }: Dispatch) {
  // The server alone knows the source and the real dates.
  const { deliverDate, remarks } = recordOf(more);
  // A new order goes out with the id ''. `satisfies` checks the keys against the order's type
  // without widening the result.
  return {
    id,
    ...recordOf(head),
    deliverDate,
    remarks,
    mesWorkDetailList: lines.map(lineRecord),
  } satisfies Partly<DispatchOrder>;
}
