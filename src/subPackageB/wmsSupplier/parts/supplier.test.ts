/*
 * Checks the way of a supplier through its form: stored values are filled into fields, and fields,
 * cards and payment terms are joined into the record that is saved. One test takes a full supplier
 * there and back, the other starts from an empty form.
 */
import { expect, test } from 'vitest';
import { cardOf, fillSupplier, supplierFields, supplierRecord } from './supplier';
import { termValues } from './terms';

/**
 * The record expected on saving; the stored supplier is made from it, so both differ only where
 * the test says so.
 */
const saved = {
  id: 's',
  no: 'GYS1',
  name: '大华',
  pinyinAbbreviation: 'DH',
  supplierType: { id: 't', name: '原料' },
  supplierLevel: '1',
  juridicalPerson: '',
  contactName: '',
  phone: '13800000000',
  accounting: '',
  accountingPhone: '',
  purchaser: '',
  fax: '',
  email: '',
  wx: '',
  qq: '',
  skype: '',
  website: '',
  province: '广东',
  city: '广州市',
  region: '东山区',
  openAddress: '',
  openZipCode: '',
  billZipCode: '',
  billAddress: '',
  purchaseMode: '2',
  outsideWarehouse: { id: 'w', name: '委外仓' },
  remarks: '',
  currency: '1',
  invoiceType: '',
  taxRate: 0,
  settleAccountsMode: '3',
  settleAccountsSinglePayment: '',
  settleAccountsMonth: '1',
  settleAccountsMonthPayment: 10,
  settleAccountsAfterIntoDay: '7',
  fiBankCardList: [
    { accountId: '1', bankName: '工行', bankAccount: '6222', payee: '张三', remarks: '', isDefault: false },
    { accountId: '2', bankName: '建行', bankAccount: '6223', payee: '李四', remarks: '', isDefault: true },
  ],
};

test('a supplier that nobody changed is saved as it came, also a tax rate of 0, without what the server keeps for itself', () => {
  // The stored form adds a status and card ids, which must be gone after saving, and marks the
  // main card with '1' or '0' where the saved one has true or false.
  const stored = {
    ...saved,
    auditStatus: '0',
    fiBankCardList: saved.fiBankCardList.map(card => ({ ...card, id: 'c', isDefault: card.isDefault ? '1' : '0' })),
  };
  const fields = fillSupplier(supplierFields(), stored);
  expect(supplierRecord(fields, stored.fiBankCardList.map(cardOf), termValues(stored), 's')).toEqual(saved);
});

test('a new supplier has no region and no cards', () => {
  // Only the listed values are compared. The month is '0' for a new supplier, not empty.
  expect(supplierRecord(supplierFields(), [], termValues(), '')).toMatchObject({
    id: '',
    no: '',
    province: '',
    city: '',
    region: '',
    supplierType: { id: '', name: '' },
    settleAccountsMonth: '0',
    fiBankCardList: [],
  });
});
