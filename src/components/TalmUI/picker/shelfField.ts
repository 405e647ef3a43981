/**
 * Shelf positions in forms and lines. A record holds one as the picker answers it: `id`, `wholeName`, `parentId`, and
 * `rootParent`, the warehouse. A search says for itself what it sends of it:
 * `{ name: 'wholeName', label: '仓库', tag: 'shelf', picked: { wholeName: 'wholeName', warehouseIds: 'id' } }`.
 */
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import type { FieldValue } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import type { Named } from '@/records/common';
import type { Partly } from '@/records/fields';
import type { Shelf } from '@/records/stock';

/** A shelf that was chosen, or that scanned goods have: some name its warehouse by the id alone. */
export interface GivenShelf extends Omit<Partly<Shelf>, 'rootParent'> {
  rootParent?: Partly<Named> | string;
}

/** The warehouse of a shelf. */
export const warehouseIdOf = (shelf?: GivenShelf | null): string => {
  const warehouse = shelf?.rootParent;
  return (typeof warehouse === 'object' ? warehouse?.id : warehouse) ?? '';
};

/** Puts a shelf, or none, into its field. */
export function putShelf(field: fieldOf<'shelf'>, shelf?: GivenShelf | null) {
  field.value = shelf?.wholeName ?? '';
  field.valueId = shelf?.id ?? '';
  field.warehouseId = warehouseIdOf(shelf);
}

/** The shelf that a document holds under the name. The field has its id as `valueId`, the warehouse's as `warehouseId`. */
export const shelfField = <Name extends string>(name: Name, label: string, more: Partial<fieldOf<'shelf'>> = {}) => ({
  ...more,
  label,
  tag: 'shelf' as const,
  name: `${name}.wholeName` as const,
});

type ShelfValue = Partial<fieldOf<'shelf'> & Pick<FieldValue, 'popupLabel' | 'batchLabel' | 'only'>>;

/** The shelf that each line holds under the name; batch edit offers it, too. */
export function shelfValue<Name extends string>(name: Name, label: string, more: ShelfValue = {}) {
  const members = ['wholeName', 'id', 'parentId', 'rootParent.id'];
  const picked = Object.fromEntries(members.map(member => [`${name}.${member}`, member]));
  const value = { ...more, tag: 'shelf' as const, label, isBatch: true, picked };
  return { [`${name}.wholeName`]: value } as Record<`${Name}.wholeName`, typeof value>;
}
