import type { controlKind } from '../../types';
import checkbox from './checkbox.vue';

declare module '../../types' {
  interface fieldKinds {
    /** One choice among a few options. */
    checkbox: { array?: { value: any; label: string }[] };
  }
}

export default { component: checkbox, isGroup: true } satisfies controlKind;
