/** How a list page describes its documents. */
import type { BatchList } from '@/utils/batch';
import type { ListCall } from '../paging/usePaging';
import type { fieldObj } from '../tl_form/types';

export type Row = Record<string, any>;

export interface DataTable extends Partial<ListFace> {
  getDataFun: ListCall;
  /** What messages call such a document. */
  billName?: string;
  /** Two lists behind two tabs, in place of the list's own face. The second is the documents, and stands open. */
  headerTab?: [HeaderTab, HeaderTab];
  /** The box above the list, and the query field that carries its text. */
  tl_searchBox?: { placeHolder: string; searchName?: string };
  searchUrl?: string;
  /** The page that a row opens; a function may give each row an address of its own, or none. */
  detailView?: string | ((row: Row) => string | undefined);
  /** Whether a long press starts the ticking of rows; it does unless false. */
  isNeedBatch?: boolean;
  toolBarStructure?: ToolBarItem[];
}

/** What one list searches by and shows. */
export interface ListFace {
  tabs?: string[];
  searchStructure: SearchField[];
  dataTableStructure: CardStructure;
}

export interface HeaderTab extends ListFace {
  name: string;
}

/** A field of the search page; hidden ones only travel in the query. */
export type SearchField = fieldObj & {
  name: string;
  /** What a picked record fills in: fields by name, each with the record's member. They need no line of their own. */
  picked?: Record<string, string>;
  /** The field whose date must not be earlier. */
  notAfter?: string;
  /** Stands behind the value in the query, such as the time of day behind a date. */
  suffix?: string;
};

/** A dotted field name, or a function of the row. */
export type CardText = string | ((row: Row) => unknown);

export interface CardLine {
  text: CardText;
  visible?: (row: Row) => unknown;
  /** Money that should catch the eye. */
  isAmount?: boolean;
  /** Takes the whole width. */
  isLongText?: boolean;
}

/** Lines by their captions. */
export type CardLines = Record<string, CardText | CardLine>;

export interface CardStructure {
  /** Field of the document's number or name. */
  header: string;
  tags?: StatusTag[];
  content: CardLines;
  /** Figures at the lower right: fields by their captions. */
  rightBottom?: Record<string, string>;
  /** The field with the rows that the card unfolds, and their lines. */
  collapseArrayField?: { name: string; structure: CardLines };
}

/** The status that a card shows; each of three steps has its colour. */
export type StatusTag = (row: Row) => { text: string; step: 0 | 1 | 2 };

export interface MenuEntry {
  valueId?: string;
  text: string;
}

export type ToolBarItem =
  | { type: 'add'; text: string; jumpUrl: string; popupList?: MenuEntry[] | ((reply: any) => MenuEntry[]) }
  | { type: 'warning'; label: string }
  | { type: 'print'; text: string; jumpParams: PrintParams }
  | { type: 'more'; text: string; popupList: BatchItem[] }
  | ({ type: 'delete' | 'other' } & BatchItem);

export interface PrintParams {
  printUrl: string;
  printType: 'document' | 'barCode';
  billType: string;
}

/** Does something with the ticked rows, of which there is at least one. */
export interface BatchItem extends MenuEntry {
  click: (rows: Row[], list: BatchList) => void;
}
