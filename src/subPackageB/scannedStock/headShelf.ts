/** The shelf that the head of a scanned document names, and which its lines lie on. */
import type { fieldObj, fieldOf } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import type { ScanLine, Shelf } from '@/components/TalmUI/scan/scanLines';

/** The head of a stored document names the shelf of the first line. */
export const storedShelf = ([first]: ScanLine[]) =>
  first?.shelf && { ...first.shelf, rootParent: { id: first.shelf.rootParent } };

export const shelfIn = ({ value, valueId, warehouseId = '' }: fieldOf<'shelf'>): Shelf | undefined =>
  valueId ? { id: valueId, wholeName: value, rootParent: warehouseId } : undefined;

export const chosenShelf = ({ head }: { head: fieldObj[] }) => shelfIn(fieldsByName(head)['shelf.wholeName']);

/** Says whether another shelf was picked than the one before. Who picks none keeps that one. */
export function isOtherShelf(field: fieldOf<'shelf'>, before: Shelf | undefined): boolean {
  if (!before) return false;
  const { id, wholeName, rootParent } = before;
  if (!field.valueId) Object.assign(field, { value: wholeName, valueId: id, warehouseId: rootParent });
  return field.valueId !== id;
}
