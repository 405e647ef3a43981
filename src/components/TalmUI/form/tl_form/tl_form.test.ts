/*
 * Mounts the real form over a reactive list of descriptors and checks what it shows, writes back
 * and reports. The tests drive it through the methods that a page calls, or through its inputs and
 * wheels, and then read the same descriptors, the emitted events and the mocked toast. What goes
 * through a watcher, such as a dictionary that arrives or a reset of dates, needs a `nextTick`
 * before the text is read. A few tests call the helpers of `values.ts` directly, partly to have
 * the type checker judge the names.
 */
import { mount } from '@vue/test-utils';
import { beforeEach, expect, test, vi } from 'vitest';
import { nextTick, reactive } from 'vue';
import { $bus } from '@/platform/bus';
import { toast } from '@/platform/feedback';
import { keepDictionary } from '@/utils/dictionary';
import { openPage, pageKey, startPages, topPage } from '@/platform/pageStack';
import { watchInputs } from '@/platform/typedInputs';
import tl_form from './tl_form.vue';
import type { fieldObj } from './types';
import wheelField from './wheelField.vue';
import { fieldsByName, fillFields, formFields, recordOf } from './values';

vi.mock('@/platform/feedback', () => ({ toast: vi.fn(), hideToast: vi.fn() }));
// `mockClear` returns the mock, which is a function, and Vitest calls a function returned from
// `beforeEach` as clean-up; `void` keeps it from that.
beforeEach(() => void vi.mocked(toast).mockClear());
watchInputs();

/**
 * The caller gets the reactive list that the form writes to, so `fields` shows each change without
 * asking the form. The page on top is read at the moment of mounting: a test that needs a certain
 * page must open it first. The `updated` hook goes in as a global mixin and so runs for every
 * component that redraws.
 */
function open(structure: fieldObj[], props = {}, updated = () => {}) {
  const fields = reactive(structure);
  const global = { mixins: [{ updated }], provide: { [pageKey as symbol]: topPage.value ?? {} }, stubs: ['tl_icon'] };
  return { fields, form: mount(tl_form, { props: { structure: fields, ...props }, global, attachTo: document.body }) };
}

test('a record with gaps fills every field, a quantity of 0 stays 0, and the page then sets what a lookup cannot give', () => {
  // An `input` is not among the kinds for which `keptBeside` finds an id next to the name, so the
  // 4 of `keeper.id` has to come from the page's own hook.
  const fill = (field: fieldObj, record: any) => {
    if (field.name === 'keeper.name') field.valueId = record.keeper?.id;
  };
  const { fields, form } = open(
    [
      { tag: 'input', name: 'keeper.name', value: '旧' },
      { tag: 'input', name: 'num', value: 5 },
      { tag: 'hidden', name: 'store.name', value: '旧', isHidden: true },
    ],
    { onVoParseFun: fill },
  );
  form.vm.updateTlFormStructure({ keeper: { name: '王', id: 4 }, num: 0, store: null });
  expect(fields.map(({ value }) => value)).toEqual(['王', 0, '']);
  expect(fields[0]!.valueId).toBe(4);
});

test('a reset empties values, the ids of chosen records and the parts of a value', () => {
  const { fields, form } = open([
    { tag: 'jumpSelectPage', value: '一号仓', valueId: 3 },
    { tag: 'selectTree', value: '货款', valueId: 5 },
    { tag: 'manyInput', value: '9', inputArray: [{ id: 1, value: '9' }] },
  ]);
  form.vm.resetPage();
  // The third field never had a `valueId`, and the reset doesn't give it one.
  expect(fields.map(({ value, valueId }) => [value, valueId])).toEqual([
    ['', ''],
    ['', ''],
    ['', undefined],
  ]);
  // Each part has a value of its own, so emptying the field's `value` alone would leave this 9
  // standing.
  expect(fields[2]!.inputArray![0]!.value).toBe('');
});

test('a record goes into the fields and comes out whole, with the ids of chosen records; the types know the names', () => {
  const fields = formFields([
    { tag: 'jumpSelectPage', name: 'store.name' },
    { tag: 'input', name: 'store.phone' },
    { tag: 'input', name: 'notes' },
  ]);
  // "store.name" belongs to a kind that chooses a record, so `store.id` comes out beside it though
  // no field has that name. "store.phone" is plain input and adds nothing but itself.
  expect(recordOf(fields)).toEqual({ store: { name: '', id: '', phone: '' }, notes: '' });
  const record = { store: { name: '一号仓', id: '3', phone: '' }, notes: '急' };
  expect(recordOf(fillFields(fields, record))).toEqual(record);
  // The two expected errors below count only when types are checked: a directive that finds no
  // error is one itself, so a misspelt name or key that began to pass would be noticed there, not
  // in the test run.
  expect(fieldsByName(fields)['store.name'].valueId).toBe('3');
  // @ts-expect-error no field has this name
  expect(fieldsByName(fields).note).toBeUndefined();
  // @ts-expect-error no field has this key
  formFields([{ tag: 'input', name: 'notes', requird: true }]);
});

