import type { controlKind } from '../../types';
import selectTree from './selectTree.vue';

export interface treeItem {
  id: string | number;
  name: string;
  children?: treeItem[];
  /** Folded or open when the tree is shown; else it is open down to the chosen node. */
  collapsed?: boolean;
}

declare module '../../types' {
  interface fieldKinds {
    /** One node of a tree. */
    selectTree: { treeArray?: treeItem[] };
  }
}

export default { component: selectTree } satisfies controlKind;
