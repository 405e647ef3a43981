/*
 * Passes whole replies through `asRecorded` and compares the result, since the name of a field
 * decides what becomes of its value. The function changes its argument in place, which shapes how
 * the tests build and compare their replies.
 */
import { expect, test } from 'vitest';
import { asRecorded } from './asRecorded';

test.each([
  ['numbers', { id: 12, status: 0, delFlag: 1 }, { id: '12', status: '0', delFlag: '1' }],
  ['true and false', { isAssist: true, isBattery: false }, { isAssist: '1', isBattery: '0' }],
  ['true and false as texts', { isDefault: 'true', isAble: 'false' }, { isDefault: '1', isAble: '0' }],
  ['days with a time', { dealDate: '2027-01-31 00:00:00' }, { dealDate: '2027-01-31' }],
])('codes, flags, ids and days are the same texts from a server that writes %s', (_, written, read) => {
  // Both places hold one and the same object, so it is visited twice: what was converted at the
  // first visit must survive the second.
  const reply = (record: object) => ({ code: 1, data: [{ customer: record, lines: [record] }] });
  expect(asRecorded(reply(written))).toEqual(reply(read));
});

// Spare zeros and exponents make a number of the text, while "100" stays a text. The 17 digits
// before the point are more than a number holds exactly, so that one stays a text, too.
test.each([
  ['85.00', 85],
  ['12.50', 12.5],
  ['100', '100'],
  ['0E-8', 0],
  ['-5.00E-3', -0.005],
  ['1.20E+3', 1200],
  ['12E3', 12000],
  ['12.5E-3', 0.0125],
  ['12345678901234567.80', '12345678901234567.8'],
  ['24只', '24只'],
])('a quantity that is written as %s is %s; a number of goods, a batch or a phone stays as it is', (text, plain) => {
  const texts = { no: text, batchNo: text, spec: text, phone: text };
  expect(asRecorded({ data: { num: text, price: text, ...texts } })).toEqual({
    data: { num: plain, price: plain, ...texts },
  });
});

test('what counts or measures stays the number or the text that it came as, and so do texts and moments', () => {
  const reply = {
    code: 1,
    count: 0,
    lastPage: false,
    data: {
      name: 'true',
      remarks: 'false',
      no: 'true',
      num: 0,
      taxRate: 0,
      totalAmt: '12.5',
      yearAmt: [1, 0],
      createDate: '2027-01-31 08:15:00',
    },
  };
  // Without the copy, the reply would be compared with itself and the test could not fail.
  expect(asRecorded(JSON.parse(JSON.stringify(reply)))).toEqual(reply);
});

test('what the server sends as null is left out, and keeps its place in lists', () => {
  const reply = { list: null, data: { day: null, customer: { name: null }, sums: [null, { num: 2, fee: null }] } };
  // `toEqual` would also accept keys that are still there as undefined; the strict form wants them
  // gone.
  expect(asRecorded(reply)).toStrictEqual({ data: { customer: {}, sums: [null, { num: 2 }] } });
});
