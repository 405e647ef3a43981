/** Dispatch orders (派工单) give steps of work orders, or goods of their own, to a worker. */
import { AUDITED } from '../../src/records/codes';
import type { DispatchLine, DispatchOrder, OpenDispatchLine, WorkReport } from '../../src/records/production';
import type { Partly } from '../../src/records/fields';
import type { Calls, Context } from '../calls';
import type { Entity } from '../entity';
import { has, ignored, not, among, since, tab, texts, until } from '../filters';
import { list, listRows } from '../lists';
import { recordCalls, view } from '../records';
import { isOpen, offeredLines, taken } from '../takings';
import { day, exact } from '../values';
import { openSteps, type StoredStep } from './pdmWork';

/** A line as it is stored: `num` was dispatched, of the step that it is for, if it is for one. */
export interface StoredDispatchLine extends DispatchLine {
  num: number;
  pdmWorkTechnologyDetail?: StoredStep;
}

export interface StoredDispatch extends DispatchOrder {
  mesWorkDetailList: StoredDispatchLine[];
}

/** Goods that were picked by hand are for the step that the whole order names. */
export const stepOf = ({ pdmTechnology, mesWork }: StoredDispatchLine) =>
  pdmTechnology?.id ? pdmTechnology : mesWork.pdmTechnology;

/**
 * Stored dispatch orders are completed from their lines and take from the steps behind them. In
 * turn they offer their own lines, which work reports draw on. How far the work has come is not
 * kept in the head but worked out in the view.
 */
export const dispatch: Entity<StoredDispatch> = {
  name: '派工单',
  table: 'mesWork',
  json: 'mesWork',
  prefix: 'PG',
  status: 'status',
  required: {
    date: '派工日期',
    'pdmTechnology.id': '工艺',
    'pdmWorkCenter.id': '车间',
    'hrEmployee.id': '报工工人',
    planDateStart: '预计开工日期',
    planDateEnd: '预计完工日期',
    mesWorkDetailList: '派工明细',
  },
  links: { pdmTechnology: 'pdmTechnology', pdmWorkCenter: 'crmConsignee', hrEmployee: 'hrEmployee' },
  lines: { mesWorkDetailList: { pdmTechnology: 'pdmTechnology' } },
  sources: { mesWorkDetailList: ['pdmWorkTechnologyDetail'] },
  offers: 'mesWorkDetailList',
  filters: {
    'page.pageStatus': tab('status', { open: '2', ended: '3' }),
    searchBeginDate: since('date'),
    searchEndDate: until('date'),
    ...texts('pdmTechnology.name', 'auditBy.name'),
  },
  // Fills in what follows from the fields that were sent. The quantity comes from arrangeNum, so
  // that has to be read before the amount: 10 pieces at 2.5 give 25.
  complete: saved => {
    const { id, no, date, planDateStart, planDateEnd, mesWorkDetailList: lines } = saved;
    const { pdmTechnology, pdmWorkCenter, hrEmployee } = saved;
    // One line with a step behind it is enough to make the source '0'; it is '1' only if no line
    // has one.
    saved.source = lines.some(line => line.pdmWorkTechnologyDetail) ? '0' : '1';
    for (const line of lines) {
      const step = line.pdmWorkTechnologyDetail;
      line.num = Number(line.arrangeNum);
      line.amount = exact(line.num * Number(line.price));
      // Counting starts at zero here; work reports add to this field through their postings.
      line.finishNum = 0;
      // Each line carries a copy of the head, because lines are also offered on their own. There
      // the search by order number, the planned dates and the step of goods picked by hand are
      // read from this copy.
      line.mesWork = {
        id,
        no,
        date,
        planDateStart,
        planDateEnd,
        pdmTechnology,
        pdmWorkCenter,
        hrEmployee,
      } as DispatchOrder;
      line.pdmWork = step?.pdmWork;
      // Goods without a step have no plan of their own, so the dispatched quantity stands in for
      // it.
      line.planNum = step?.planNum ?? line.num;
    }
  },
  // Work begins with the first audited report, and is done when everything is reported.
  view: (saved, { company }) => {
    const reports = company.table('mesWorkIn').rows;
    // A report counts once it is audited and one of its batches names this order; drafts leave the
    // dates empty.
    const isOn = ({ status, mesWorkInBatchList }: WorkReport) =>
      status === AUDITED && mesWorkInBatchList.some(({ workId }) => workId === saved.id);
    const days = reports.filter(isOn).map(({ billDate }) => billDate);
    // The finished count includes defective pieces, so an order for 10 is done with 9 good and 1
    // bad.
    const isDone = saved.mesWorkDetailList.every(({ num, finishNum }) => Number(finishNum) >= num);
    // Sorting puts the earliest report first, whatever order they were saved in. Reports of the
    // 3rd, 1st and 2nd give the 1st as start and, once all is done, the 3rd as end. A single
    // report gives both dates, and without any both stay empty.
    const [realDateStart = '', ...later] = days.toSorted();
    return { ...saved, realDateStart, realDateEnd: isDone ? (later.at(-1) ?? realDateStart) : '' };
  },
  // Only lines with a step take from a work order; goods picked by hand use up nothing there.
  takes: ({ mesWorkDetailList }) => taken(mesWorkDetailList, line => line.pdmWorkTechnologyDetail),
};

