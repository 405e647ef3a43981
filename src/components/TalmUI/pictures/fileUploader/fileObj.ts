/** An attachment of a form. */
import * as kinds from '@/utils/files';

export interface fileObj {
  name: string;
  /** Where the file is shown from. */
  path: string;
  /** Stored path, once it is uploaded. */
  url?: string;
  type: 'uploading' | 'success' | 'fail';
  error?: string;
  size?: number | string;
  fileType?: string;
  /** The name under which it was sent, where the server may have filed it though no answer came. */
  sentAs?: string;
}

export function fileKind(name: string) {
  if (kinds.isImgType(name)) return 'picture';
  if (kinds.isVideoType(name)) return 'video';
  if (kinds.isWordType(name)) return 'word';
  if (kinds.isPdfType(name)) return 'pdf';
  if (kinds.isExcelType(name)) return 'excel';
  if (kinds.isTxtType(name)) return 'txt';
  return 'other';
}

/** The attachments in the text form in which records keep them. */
export const readFiles = (text?: string | null): fileObj[] =>
  kinds.getImgArrByImgsString(text).map(({ type: fileType, ...file }) => ({
    ...file,
    name: kinds.givenName(file.name),
    fileType,
    type: 'success',
    path: kinds.fileAddress(file.url),
  }));

export const writeFiles = (files: fileObj[]) =>
  kinds.getImgStringByImgArr(
    files.map(({ name, size = '', fileType = '', url = '' }) => ({ name, size, type: fileType, url })),
  );
