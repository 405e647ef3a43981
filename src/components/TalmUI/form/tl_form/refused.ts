/** The field that a check has refused: it is marked until it holds another value. */
import { shallowRef, toRaw } from 'vue';
import type { fieldObj } from './types';

const refused = shallowRef<{ field: object; value: unknown }>();

export const mark = (field: fieldObj) => (refused.value = { field: toRaw(field), value: field.value });
export const unmark = () => (refused.value = undefined);
export const isMarked = (field: fieldObj) =>
  refused.value?.field === toRaw(field) && refused.value.value === field.value;
