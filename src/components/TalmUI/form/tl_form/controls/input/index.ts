import { isNoNumber } from '../../parts/typing';
import type { controlKind } from '../../types';
import input from './input.vue';

declare module '../../types' {
  interface fieldKinds {
    input: {
      /** Keyboard: whole numbers, numbers with a decimal point, or anything. */
      inputType?: 'number' | 'digit' | 'text';
      /** A text after the input. */
      unit?: string;
      marginRight?: string;
      maxlength?: number;
    };
  }
}

export default { component: input, isTyped: true, isNoNumber } satisfies controlKind;
