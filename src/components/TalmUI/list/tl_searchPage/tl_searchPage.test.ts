/*
 * Drives the search page as its opener does: options go in through the channel, a tap on the main
 * button sends the query back. The tests compare that query, not the inner state of the page. They
 * cover start values that come late, amounts, picks that share an id, and what an empty search
 * shows the next time.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { nextTick, reactive } from 'vue';
import { openPicker } from '@/utils/pickerPages';
import { pageKey } from '@/platform/pageStack';
import type { SearchOptions } from './searchChannel';
import tl_searchPage from './tl_searchPage.vue';

// Each function becomes a mock without effect, so a test answers a pick by calling the callback
// that `openPicker` was given.
vi.mock('@/utils/pickerPages');
// `pageKey` must stay the real one, or the page wouldn't find its opener; leaving the page is all
// that is replaced.
vi.mock('@/platform/pageStack', async load => ({ ...(await load<object>()), goBack: vi.fn() }));

function open(options: SearchOptions) {
  // Reactive, so that a test can change the options after the page has read them, as a late answer
  // would.
  const asked = reactive(options);
  // Hands over the options as soon as the page listens, whatever the event is called.
  const opener = { on: (_event: string, hear: (options: SearchOptions) => void) => hear(asked), emit: vi.fn() };
  const provide = { [pageKey as symbol]: { opener } };
  // Focus works only on elements in the document, hence `attachTo`.
  const page = mount(tl_searchPage, { global: { provide, stubs: ['tl_icon'] }, attachTo: document.body });
  // Taps the main button and gives the query of the latest emission. If a tap emits nothing, that
  // is still the one before.
  async function answer() {
    await page.get('.main').trigger('click');
    return opener.emit.mock.lastCall![1][0];
  }
  return { asked, page, answer };
}

test('a start value that arrives late fills its field, and leaves alone what was typed meanwhile', async () => {
  const { asked, page, answer } = open({
    structure: ['no', 'phone', 'notes'].map(name => ({ name, label: name, tag: 'input', value: '' })),
  });
  const [no, phone] = page.findAll('input');
  // Three states meet the late values: `no` was typed in and keeps XS-1, `phone` merely has the
  // focus and is filled without losing it, `notes` is untouched and filled.
  await no!.setValue('XS-1');
  phone!.element.focus();
  asked.queryObj = { no: 'XS-9', phone: '138', notes: '急' };
  await nextTick();
  expect(document.activeElement).toBe(phone!.element);
  expect(await answer()).toEqual({ no: 'XS-1', phone: '138', notes: '急' });
});

test('nothing is looked for by an amount that is no number; one below 0 is one', async () => {
  const { page, answer } = open({
    structure: [{ name: 'amount', label: '金额', tag: 'input', inputType: 'digit' }],
  });
  await page.get('input').setValue('-12');
  expect(await answer()).toEqual({ amount: '-12' });
  // 12-5 has its minus in the wrong place. The latest query therefore still has -12, whether or
  // not this tap emitted one.
  await page.get('input').setValue('12-5');
  expect(await answer()).toEqual({ amount: '-12' });
});

test('two picks that fill one field take turns; one that was emptied leaves the other its id', async () => {
  const pick = { tag: 'jumpSelectPage', extParams: { pageUrl: '/fixtures/picker' } } as const;
  const { page, answer } = open({
    structure: [
      { ...pick, name: 'customer', label: '客户', picked: { customer: 'name', unitId: 'id' } },
      { ...pick, name: 'supplier', label: '供应商', picked: { supplier: 'name', unitId: 'id' } },
    ],
    queryObj: { customer: '海天', unitId: '6' },
  });
  // Picks a record for the field at this position, or empties it with null. Returns the id that
  // the picker was opened with, to show which record counted as chosen.
  const choose = async (at: number, record: object | null) => {
    await page.findAll('.tl-choose')[at]!.trigger('click');
    const [, query, answered] = vi.mocked(openPicker).mock.lastCall!;
    answered(record);
    return query.id;
  };
  expect(await choose(0, { id: '7', name: '天海' })).toBe('6');
  // Both fields write `unitId`, so the new customer takes it over and the supplier's name is
  // emptied with it.
  expect(await answer()).toEqual({ customer: '天海', supplier: '', unitId: '7' });
  await choose(1, { id: '8', name: '大华' });
  // The customer is already empty here and `unitId` belongs to the supplier: clearing the customer
  // must not take away the 8.
  await choose(0, null);
  expect(await answer()).toEqual({ customer: '', supplier: '大华', unitId: '8' });
});

// An empty string in the query means searched empty, not never asked. `isKept` decides whether
// that survives or the start value returns.
test.each([
  ['its start value', undefined, '2027-01-01'],
  ['nothing, where searches are kept', true, ''],
])('a field that was searched empty shows %s when the page opens again', async (_, isKept, expected) => {
  const structure = [{ name: 'begin', label: '开始日期', tag: 'input' as const, value: '2027-01-01' }];
  const { answer } = open({ structure, queryObj: { begin: '' }, isKept });
  expect(await answer()).toEqual({ begin: expected });
});
