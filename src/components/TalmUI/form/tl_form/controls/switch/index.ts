import type { controlKind } from '../../types';
import onOff from './switch.vue';

declare module '../../types' {
  interface fieldKinds {
    /** The value is true or false. */
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    switch: {};
  }
}

export default { component: onOff } satisfies controlKind;
