import imageUploader from '@/components/TalmUI/pictures/imageUploader/imageUploader.vue';
import type { controlKind } from '../../types';

/** A titled place for a picture. */
export interface imageSlot {
  title: string;
  imgValue: any[];
  images_del: any[];
}

declare module '../../types' {
  interface fieldKinds {
    /** The slots hold their pictures themselves. */
    imageUploader: { extParams: imageSlot[] };
  }
}

export default { component: imageUploader, isGroup: true } satisfies controlKind;
