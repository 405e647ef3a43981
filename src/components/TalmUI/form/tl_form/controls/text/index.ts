import type { controlKind } from '../../types';
import text from './text.vue';

declare module '../../types' {
  interface fieldKinds {
    /** Read-only. `type` "number" shows two decimals at most, "textArea" puts the value below the label. */
    text: { type?: 'number' | 'textArea' | '' };
  }
}

export default { component: text, isGroup: true } satisfies controlKind;
