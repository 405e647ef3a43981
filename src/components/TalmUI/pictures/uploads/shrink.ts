/** Large photos made small enough to upload. */
import { shrinkPicture } from '@/platform/files';

export const LARGEST_MB = 4;
const maxBytes = LARGEST_MB * 1024 * 1024;
export const isTooLarge = (file: File) => file.size > maxBytes;

let last: Promise<unknown> = Promise.resolve();

/** One picture at a time: a phone has no memory for ten large ones. */
export function shrink(file: File): Promise<File> {
  if (!isTooLarge(file)) return Promise.resolve(file);
  const smaller = last.then(() => shrinkPicture(file, { maxBytes }));
  last = smaller;
  return smaller;
}
