/*
 * Sends made-up key presses through the document's keydown listener and looks at which codes reach
 * a mounted listener and what is left in the field. The listeners and the typing under way belong
 * to the module, so they last from one test to the next. One listener is mounted for the whole
 * file until a later test unmounts it; the tests from there on rely on nobody else listening, so
 * their order matters.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { toast } from '@/platform/feedback';
import { pageKey, pagesAside, type Page } from '@/platform/pageStack';
import { seekCodes, useScannerKeys } from './scannerKeys';

vi.mock('@/platform/feedback');

/**
 * Pages are told apart by identity, and the default gives each call a new object.
 */
const open = (heard: Parameters<typeof useScannerKeys>[0], page = {}) =>
  mount(
    { setup: () => useScannerKeys(heard), render: () => null },
    { global: { provide: { [pageKey as symbol]: page } } },
  );

const take = vi.fn();
const counting = open(take);

let now = 0;
/** Types as a scanner does, or as slowly as given, `|` standing for a pause and `~` for a short one within a code. */
function type(target: HTMLElement, keys: string, pace = 5) {
  for (const key of [...keys, 'Enter']) {
    // The clock runs on through all tests. A leading pause puts the next key 1000 + 5 ms after the
    // last one, just beyond the 1000 that are allowed without a field, so nothing typed earlier is
    // carried on. The short pause makes 155, within the 300 of a field.
    now += key === '|' ? 1000 : key === '~' ? 150 : pace;
    if ('|~'.includes(key)) continue;
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    Object.defineProperty(event, 'timeStamp', { value: now });
    // A made-up event writes nothing into a field, so the key is added here, unless a handler
    // prevented it. Enter is sent but adds no text.
    const isTyped = target.dispatchEvent(event) && key.length === 1;
    if (isTyped && 'value' in target) target.value += key;
  }
}

const places = {
  page: () => document.createElement('div'),
  quantity: () => Object.assign(document.createElement('input'), { inputMode: 'decimal', value: '0' }),
  remark: () => Object.assign(document.createElement('textarea'), { value: '急' }),
  plate: () => Object.assign(document.createElement('input'), { value: '粤A' }),
  search: () => inForm('search'),
  login: () => inForm('none'),
};

function inForm(role: string) {
  const form = Object.assign(document.createElement('form'), { role });
  return form.appendChild(Object.assign(document.createElement('input'), { value: 'A' }));
}

test('who has no use for a code passes it on to the page below', () => {
  const label = vi.fn((code: string, passOn: () => boolean) => void (code.startsWith('CW') || passOn()));
  const picker = open(label);
  take.mockClear();
  const page = document.body.appendChild(places.page());
  for (const code of ['|CW01', '|TM01']) type(page, code);
  picker.unmount();
  expect(take.mock.calls.map(([code]) => code)).toEqual(['TM01']);
});

test('a code that is passed on late is heard by the page that its user has gone back to', () => {
  let passOn = () => false;
  const shelves = open(take);
  const picker = open((_, pass) => void (passOn = pass));
  type(document.body.appendChild(places.page()), '|TM01');
  picker.unmount();
  shelves.unmount();
  take.mockClear();
  // The picker's code was on its way to the two that came before it. The later of them has left,
  // so the first one hears it, once.
  expect([passOn(), take.mock.calls.length]).toEqual([true, 1]);
});

