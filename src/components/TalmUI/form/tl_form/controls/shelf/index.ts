import type { controlKind, fieldOf } from '../../types';
import shelf from './shelf.vue';

declare module '../../types' {
  interface fieldKinds {
    /** A shelf position by its whole name. The field keeps its id, and that of the warehouse that holds it. */
    shelf: { warehouseId?: string };
  }
}

export default {
  component: shelf,
  clear: (field: fieldOf<'shelf'>) => (field.valueId = field.warehouseId = ''),
} satisfies controlKind;
