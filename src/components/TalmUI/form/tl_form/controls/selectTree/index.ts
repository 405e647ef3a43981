import type { treeItem } from '../../../treeView/treeNode';
import type { controlKind } from '../../types';
import selectTree from './selectTree.vue';

declare module '../../types' {
  interface fieldKinds {
    /** One node of a tree. */
    selectTree: { treeArray?: treeItem[] };
  }
}

export default { component: selectTree } satisfies controlKind;
