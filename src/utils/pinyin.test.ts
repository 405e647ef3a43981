/*
 * Drives `usePinyinInitials` with plain objects in place of a form's fields. The sounds are loaded
 * once for the module and then stay, so the order of steps counts: the first `renew` has to wait
 * for them, later ones do not.
 */
import { expect, test, vi } from 'vitest';
import { usePinyinInitials } from './pinyin';

vi.mock('@/platform/feedback', () => ({ fetched: (code: unknown) => code }));

const fieldsOf = (name = '', initials = '') => ({ name: { value: name }, pinyinAbbreviation: { value: initials } });

test('initials come in capitals, with the letters and digits of the name as it stands by then', async () => {
  const fields = fieldsOf('写错了');
  const initials = usePinyinInitials(() => fields);
  const late = initials.renew();
  fields.name.value = '重庆童乐玩具有限公司';
  await late;
  expect(fields.pinyinAbbreviation.value).toBe('');
  await initials.renew();
  expect(fields.pinyinAbbreviation.value).toBe('CQTLWJYXGS');
  // From now on they are there before the form goes on.
  for (const [name, made] of [
    ['3M（中国）有限公司', '3MZGYXGS'],
    ['ABC 五金-2厂', 'ABCWJ2C'],
    ['', ''],
  ] as const) {
    fields.name.value = name;
    // Not awaited: with the sounds there, `renew` meets no await and has written the initials by
    // the time it returns.
    void initials.renew();
    expect(fields.pinyinAbbreviation.value).toBe(made);
  }
});

test('initials that were written by hand stay while the name does', async () => {
  const fields = fieldsOf('大华', 'DAHUA');
  const initials = usePinyinInitials(() => fields);
  // Makes 大华 the known name; without this the next `renew` would put DH in place of DAHUA.
  initials.loaded();
  await initials.renew();
  expect(fields.pinyinAbbreviation.value).toBe('DAHUA');
  fields.name.value = '大华玩具';
  await initials.renew();
  expect(fields.pinyinAbbreviation.value).toBe('DHWJ');
  fields.pinyinAbbreviation.value = 'DH';
  await initials.renew();
  expect(fields.pinyinAbbreviation.value).toBe('DH');
  // After 重置 the same name is typed once more.
  fields.pinyinAbbreviation.value = '';
  await initials.renew();
  expect(fields.pinyinAbbreviation.value).toBe('DHWJ');
});
