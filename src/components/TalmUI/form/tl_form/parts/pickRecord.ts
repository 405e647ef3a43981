/** What the fields share whose record is chosen on a picker page. */
import { parseUrl, type QueryValues } from '@/platform/address';
import { openPicker } from '@/utils/pickerPages';
import type { PageAddress } from '@/platform/pageTable';
import type { AnyRecord } from '@/records/fields';
import type { fieldObj, fieldRow } from '../types';

export interface pickerParams {
  /** Address of the picker page. */
  pageUrl?: PageAddress | '';
  /** Further query of the picker page: its values, or "key=value" pairs joined by "&". */
  pageParams?: QueryValues | string;
}

export const isLocked = (field: fieldObj) => !!(field.disable || field.disabled);

/** Settings, which some pages answer with, have no name: they are the page's own. */
function hold(field: fieldObj, record: AnyRecord | null) {
  if (record && !('name' in record)) return;
  field.value = record?.name ?? '';
  field.valueId = record?.id ?? '';
}

/** Opens the field's picker page. The field holds the record that comes back before the form's page hears of it. */
export function pickRecord(field: fieldObj, params: pickerParams | undefined, row: fieldRow) {
  if (!params?.pageUrl || isLocked(field) || (row.beforeClick && !row.beforeClick(field))) return;
  const further = typeof params.pageParams === 'string' ? parseUrl(`?${params.pageParams}`).query : params.pageParams;
  const query = { id: field.valueId, formObjLabel: field.label || '请选择', type: field.type, ...further };
  openPicker<AnyRecord | null>(params.pageUrl, query, record => {
    hold(field, record);
    row.changed(null, record, field.label);
  });
}
