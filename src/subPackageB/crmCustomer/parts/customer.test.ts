/*
 * Takes customers through the form and back: a stored or new record is opened into fields and
 * terms, changed in place, and read again as the record to save or as the problem that prevents
 * it. The fields are plain objects that the helpers alter directly, so each test opens a customer
 * of its own and needs neither page nor server.
 */
import { expect, test } from 'vitest';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { customerProblem, customerRecord, hideDays, openCustomer, resetHead } from './customer';

/**
 * The consignee has a name but no id, and the rebate is off yet has a day, 9. The first test
 * expects both the name and the day to be saved empty.
 */
const stored = {
  id: '7',
  code: 'KH000007',
  name: '广州童乐',
  pinyinAbbreviation: 'GZTL',
  customerClass: '1',
  customerType: { id: 't', name: '外贸公司' },
  dealBy: { id: '', name: '' },
  crmContacter: { id: 'c', name: '陈老板', mobile: '13800000000' },
  crmConsignee: { name: '未登记' },
  isCustomerCredit: '0',
  crmCustomerCredit: { amountTotal: '20000', amountUsed: 35.5 },
  settlementMode: '4',
  isGenStatement: '1',
  statementDay: '5',
  isGenRebate: '0',
  genRebateDay: '9',
  singleMonday: '0',
  singleSunday: '1',
  settleAccountsSingleExpire: '7',
  settleAccountsMonthPayment: 10,
};

test('a stored customer is saved as it was: Saturday under its odd name, no used credit, no day for what is off', () => {
  const record = customerRecord(openCustomer(stored));
  expect(record).toMatchObject({
    id: '7',
    code: 'KH000007',
    customerClass: '1',
    customerType: { id: 't', name: '外贸公司' },
    dealBy: { id: '', name: '' },
    crmContacter: { name: '陈老板', tel: '' },
    crmConsignee: { name: '' },
    isGenStatement: '1',
    statementDay: '5',
    isGenRebate: '0',
    genRebateDay: '',
    singleMonday: '0',
    singleSunday: '1',
    singleSaturday: '',
    settleAccountsMonth: '',
    settleAccountsSingleExpire: '7',
    settleAccountsMonthPayment: 10,
    cashDeliveryDay: '',
  });
  // toEqual compares the whole object, so the used credit of 35.5 would fail here, which
  // toMatchObject above would let pass.
  expect(record.crmCustomerCredit).toEqual({ amountTotal: '20000' });
  expect(record.crmContacter).not.toHaveProperty('id');
});

test('a weekday without a part of the day is saved as not chosen', () => {
  const customer = openCustomer();
  // Terms are plain values, not fields. '0' is a chosen part of the day and must survive, while
  // the untouched Monday is null and becomes ''.
  Object.assign(customer.terms, { singleTuesday: '', singleSaturday: '0' });
  expect(customerRecord(customer)).toMatchObject({ id: '', singleTuesday: '', singleSaturday: '0', singleMonday: '' });
});

test.each([
  ['isGenStatement', '1', '请填写自动对账日期!'],
  ['isGenRebate', '1', '请填写自动返利日期!'],
  ['crmContacter.tel', '020-8000', '请先填写联系人!'],
  ['crmConsignee.address', '二号门', '请先填写收货人!'],
  ['remarks', '只收整箱', undefined],
])('%s alone: %s', (name, value, problem) => {
  const customer = openCustomer();
  // The lookup returns the customer's own field objects, so what is written here is what
  // customerProblem reads.
  (fieldsByName([...customer.head, ...customer.automatic]) as Record<string, any>)[name].value = value;
  hideDays(customer.automatic);
  expect(customerProblem(customer)?.text).toBe(problem);
});

test('a reset empties what was typed and picked; wheels and terms stay', () => {
  const customer = openCustomer(stored);
  // The stored customer has credit switched off; after the reset it is '1', as for a new one.
  resetHead(customer.head);
  expect(customerRecord(customer)).toMatchObject({
    name: '',
    customerType: { id: '', name: '' },
    customerClass: '',
    isCustomerCredit: '1',
    settlementMode: '4',
    singleSunday: '1',
  });
});
