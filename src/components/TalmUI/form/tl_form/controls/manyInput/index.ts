import { numberFlaw, type inputType } from '../../typing';
import type { controlKind, fieldOf } from '../../types';
import manyInput from './manyInput.vue';

export interface inputPart {
  /** Unique in the list. */
  id: string | number;
  name?: string;
  value: any;
  inputType?: inputType;
  unit?: string;
  disabled?: boolean;
  marginRight?: string;
}

declare module '../../types' {
  interface fieldKinds {
    /** The page reads the parts; the field's own value is the text of the part left last. */
    manyInput: { inputArray?: inputPart[] };
  }
}

export default {
  component: manyInput,
  isTyped: true,
  isGroup: true,
  flaw: (field: fieldOf<'manyInput'>) => field.inputArray?.map(numberFlaw).find(Boolean),
  clear: (field: fieldOf<'manyInput'>) => field.inputArray?.forEach(part => (part.value = '')),
} satisfies controlKind;
