/** Files on their way from a page to the server, and those that did not arrive. */
import { onUnmounted, shallowReactive, toRaw } from 'vue';
import { holdsOf } from '@/components/TalmUI/form/pageFormFooter/holds';
import { openPages, usePage, type Page } from '@/platform/pageStack';

export interface Upload {
  hasFailed: boolean;
  /** Whether the form still holds the record that waits for the file's path. */
  isKept(): boolean;
  stop(): void;
  again(): void;
}

/** By the record that waits for the path; a file that has arrived is no longer listed. */
type Uploads = Map<object, Upload>;
const pages = new WeakMap<Page, Uploads>();

function uploadsOf(page: Page): Uploads {
  if (!pages.has(page)) {
    pages.set(page, shallowReactive(new Map()));
    holdsOf(page).add({ reason: () => openUploads(page) });
  }
  return pages.get(page)!;
}

/** Why the page, or some of its files, can't be saved yet without losing one; empty when all have arrived. */
export function openUploads(page: Page, records?: object[]): string {
  const ours = records && new Set(records.map(toRaw));
  const open = [...uploadsOf(page)].flatMap(([record, upload]) =>
    upload.isKept() && (!ours || ours.has(record)) ? upload : [],
  );
  if (!open.length) return '';
  return open.every(upload => upload.hasFailed)
    ? '有文件上传失败，请重新上传或删除后再提交'
    : '文件正在上传，请等上传完成后再提交';
}

export function usePageUploads(isKept: (record: object) => boolean) {
  const page = usePage();
  const uploads = uploadsOf(page);
  onUnmounted(() => openPages.value.includes(page) || uploads.forEach(upload => upload.stop()));

  /** Nothing comes back from an upload that was dropped or started again. */
  async function start(
    record: object,
    send: (signal: AbortSignal) => Promise<string>,
    arrived: (path: string) => void,
    failed?: (message: string) => void,
  ) {
    const key = toRaw(record);
    const call = new AbortController();
    const upload: Upload = {
      hasFailed: false,
      isKept: () => isKept(record),
      stop: () => call.abort(),
      again: () => start(record, send, arrived, failed),
    };
    uploads.set(key, upload);
    try {
      const path = await send(call.signal);
      if (uploads.get(key) !== upload) return;
      uploads.delete(key);
      if (upload.isKept()) arrived(path);
    } catch (error) {
      if (uploads.get(key) !== upload) return;
      uploads.set(key, { ...upload, hasFailed: true });
      if (upload.isKept()) failed?.((error as Error).message);
    }
  }

  function drop(record: object) {
    uploads.get(toRaw(record))?.stop();
    uploads.delete(toRaw(record));
  }

  return { start, drop, find: (record: object) => uploads.get(toRaw(record)) };
}
