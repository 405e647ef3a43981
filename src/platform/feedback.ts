/** Short notices, choices and full-screen pictures over whatever page is open. */
import { closeToast, showToast } from 'vant';
import 'vant/es/toast/style';

/** What the notice does next: it comes, or goes. */
let next = 0;

/** Replaces the notice that is on screen, and is read aloud. One that is withdrawn at once is never seen. */
export function toast(message: string, duration = 2000, icon?: 'success', position?: 'top') {
  // Above the list of a field that the user is led into.
  const face = {
    message,
    icon,
    position,
    type: icon ?? 'text',
    teleport: '#app',
    role: 'alert',
    zIndex: 2999,
  } as const;
  clearTimeout(next);
  next = window.setTimeout(() => {
    // The control kit would count the time of a notice that comes twice from the first.
    showToast({ ...face, duration: 0, wordBreak: 'break-word' });
    next = window.setTimeout(closeToast, duration);
  });
}

export function hideToast() {
  clearTimeout(next);
  closeToast();
}

/** Ends what the user has begun; he knows why. */
export class ToldError extends Error {}

/** Waits for code that is fetched when it is first needed, and says so when it does not come. */
export async function fetched<T>(code: Promise<T>): Promise<T> {
  try {
    return await code;
  } catch (cause) {
    toast('加载失败，请检查网络');
    throw new ToldError('not fetched', { cause });
  }
}

/** Offers the texts at the bottom of the screen; gives the position of the chosen one, or -1. */
export async function chooseAction(texts: string[]): Promise<number> {
  const { openActionSheet } = await fetched(import('./overlays'));
  return openActionSheet(texts);
}

/** Offers to delete what the user has pressed. */
export async function askDelete(): Promise<boolean> {
  const { openDeleteSheet } = await fetched(import('./overlays'));
  return openDeleteSheet();
}

export async function previewImages(urls: string[], current = 0) {
  const { openImagePreview } = await fetched(import('./overlays'));
  openImagePreview(urls, current);
}

/** A message that has to be confirmed; false when it was cancelled or left. */
export async function ask(message: string, hasCancel = true): Promise<boolean> {
  const { openDialog } = await fetched(import('./overlays'));
  return openDialog(message, hasCancel);
}
