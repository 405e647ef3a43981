/*
 * Follows a dispatch order from the stored record through the form and back. `openDispatch` gives
 * the form's state, the tests add or change lines in it, and `dispatchRecord` or `dispatchProblem`
 * reads the result.
 */
import { expect, test } from 'vitest';
import { dispatchProblem, dispatchRecord, openDispatch } from './dispatch';
import { goodsLine, stepLine } from './dispatchLines';

const product = { id: 'p1', unitType: { name: '箱' } };
const step = {
  id: 's1',
  product,
  pdmWork: { id: 'w1' },
  pdmTechnology: { id: 't1' },
  arrangeNum: 3,
  unitType: '箱',
  price: 9,
  processingCost: 0.335,
  workType: '1',
};

test('a step costs its processing cost, and goods what the technology costs; the server numbers and dates the order', () => {
  const order = openDispatch({
    id: '7',
    no: 'PG1',
    source: '0',
    realDateStart: '2027-01-01',
    pdmTechnology: { id: 't1', name: '装配' },
    mesWorkDetailList: [{ ...step, id: 'd1', price: 2, arrangeNum: 4 }],
  });
  // The step has a `price` of 9, but its processing cost counts: 3 × 0.335 = 1.005. The goods get
  // a blank price, which is saved as 0 and makes their amount 0.
  order.lines.push(stepLine(step), { ...goodsLine({ id: 'g1', product }, ''), num: '5' });
  const record = dispatchRecord(order);
  expect(record).toMatchObject({ id: '7', no: 'PG1', pdmTechnology: { id: 't1', name: '装配' }, remarks: '' });
  // Both were in the stored order, yet neither is sent back.
  expect(record).not.toHaveProperty('source');
  expect(record).not.toHaveProperty('realDateStart');
  expect(record.mesWorkDetailList).toMatchObject([
    { id: 'd1', price: 2, arrangeNum: 4, amount: 8, sort: 1 },
    { id: 's1', price: 0.335, arrangeNum: 3, amount: 1.005, sort: 2, workType: '1', pdmWork: { id: 'w1' } },
    { id: 'g1', price: 0, arrangeNum: '5', amount: 0, sort: 3, product: { id: 'p1' }, pdmWork: { id: '' } },
  ]);
});

test('an order for a material keeps it', () => {
  const order = openDispatch({ mesWorkDetailList: [{ id: 'd1', material: { id: 'm1' }, arrangeNum: 4 }] });
  expect(dispatchRecord(order).mesWorkDetailList).toMatchObject([{ id: 'd1', material: { id: 'm1' } }]);
});

// Blank and '0' become 0, while '-' and undefined become NaN; none of them is above zero.
test.each(['', 0, '0', '-', undefined])('a line can not be dispatched with the quantity %j', num => {
  const order = openDispatch({ mesWorkDetailList: [step, step] });
  // The first line keeps its 3, so the message must count to the second.
  order.lines[1]!.num = num;
  expect(dispatchProblem(order)).toEqual({ text: '工单工序序号为2的 派工数量 必须大于零！', at: order.lines[1] });
});
