import { getObjValue } from '../records';
import type { PrintElement, PrintStruct } from './template';
import { pointsToMm } from './textLines';

/** What a page says, from top to bottom. The preview and the printer text are both made of it. */
export interface PageBlock {
  type: 'title' | 'fixedText' | 'fieldText' | 'table' | 'hline';
  element: PrintElement;
  alignment: 'Left' | 'Center' | 'Right';
  caption: string;
  value: string;
  /** The cells of a table's rows. */
  rows: string[][];
}

function alignmentOf({ left, width }: PrintElement, paperWidth: number): PageBlock['alignment'] {
  const centre = pointsToMm(left + width / 2);
  if (centre < paperWidth / 3) return 'Left';
  return centre > (paperWidth * 2) / 3 ? 'Right' : 'Center';
}

function readTable({ field, columns }: PrintElement, record: Record<string, unknown>) {
  const rows = field ? record[field] : record.table;
  const cell = (row: unknown, name: string) => `${getObjValue(row, name)}${name === 'printShowMap.sort' ? '.' : ''}`;
  return {
    caption: columns.map(column => `${column.title} `).join(''),
    rows: Array.isArray(rows) ? rows.map(row => columns.map(column => cell(row, column.field))) : [],
  };
}

/** The page of the record at the index; undefined when there is no such record. */
export function documentPage({ elements, records, width }: PrintStruct, index: number): PageBlock[] | undefined {
  const record = records[index];
  if (!record) return undefined;
  return elements.flatMap((element, i): PageBlock[] => {
    const { type, field, title } = element;
    const block = { element, alignment: alignmentOf(element, width), caption: title, value: '', rows: [] };
    if (type === 'hline') return [{ ...block, type }];
    if (type === 'tableCustom') return [{ ...block, type: 'table', ...readTable(element, record) }];
    if (type !== 'text') return [];
    if (field) return [{ ...block, type: 'fieldText', caption: `${title}：`, value: `${record[field]}` }];
    return [{ ...block, type: i === 0 ? 'title' : 'fixedText' }];
  });
}
