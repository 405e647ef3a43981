/** What the cards of a read-only document show of its lines. */
import { getFieldValue } from '@/utils/records';

type Row = Record<string, any>;

export interface DetailField {
  type: 'title' | 'image' | 'spec' | 'price' | 'total' | 'detail' | 'footer';
  name?: string;
  /** Caption of a detail or footer value. */
  label?: string;
  /** What a price value is. */
  subType?: 'price' | 'discount' | 'quantity';
  /** A title in square brackets. */
  brackets?: boolean;
  /** A detail that takes a whole row. */
  longText?: boolean;
  visible?: boolean;
  voParseFun?: (record: Row) => unknown;
}

/** Nothing for a field without a name, whatever else it says. */
export function valueOf(record: Row, { name, voParseFun }: DetailField): any {
  if (!name) return '';
  return (voParseFun ? voParseFun(record) : getFieldValue(record, name)) ?? '';
}

export const fieldsOf = (structure: DetailField[], type: DetailField['type']) =>
  structure.filter(field => field.type === type && field.visible !== false);

/** The texts of the fields that have a value. */
export const textsOf = (record: Row, structure: DetailField[], type: DetailField['type']) =>
  fieldsOf(structure, type).flatMap(field => {
    const value = valueOf(record, field);
    return value ? [field.brackets ? `[${value}]` : String(value)] : [];
  });

export function priceText(record: Row, field: DetailField) {
  const value = valueOf(record, field);
  if (field.subType === 'price') return `￥${value || '0.00'}`;
  if (field.subType === 'discount') return `折扣${value}%`;
  return field.subType === 'quantity' ? `x${value}` : '';
}
