/** The line between a list and its search page. */
import type { Fields } from '@/platform/http';
import { openPage } from '@/platform/pageStack';
import type { SearchField } from '../tl_dataTable/declaration';

/** What the search page starts from: the list's search fields, and the answer that it gave last. */
export interface SearchOptions {
  structure: SearchField[];
  queryObj?: Fields;
}

/** Opens a search page; its answer has a value for each field. */
export function openSearchPage(
  url: string,
  structure: SearchField[],
  queryObj: Fields | undefined,
  answered: (queryObj: Fields) => void,
) {
  const channel = openPage(url);
  channel.emit('searchStructureEvent', { structure, queryObj } satisfies SearchOptions);
  channel.on('dataTableSearchEvent', answered);
}
