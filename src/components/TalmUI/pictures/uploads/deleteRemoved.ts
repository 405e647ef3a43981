import { delFile } from '@/api/file';
import { getImgStringByImgArr, type imgObj } from '@/utils/files';

/** Those that were taken off a record for good: one that was added again may lie under the same path. */
function goneOf(removed: imgObj[], kept: imgObj[]) {
  const gone = new Map(removed.map(picture => [picture.url, picture]));
  for (const { url } of kept) gone.delete(url);
  return [...gone.values()];
}

/** Deletes them, once the record is saved without them. */
export function deleteRemoved(removed: imgObj[], kept: imgObj[], textOf = getImgStringByImgArr) {
  const gone = goneOf(removed, kept);
  const ignored = () => {};
  if (gone.length) delFile({ path: textOf(gone) }, ignored, ignored);
}
