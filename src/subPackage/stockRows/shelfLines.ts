/** Lines lie on one shelf: another one begins a new list, the same one or none does not. */
import type { fieldOf } from '@/components/TalmUI/form/tl_form/types';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';

interface OnShelf {
  lines: Line[];
  shelfId: string;
}

const isOther = ({ shelfId }: OnShelf, { valueId }: fieldOf<'shelf'>) => !!valueId && !!shelfId && shelfId !== valueId;

/** Whether there are lines that go with the choice of this shelf. */
export const losesLines = (document: OnShelf, shelf: fieldOf<'shelf'>) =>
  document.lines.length > 0 && isOther(document, shelf);

export function keepToShelf(document: OnShelf, shelf: fieldOf<'shelf'>) {
  if (isOther(document, shelf)) document.lines = [];
  if (shelf.valueId) document.shelfId = shelf.valueId;
}
