import type { AnyRecord } from '@/records/fields';
import type { DocumentContent } from './documentForm.vue';

/** For `reset`: a new document comes back as it began, but for its day, which is chosen again. */
export const withoutDay =
  <Content extends DocumentContent>(open: (stored: AnyRecord) => Content) =>
  (stored: AnyRecord): Content => {
    const content = open(stored);
    if (!stored.id) for (const field of content.head) if (field.tag === 'datetime') field.value = '';
    return content;
  };