// Each row gives the place, the keys, the codes heard and the text left in the field. The code
// that pauses takes 190 ms up to Enter, less than 8 keys × 50 = 400, so it is still a code. In the
// remark each key comes after a long pause, and Enter finds a single one.
test.each<[string, keyof typeof places, string, string[], string?]>([
  ['a code without a focus', 'page', 'TM000001', ['TM000001']],
  ['a code behind one that broke off', 'page', 'TM0000|TM000002', ['TM000002']],
  ['a quantity', 'quantity', '12.5', [], '012.5'],
  ['a quantity with a comma for its point', 'quantity', '25,5', [], '025,5'],
  ['a quantity with its thousands apart', 'quantity', '1,200.50', [], '01,200.50'],
  ['a code into the quantity of the line before', 'quantity', 'TM000001', ['TM000001'], '0'],
  ['a code of digits behind a quantity', 'quantity', '12|6901234567892', ['6901234567892'], '012'],
  ['a remark', 'remark', '|b|o|x| |o|p|e|n', [], '急box open'],
  ['a code behind a remark', 'remark', 'ok|TM000001', ['TM000001'], '急ok'],
  ['a code behind a number plate', 'plate', '8|TM000001', ['TM000001'], '粤A8'],
  ['a code behind what is searched for', 'search', 'TM000001', ['TM000001'], 'A'],
  ['a code that pauses in a search box', 'search', 'TM~000001', ['TM000001'], 'A'],
  ['a code that pauses in a remark', 'remark', 'TM~000001', ['TM000001'], '急'],
  ['a password', 'login', 'TM000001', [], 'ATM000001'],
])('%s is heard or left alone', (_, place, keys, heard, left) => {
  take.mockClear();
  const target = places[place]();
  // The keys are heard at the document, so the field has to be in it, together with its form,
  // whose role decides who gets the code.
  document.body.append(target.closest('form') ?? target);
  type(target, `|${keys}`);
  expect(take.mock.calls.map(([code]) => code)).toEqual(heard);
  if ('value' in target) expect(target.value).toBe(left);
});

test('a user who types as fast as anybody can keeps his text', () => {
  take.mockClear();
  const target = document.body.appendChild(places.plate());
  // Seven keys at 60 ms take 420 up to Enter, more than the 7 × 50 = 350 below which they would be
  // a code.
  type(target, '|B12345X', 60);
  expect([take.mock.calls, target.value]).toEqual([[], '粤AB12345X']);
});

test('where a page finds things by their code, a code takes the place of the text, unless the page hears it itself', () => {
  const shelves = {};
  const picker = open(take, shelves);
  const search = places.search();
  document.body.append(search.form!);
  // No listener has the first page, so the box takes the code. The second is the picker's own: the
  // box gets its A back and the picker hears the code. Coming last, it also leaves no search box
  // set for the tests below.
  const kept = [{}, shelves].map(page => {
    take.mockClear();
    search.value = 'A';
    seekCodes(search, page as Page);
    type(search, '|TM000001');
    return [search.value, take.mock.calls.length];
  });
  picker.unmount();
  expect(kept).toEqual([
    ['TM000001', 0],
    ['A', 1],
  ]);
});

test('where nothing is scanned, a box is ticked and unticked by keys as fast as its user likes', () => {
  counting.unmount();
  const box = document.body.appendChild(Object.assign(document.createElement('input'), { type: 'checkbox' }));
  // With a listener, the second blank would be taken for part of a code and prevented, and
  // dispatchEvent would return false.
  const press = () => box.dispatchEvent(new KeyboardEvent('keydown', { key: ' ', bubbles: true, cancelable: true }));
  expect([press(), press()]).toEqual([true, true]);
});

test('where nothing is scanned, no code gets into a number, and what somebody types does', () => {
  const quantity = document.body.appendChild(places.quantity());
  for (const code of ['|TM000001', '|6901234567892']) type(quantity, code);
  expect([quantity.value, vi.mocked(toast).mock.calls.length]).toEqual(['0', 2]);
  for (const typed of ['|12800.50', '|12kg']) {
    quantity.value = '';
    // At 100 ms a key, 12800.50 takes 800 where a code has to stay below 400, and 12kg is too
    // short for one at any pace.
    type(quantity, typed, 100);
    expect(`|${quantity.value}`).toBe(typed);
  }
});

test('while the page that counts boxes is left, a text keeps what is scanned into it', () => {
  const left = {};
  const counts = open(take, left);
  // The only listener's page counts as left, so nobody takes the code and the plate, which is no
  // number, keeps it.
  const aside = vi.spyOn(pagesAside, 'value', 'get').mockReturnValue([left as Page]);
  take.mockClear();
  const plate = document.body.appendChild(places.plate());
  type(plate, '|TM000001');
  counts.unmount();
  aside.mockRestore();
  expect([plate.value, take.mock.calls]).toEqual(['粤ATM000001', []]);
});
