/** What pages read from the fields of a form, and put into them. */
import { getFieldValue, setFieldValue } from '@/utils/records';
import type { fieldKey, fieldObj, fieldOfAny, fieldTag } from './types';

/** A field whose name and kind the types know. */
type Known<F> = F extends { tag: infer T extends fieldTag }
  ? fieldOfAny<T> & (F extends { name: infer N extends string } ? { name: N } : { name?: undefined })
  : never;

/** Inference alone would let a misspelt key pass. */
type NoOther<F> = { [K in Exclude<keyof F, fieldKey>]?: never };

/** The fields of a form, each with a value from the start. The types know their names, and find a misspelt one. */
export function formFields<const F extends fieldObj>(fields: (F & NoOther<F>)[]): Known<F>[] {
  for (const field of fields) field.value ??= '';
  return fields as unknown as Known<F>[];
}

type ByName<F extends { name?: string }> = string extends F['name']
  ? Record<string, any>
  : { [One in F as Exclude<One['name'], undefined>]: One };

/** The fields by their names. */
export const fieldsByName = <F extends { name?: string }>(fields: F[]) =>
  Object.fromEntries(fields.map(field => [field.name, field])) as ByName<F>;

/** What a field holds of a chosen record, or of none. */
export const choiceOf = (record?: { id?: unknown; name?: unknown } | null) =>
  record?.id ? { value: record.name, valueId: record.id } : { value: '', valueId: '' };

const CHOSEN: fieldTag[] = ['jumpSelectPage', 'searchAndSelect', 'selectTree'];

/** Where the id of a chosen record stands: beside the name that the field shows, as in "keeper.name". */
const idPath = ({ tag, name = '' }: fieldObj) =>
  CHOSEN.includes(tag) && name.endsWith('.name') ? name.replace(/name$/, 'id') : '';

/** Puts what a record says into the fields. */
export function fillFields<F extends fieldObj>(fields: F[], record: unknown): F[] {
  for (const field of fields) {
    field.value = getFieldValue(record, field.name ?? '') || '';
    if (idPath(field)) field.valueId = getFieldValue(record, idPath(field));
  }
  return fields;
}

/** The record that the fields describe. */
export function recordOf(fields: fieldObj[]): Record<string, any> {
  const record = {};
  for (const field of fields) {
    if (!field.name) continue;
    setFieldValue(record, field.name, field.value ?? '');
    if (idPath(field)) setFieldValue(record, idPath(field), field.valueId ?? '');
  }
  return record;
}
