/** The supplier at the head of a document. */
import type { Partly } from '@/records/fields';
import type { Supplier } from '@/records/partners';
import type { fieldObj } from '../tl_form/types';
import { supplierSearch } from './partners';

/** Found by typing or on the picker page. */
export const supplierField = () =>
  ({
    name: 'wmsSupplier.name' as const,
    label: '供应商',
    tag: 'searchAndSelect',
    required: true,
    ...supplierSearch,
  }) satisfies fieldObj;

/** Whether another supplier was chosen, or none. */
export const isOtherSupplier = (
  { name }: fieldObj,
  chosen: Partly<Supplier> | null,
  { supplierId }: { supplierId: string },
) => name === 'wmsSupplier.name' && (chosen?.id ?? '') !== supplierId;

/** Gives the function that hears of changed fields; `changed` runs when there is another supplier, or none. */
export const supplierHeard =
  (content: () => { supplierId: string }, changed: (supplier: Partly<Supplier>) => void) =>
  (field: fieldObj, chosen: Partly<Supplier> | null) => {
    if (!isOtherSupplier(field, chosen, content())) return;
    content().supplierId = chosen?.id ?? '';
    changed(chosen ?? {});
  };
