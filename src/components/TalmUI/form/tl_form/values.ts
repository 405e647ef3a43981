/** What pages read from the fields of a form, and put into them. */
import type { AnyRecord } from '@/records/fields';
import { getFieldValue, setFieldValue } from '@/utils/records';
import type { fieldKey, fieldObj, fieldOfAny, fieldTag } from './types';

/** A field whose name and kind the types know. */
type Known<F> = F extends { tag: infer T extends fieldTag }
  ? fieldOfAny<T> & (F extends { name: infer N extends string } ? { name: N } : { name?: undefined })
  : never;

/** Inference alone would let a misspelt key pass, also in a single one of the fields. */
type NoOther<F> = { [K in Exclude<F extends unknown ? keyof F : never, fieldKey>]?: never };

/** The fields of a form, each with a value from the start. The types know their names, and find a misspelt one. */
export function formFields<const F extends fieldObj>(fields: (F & NoOther<F>)[]): Known<F>[] {
  for (const field of fields) field.value ??= '';
  return fields as unknown as Known<F>[];
}

type ByName<F extends { name?: string }> = string extends F['name']
  ? AnyRecord
  : { [One in F as Exclude<One['name'], undefined>]: One };

/** The fields by their names. */
export const fieldsByName = <F extends { name?: string }>(fields: F[]) =>
  Object.fromEntries(fields.map(field => [field.name, field])) as ByName<F>;

/** What a field holds of a chosen record, or of none. */
export const choiceOf = (record?: { id?: unknown; name?: unknown } | null) =>
  record?.id ? { value: record.name, valueId: record.id } : { value: '', valueId: '' };

const CHOSEN: fieldTag[] = ['jumpSelectPage', 'searchAndSelect', 'selectTree', 'shelf'];

/** What a field keeps of a chosen record stands beside the name that it shows, as in "keeper.name" and "keeper.id". */
function keptBeside({ tag, name = '' }: fieldObj): [key: 'valueId' | 'warehouseId', path: string][] {
  const holder = /^(.+\.)(name|wholeName)$/.exec(name)?.[1];
  if (!holder || !CHOSEN.includes(tag)) return [];
  const id = ['valueId', `${holder}id`] as [key: 'valueId', path: string];
  return tag === 'shelf' ? [id, ['warehouseId', `${holder}rootParent.id`]] : [id];
}

/** Who a record names by his id, as in "driver.id": somebody who has left is on no list of people. */
export function storedOption(record: unknown, name = '') {
  const holder = name.endsWith('.id') && getFieldValue(record, name.slice(0, -'.id'.length));
  return holder && holder.id && holder.name ? { text: holder.name, value: holder.id } : undefined;
}

/** Puts what a record says into the fields. */
export function fillFields<F extends fieldObj>(fields: F[], record: unknown): F[] {
  for (const field of fields) {
    field.value = getFieldValue(record, field.name ?? '') ?? '';
    if (field.tag === 'picker') field.stored = storedOption(record, field.name);
    for (const [key, path] of keptBeside(field)) Object.assign(field, { [key]: getFieldValue(record, path) });
  }
  return fields;
}

type Holder<Name> = Name extends `${infer First}.${string}` ? First : Name;
type Described<F extends { name?: string }> = string extends F['name']
  ? AnyRecord
  : { [Name in Holder<NonNullable<F['name']>>]?: any };

/** The record that the fields describe. */
export function recordOf<F extends fieldObj>(fields: F[]): Described<F> {
  const record = {} as Described<F>;
  for (const field of fields) {
    if (!field.name) continue;
    setFieldValue(record, field.name, field.value ?? '');
    for (const [key, path] of keptBeside(field)) setFieldValue(record, path, field[key] ?? '');
  }
  return record;
}

/** Empties a field with all that it keeps of a chosen record. */
export function emptyField(field: fieldObj) {
  Object.assign(field, { value: '', valueId: '' });
  if (field.tag === 'shelf') field.warehouseId = '';
}

/** Empties the fields; what was chosen from a wheel stays. */
export const emptyFields = (fields: fieldObj[]) => fields.filter(({ tag }) => tag !== 'picker').forEach(emptyField);

/** What was typed into the fields, to read and to be found. */
export const typedText = (fields: fieldObj[]) =>
  fields.flatMap(({ label, value, array }) => (array || !value ? [] : `${label}：${value}`)).join(' ');
