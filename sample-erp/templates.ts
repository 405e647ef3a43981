/** Builds print templates as the server keeps them: elements placed in points, written as JSON text. */
import type { PrintTemplate } from '../src/records/printing';

/** A template with the columns of its table, each "field caption". */
export interface StoredTemplate extends PrintTemplate {
  columns: string[];
  /** The kind of document that it is for, by its code. */
  billType: string;
}

type Template = Omit<StoredTemplate, 'id' | 'billType' | 'isDefault'>;

const pointsPerMm = 1 / 0.3527;

/** Double quotes stand as an entity, and line breaks inside a text are real ones behind a backslash. */
const encode = (elements: object[]) => JSON.stringify(elements).replaceAll('\\n', '\\\n').replaceAll('"', '&quot;');

const element = (type: string, options: object) => ({ options, printElementType: { type } });

/** "field caption" as the template names it. */
function captioned(text: string) {
  const [field, title] = text.split(' ');
  return { field, title };
}

const receipt = '请当面点清，签字即视为"验收合格"\n签收人：';

/** A title, captioned fields, a table of the lines if there are any, more fields below it, and where to sign. */
export function documentTemplate(
  name: string,
  title: string,
  width: number,
  height: number,
  fields: string[],
  columns: string[],
  foot: string[],
  isSigned: boolean,
): Template {
  const across = Math.round(width * pointsPerMm);
  let top = 0;
  const place = (points: number) => ({ left: 12, top: (top += points), width: across - 24, height: 12 });
  const text = (each: string) => element('text', { ...place(16), ...captioned(each), fontSize: 10.5 });
  const elements = [
    element('text', { ...place(10), title, fontSize: 18, fontWeight: '700' }),
    ...fields.map(text),
    element('hline', place(18)),
    ...(columns.length ? [element('tableCustom', { ...place(8), columns: [columns.map(captioned)] })] : []),
    ...(columns.length ? [element('hline', place(40))] : []),
    ...foot.map(text),
    ...(isSigned ? [element('text', { ...place(20), title: receipt, fontSize: 9 })] : []),
  ];
  return { name, width, height, columns, printElements: encode(elements) };
}

/** A barcode with captioned fields below it. */
export function labelTemplate(name: string, width: number, height: number, fields: string[]): Template {
  const place = { left: 8, width: width * 2, height: 15 };
  const elements = [
    element('text', { ...place, top: 4, field: 'Entity.code', title: '条码', textType: 'barcode' }),
    ...fields.map((each, index) => {
      const { field, title } = captioned(each);
      return element('text', { ...place, top: 24 + index * 12, field: `Entity.${field}`, title, fontSize: 9 });
    }),
  ];
  return { name, width, height, columns: [], printElements: encode(elements) };
}
