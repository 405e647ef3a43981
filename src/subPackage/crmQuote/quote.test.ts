/*
 * Takes quotes through the shapes they have in the app: a saved record is read into a header and
 * lines, and these are turned back into the record that is saved. The tests call the functions
 * directly, without a form or storage, and compare what comes out. The sample goods and the saved
 * quote are shared between tests, so nothing may change them. Only the clock is replaced, where
 * dates depend on the day.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { copiedHeader, headerOf, lineFor, linesFor, quotedLines, quoteRecord, withDates, type CartLine } from './quote';

const [bear, car] = [
  { id: 'bear', name: '小熊', packingCount: 24, unitType: { id: '4', name: '箱' }, salePrice: 90 },
  { id: 'car', name: '赛车', packingCount: 12, unitType: { id: '7', name: '个' }, salePrice: 30 },
];
/**
 * Its product has nothing but an id, so the quantity is what shows that a line was kept and not
 * made anew.
 */
const line = (id: string, moq: string): CartLine => ({ id, product: { id }, moq });

test('goods that were chosen anew follow the lines that stay as they were, also two of one product', () => {
  const goods = [car, bear].map(product => ({ id: product.id, product }));
  // `gone` is not among the chosen goods and drops out. Both lines of the bear stay in their
  // order, and the car, though chosen first, comes last with the quantity '1' of a new line.
  const lines = linesFor(goods, [line('bear', '5'), line('gone', '1'), line('bear', '50')]);
  expect(lines.map(({ id, moq }) => [id, moq])).toEqual([
    ['bear', '5'],
    ['bear', '50'],
    ['car', '1'],
  ]);
  // A price that is changed in the quote must not reach the goods it was made from, so the line
  // needs a product object of its own.
  lines[2]!.product.salePrice = 1;
  expect(car.salePrice).toBe(30);
});

const lead = { id: 'l1', name: '新客', customerType: { id: 't', name: '批发' } };
/**
 * The first line has all its optional fields and the second none, which brings out the defaults.
 */
const saved = {
  id: 'q1',
  isFormalCustomer: '1',
  customer: { id: '' },
  crmClue: lead,
  dealBy: {},
  remarks: '含税&运费#5%',
  startdate: '2027-01-01',
  enddate: '2027-02-01',
  crmQuoteDetailList: [
    { id: 'd1', product: bear, price: 80, revisionMinmum: '3', discount: 95, newProduct: '1', remarks: '红' },
    { id: 'd2', product: bear, price: 75.5, revisionMinmum: 30 },
  ],
};

test('a copy for a lead carries his quote, at the quoted prices', () => {
  // The quoted 80 replaces the bear's own 90 as `salePrice` in the line, and goes back from there
  // into `price`. The unit shrinks to its name, and a missing discount becomes '100'.
  expect(quoteRecord(headerOf(saved), quotedLines(saved), '')).toEqual({
    id: '',
    customer: { id: '', name: '' },
    crmClue: { id: 'l1', name: '新客' },
    dealBy: { id: '', name: '' },
    remarks: saved.remarks,
    isFormalCustomer: '1',
    startdate: '2027-01-01',
    enddate: '2027-02-01',
    crmQuoteDetailList: [
      {
        product: { id: 'bear', packingCount: 24 },
        price: 80,
        unitType: '箱',
        revisionMinmum: '3',
        discount: 95,
        newProduct: '1',
        remarks: '红',
      },
      {
        product: { id: 'bear', packingCount: 24 },
        price: 75.5,
        unitType: '箱',
        revisionMinmum: 30,
        discount: '100',
        newProduct: '',
        remarks: '',
      },
    ],
  });
});

afterEach(() => void vi.useRealTimers());
// The last valid day still counts: on 2027-02-01 the dates are copied. A day later both are
// emptied, and `withDates` fills in that day and the one a month on.
test.each([
  ['2027-02-01', '2027-01-01', '2027-02-01'],
  ['2027-02-02', '2027-02-02', '2027-03-02'],
])('a copy that is made on %s is a quote from %s to %s', (now, startdate, enddate) => {
  // Without a zone the time is local, so the day is the same wherever the test runs.
  vi.useFakeTimers({ now: new Date(`${now}T09:00`) });
  expect(withDates(copiedHeader(saved))).toMatchObject({ startdate, enddate, remarks: saved.remarks });
});

test('a quote for a customer stays his', () => {
  const customer = { id: 'c1', name: '小鹿贸易' };
  const record = quoteRecord(headerOf({ isFormalCustomer: '0', customer }), [], 'q1');
  expect(record).toMatchObject({ isFormalCustomer: '0', customer, crmClue: { id: '' } });
});

test('materials are quoted like products, and a line without goods stays until it is taken away', () => {
  const material = { id: 'm1', code: 'YL1', name: 'ABS', materialImg: 'a.png' };
  // An empty product id counts as no product, so the second line keeps only its unit '次'.
  const lines = quotedLines({
    crmQuoteDetailList: [
      { material, price: 3 },
      { product: { id: '' }, price: 9, unitType: '次', remarks: '运费' },
    ],
  });
  expect(lines[0]!.product).toMatchObject({ ...material, salePrice: 3 });
  // With nothing chosen, the line of the material falls out, and the one with an empty id is the
  // first that is left.
  const [freight] = linesFor([], lines);
  expect(quoteRecord(headerOf({}), [freight!], '').crmQuoteDetailList).toMatchObject([
    { product: { id: '' }, price: 9, unitType: '次', remarks: '运费' },
  ]);
});

test('a quote keeps of chosen goods what it needs, and no supplier with his bank accounts', () => {
  const whole = { ...bear, wmsSupplierList: [{ id: 's', fiBankCardList: [{ bankAccount: '6222' }] }] };
  expect(JSON.stringify(lineFor(whole))).not.toContain('6222');
});
