/** What pages read from the fields of a form, and put into them. */
import type { fieldObj } from './types';

/** The fields by their names. */
export const fieldsByName = (fields: fieldObj[]): Record<string, any> =>
  Object.fromEntries(fields.map(field => [field.name, field]));

/** What a field holds of a chosen record, or of none. */
export const choiceOf = (record?: { id?: unknown; name?: unknown } | null) =>
  record?.id ? { value: record.name, valueId: record.id } : { value: '', valueId: '' };
