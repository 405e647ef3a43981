/** The attachments of a record: each is uploaded when it is picked, and deleted on the server at once. */
import { computed, reactive, shallowReactive, toRaw, watch } from 'vue';
import { usePageUploads } from '../uploads/pageUploads';
import { shrink } from '../uploads/shrink';
import { askDelete } from '@/platform/feedback';
import { pickImages } from '@/platform/files';
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { fileAddress, storableName } from '@/utils/files';
import { gateway } from '@/utils/gateway';
import { takeOut } from '@/utils/records';
import type { fileObj } from './fileObj';

export interface attachmentCalls {
  /** What the user may pick. */
  pick(): Promise<File[]>;
  /** Fulfils with the stored path. `attachment` is what shows of the file. */
  upload(file: File, signal: AbortSignal, attachment: fileObj): Promise<string>;
  /**
   * Without it `remove` does nothing, and only `takeOff` shortens the list.
   */
  delFile?(fields: Fields, ok: Reply, fail: Reply): void;
}

export const pickPictures = () => pickImages({ count: 10 });

type Given = { filesArray: fileObj[]; setFilesArray?: Partial<fileObj>[] } & attachmentCalls;

/** The stored attachments that a form's list was filled from. */
const filledFrom = new WeakMap<object, object>();
/** The paths of those that the user has deleted: a form that starts over must not bring them back. */
const deleted = new Set<unknown>();

/**
 * Works on the caller's own `filesArray`: files are added, updated and taken out in place, so the
 * form sees each change without an event.
 */
export function useAttachments(given: Given) {
  const files = computed(() => reactive(given.filesArray));
  // An upload concerns the form only while its file is in the list; once the file is gone, a late
  // result changes nothing.
  const uploads = usePageUploads(file => files.value.includes(file as fileObj));
  const deleting = shallowReactive(new Set<object>());

  watch(
    () => given.setFilesArray,
    stored => {
      const own = toRaw(files.value);
      // The same stored array fills a list once, even if the form part is mounted again; a second
      // filling would undo what the user added or took off since. An empty one leaves the list
      // alone.
      if (!stored?.length || filledFrom.get(own) === toRaw(stored)) return;
      filledFrom.set(own, toRaw(stored));
      const kept = stored.flatMap(({ name, url, path, size, fileType }): fileObj[] =>
        name && (url || path) && !deleted.has(url)
          ? [{ name, url, path: path || fileAddress(url!), type: 'success', size, fileType }]
          : [],
      );
      // Replaces the contents and keeps the array, which the caller and `filledFrom` both know by
      // identity.
      files.value.splice(0, Infinity, ...kept);
    },
    { immediate: true },
  );

  /** A phone may call every photo "image.jpg". */
  function freeName(name: string) {
    const clean = storableName(name);
    let free = clean;
    // Each try starts from the clean name, so numbers do not pile up: with "a.jpg" and "a(1).jpg"
    // in the list, the next is "a(2).jpg". A name without an extension gets the number at its end.
    for (let i = 1; files.value.some(file => file.name === free); i++) free = clean.replace(/(\.\w+)?$/, `(${i})$1`);
    return free;
  }

  async function add() {
    for (const picked of await given.pick()) {
      const { size, type: fileType } = picked;
      const path = URL.createObjectURL(picked);
      files.value.push({ name: freeName(picked.name), path, type: 'uploading', size, fileType });
      // Read back from the list to get the reactive object; changes to the plain one that was
      // pushed would not show.
      upload(files.value.at(-1)!, picked);
    }
  }

  function upload(file: fileObj, picked: File) {
    const send = async (signal: AbortSignal) => {
      Object.assign(file, { type: 'uploading', error: undefined });
      const sent = await shrink(picked);
      // Shrinking may have given a smaller file of another type, so the attachment takes over what
      // is really sent.
      Object.assign(file, { size: sent.size, fileType: sent.type });
      return given.upload(sent, signal, file);
    };
    const arrived = (url: string) => {
      Object.assign(file, { url, type: 'success' });
      gateway.toast('上传成功', true);
    };
    const failed = (error: string) => {
      Object.assign(file, { type: 'fail', error });
      gateway.toast(error);
    };
    void uploads.start(file, send, arrived, failed);
  }

  function takeOff(file: fileObj) {
    uploads.drop(file);
    takeOut(files.value, file);
  }

  async function remove(file: fileObj) {
    // The plain object is the key, so that it matches whether a caller passes the proxy or not.
    const own = toRaw(file);
    if (!given.delFile || deleting.has(own) || !(await askDelete())) return;
    deleting.add(own);
    const ended = () => deleting.delete(own);
    given.delFile(
      { path: file.url },
      () => {
        ended();
        // Remembered before the file leaves the list: if the form is filled from the old record
        // again, the watcher skips this path. After a failure the file stays, and can be deleted
        // again.
        deleted.add(file.url);
        takeOff(file);
      },
      reply => {
        ended();
        gateway.toast(reply?.msg || '删除失败');
      },
    );
  }

  return { files, uploads, add, takeOff, remove, isDeleting: (file: fileObj) => deleting.has(toRaw(file)) };
}
