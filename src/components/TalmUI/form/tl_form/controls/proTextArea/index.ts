import type { controlKind } from '../../types';
import proTextArea from './proTextArea.vue';

declare module '../../types' {
  interface fieldKinds {
    /** `text` is the hint while typing. */
    proTextArea: { text?: string };
  }
}

export default { component: proTextArea, isTyped: true, isBare: true } satisfies controlKind;
