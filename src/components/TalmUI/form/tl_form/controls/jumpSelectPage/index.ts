import type { pickerParams } from '../../parts/pickRecord';
import type { controlKind, fieldOf } from '../../types';
import jumpSelectPage from './jumpSelectPage.vue';

declare module '../../types' {
  interface fieldKinds {
    /** A record chosen on a picker page: `value` is its name, unless the form's page puts another text there. */
    jumpSelectPage: {
      extParams?: pickerParams & {
        placeholder?: string;
        /** A green dot beside a value, a red one while there is none. */
        showGreenDot?: boolean;
        showRedDot?: boolean;
        /** A picture of a cogwheel in place of the value. */
        showSettingIcon?: boolean;
      };
    };
  }
}

export default {
  component: jumpSelectPage,
  clear: (field: fieldOf<'jumpSelectPage'>) => (field.valueId = ''),
} satisfies controlKind;
