/** Between a record and the fields of its pop-up. */
import { getFieldValue, isBlank } from '@/utils/records';
import type { Line } from '../tl_formTable_comb/declaration';
import type { fieldObj } from '../tl_form/types';

type Named = fieldObj & { name: string };
const named = (fields: fieldObj[]) => fields.filter((field): field is Named => !!field.name);

/** Gives the values that each field starts with. */
export function fillFields(fields: fieldObj[], record: Line, voParseFun?: (field: fieldObj, record: Line) => void) {
  for (const field of named(fields)) {
    field.value = getFieldValue(record, field.name) ?? '';
    voParseFun?.(field, record);
  }
  return new Map(fields.map(field => [field, field.value]));
}

/** Sets one field of a record. What holds a record or a list is the page's to change, and no value stays no value. */
export function writeField(record: Line, name: string, value: unknown) {
  const old = record[name];
  if (typeof old === 'object' && (old || isBlank(value))) return;
  record[name] = isBlank(value) ? '' : value;
}

/** What only shows a value is written when the page has worked out another one since it was filled. */
export function writeFields(
  fields: fieldObj[],
  record: Line,
  filled: Map<fieldObj, unknown>,
  submitVoParseFun?: (record: Line, field: fieldObj) => void,
) {
  for (const field of named(fields)) {
    const isEntered = field.tag !== 'text' && !field.disabled;
    if (isEntered || field.value !== filled.get(field)) writeField(record, field.name, field.value);
    submitVoParseFun?.(record, field);
  }
}
