// @vitest-environment node
import { beforeAll, expect, test } from 'vitest';
import type { Row } from '../calls';
import { caller, signIn } from '../client';
import { createServer } from '../server';
import { day } from '../values';

const server = createServer({ isStrict: true });
let call: ReturnType<typeof caller>;
beforeAll(async () => {
  call = caller(server, (await signIn(server)).token);
});

/**
 * Reads a step back from the list of flow cards. Mind the names there: arrangeNum is what has been
 * taken of the step, and num is what has been finished.
 */
const step = async (id: string): Promise<Row> => {
  const { data } = await call('/app/mes/mesWorkIn/pdmWorkFlowCardRawList');
  return data.flatMap((card: Row) => card.pdmWorkTechnologyDetailList).find((each: Row) => each.id === id);
};

test('a step is dispatched, reported in parts and given back; a reported dispatch order stays audited', async () => {
  const { data: open } = await call('/app/mes/mesWork/selectTechnologyDetailListData', { pageSize: '50' });
  // The step must be untouched, or the draft would offer less than the whole plan and the
  // comparison below would fail.
  const taken = open.find((line: Row) => !line.fetchedNum);
  const { data: draft } = await call('/app/mes/mesWork/form', { includeIds: taken.id, type: '1' });
  const [line] = draft.mesWorkDetailList;
  expect(line).toMatchObject({ id: taken.id, arrangeNum: taken.planNum });

  const { data: workers } = await call('/app/mes/mesWork/getListForHrEmployeeTable');
  // Without an id this makes a new order. Only the quantity differs from the draft, so a refusal
  // can come from nothing else.
  const save = (arrangeNum: number, id = '') => {
    const mesWork = { ...draft, id, hrEmployee: workers[0], mesWorkDetailList: [{ ...line, arrangeNum }] };
    return call('/app/mes/mesWork/save', { mesWork: JSON.stringify(mesWork) });
  };
  // One piece more than planned is refused, and the message tells how much can still be taken.
  expect((await save(taken.planNum + 1)).msg).toMatch(RegExp(`超出可取数量，还可取 ${taken.planNum}$`));
  const { id: order } = await save(10);
  // Saving alone already takes the 10 from the step, before any audit. Nothing has been made yet.
  expect(await step(taken.id)).toMatchObject({ arrangeNum: 10, num: 0 });
  await call('/app/mes/mesWork/ajaxAudit', { ids: order });

  const { mesWork } = await call('/app/mes/mesWork/view', { id: order });
  const [dispatched] = mesWork.mesWorkDetailList;
  // With an id the report replaces the one saved before. One piece is defective in each, however
  // many are reported.
  const report = (arrangeNum: number, id = '') =>
    call('/app/mes/mesWorkIn/save', {
      jsonStr: JSON.stringify({
        id,
        billDate: day(),
        billType: '1',
        billTypeShow: '派工单',
        mesWorkInBatchList: [{ workId: order, id: order, mesWork: dispatched.mesWork }],
        mesWorkInProcessBatchList: [],
        mesWorkInDetailList: [{ ...dispatched, arrangeNum, defectiveNum: 1 }],
      }),
    });
  // This takes 6 of the 10 dispatched, so 4 are left and the 5 of the next report are too many.
  const { id: reported } = await report(6);
  expect((await report(5)).msg).toMatch(/超出可取数量，还可取 4$/);
  const { data: loaded } = await call('/app/mes/mesWorkIn/form', { id: reported });
  // Of 6 pieces 1 is bad, which leaves 5 good. The line goes by the id of the dispatched line that
  // it was taken from.
  expect(loaded).toMatchObject({ qualifiedNum: 5, defectiveNum: 1, mesWorkInDetailList: [{ id: dispatched.id }] });
  expect(loaded.mesWorkInBatchList[0]).toMatchObject({ id: order, mesWorkInBatch: { workId: order } });
  // Raising the same report from 6 to 10 works because its own 6 are not held against it;
  // otherwise only 4 would be open.
  expect(await report(10, reported)).toMatchObject({ code: 1 });

  await call('/app/mes/mesWorkIn/ajaxAudit', { ids: reported });
  // The audit passes the count through the dispatched line on to the step behind it.
  expect(await step(taken.id)).toMatchObject({ arrangeNum: 10, num: 10 });
  const { mesWork: done } = await call('/app/mes/mesWork/view', { id: order });
  // The only report covers everything, so work begins and ends on its day.
  expect(done).toMatchObject({ realDateStart: day(), realDateEnd: day() });
  expect((await call('/app/mes/mesWork/ajaxRevoke', { ids: order })).msg).toMatch(/已有后续单据，不能反审$/);

  // Revoking takes back what was made, while the 10 stay taken, since the dispatch order still
  // holds them.
  await call('/app/mes/mesWorkIn/ajaxRevoke', { ids: reported });
  expect(await step(taken.id)).toMatchObject({ arrangeNum: 10, num: 0 });
  // The way back has to run in reverse: the report goes first, because an order with a report
  // can't be revoked.
  await call('/app/mes/mesWorkIn/ajaxDelete', { ids: reported });
  await call('/app/mes/mesWork/ajaxRevoke', { ids: order });
  await call('/app/mes/mesWork/ajaxDelete', { ids: order });
  expect(await step(taken.id)).toMatchObject({ arrangeNum: 0, num: 0 });
});

test('a report on steps names the step of each batch to forms and views', async () => {
  const { data: steps } = await call('/app/mes/mesWork/selectTechnologyDetailListData', { pageSize: '1' });
  const { data: draft } = await call('/app/mes/mesWorkIn/form', { includeIds: steps[0].id, jumpPageType: '1' });
  const { id } = await call('/app/mes/mesWorkIn/save', { jsonStr: JSON.stringify(draft) });
  const { mesWorkIn } = await call('/app/mes/mesWorkIn/view', { id });
  const { no, name } = steps[0].pdmTechnology;
  // Forms read number and name in the batch itself, views under pdmTechnology, so both places are
  // checked.
  expect(mesWorkIn.mesWorkInProcessBatchList).toMatchObject([{ no, name, pdmTechnology: { no, name } }]);
});
