/*
 * Declares a typed control for longer text, which adds no settings of its own.
 */
import type { controlKind } from '../../types';
import textarea from './textarea.vue';

declare module '../../types' {
  interface fieldKinds {
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    textarea: {};
  }
}

export default { component: textarea, isTyped: true } satisfies controlKind;
