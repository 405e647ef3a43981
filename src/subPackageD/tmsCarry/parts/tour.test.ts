/*
 * Exercises the form of a delivery by car, and the stops of its view, without any page. A record
 * is opened as a tour, changed, and then judged by the record to save, the problem told or the
 * stops that result. The stored delivery of the first three tests holds the awkward cases: an
 * address without a place, a fee that is no number, and goods whose address doesn't exist. The
 * later tests begin with a nearly empty tour and pin down where goods of sales deliveries land and
 * which receiver stays.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import type { CarDelivery } from '@/records/logistics';
import { openTour, takeDelivered, tourLines, tourProblem, tourRecord } from './tour';
import { stopsOf } from './tourDetails';

/**
 * The total of 99 disagrees with the 10.1 that the addresses add up to, so a test can tell a
 * stored total from one that was added up anew.
 */
const stored = {
  id: '7',
  dealDate: '2027-01-04 08:00:00',
  type: '0',
  costsAmt: 99,
  tmsCar: { id: 'c', name: '金杯面包车' },
  tmsCarryAddressDetailList: [
    { id: 'a', province: '广东省', city: '汕头市', area: '澄海区', arriveDate: '2027-01-05', costsAmtDetails: 10.1 },
    { id: 'b', name: '林先生', arriveDate: '2027-01-06', costsAmtDetails: '待定', mileage: 12 },
  ],
  tmsCarryDetailList: [
    {
      id: 'l',
      routeEndId: 'b',
      goods: { id: '1', name: '坦克', type: '0' },
      carryNum: 2,
      unitType: '箱',
      omOrderNo: 'XH1',
      customer: { id: 'k', name: '宏图玩具' },
      price: 12.5,
    },
    { routeEndId: 'gone', goods: { id: '2', name: 'ABS', type: '2' }, carryNum: '', unitType: '公斤' },
  ],
};

test('a stored delivery is saved with its goods at their addresses, those without one at the first', () => {
  const record = tourRecord(openTour(stored));
  expect(record).toMatchObject({ id: '7', despatchType: 109, dealDate: '2027-01-04', tmsCar: { id: 'c' } });
  expect(record.tmsCarryAddressDetailList).toMatchObject([
    { addressIndex: 0, province: '广东省', area: '澄海区', arriveDate: '2027-01-05', costsAmtDetails: 10.1 },
    { addressIndex: 1, province: '', name: '林先生', mileage: 12 },
  ]);
  // The line for "gone" matches no address and lands at index 0, the other at index 1. The sort
  // begins at 0 again for each address, and the empty carryNum is saved as 0.
  expect(record.tmsCarryDetailList).toMatchObject([
    { addressIndex: 0, sort: 0, carryNum: 0, unitType: '公斤', goods: { id: '2', type: '2' } },
    { addressIndex: 1, sort: 0, carryNum: 2, unitType: '箱', goods: { id: '1', type: '0' } },
  ]);
  // Cut off from its sales delivery, a line would belong to nobody.
  expect(record.tmsCarryDetailList[1]).toMatchObject({ omOrderNo: 'XH1', customer: { id: 'k' }, price: 12.5 });
});

test('an address without a text is called by its number', () => {
  const stops = stopsOf(stored as unknown as CarDelivery);
  // The view leaves out the goods for "gone", so the first stop counts 0 lines here, while the
  // form gives it one.
  expect(stops.map(({ title, lines }) => [title, lines.length])).toEqual([
    ['广东省汕头市澄海区', 0],
    ['地址信息2', 1],
  ]);
});

test('fees of a stored delivery stand as they are until its addresses change; then they add up exactly', () => {
  const tour = openTour(stored);
  const { costsAmt } = fieldsByName(tour.head);
  expect(costsAmt.value).toBe(99);
  // This replaces 待定 at the second address, which counted as 0. With 10.1 at the first, the sum is
  // 10.3; plain floating-point addition would miss it by a rounding error.
  Object.assign(tour.stops[1]!, { costsAmt: '0.2' });
  // Assigning to a stop adds nothing up by itself, so the callback is called by hand.
  tourLines(tour).groups!.changed!();
  expect(costsAmt.value).toBe(10.3);
});

