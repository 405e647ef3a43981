import { expect, test } from 'vitest';
import { categoryFields, categoryRecord } from './categoryFields';
import { categoryKind } from './categoryKinds';
import { categoryNodes, topsOf } from './categoryTree';

const rows = [
  { id: 'b', pId: 'a', pIds: '0,a', name: '积木' },
  { id: 'a', pId: '0', pIds: '0,', name: '益智玩具' },
  { id: 'x', pId: 'gone', pIds: 'gone', name: '旧类别' },
  { id: '0', pId: '0', name: '全部' },
];
const shown = (keyword: string) =>
  [...categoryNodes(rows, keyword).values()].filter(({ isShow }) => isShow).map(({ name }) => name);

test('rows in any order make one tree; one whose parent is missing stands at its top', () => {
  const nodes = categoryNodes(rows);
  expect(topsOf(nodes).map(({ name }) => name)).toEqual(['旧类别', '全部']);
  expect(nodes.get('0')!.children[0]!.children[0]).toMatchObject({ id: 'b', wholeName: '全部-益智玩具-积木' });
});

test('a search shows what has the word in its name, and what lies above it', () => {
  expect(shown('积木')).toEqual(['积木', '益智玩具', '全部']);
  expect(shown('益智')).toEqual(['益智玩具', '全部']);
  expect(shown(' 益智 ')).toEqual(shown('益智'));
});

test('a category whose parent the server has left out stays below it', () => {
  const kind = categoryKind('2')!;
  const fields = categoryFields(kind, { billType: '2' }, categoryNodes(rows).get('x'));
  expect(categoryRecord(kind, fields, 'x')).toEqual({
    id: 'x',
    type: '',
    name: '旧类别',
    parent: { id: 'gone', name: '' },
    readonly: 'false',
    sort: '',
  });
});