/** A new order for chosen steps, all that is open of each. */
function newDispatch(includeIds: string, context: Context): Partly<StoredDispatch> {
  // Steps with nothing left are dropped, and if none remains openSteps refuses, so the first line
  // exists below. That line sets the process and the work center of the whole order, even if
  // others were chosen with it.
  const lines = openSteps(includeIds, context).flat();
  const { pdmTechnology } = lines[0]!;
  return {
    no: '',
    date: day(),
    source: '0',
    status: '0',
    endStatus: '0',
    remarks: '',
    planDateStart: day(),
    planDateEnd: day(3),
    deliverDate: '',
    pdmTechnology,
    pdmWorkCenter: pdmTechnology!.workCenter,
    hrEmployee: { id: '', name: '' },
    mesWorkDetailList: lines,
  };
}

/**
 * The entries for form and view come after the general ones, so they win where paths are the same.
 * A form with includeIds is a draft made from steps and is not saved; without them it shows a
 * stored order.
 */
export const dispatchCalls: Calls = {
  ...recordCalls('/app/mes/mesWork', dispatch),
  '/app/mes/mesWork/form': (fields, context) =>
    fields.includeIds ? { data: newDispatch(fields.includeIds, context) } : view(dispatch)(fields, context),
  '/app/mes/mesWork/view': (fields, context) => ({
    mesWork: (view(dispatch)(fields, context) as { data: DispatchOrder }).data,
  }),

  '/app/mes/mesWork/getListForHrEmployeeTable': list({ name: '工人', table: 'hrEmployee' }),
  '/app/mes/mesWork/getListForPdmWorkCenterTable': listRows((_fields, { company }) =>
    company.table('crmConsignee').rows.filter(({ moduleType }) => moduleType === '6'),
  ),
  '/app/mes/mesWork/getListForPdmTechnologyTable': list({ name: '工艺', table: 'pdmTechnology' }),

  '/app/mes/mesWorkIn/selectMesWorkData': listRows(
    (fields, context) => offeredLines<StoredDispatchLine>(dispatch)(fields, context).filter(line => isOpen(line)),
    {
      // The stored line is spread first, so that the fields after it replace its own. The process
      // in particular must come from stepOf, as a line of picked goods may lack one.
      row: (line): OpenDispatchLine => ({
        ...line,
        pdmTechnology: stepOf(line),
        planDateStart: line.mesWork.planDateStart,
        planDateEnd: line.mesWork.planDateEnd,
        endStatus: '0',
      }),
      filters: {
        excIds: not(among('id')),
        keywords: has('mesWork.no', 'product.no', 'product.name'),
        ...ignored('searchName'),
      },
    },
  ),
};
