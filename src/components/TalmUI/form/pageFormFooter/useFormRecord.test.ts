/*
 * Tells which changes to a stored order count as another version for the form that edits it, and
 * which forms have a stored record at all. A form is set up on a real page, the stored order is
 * changed behind its back, and `read` then compares what it loads with the version the form has
 * seen.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { openPage, pageKey, startPages, topPage, type Page } from '@/platform/pageStack';
import { deepCopy } from '@/utils/records';
import { recordOn, useFormRecord } from './useFormRecord';

vi.mock('@/platform/feedback');
startPages({ pages: [], entryPage: '/fixtures/list', loginPage: '/fixtures/login' } as never);

const order = {
  printCount: 0,
  remarks: '周五前',
  lines: [{ id: 'l1', num: 3, product: { id: 'p1', name: '小熊', pricePurchaseRecently: 5 } }],
};
type Order = typeof order;

/**
 * Leaves out `printCount`, so a print does not make another version.
 */
const saved = ({ remarks, lines }: Order) => ({ remarks, lines });

async function openForm(query: string) {
  const below = topPage.value;
  openPage(`/fixtures/form?${query}` as never);
  // The new page is not on top at once; without the wait, the page below would be returned.
  await vi.waitFor(() => expect(topPage.value).not.toBe(below));
  return topPage.value!;
}

function use(page: Page, stored: Order, versionOf?: typeof saved) {
  // Each load copies `stored` as it is at that moment. The version already seen stays as it was
  // when `stored` is changed later.
  const setup = () => void useFormRecord<Order>(ok => ok(deepCopy(stored)), vi.fn(), versionOf);
  mount({ setup, render: () => null }, { global: { provide: { [pageKey as symbol]: page } } });
}

test.each<[string, 'as it was' | 'changed', (order: Order) => void]>([
  ['prints it', 'as it was', order => order.printCount++],
  ['buys its goods at another price', 'as it was', order => (order.lines[0]!.product.pricePurchaseRecently = 6)],
  ['names its goods anew', 'as it was', order => (order.lines[0]!.product.name = '大熊')],
  ['orders other goods', 'changed', order => (order.lines[0]!.product.id = 'p2')],
  ['orders more', 'changed', order => order.lines[0]!.num++],
  ['writes a remark', 'changed', order => (order.remarks = '周四前')],
])('a colleague who %s leaves the order that is edited %s', async (_, told, act) => {
  const page = await openForm('id=o1');
  const stored = deepCopy(order);
  use(page, stored, saved);
  // Has to come after `use`: changed before it, the order would be seen in its new state and every
  // case would read as it was.
  act(stored);
  const heard = vi.fn();
  recordOn(page)!.read(
    () => heard('as it was'),
    () => heard('changed'),
    () => heard('failed'),
  );
  // Also proves that just one of the three functions ran, and once.
  expect(heard.mock.calls).toEqual([[told]]);
});

test('a form that saves a copy has no stored record; one that edits has it, whatever its address says of a copy', async () => {
  const page = await openForm('id=o1&copy=true');
  use(page, order);
  // Has to be checked before the second `use`, which registers a record for this same page.
  expect(recordOn(page)).toBeUndefined();
  use(page, order, saved);
  expect(recordOn(page)).toBeDefined();
});
