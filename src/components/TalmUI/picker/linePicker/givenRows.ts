/** Rows that an opener hands to his picker, and that are searched on the phone. */
import type { ListCall } from '@/components/TalmUI/list/paging/usePaging';
import { usePage } from '@/platform/pageStack';

type Row = Record<string, any>;

const bare = (text: unknown) =>
  String(text ?? '')
    .replace(/\s/g, '')
    .toLowerCase();

/** Whether a text holds another one, whatever blanks stand in either. */
export const holdsText = (text: unknown, sought: unknown) => bare(text).includes(bare(sought));

/** For `getDataFun`. The opener says them with `openPicker(…).emit('rows', rows)`. */
export function useGivenRows(isSought: (row: Row, query: Row) => boolean): ListCall {
  const { opener, wasOpen } = usePage();
  // After a reload there is nobody to say them.
  const given = new Promise<Row[]>(resolve => (wasOpen ? resolve([]) : opener.on('rows', resolve)));
  return (query, ok) => void given.then(rows => ok({ data: rows.filter(row => isSought(row, query)), lastPage: true }));
}
