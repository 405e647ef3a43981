/**
 * Shelf positions in forms, searches and lines. Records hold one as the picker answers it: `id`, `wholeName`, `parentId`
 * and `rootParent`, the warehouse.
 */
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import type { FieldValue, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';

export type Shelf = Record<string, any> | null | undefined;

/** The warehouse of a shelf, which scanned goods carry as the id alone. */
export const warehouseIdOf = (shelf: Shelf): string => shelf?.rootParent?.id ?? (shelf?.rootParent || '');

/** What a field holds of a shelf, or of none. */
export const shelfChoice = (shelf: Shelf) =>
  shelf?.id
    ? { value: shelf.wholeName ?? shelf.name, valueId: shelf.id, warehouseId: warehouseIdOf(shelf) }
    : { value: '', valueId: '', warehouseId: '' };

/**
 * The shelf of a document: the field keeps the shelf's id in `valueId` and the warehouse's in `warehouseId`. A search
 * says with `picked` which of them it sends, such as `{ warehouseIds: 'rootParent.id' }`.
 */
export const shelfField = <More extends object>(name: string, label: string, more?: More) => ({
  ...{ name, label, tag: 'shelf' as const },
  ...(more as More),
});

/** The shelf that each line holds as a record under the name; batch edit offers it, too. */
export const shelfValue = (
  name: string,
  label: string,
  more: Partial<fieldOf<'shelf'> & FieldValue> = {},
): LineValues => {
  const members = ['wholeName', 'id', 'parentId', 'rootParent.id'];
  const picked = Object.fromEntries(members.map(member => [`${name}.${member}`, member]));
  return { [`${name}.wholeName`]: { ...{ label, tag: 'shelf', isBatch: true, picked }, ...more } as FieldValue };
};
