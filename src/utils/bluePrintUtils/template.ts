/** A print template of the server and the records to print with it, made ready for the page builders. */
import { getObjValue } from '../records';

export type PrintRecord = Record<string, unknown>;

/** One element of a template; positions and sizes are in points. */
export interface PrintElement {
  type: 'text' | 'tableCustom' | 'image' | 'hline';
  field: string;
  title: string;
  left: number;
  top: number;
  width: number;
  height: number;
  fontSize?: number;
  fontWeight?: number | string;
  isBarcode: boolean;
  columns: { field: string; title: string }[];
}

export interface PrintTemplateRecord {
  name?: string;
  /** In millimetres. */
  width?: number | string;
  height?: number | string;
  /** JSON text of the elements, its double quotes written as entities. */
  printElements?: string;
}

export interface PrintStruct {
  width: number;
  height: number;
  /** From the top of the page to its bottom. */
  elements: PrintElement[];
  records: PrintRecord[];
}

interface TemplateElement {
  options: {
    field?: string;
    title?: string;
    left?: number | string;
    top?: number | string;
    width?: number | string;
    height?: number | string;
    fontSize?: number | string;
    fontWeight?: number | string;
    textType?: string;
    /** Only the first row of columns counts. */
    columns?: { field?: string; title?: string }[][];
  };
  printElementType: { type: PrintElement['type'] };
}

/** Throws when the elements can't be read. */
export function getPrintTemplateStruct(template?: PrintTemplateRecord): PrintElement[] {
  if (!template?.printElements) return [];
  const json = template.printElements
    .replaceAll('&quot;', '"')
    .replace(/\\([\r\n])/g, (_, lineBreak) => (lineBreak === '\r' ? '\\r' : '\\n'));
  const elements: TemplateElement[] = JSON.parse(json);
  return elements
    .filter(element => element?.options && element.printElementType)
    .map(({ options, printElementType }) => ({
      type: printElementType.type,
      field: options.field ?? '',
      title: `${options.title ?? ''}`,
      left: Number(options.left) || 0,
      top: Number(options.top) || 0,
      width: Number(options.width) || 0,
      height: Number(options.height) || 0,
      fontSize: Number(options.fontSize) || undefined,
      fontWeight: options.fontWeight || undefined,
      isBarcode: options.textType === 'barcode',
      columns: (options.columns?.[0] ?? []).map(({ field, title }) => ({ field: field ?? '', title: title ?? '' })),
    }))
    .sort((a, b) => a.top - b.top);
}

const numberRows = (rows: unknown) => (Array.isArray(rows) ? rows.map((row, i) => ({ ...row, index: i + 1 })) : []);

/** A path that ends early, at 0 or false, gives that; one that ends at another plain value gives nothing. */
const valueAt = (record: PrintRecord, path: string) =>
  path
    .split('.')
    .reduce<any>((value, name) => (value && typeof value !== 'object' ? '' : getObjValue(value, name)), record);

function readRecord(record: PrintRecord | undefined, rows: unknown, elements: PrintElement[], title: unknown) {
  const source = rows ? { ...record, table: rows } : { ...record };
  const values: PrintRecord = { ...source, title };
  for (const { type, field } of elements) {
    if (!field) continue;
    const value = valueAt(source, field);
    values[field] = type === 'tableCustom' ? numberRows(value) : value;
  }
  return values;
}

/** Each record keeps its own keys and holds the value of every template field under the field's whole path. */
export function parsePrintDataRecords(
  records: PrintRecord[] | undefined,
  rowLists: unknown[] | undefined,
  template: PrintTemplateRecord | undefined,
): PrintStruct {
  const elements = getPrintTemplateStruct(template);
  const printed = template?.printElements ? (records?.length ? records : [{}]) : [];
  return {
    width: Number(template?.width) || 0,
    height: Number(template?.height) || 0,
    elements,
    records: printed.map((record, i) => readRecord(record, rowLists?.[i], elements, template?.name)),
  };
}
