/*
 * Pairs the tree component with its control kind and adds its `treeArray` option to the form's
 * field kinds.
 */
import type { controlKind } from '../../types';
import selectTree from './selectTree.vue';

export interface treeItem {
  id: string | number;
  name: string;
  children?: treeItem[];
}

declare module '../../types' {
  interface fieldKinds {
    /** One node of a tree. */
    selectTree: { treeArray?: treeItem[] };
  }
}

export default { component: selectTree } satisfies controlKind;
