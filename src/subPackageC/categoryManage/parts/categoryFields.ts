/** What is entered of a category, and the node that is saved. */
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { choiceOf, fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { categoryPage } from '@/components/TalmUI/picker/pickers';
import type { SavedCategory } from '@/records/common';
import type { CategoryKind } from './categoryKinds';
import type { CategoryNode } from './categoryTree';

/** The category above a new one is chosen in the same tree; that of an old one only shows there. */
export function categoryFields(
  { hasSaleType }: CategoryKind,
  tree: { billType?: string; productType?: string },
  node?: CategoryNode,
  parent?: CategoryNode,
): fieldObj[] {
  const pageParams = { readonly: !!node, onlySelectlastLevelNode: false, isOnlySelect: true, ...tree };
  return [
    {
      name: 'parentType',
      label: '上级目录',
      tag: 'jumpSelectPage',
      ...choiceOf(parent),
      valueId: node?.pId ?? '',
      extParams: { pageUrl: categoryPage, pageParams },
    },
    { name: 'typeName', label: '类型名称', tag: 'input', required: true, value: node?.name ?? '' },
    { name: 'sort', label: '排序', tag: 'input', inputType: 'number', value: node?.sort ?? '' },
    {
      name: 'customerClass',
      label: '销售类型',
      tag: 'picker',
      dict: 'customer_type',
      required: true,
      isHidden: !hasSaleType,
      value: node?.saleType ?? '',
    },
  ];
}

export function categoryRecord({ marks, hasSaleType }: CategoryKind, fields: fieldObj[], id = ''): SavedCategory {
  const { parentType, typeName, sort, customerClass } = fieldsByName(fields);
  return {
    id,
    name: typeName.value,
    sort: sort.value,
    ...marks,
    parent: { id: parentType.valueId, name: parentType.value },
    ...(hasSaleType && { saleType: customerClass.value }),
  };
}
