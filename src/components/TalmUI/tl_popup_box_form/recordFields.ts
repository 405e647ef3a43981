/** Between a record and the fields of its pop-up. */
import { getFieldValue, isBlank } from '@/utils/records';
import type { Line } from '../tl_formTable_comb/declaration';
import type { fieldObj } from '../tl_form/types';

type Named = fieldObj & { name: string };
const named = (fields: fieldObj[]) => fields.filter((field): field is Named => !!field.name);

export function fillFields(fields: fieldObj[], record: Line, voParseFun?: (field: fieldObj, record: Line) => void) {
  for (const field of named(fields)) {
    field.value = getFieldValue(record, field.name) ?? '';
    voParseFun?.(field, record);
  }
}

/** Sets one field of a record. What holds a record or a list is the page's to change, and no value stays no value. */
export function writeField(record: Line, name: string, value: unknown) {
  const old = record[name];
  if (typeof old === 'object' && (old || isBlank(value))) return;
  record[name] = isBlank(value) ? '' : value;
}

export function writeFields(
  fields: fieldObj[],
  record: Line,
  submitVoParseFun?: (record: Line, field: fieldObj) => void,
) {
  for (const field of named(fields)) {
    if (field.tag !== 'text' && !field.disabled) writeField(record, field.name, field.value);
    submitVoParseFun?.(record, field);
  }
}