test('a delivery needs an address, a day of arrival that is not before its own, and goods', () => {
  const tour = openTour({ dealDate: '2027-01-04' });
  // Even a record without addresses opens with one stop, so there is one to fill in here.
  const [stop] = tour.stops;
  expect(tourProblem(tour)).toMatchObject({ text: '请填写地址信息1的地址', at: stop });
  stop!.detailsAddress = '莲下镇 8 号';
  expect(tourProblem(tour)?.text).toBe('请选择地址信息1的预计到达时间');
  stop!.arriveDate = '2027-01-03';
  expect(tourProblem(tour)?.text).toBe('地址信息1的预计到达时间不能早于配送单日期');
  stop!.arriveDate = '2027-01-04';
  expect(tourProblem(tour)?.text).toBe('请添加主商品的明细');
});

test('sales deliveries come with what is left of them, each to its place; a second one for the same place joins it', () => {
  const tour = openTour({ dealDate: '2027-01-04' });
  // Of the 10 pieces 2 are fetched already, so each batch is expected with 8.
  const batch = (no: string, deliverAddr: string, deliverDate: string) => ({
    omOrder: { no },
    customer: { id: 'k', name: '宏图玩具' },
    consignee: '林先生',
    consigneePhone: '138',
    deliverAddr,
    deliverDate,
    omOrderDetailList: [{ product: { id: no, name: '坦克' }, num: 10, fetchedNum: 2, unitType: '箱', price: 5 }],
  });
  // The promised day lies before the tour begins, so the stop gets the first day of the tour. The
  // goods fill the empty stop that openTour made; no second one arises.
  takeDelivered(tour, batch('XH1', '莲下镇', '2026-12-30'));
  takeDelivered(tour, batch('XH2', '东里镇', '2027-01-08'));
  // It joins the first stop, whose day of arrival stays although this batch promises a later one.
  takeDelivered(tour, batch('XH3', '莲下镇', '2027-01-08'));
  expect(tour.stops).toMatchObject([
    // Nobody arrives before he has started.
    { detailsAddress: '莲下镇', name: '林先生', phone: '138', arriveDate: '2027-01-04' },
    { detailsAddress: '东里镇', arriveDate: '2027-01-08' },
  ]);
  expect(tour.stops.map(({ lines }) => lines.map(({ omOrderNo, num }) => [omOrderNo, num]))).toEqual([
    [
      ['XH1', 8],
      ['XH3', 8],
    ],
    [['XH2', 8]],
  ]);
});

const toLin = { consignee: '林先生', consigneePhone: '138', deliverAddr: '莲下镇' };
test.each([
  [
    'somebody else waits for an address of his own, behind the first, which nobody can delete',
    { name: '陈小姐', phone: '139' },
    toLin,
    ['林先生 138 莲下镇', '陈小姐 139 '],
  ],
  ['the same man keeps his other number', { name: '林先生', phone: '139' }, toLin, ['林先生 139 莲下镇']],
  ['whoever it is gets goods that are for nobody', { name: '陈小姐' }, { deliverAddr: '莲下镇' }, ['陈小姐  莲下镇']],
  [
    'he gets what has no address, without the number of another',
    { name: '陈小姐' },
    { ...toLin, deliverAddr: '' },
    ['陈小姐  '],
  ],
  ['there is none yet', {}, toLin, ['林先生 138 莲下镇']],
])('a receiver who was typed stays when a sales delivery is taken: %s', (_, typed, batch, expected) => {
  const tour = openTour({});
  Object.assign(tour.stops[0]!, typed);
  // One line is enough to make a stop count as taken, even if it has no fields and the stop has no
  // address.
  takeDelivered(tour, { ...batch, omOrderDetailList: [{}] });
  // Another batch that says the same joins it.
  takeDelivered(tour, { ...batch, omOrderDetailList: [{}] });
  expect(tour.stops.map(({ name, phone, detailsAddress }) => `${name} ${phone} ${detailsAddress}`)).toEqual(expected);
});

test('goods without an address go along to whom they are for, not to somebody else who waits behind him', () => {
  const tour = openTour({});
  tour.stops[0]!.name = '陈小姐';
  // The first batch can't use the stop of 陈小姐 and puts a new one before it. The second has no
  // address: the search from the end passes over her, because the name differs, and finds 林先生.
  for (const deliverAddr of ['莲下镇', '']) takeDelivered(tour, { ...toLin, deliverAddr, omOrderDetailList: [{}] });
  expect(tour.stops.map(({ name, lines }) => [name, lines.length])).toEqual([
    ['林先生', 2],
    ['陈小姐', 0],
  ]);
});
