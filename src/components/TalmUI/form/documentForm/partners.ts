/** Customers and suppliers, for the fields that find one by typing or on its picker page. */
import { getFormalCustomerData } from '@/api/crm';
import { searchWmsSuppliers } from '@/api/wms';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { fieldOf } from '../tl_form/types';

type Search = Pick<fieldOf<'searchAndSelect'>, 'type' | 'extParams'>;

export const customerSearch: Search = {
  type: 'searchAndSelectCustom',
  extParams: { apiFunction: getFormalCustomerData, ...pickers.customer },
};

export const supplierSearch: Search = {
  type: 'searchAndSelectSupplier',
  extParams: {
    apiFunction: searchWmsSuppliers,
    queryBody: { 'supplierType.id': '', searchNo: '', supplierLevel: '' },
    ...pickers.supplier,
  },
};
