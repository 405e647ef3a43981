import type { treeItem } from '../../../treeView/treeNode';
import type { controlKind, fieldOf } from '../../types';
import selectTree from './selectTree.vue';

declare module '../../types' {
  interface fieldKinds {
    /** One node of a tree. */
    selectTree: {
      /** None until it has loaded. */
      treeArray?: treeItem[];
    };
  }
}

export default {
  component: selectTree,
  clear: (field: fieldOf<'selectTree'>) => (field.valueId = ''),
} satisfies controlKind;
