import { expect, test, vi } from 'vitest';
import { usePinyinInitials } from './pinyin';

vi.mock('@/platform/feedback', () => ({ fetched: (code: unknown) => code }));

test('initials come in capitals, with the letters and digits of the name as it stands by then', async () => {
  const initialsOf = usePinyinInitials();
  const taken: string[] = [];
  const take = (initials: string) => taken.push(initials);
  let name = '写错了';
  const late = initialsOf(() => name, take);
  name = '重庆童乐玩具有限公司';
  await late;
  await initialsOf(() => name, take);
  // From now on the answer is there before the form goes on.
  void initialsOf(() => '3M（中国）有限公司', take);
  void initialsOf(() => 'ABC 五金-2厂', take);
  void initialsOf(() => '', take);
  expect(taken).toEqual(['CQTLWJYXGS', '3MZGYXGS', 'ABCWJ2C', '']);
});
