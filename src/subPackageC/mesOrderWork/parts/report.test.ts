/*
 * Drives a work report as its form does. `openReport` starts one, `takeInto` brings in picked
 * lines, `sumUp` brings the sums up to date, and `reportProblem` and `reportRecord` tell what is
 * wrong and what is saved. The report is changed in place, so the steps within a test build on
 * each other and their order matters.
 */
import { expect, test } from 'vitest';
import { ownContent } from '@/components/TalmUI/form/pageFormFooter/useFormRecord';
import { itemsKey } from './batches';
import { reportedBatches } from './details';
import { openReport, reportProblem, reportRecord, reportVersion, sumUp, takeInto, type Report } from './report';

/**
 * `order` becomes the code of the work order, by which steps are batched; `more` comes last and
 * overrides the defaults.
 */
const step = (id: string, order: string, more = {}) => ({
  id,
  arrangeNum: 10,
  price: 0.335,
  defectiveNum: '',
  pdmWork: { id: `w${order}`, code: order },
  pdmTechnology: { id: 't1', no: 'GX01', name: '装配' },
  ...more,
});
/**
 * The work order is GD1 for all of these, so only the id of the dispatch order can tell their
 * batches apart.
 */
const dispatched = (id: string, order: string) => ({
  ...step(id, 'GD1'),
  mesWork: { id: order, no: `PG-${order}`, date: '2027-01-01' },
});
const people = { pdmWorkCenter: { id: 'c' }, hrEmployee: { id: 'h' }, wmsEquipment: { id: 'e' } };
/** What is saved of a form whose sums are in step. */
function saved(report: Report) {
  sumUp(report);
  return reportRecord(report);
}
const idsIn = (batches: any[]) => batches.map(batch => batch[itemsKey].map(({ id }: any) => id));

// Step 3 has another technology than step 1 but joins it, since only the work order's code counts.
test('lines stand in one batch for each earlier document, also when they are saved and loaded again', () => {
  const report = openReport({ billDate: '2027-01-02' });
  takeInto(report, 2, [step('1', 'GD1'), step('2', 'GD2'), step('3', 'GD1', { pdmTechnology: { id: 't2' } })]);
  takeInto(report, 2, [step('4', 'GD2')]);
  expect(idsIn(report.batches)).toEqual([
    ['1', '3'],
    ['2', '4'],
  ]);
  const record = saved(report);
  // `billNo` is the number of the first batch, though the lines come from GD1 and GD2.
  expect(record).toMatchObject({ billType: '2', billTypeShow: '工单', billNo: 'GD1', mesWorkInBatchList: [] });
  expect(idsIn(openReport({ ...record, id: '9' }).batches)).toEqual(idsIn(report.batches));

  // Lines from another kind of document push out the batches of the former kind: a report has one
  // kind of source at a time.
  takeInto(report, 1, [dispatched('5', 'a'), dispatched('6', 'b'), dispatched('7', 'a')]);
  expect(idsIn(report.batches)).toEqual([['5', '7'], ['6']]);
  const { mesWorkInBatchList, ...rest } = saved(report);
  expect(rest).toMatchObject({ billType: '1', billNo: 'PG-a', mesWorkInProcessBatchList: [] });
  expect(mesWorkInBatchList).toMatchObject([{ workId: 'a', id: 'a', no: 'PG-a' }, { workId: 'b' }]);
  // Lines are saved in a list of their own, not inside their batch.
  expect(mesWorkInBatchList[0]).not.toHaveProperty(itemsKey);

  // Without its first batch the report goes by the next one, PG-b; without any batch, kind and
  // number are both blank.
  report.batches.shift();
  expect(saved(report)).toMatchObject({ billTypeShow: '派工单', billNo: 'PG-b' });
  report.batches.pop();
  expect(saved(report)).toMatchObject({ billTypeShow: '', billNo: '' });
});

// An emptied batch stays until lines are taken. Those of the same order find it with its workers
// still filled in, while those of other orders replace it.
test('an order whose lines were all deleted makes way for another one, and keeps its workers for its own lines', () => {
  const report = openReport({});
  takeInto(report, 1, [dispatched('1', 'a')]);
  Object.assign(report.batches[0]!, people);
  report.batches[0]![itemsKey].pop();
  takeInto(report, 1, [dispatched('1', 'a')]);
  expect(report.batches).toMatchObject([people]);
  report.batches[0]![itemsKey].pop();
  takeInto(report, 1, [dispatched('2', 'b'), dispatched('3', 'c')]);
  expect(idsIn(report.batches)).toEqual([['2'], ['3']]);
  expect(saved(report).billNo).toBe('PG-b');
});

