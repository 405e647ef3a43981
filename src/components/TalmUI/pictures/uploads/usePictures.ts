/** The pictures that a user adds to a form and takes off it. Each is uploaded when it is picked. */
import { computed, reactive } from 'vue';
import { UNANSWERED, uploadPicture } from '@/api/file';
import { previewImages } from '@/platform/feedback';
import { pickImages } from '@/platform/files';
import { fileAddress, type imgObj } from '@/utils/files';
import { showTips } from '@/utils/pageFeedback';
import { takeOut } from '@/utils/records';
import { fileKind } from '../fileUploader/fileObj';
import { usePageUploads } from './pageUploads';
import { isTooLarge, LARGEST_MB, shrink } from './shrink';

/** Owned by the page: the pictures in the order shown, and the stored ones that were removed. */
export interface PictureCarrier {
  imgValue: imgObj[];
  images_del: imgObj[];
}

/** A picture just taken is shown from the phone. */
export const shownPath = ({ path, url = '' }: { path?: string; url?: string }) =>
  path?.startsWith('blob:') ? path : url;

const types = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
]);

/** Phones offer other files, too, and may say nothing of what a picture is. */
const isOther = ({ name, type }: File) =>
  !/^(image\/.+|application\/octet-stream|)$/.test(type) || !['picture', 'other'].includes(fileKind(name));

export function usePictures(given: () => PictureCarrier, limit: number) {
  const carrier = computed(() => reactive(given()));
  const pictures = computed(() => carrier.value.imgValue);
  const uploads = usePageUploads(picture => pictures.value.includes(picture as imgObj));

  async function addImage() {
    const files = await pickImages({ count: limit - pictures.value.length });
    const others = files.filter(isOther);
    if (others.length) showTips(`${others.map(({ name }) => name).join('、')} 不是图片`);
    for (const file of files.filter(picked => !others.includes(picked))) {
      if (pictures.value.length >= limit) {
        showTips(`最多可上传${limit}张图片`);
        break;
      }
      pictures.value.push({ size: file.size, path: URL.createObjectURL(file), name: '', url: '', type: '' });
      upload(pictures.value.at(-1)!, file);
    }
  }

  function upload(picture: imgObj, picked: File) {
    let isRefused = false;
    const send = async (signal: AbortSignal) => {
      const file = await shrink(picked);
      isRefused = isTooLarge(file);
      if (isRefused) throw new Error(`单张图片大小不能超过：${LARGEST_MB}MB`);
      picture.size = file.size;
      return uploadPicture(file, signal);
    };
    const arrived = (url: string) => {
      const type = types.get(url.split('.').at(-1)!.toLowerCase()) ?? 'unknown/type';
      Object.assign(picture, { url, name: url.split('/').at(-1)!, type });
    };
    const failed = (reason: string) => {
      if (isRefused) delImage(picture);
      // Its tile says the rest.
      if (reason !== UNANSWERED) showTips(reason);
    };
    void uploads.start(picture, send, arrived, failed);
  }

  function delImage(picture: imgObj) {
    uploads.drop(picture);
    takeOut(pictures.value, picture);
    if (picture.url) carrier.value.images_del.push(picture);
  }

  const previewImage = (index: number) =>
    previewImages(
      pictures.value.map(picture => fileAddress(shownPath(picture))),
      index,
    );

  return {
    pictures,
    isFull: computed(() => pictures.value.length >= limit),
    uploads,
    addImage,
    delImage,
    previewImage,
  };
}
