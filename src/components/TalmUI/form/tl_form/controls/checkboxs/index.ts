import type { controlKind } from '../../types';
import checkboxs from './checkboxs.vue';

declare module '../../types' {
  interface fieldKinds {
    /** Several choices; the value is the list of the ticked options' values. */
    checkboxs: { array?: { value: any; label: string; disabled?: boolean }[] };
  }
}

export default { component: checkboxs, isGroup: true } satisfies controlKind;
