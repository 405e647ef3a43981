/** The supplier at the head of a document. */
import type { Partly } from '@/records/fields';
import type { Supplier } from '@/records/partners';
import type { fieldObj } from '../tl_form/types';
import { supplierSearch } from './partners';

/** Found by typing or on the picker page. */
export const supplierField = {
  name: 'wmsSupplier.name' as const,
  label: '供应商',
  tag: 'searchAndSelect',
  required: true,
  ...supplierSearch,
} satisfies fieldObj;

/** Gives the function that hears of changed fields; `changed` runs when there is another supplier, or none. */
export const supplierHeard =
  (content: () => { supplierId: string }, changed: (supplier: Partly<Supplier>) => void) =>
  (field: fieldObj, chosen: Partly<Supplier> | null) => {
    const { id = '' } = chosen ?? {};
    if (field.name !== supplierField.name || id === content().supplierId) return;
    content().supplierId = id;
    changed(chosen ?? {});
  };
