/*
 * Checks that goods reach an order only while the customer they were scanned for is still chosen.
 * Reading a code and asking the server for it are mocked, so both codes are scanned first and
 * their answers are given afterwards, the outdated one included.
 */
import { mount } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { expect, test, vi } from 'vitest';
import { reactive } from 'vue';
import { scanCodeData } from '@/api/barcodes';
import { createUnit } from '@/components/TalmUI/lines/markUnits/markUnits';
import { pageKey } from '@/platform/pageStack';
import { readCode } from '@/platform/scan';
import { useStore } from '@/store';
import { useContractCodes } from './contractCodes';
import { itemsKey, type OrderTerms } from './contractLines';

vi.mock('@/api/barcodes', () => ({ scanCodeData: vi.fn() }));
vi.mock('@/platform/scan', () => ({ readCode: vi.fn() }));

test('goods that were scanned for one customer are not ordered by the next', async () => {
  setActivePinia(createPinia());
  const order: OrderTerms = reactive({ units: [createUnit(itemsKey)], customer: {}, quoteId: '', isTaken: false });
  let scan!: ReturnType<typeof useContractCodes>['scan'];
  mount(
    { setup: () => void ({ scan } = useContractCodes(() => order)), render: () => null },
    { global: { provide: { [pageKey as symbol]: { $refs: {} } } } },
  );
  // Choosing customer 1 gives nothing up, as none was chosen before; changing to 2 gives up A. The
  // watcher runs while `scan` waits for the mocked reader, so B isn't taken yet and stays.
  for (const [code, customer] of Object.entries({ A: '1', B: '2' })) {
    order.customer = { id: customer };
    vi.mocked(readCode).mockResolvedValue(code);
    await scan(order.units[0]!);
  }
  for (const [{ code }, answer] of vi.mocked(scanCodeData).mock.calls)
    answer!({ wmsProduct: { id: String(code), type: '0' } });
  expect(order.units[0]![itemsKey].map(({ product }) => product!.id)).toEqual(['B']);
  expect([...useStore().refusedCodes]).toEqual([['A', '客户已更换，没有计入']]);
});
