import regionPicker from '../../../regionPicker/regionPicker.vue';
import type { controlKind } from '../../types';

declare module '../../types' {
  interface fieldKinds {
    /** The value is the list of three names: province, city and district. */
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    region: {};
  }
}

export default { component: regionPicker } satisfies controlKind;
