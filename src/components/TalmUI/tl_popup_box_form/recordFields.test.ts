/*
 * Follows values from a record into pop-up fields with `fillFields` and back with `writeFields`,
 * which takes what the first returned. The tests expect a field to change the record only if its
 * value differs from what filling left, and never in place of an object or list.
 */
import { expect, test } from 'vitest';
import type { fieldObj } from '../tl_form/types';
import { fillFields, writeFields } from './recordFields';

const names = ['price', 'fee', 'noted', 'warehouse', 'place', 'tags', 'fresh', 'product.spec'];

test('a line that was only looked at stays as it was', () => {
  const line = { price: 0, fee: 20000, noted: null, warehouse: { id: '7' }, place: null, tags: ['a'], isNew: false };
  // A deep copy, so that a write into `warehouse` or `tags` would show too.
  const before = structuredClone(line);
  // `price` appears twice: the input must keep the number 0 while the text field shows a formatted
  // one.
  const fields: fieldObj[] = [
    ...names.slice(0, 6).map((name): fieldObj => ({ tag: 'input', name })),
    { tag: 'switch', name: 'isNew' },
    { tag: 'text', name: 'price' },
  ];
  const filled = fillFields(fields, line, field => field.tag === 'text' && (field.value = '0.00 元'));
  expect(fields[0]!.value).toBe(0);
  writeFields(fields, line, filled);
  expect(line).toEqual(before);
});

test('a sum that the page has worked out in the pop-up reaches the line, one that it only shows does not', () => {
  const line: any = { realWeight: 250, realWeightSum: 1, weightSum: 0.12345 };
  const fields: fieldObj[] = [
    { tag: 'input', name: 'realWeight' },
    { tag: 'text', name: 'realWeightSum' },
    { tag: 'text', name: 'weightSum' },
  ];
  // The callback sets '0.12' during filling, so it must not replace 0.12345; the 1.04 set
  // afterwards must replace the 1.
  const filled = fillFields(fields, line, field => field.name === 'weightSum' && (field.value = '0.12'));
  fields[0]!.value = '260';
  fields[1]!.value = 1.04;
  writeFields(fields, line, filled);
  expect(line).toEqual({ realWeight: '260', realWeightSum: 1.04, weightSum: 0.12345 });
});

test('what was entered is written, but never over a record or a list', () => {
  const line: any = { price: 2, fee: 3, noted: null, warehouse: { id: '7' }, tags: ['a'], product: { spec: 'x' } };
  const fields = names.map((name): fieldObj => ({ tag: 'input', name, value: name === 'fee' ? '' : '新' }));
  // With an empty map no field counts as filled, so even the emptied `fee` is written. The
  // callback reaches into `warehouse`, which the plain write leaves alone.
  writeFields(fields, line, new Map(), (record, field) => field.name === 'warehouse' && (record.warehouse.id = '9'));
  expect(line).toMatchObject({ price: '新', fee: '', noted: '新', place: '新', fresh: '新' });
  expect(line).toMatchObject({ warehouse: { id: '9' }, tags: ['a'], product: { spec: 'x' } });
});
