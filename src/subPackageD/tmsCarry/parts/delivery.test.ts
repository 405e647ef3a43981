/*
 * Follows a delivery from the stored record through the form to the record that is saved,
 * including fees and the checks before saving. The sample is only read, so several tests can share
 * it; changes are made to the delivery that openDelivery builds from it.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { deliveryLines, deliveryProblem, deliveryRecord, openDelivery } from './delivery';

/**
 * Holds two awkward cases on purpose: a fee that is no number, and goods whose routeEndId matches
 * no address.
 */
const stored = {
  id: '7',
  dealDate: '2027-01-04 08:00:00',
  type: '0',
  costsAmt: 99,
  tmsCar: { id: 'c', name: '金杯面包车' },
  tmsCarryAddressDetailList: [
    { id: 'a', province: '广东省', city: '汕头市', area: '澄海区', arriveDate: '2027-01-05', costsAmtDetails: 10.1 },
    { id: 'b', name: '林先生', arriveDate: '2027-01-06', costsAmtDetails: '待定' },
  ],
  tmsCarryDetailList: [
    { routeEndId: 'b', goods: { id: '1', name: '坦克', type: '0' }, carryNum: 2, unitType: '箱' },
    { routeEndId: 'gone', goods: { id: '2', name: 'ABS', type: '2' }, carryNum: '', unitType: '公斤' },
  ],
};

test('a stored delivery is saved with its goods at their addresses, those without one at the first', () => {
  const record = deliveryRecord(openDelivery(stored));
  expect(record).toMatchObject({ id: '7', despatchType: 109, dealDate: '2027-01-04', tmsCar: { id: 'c' } });
  expect(record.tmsCarryAddressDetailList).toMatchObject([
    { addressIndex: 0, province: '广东省', area: '澄海区', arriveDate: '2027-01-05', costsAmtDetails: 10.1 },
    { addressIndex: 1, province: '', name: '林先生' },
  ]);
  // The goods of 'gone' moved to address 0, and their blank number is saved as 0. Sorting starts
  // again at 0 for each address.
  expect(record.tmsCarryDetailList).toMatchObject([
    { addressIndex: 0, sort: 0, carryNum: 0, unitType: '公斤', goods: { id: '2', type: '2' } },
    { addressIndex: 1, sort: 0, carryNum: 2, unitType: '箱', goods: { id: '1', type: '0' } },
  ]);
});

test('fees of a stored delivery stand as they are until its addresses change; then they add up exactly', () => {
  const delivery = openDelivery(stored);
  const { costsAmt } = fieldsByName(delivery.head);
  expect(costsAmt.value).toBe(99);
  // Replaces the fee '待定', which would count as 0. Plain floating-point addition of 10.1 and 0.2
  // would give 10.299999999999999.
  Object.assign(delivery.units[1]!, { costsAmt: '0.2' });
  deliveryLines(delivery).groups!.changed!();
  expect(costsAmt.value).toBe(10.3);
});

test('an address without a day of arrival keeps the delivery back, and so does a lack of goods', () => {
  const delivery = openDelivery({});
  expect(deliveryProblem(delivery)).toMatchObject({ text: '请选择地址信息1的预计到达时间', at: delivery.units[0] });
  // Dates are checked before goods, so the lack of goods only shows once the day is set.
  delivery.units[0]!.arriveDate = '2027-01-05';
  expect(deliveryProblem(delivery)?.text).toBe('请添加主商品的明细');
});
