/** Small forms of which a document has any number. */
import type { fieldObj } from '../tl_form/types';
import { fillFields } from '../tl_form/values';

export interface FormLine {
  fields: fieldObj[];
  /** Given, the heading folds the form. */
  isOpen?: boolean;
}

export interface LineMark {
  label: string;
  /** Why the marked form can't be removed; without it, it can. */
  stays?: string;
}

/** Whether a field of the same name holds the same in another form. */
export function isRepeated(field: fieldObj, forms: fieldObj[][]) {
  const held = ({ value, valueId }: fieldObj) => String(valueId || value || '');
  const others = forms.flat().filter(other => other.name === field.name && other !== field);
  return !!held(field) && others.some(other => held(other) === held(field));
}

/** The values to read in a small form are those of the record that was chosen in it: their names say where it has them. */
export const tellOf = (record: unknown, fields: fieldObj[]) =>
  fillFields(
    fields.filter(({ tag }) => tag === 'text'),
    record,
  );
