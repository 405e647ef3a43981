/** Files on their way from a page to the server, and those that did not arrive. */
import { onUnmounted, shallowReactive, toRaw } from 'vue';
import { holdsOf, type SubmitHold } from '@/components/TalmUI/form/pageFormFooter/holds';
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
    holdsOf(page).add(uploadHold(page));
  }
  return pages.get(page)!;
}

/** What keeps the page, or some of its files, from being saved without losing one. */
export function uploadHold(page: Page, records?: () => object[]): SubmitHold {
  function open() {
    const ours = records && new Set(records().map(toRaw));
    return [...uploadsOf(page)].flatMap(([record, upload]) =>
      upload.isKept() && (!ours || ours.has(record)) ? upload : [],
    );
  }
  return {
    reason: () => (open().some(({ hasFailed }) => hasFailed) ? '有文件上传失败，请重新上传或删除后再提交' : ''),
    isPassing: () => open().length > 0,
  };
}

/** Nobody waits for these files any more. */
export function dropUploads(page: Page, records: object[]) {
  const uploads = uploadsOf(page);
  for (const record of records.map(toRaw)) {
    uploads.get(record)?.stop();
    uploads.delete(record);
  }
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
      if (upload.isKept()) arrived(path);
      uploads.delete(key); // who waits for it goes on now
    } catch (error) {
      if (uploads.get(key) !== upload) return;
      uploads.set(key, { ...upload, hasFailed: true });
      if (upload.isKept()) failed?.((error as Error).message);
    }
  }

  return {
    start,
    drop: (record: object) => dropUploads(page, [record]),
    find: (record: object) => uploads.get(toRaw(record)),
  };
}
