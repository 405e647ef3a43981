import { numberFlaw, type inputType } from '../../typing';
import type { controlKind, fieldOf } from '../../types';
import input from './input.vue';

declare module '../../types' {
  interface fieldKinds {
    input: {
      /** Keyboard: whole numbers, numbers with a decimal point, phone numbers, or anything. */
      inputType?: inputType;
      canBeNegative?: boolean;
      /** A text after the input. */
      unit?: string;
      marginRight?: string;
      maxlength?: number;
      /** What a value must match, if there is one. */
      rule?: RegExp;
    };
  }
}

const unlikeRule = ({ rule, value }: fieldOf<'input'>) => (value && rule?.test(value) === false ? '格式不正确' : '');

export default {
  component: input,
  isTyped: true,
  flaw: (field: fieldOf<'input'>) => numberFlaw(field) || unlikeRule(field),
} satisfies controlKind;
