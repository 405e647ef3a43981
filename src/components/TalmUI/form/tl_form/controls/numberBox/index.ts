import type { Quantity } from '@/records/common';
import type { controlKind } from '../../types';
import numberBox from './numberBox.vue';

declare module '../../types' {
  interface fieldKinds {
    numberBox: {
      /** 0 unless given. */
      min?: number;
      /** 1000000 unless given. */
      max?: number;
      /** Shows while it is empty. */
      hint?: Quantity;
      isShowUnit?: boolean;
      showUnit?: string;
      /** What its record holds, if boxes are counted there while somebody types. */
      readonly held?: Quantity;
    };
  }
}

export default { component: numberBox, isTyped: true } satisfies controlKind;
