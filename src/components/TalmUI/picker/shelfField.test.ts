/*
 * Takes a shelf from a record into a form field and back, and finds its warehouse in each form
 * that `rootParent` may have.
 */
import { expect, test } from 'vitest';
import { fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { shelfField, warehouseIdOf } from './shelfField';

test('a document keeps the id of its shelf and that of the warehouse', () => {
  const warehouse = { id: 's', wholeName: '成品仓-A区-01', rootParent: { id: 'w' } };
  const [field] = fillFields([shelfField('warehouse', '盘点仓位', { required: true })], { warehouse });
  expect(field).toMatchObject({ label: '盘点仓位', value: '成品仓-A区-01', valueId: 's', warehouseId: 'w' });
  // The whole shelf comes back, `rootParent` included, though the field's `value` is just the
  // name.
  expect(recordOf([field!])).toEqual({ warehouse });
});

test('scanned goods carry the warehouse of their shelf as an id', () => {
  const shelves = [{ rootParent: { id: 'w' } }, { rootParent: 'w' }, { rootParent: {} }, null];
  expect(shelves.map(warehouseIdOf)).toEqual(['w', 'w', '', '']);
});