test('a field may say no more than its kind', () => {
  const tags = [
    ...([
      'text',
      'hidden',
      'input',
      'textarea',
      'proTextArea',
      'manyInput',
      'numberBox',
      'switch',
      'checkbox',
    ] as const),
    ...(['checkboxs', 'calendar', 'picker', 'selectTree', 'datetime', 'region', 'jumpSelectPage'] as const),
  ];
  // With no label, value or list, neither drawing nor the reset may throw. The 16 kinds must give
  // 16 rows, the hidden kind among them.
  const { form } = open(tags.map(tag => ({ tag })));
  form.vm.resetPage();
  expect(form.findAll('.tl-field-row')).toHaveLength(tags.length);
});

test('a choice is named as soon as its dictionary has come; a code that is no longer offered shows as it came', async () => {
  const { fields, form } = open([{ tag: 'picker', dict: 'currency', value: '2', extParams: { hasEmptyOption: true } }]);
  // Until the dictionary is there, the code 2 has no name and the wheel asks for a choice instead
  // of showing the bare code.
  expect(form.text()).toContain('请选择');
  keepDictionary('currency', [
    { text: '人民币', value: '1' },
    { text: '美元', value: '2' },
  ]);
  await nextTick();
  expect(form.text()).toContain('美元');
  // Two entries of the dictionary and the empty one that `hasEmptyOption` puts with them.
  expect(fields[0]!.array).toHaveLength(3);
  fields[0]!.value = '7';
  await nextTick();
  expect(form.text()).toContain('7');
});

test.each([
  ['the 0 of one that nobody had touched becomes its first entry', 0, [], '1'],
  ['a choice stays', '2', [], '2'],
  ['an empty choice stays', '', [{ text: '', value: '' }], ''],
  ['a 0 that shows an empty choice stays', 0, [{ text: '', value: '' }], 0],
])('确定 on a wheel as it stands is no change that a page hears of: %s', async (_, value, empty, kept) => {
  const units = [...empty, { text: '克', value: '1' }, { text: '千克', value: '2' }];
  const { fields, form } = open([{ tag: 'picker', label: '重量单位', value, array: units }]);
  const wheel = form.getComponent(wheelField);
  // An empty choice has no text of its own, so 请选择 is read as '' before the entry is looked up.
  // The value '2' shows 千克 and gives index 1; with an empty choice in front, '' gives index 0.
  const shown = units.findIndex(({ text }) => text === wheel.text().replace(/^请选择$/, ''));
  wheel.vm.$emit('confirm', [shown]);
  expect(fields[0]!.value).toBe(kept);
  // Holds for the first row too, where the value does go from 0 to '1'.
  expect(form.emitted('tl_form_field_val_change')).toBeUndefined();
});

// An empty value counts as the choice 全部 unless the field is required. Without any value nothing
// has been chosen yet, so 全部 must not show although its value is empty.
test.each([
  ['全部', { value: '' }],
  ['请选择', { value: '', required: true }],
  ['请选择', {}],
  ['订单库存', { value: '0' }],
])('a wheel whose empty choice has a name shows %s for %o', (shown, field) => {
  const array = [
    { text: '全部', value: '' },
    { text: '订单库存', value: '0' },
  ];
  const { form } = open([{ tag: 'picker', label: '库存属性', array, ...field }]);
  expect(form.getComponent(wheelField).text()).toBe(shown);
});

test('a driver who has left the list of drivers is still called by his name', async () => {
  const driver: fieldObj = { tag: 'picker', name: 'driverBy.id', dict: 'driverInfoList' };
  // `fillFields` finds that the name ends in ".id" and keeps 林先生 with the id 9 in `stored`. The
  // dictionary that comes later knows only the id 1 and must not displace him.
  const { form } = open(fillFields([driver], { driverBy: { id: '9', name: '林先生' } }));
  expect(form.text()).toContain('林先生');
  keepDictionary('driverInfoList', [{ text: '陈先生', value: '1' }]);
  await nextTick();
  expect(form.text()).toContain('林先生');
});

const box: fieldObj = { tag: 'checkboxs', label: '标签', required: true, array: [] };
/**
 * Title, fields and the expected message; without a message the check has to pass.
 * `Number('1,000')` is NaN, which `numberFlaw` calls 只能填数字, and the caption stands before it. A 0
 * in a required number box is missing, while an empty list is a value.
 */
const checks: [string, fieldObj[], string?][] = [
  ['0 is missing', [{ tag: 'numberBox', label: '数量', required: true, value: 0 }], '请输入数量'],
  ['the first one is named', [{ tag: 'picker', label: '单位', required: true }, box], '请选择单位'],
  ['an empty list is a value', [{ ...box, value: [] }]],
  ...['1.2.3', '1,000', '5元'].map((value): (typeof checks)[number] => [
    `${value} is no amount`,
    [{ tag: 'input', label: '金额', inputType: 'digit', value }],
    '金额只能填数字',
  ]),
  ['a price below 0', [{ tag: 'input', label: '标准进价', inputType: 'digit', value: '-5' }], '标准进价不能小于0'],
  ['a correction below 0', [{ tag: 'input', label: '金额', inputType: 'digit', canBeNegative: true, value: '-5' }]],
  [
    'an end before its start',
    [
      { tag: 'datetime', name: 'start', label: '开工日期', value: '2027-01-05' },
      { tag: 'datetime', label: '完工日期', notBefore: 'start', value: '2027-01-04' },
    ],
    '完工日期不能早于开工日期',
  ],
  ['hidden fields may be empty', [{ tag: 'input', required: true, isHidden: true }]],
];
test.each(checks)('required fields: %s', (_, structure, message) => {
  const { form } = open(structure);
  expect(form.vm.valitatorFun()).toBe(!message);
  expect(vi.mocked(toast).mock.calls[0]?.[0]).toBe(message);
});

