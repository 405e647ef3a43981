import type { controlKind } from '../../types';

declare module '../../types' {
  interface fieldKinds {
    /** Carries a value and shows nothing. */
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    hidden: {};
  }
}

export default { component: () => null, isBare: true } satisfies controlKind;
