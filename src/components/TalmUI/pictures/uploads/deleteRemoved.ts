import { delFile } from '@/api/file';
import { getImgStringByImgArr, type imgObj } from '@/utils/files';

/** Deletes pictures that were taken off a record, once it is saved without them. */
export function deleteRemoved(removed: imgObj[]) {
  const ignored = () => {};
  if (removed.length) delFile({ path: getImgStringByImgArr(removed) }, ignored, ignored);
}
