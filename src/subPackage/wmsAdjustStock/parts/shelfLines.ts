/** Lines lie on one shelf: another one begins a new list, the same one or none does not. */
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';

export function keepToShelf(document: { lines: Line[]; shelfId: string }, { valueId }: fieldOf<'shelf'>) {
  if (!valueId) return;
  if (document.shelfId && document.shelfId !== valueId) document.lines = [];
  document.shelfId = valueId;
}
