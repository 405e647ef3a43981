/** What charts and rankings are narrowed by. */
import { getWmsProductTypeTree } from '@/api/categories';
import type { Fields } from '@/platform/http';
import type { SearchField } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { pickers } from '@/components/TalmUI/picker/pickers';
import type { Category, Named } from '@/records/common';
import type { Reply } from '@/utils/calls';
import { showTips } from '@/utils/pageFeedback';

export const customerCategory: SearchField<'customerType' | 'customerTypeId'> = {
  name: 'customerType',
  label: '客户分类',
  tag: 'jumpSelectPage',
  picked: { customerType: 'name', customerTypeId: 'id' },
  extParams: pickers.customerCategory,
};

const productTypes = {
  // Shows the server's message, if there is one, and still passes the failure on, so that whoever
  // asked for the options learns of it too.
  apiFunction: (fields: Fields, ok: Reply<{ data?: Category[] }>, fail: Reply) =>
    getWmsProductTypeTree(fields, ok, reply => {
      if (reply?.msg) showTips(reply.msg);
      fail(reply);
    }),
  // Just the top level of the tree becomes options, with the id as the value; a reply without data
  // gives an empty list.
  specialFormatFun: ({ data = [] }: { data?: Named[] }) => data.map(({ name, id }) => ({ text: name, value: id })),
};

/** The names that the charts' searches go by; their calls have others. */
export interface Criteria extends Record<'customerType' | 'customerTypeId', string> {
  product_type: string;
  printed_version: string;
  mainNo: string;
  /**
   * Has no field in the list below, so a search made from those fields alone doesn't set it.
   */
  type: string;
}

/**
 * Four fields fill five criteria, since the customer category sets both a name and an id.
 */
export const criteria: SearchField<keyof Criteria>[] = [
  { name: 'product_type', label: '商品分类', tag: 'picker', extParams: productTypes },
  { name: 'printed_version', label: '印刷版本', tag: 'picker', dict: 'printed_version' },
  customerCategory,
  { name: 'mainNo', label: '货号', tag: 'input' },
];