test('a dispatched line that was partly reported is taken with what is open, a step as it is offered', () => {
  const report = openReport({});
  // Of 10.5 pieces 4.2 are already fetched, which leaves 6.3.
  const more = { arrangeNum: '10.5', fetchedNum: 4.2 };
  takeInto(report, 1, [{ ...dispatched('1', 'a'), ...more }, dispatched('2', 'a')]);
  expect(report.batches[0]![itemsKey]).toMatchObject([{ arrangeNum: 6.3 }, { arrangeNum: 10 }]);
  // A new batch copies its figures from the line that brought it, not from the sum of its lines:
  // 6.3 and 6.3 × 0.335 = 2.1105.
  expect(report.batches[0]).toMatchObject({ arrangeNum: 6.3, amount: 2.1105 });
  takeInto(report, 2, [step('3', 'GD1', more)]);
  expect(report.batches[0]![itemsKey]).toMatchObject([{ arrangeNum: '10.5' }]);
});

// The line of 'gone' matches no stored batch. The form makes one for it, while the view leaves the
// line out.
test('a stored line without a batch gets one in the form, where the next save would drop it', () => {
  const stored = {
    mesWorkInBatchList: [{ id: 'a', mesWork: { id: 'a', no: 'PG-a' }, mesWorkInBatch: { workId: 'a' } }],
    mesWorkInDetailList: [dispatched('1', 'a'), dispatched('2', 'gone')],
  };
  expect(idsIn(openReport(stored).batches)).toEqual([['1'], ['2']]);
  expect(idsIn(reportedBatches(stored).batches)).toEqual([['1']]);
});

test('good pieces are those that were made less the bad ones', () => {
  const report = openReport({});
  takeInto(report, 1, [dispatched('1', 'a'), dispatched('2', 'a')]);
  const [line, other] = report.batches[0]![itemsKey];
  Object.assign(line!, { arrangeNum: '10.3', defectiveNum: '1' });
  Object.assign(other!, { arrangeNum: '5', defectiveNum: 0.1 });
  const record = saved(report);
  // Good are 10.3 − 1 = 9.3 and 5 − 0.1 = 4.9, together 14.2; bad are 1 + 0.1 = 1.1.
  expect(record).toMatchObject({ qualifiedNum: 14.2, defectiveNum: 1.1 });
  // Bad pieces are not taken off the amount: 5 × 0.335 = 1.675.
  expect(record.mesWorkInDetailList[1]!.amount).toBe(1.675);
});

// Figures that move when others report on the same work must not count as a change of this report;
// quantities, bad pieces and workers must.
test.each([
  ['reports on the same work', true, { finishNum: 20, qualifiedReportedNum: 19 }, { realDateEnd: '2027-01-02' }],
  ['changes how much was made', false, { arrangeNum: 9 }, {}],
  ['finds bad pieces', false, { defectiveNum: 2 }, {}],
  ['names another worker', false, {}, { hrEmployee: { id: 'other' } }],
])('who %s leaves a report as it was: %s', (_, isSame, line, batch) => {
  const order = { workId: 'a', id: 'a', ...people, realDateEnd: '' };
  const version = (line: object, batch: object) =>
    ownContent(
      reportVersion({
        mesWorkInBatchList: [{ ...order, ...batch }],
        mesWorkInDetailList: [{ ...dispatched('1', 'a'), finishNum: 10, ...line }],
      }),
    );
  expect(version(line, batch) === version({}, {})).toBe(isSame);
});

test('a report needs lines, who made them in each batch, and a quantity in each line', () => {
  const report = openReport({});
  expect(reportProblem(report)!.text).toBe('派工明细不能为空');
  // Taking no lines still sets the kind, which the next message shows.
  takeInto(report, 2, []);
  expect(reportProblem(report)!.text).toBe('工序明细不能为空');
  expect(reportProblem(openReport({}, report.type))!.text).toBe('工序明细不能为空');
  takeInto(report, 2, [step('1', 'GD1'), step('2', 'GD2'), step('3', 'GD2', { arrangeNum: '' })]);
  Object.assign(report.batches[0]!, people);
  // The first batch has its workers, so the message names the second. Workers are asked for before
  // the blank quantity of step 3 is reported.
  expect(reportProblem(report)!.text).toBe('工单单号GD2下工单明细序号为2的车间、工人或机器有缺失，请检查！');
  Object.assign(report.batches[1]!, people);
  expect(reportProblem(report)).toEqual({
    text: '工序单号GD2下工单明细序号为2的商品序号为2的报工数量必须大于零，请检查！',
    at: report.batches[1]![itemsKey][1],
  });
  // The quantity is now above zero, so the next rule is reached: 1 bad piece out of 0.5 made is
  // too many. A blank count of bad pieces is accepted.
  Object.assign(report.batches[1]![itemsKey][1]!, { arrangeNum: '0.5', defectiveNum: '1' });
  expect(reportProblem(report)!.text).toContain('不合格数量不能大于报工数量');
  report.batches[1]![itemsKey][1]!.defectiveNum = '';
  expect(reportProblem(report)).toBeUndefined();
});
