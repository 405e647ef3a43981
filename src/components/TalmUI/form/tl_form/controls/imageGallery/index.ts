import imageGallery from '@/components/TalmUI/pictures/imageGallery/imageGallery.vue';
import type { controlKind } from '../../types';

declare module '../../types' {
  interface fieldKinds {
    /** The pictures of the form's upload carrier: `imgValue`, and the removed ones in `images_del`. */
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type
    imageGallery: {};
  }
}

export default { component: imageGallery, isBare: true } satisfies controlKind;
