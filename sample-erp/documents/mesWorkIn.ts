/** Work reports (报工单) say what was made of dispatch orders, or of steps of work orders, good and bad. */
import type { ReportLine, WorkReport } from '../../src/records/production';
import type { Partly } from '../../src/records/fields';
import type { Calls, Context } from '../calls';
import type { Entity } from '../entity';
import { since, tab, texts, until } from '../filters';
import { list } from '../lists';
import type { Posting } from '../ledger';
import { recordCalls, view } from '../records';
import { taken } from '../takings';
import { day, exact, sum } from '../values';
import type { StoredDispatchLine } from './mesWork';
import { openSteps, type StoredStep } from './pdmWork';

const DISPATCH = 'mesWorkDetail';
const STEP = 'pdmWorkTechnologyDetail';

/** A line as it is stored: `num` was made, of a dispatched line or of a step. */
interface StoredReportLine extends ReportLine {
  num: number;
  [DISPATCH]?: StoredDispatchLine;
  [STEP]?: StoredStep;
}

export interface StoredReport extends WorkReport {
  mesWorkInDetailList: StoredReportLine[];
}

const madeIn = (lines: StoredReportLine[]) => ({
  totalNum: sum(lines, ({ num }) => num),
  amount: sum(lines, ({ amount }) => amount),
});

export const workReport: Entity<StoredReport> = {
  name: '报工单',
  table: 'mesWorkIn',
  json: 'jsonStr',
  prefix: 'BG',
  status: 'status',
  required: { billDate: '报工日期', mesWorkInDetailList: '派工明细' },
  lines: { mesWorkInDetailList: {} },
  sources: { mesWorkInDetailList: [DISPATCH, STEP] },
  filters: {
    'page.pageStatus': tab('status', { open: '2', ended: '3' }),
    searchBeginDate: since('billDate'),
    searchEndDate: until('billDate'),
    ...texts('auditBy.name'),
  },
  row: ({ mesWorkInBatchList: _orders, mesWorkInProcessBatchList: _steps, ...head }) => head,
  complete: saved => {
    const lines = saved.mesWorkInDetailList;
    for (const line of lines) {
      line.num = Number(line.arrangeNum);
      line.defectiveNum = Number(line.defectiveNum) || 0;
      line.amount = exact(line.num * Number(line.price));
      // Lines travel with the counters of the one that they are for, whichever kind it is.
      if (saved.billType === '2') delete line[DISPATCH];
      if (!line[DISPATCH]) continue;
      line.mesWorkInBatch = { workId: line.mesWork!.id };
      // The step behind a dispatched line was taken by the dispatch order.
      delete line[STEP];
    }
    saved.mesWorkInBatchList = (saved.mesWorkInBatchList ?? []).map(batch => ({
      ...batch,
      id: batch.workId,
      mesWorkInBatch: { workId: batch.workId },
      ...madeIn(lines.filter(({ mesWork }) => mesWork?.id === batch.workId)),
    }));
    saved.mesWorkInProcessBatchList = (saved.mesWorkInProcessBatchList ?? []).map(batch => ({
      ...batch,
      // Views read the step here, forms in the batch itself.
      pdmTechnology: { id: batch.id, no: batch.no, name: batch.name },
      ...madeIn(lines.filter(({ pdmWork }) => pdmWork?.code === batch.pdmWork.code)),
    }));
    // The head tells who did the first batch.
    const [first] = [...saved.mesWorkInBatchList, ...saved.mesWorkInProcessBatchList];
    const { pdmWorkCenter, hrEmployee, wmsEquipment } = first ?? {};
    Object.assign(saved, { pdmWorkCenter, hrEmployee, wmsEquipment } satisfies Partly<StoredReport>);
    saved.defectiveNum = sum(lines, line => line.defectiveNum);
    saved.qualifiedNum = exact(sum(lines, line => line.num) - Number(saved.defectiveNum));
  },
  // Pages know a line by the one that it was taken from.
  view: saved => ({
    ...saved,
    mesWorkInDetailList: saved.mesWorkInDetailList.map(line => {
      const from = line[DISPATCH] ?? line[STEP] ?? line;
      const { id, planNum, arrangeNum = planNum, fetchedNum, finishNum } = from;
      const { qualifiedReportedNum = 0, defectiveReportedNum = 0 } = from;
      return {
        ...line,
        id,
        qualifiedReportedNum,
        defectiveReportedNum,
        qualifiedNum: exact(line.num - Number(line.defectiveNum)),
        mesWorkDetail: { id, arrangeNum, fetchedNum, finishNum },
      };
    }),
  }),
  takes: ({ mesWorkInDetailList: lines }) => [
    ...taken(lines, line => line[DISPATCH]),
    ...taken(lines, line => line[STEP]),
  ],
  posts: ({ mesWorkInDetailList }) =>
    mesWorkInDetailList.flatMap(line => {
      const step = line[STEP] ?? line[DISPATCH]?.[STEP];
      return [line[DISPATCH], step].flatMap(to => (to ? made(to, line) : []));
    }),
};

/** What a report adds to the counters of the line that it was made for. */
function made(to: object, { num, defectiveNum }: StoredReportLine): Posting[] {
  const counts = {
    finishNum: num,
    qualifiedReportedNum: exact(num - Number(defectiveNum)),
    defectiveReportedNum: Number(defectiveNum),
  } satisfies Partly<StoredStep>;
  return Object.entries(counts).map(([field, count]) => ({ to, field, num: count, refuse: () => false }));
}

const nobody = { id: '', name: '' };

/** A new report on chosen steps, all that is open of each, with a batch for each work order. */
function newReport(includeIds: string, context: Context): Partly<WorkReport> {
  const works = openSteps(includeIds, context);
  const lines = works.flat();
  return {
    no: '',
    status: '0',
    endStatus: '0',
    remarks: '',
    billDate: day(),
    billType: '2',
    billTypeShow: '工单',
    billNo: lines[0]!.pdmWork!.code,
    qualifiedNum: sum(lines, line => line.arrangeNum),
    defectiveNum: 0,
    mesWorkInBatchList: [],
    mesWorkInProcessBatchList: works.map(([first]) => ({
      ...first!.pdmTechnology,
      pdmWork: first!.pdmWork,
      pdmWorkCenter: first!.pdmTechnology!.workCenter,
      hrEmployee: nobody,
      wmsEquipment: nobody,
    })),
    mesWorkInDetailList: lines.map(line => ({ ...line, billingMethod: '0', defectiveNum: 0, remarks: '' })),
  };
}

export const workReportCalls: Calls = {
  ...recordCalls('/app/mes/mesWorkIn', workReport, { list: 'getData' }),
  '/app/mes/mesWorkIn/form': (fields, context) =>
    fields.includeIds ? { data: newReport(fields.includeIds, context) } : view(workReport)(fields, context),
  '/app/mes/mesWorkIn/view': (fields, context) => ({
    mesWorkIn: (view(workReport)(fields, context) as { data: WorkReport }).data,
  }),
  '/app/mes/mesWorkIn/getListForWmsEquipmentTable': list({ name: '设备', table: 'wmsEquipment' }),
};
