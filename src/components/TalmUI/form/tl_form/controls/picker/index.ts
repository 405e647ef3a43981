import type { DictionaryName } from '@/records/dictionaries';
import type { Reply } from '@/utils/calls';
import type { controlKind } from '../../types';
import picker from './picker.vue';

export interface option {
  text: string;
  value?: any;
}

declare module '../../types' {
  interface fieldKinds {
    /** One option from a wheel: those of `array`, of a cached dictionary or of the server. */
    picker: {
      array?: option[];
      dict?: DictionaryName;
      /** What a stored record has, which may be offered no more. */
      stored?: option;
      extParams?: {
        apiFunction?: (fields: any, ok: Reply<any>, fail: Reply) => void;
        queryBody?: object;
        /** Makes the options from the reply. */
        specialFormatFun?: (reply: any) => option[];
        /** The dictionary's options start with an empty one. */
        hasEmptyOption?: boolean;
      };
      /** Asks once more for options that the page itself could not load. */
      again?: () => Promise<void>;
    };
  }
}

export default { component: picker } satisfies controlKind;