test('a check says where on the page the value is missing, in the word that it is given', () => {
  const { form } = open([{ tag: 'input', label: '品名', required: true }]);
  // The section goes between the verb and the caption, joined by 的; a given word takes the place
  // of 请输入. Neither carries over to the next call.
  form.vm.valitatorFun({ section: '基础信息' });
  form.vm.valitatorFun({ word: '请选择' });
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(['请输入基础信息的品名', '请选择品名']);
});

test('a number box keeps what is typed within its bounds, and says so; a larger number goes down by one', async () => {
  const { fields, form } = open([
    { tag: 'numberBox', label: '数量', value: 20000 },
    { tag: 'numberBox', label: '份数', value: 20000, max: 5 },
  ]);
  const [number, copies] = form.findAll('input');
  const minus = form.findAll('[aria-label="减少"]');
  for (const button of minus) await button.trigger('click');
  // A step moves a stored number by one even if it lies far above `max`: 20000 becomes 19999 and
  // not 5. The bound applies to what is typed, as the 9 below shows.
  expect(fields.map(({ value }) => value)).toEqual([19999, 19999]);
  await number!.setValue('30,000');
  expect(toast).not.toHaveBeenCalled();
  await copies!.setValue('9');
  expect(vi.mocked(toast).mock.calls[0]![0]).toBe('份数只能是0到5，已改为5');
  expect(fields.map(({ value }) => value)).toEqual([30000, 5]);
});

test('a number box holds what it shows: nothing once that is deleted, and no two numbers as one', async () => {
  const { fields, form } = open([{ tag: 'numberBox', label: '盘点数量', value: '' }]);
  const input = form.get('input');
  // `setValue` would fire a change after every input; here the typing must have its effect before
  // any change comes.
  const type = (text: string) => {
    input.element.value = text;
    return input.trigger('input');
  };
  await input.trigger('focus');
  // Browsers report no change of what is empty again.
  for (const text of ['5', '50', '5', '']) await type(text);
  expect(fields[0]!.value).toBe('');
  // Dropping the minus would make 125 out of two numbers, so the box ends up empty and says why.
  for (const text of ['12', '12-', '12-5']) await type(text);
  await input.trigger('change');
  expect([fields[0]!.value, input.element.value]).toEqual(['', '']);
  expect(vi.mocked(toast).mock.calls[0]![0]).toBe('盘点数量只能填数字');
  // On some phones a tap on + leaves the input as it is: half a number counts as none.
  await type('.');
  await form.get('[aria-label="增加"]').trigger('click');
  // With no number to start from, the button counts from 0.
  expect(fields[0]!.value).toBe(1);
});

test('typing draws that row alone; leaving it reports the change with the place of the field', async () => {
  const updated = vi.fn();
  const structure: fieldObj[] = ['a', 'b', 'c'].map(name => ({ tag: 'input', name, label: name }));
  const { form } = open([{ tag: 'input', isHidden: true }, ...structure], {}, updated);
  const input = form.findAll('input')[1]!;
  await input.setValue('12');
  // One call means that one component was redrawn, although the form has three visible rows.
  expect(updated).toHaveBeenCalledOnce();
  expect(form.emitted('tl_form_field_val_change')).toBeUndefined();
  await input.trigger('blur');
  // The place counts hidden fields as well: b is the second input but stands at index 2 of the
  // structure.
  expect(form.emitted('tl_form_field_val_change')![0]).toMatchObject([{ detail: { value: '12' } }, '12', 'b', {}, 2]);

  // A `formIndex` of 0 must win over the field's own place, so it can't be tested for truthiness.
  await form.setProps({ formIndex: 0 });
  await input.trigger('blur');
  expect(form.emitted('tl_form_field_val_change')![1]![4]).toBe(0);
});

test('an app-wide reset of dates empties those of the page on top, not those that wait below', async () => {
  startPages({ pages: [], entryPage: '/fixtures/home', loginPage: '/fixtures/login' });
  // Built anew for each form: a shared descriptor would be emptied for both at once.
  const day = (): fieldObj[] => [{ tag: 'datetime', type: 2, value: '2027-01-31' }];
  const below = open(day());
  openPage('/fixtures/login');
  const top = open(day());
  $bus.emit('resetDateTimeVal');
  await nextTick();
  expect(top.form.text()).toContain('请选择');
  expect([top.fields[0]!.value, below.fields[0]!.value]).toEqual(['', '2027-01-31']);
});
