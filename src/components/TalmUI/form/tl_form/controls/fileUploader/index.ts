import type { Reply } from '@/utils/calls';
import type { controlKind } from '../../types';
import attachments from './attachments.vue';

declare module '../../types' {
  interface fieldKinds {
    /** The attachments of the form's upload carrier: `filesArray`. */
    fileUploader: {
      extParams?: {
        /** Deletes a stored file. */
        apiFunction?: (fields: { path: string }, ok?: Reply, fail?: Reply) => void;
        /** The attachments of a loaded record. */
        defaultValue?: any[];
      };
    };
  }
}

export default { component: attachments, isGroup: true } satisfies controlKind;
