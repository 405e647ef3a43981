import { expect, test } from 'vitest';
import type { fieldObj } from '../tl_form/types';
import { fillFields, writeFields } from './recordFields';

const names = ['price', 'fee', 'noted', 'warehouse', 'place', 'tags', 'fresh', 'product.spec'];

test('a line that was only looked at stays as it was', () => {
  const line = { price: 0, fee: 20000, noted: null, warehouse: { id: '7' }, place: null, tags: ['a'], isNew: false };
  const before = structuredClone(line);
  const fields: fieldObj[] = [
    ...names.slice(0, 6).map((name): fieldObj => ({ tag: 'input', name })),
    { tag: 'switch', name: 'isNew' },
    { tag: 'text', name: 'price' },
  ];
  fillFields(fields, line, field => field.tag === 'text' && (field.value = '0.00 元'));
  expect(fields[0]!.value).toBe(0);
  writeFields(fields, line);
  expect(line).toEqual(before);
});

test('what was entered is written, but never over a record or a list', () => {
  const line: any = { price: 2, fee: 3, noted: null, warehouse: { id: '7' }, tags: ['a'], product: { spec: 'x' } };
  const fields = names.map((name): fieldObj => ({ tag: 'input', name, value: name === 'fee' ? '' : '新' }));
  writeFields(fields, line, (record, field) => field.name === 'warehouse' && (record.warehouse.id = '9'));
  expect(line).toMatchObject({ price: '新', fee: '', noted: '新', place: '新', fresh: '新' });
  expect(line).toMatchObject({ warehouse: { id: '9' }, tags: ['a'], product: { spec: 'x' } });
});
