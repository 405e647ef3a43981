import type { DictionaryName } from '@/records/dictionaries';
import type { controlKind } from '../../types';
import text from './text.vue';

declare module '../../types' {
  interface fieldKinds {
    /** Read-only. `type` "number" shows two decimals at most, "textArea" puts the value below the label. */
    text: {
      type?: 'number' | 'textArea' | '';
      /** The value is one of its codes, or a text of its own. */
      dict?: DictionaryName;
    };
  }
}

export default { component: text, isGroup: true } satisfies controlKind;
