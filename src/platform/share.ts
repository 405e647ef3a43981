/** Sharing to a chat app: through the phone shell, else through the phone's own share sheet. */
import { toast } from './feedback';
import { dialogOnTop } from './keptFocus';
import { phoneServices, type ShareRequest } from './phoneServices';
import { isPhoneApp } from './system';

export const getShareProviders = async (): Promise<string[]> =>
  (await phoneServices().shareProviders?.()) ?? ['weixin'];

/**
 * Fulfils when the user has shared or thought better of it; some phones never tell. The phone opens its sheet only
 * within seconds of a tap. Without one, the user gets a file or a link that he can send himself.
 */
export async function share(request: ShareRequest) {
  const { wechat } = phoneServices();
  if (wechat) return void (await wechat.share(request));
  const { type, title, imageUrl, miniProgram } = request;
  const url = miniProgram?.webUrl ?? '';
  const content = type === 5 ? { title, url } : { files: [await readPicture(imageUrl)] };
  if (navigator.canShare?.(content)) await unlessCancelled(navigator.share(content));
  else if (isPhoneApp()) await unlessCancelled(shareFromApp(request));
  else if (type === 5) {
    await unlessCancelled(copyText(url));
    toast('链接已复制，可粘贴发送给客户');
  } else {
    Object.assign(document.createElement('a'), { href: imageUrl, download: FILE_NAME }).click();
    toast('海报已保存，可发送给客户');
  }
}

const FILE_NAME = 'poster.jpg';

async function unlessCancelled(shared: Promise<unknown>) {
  try {
    await shared;
  } catch (error) {
    const { name, message } = error as Error;
    if (name === 'NotAllowedError') throw new Error('请再点一次分享', { cause: error });
    if (name !== 'AbortError' && !/cancel/i.test(message)) throw error;
  }
}

async function readPicture(url: string) {
  const picture = await (await fetch(url)).blob();
  return new File([picture], FILE_NAME, { type: picture.type });
}

/** The web view of Android has no share sheet. */
async function shareFromApp({ type, title, imageUrl, miniProgram }: ShareRequest) {
  const { Share } = await import('@capacitor/share');
  if (type === 5) return Share.share({ title, url: miniProgram!.webUrl });
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const file = { path: FILE_NAME, data: imageUrl.split(',')[1]!, directory: Directory.Cache };
  return Share.share({ files: [(await Filesystem.writeFile(file)).uri] });
}

async function copyText(text: string) {
  if (navigator.clipboard) return navigator.clipboard.writeText(text);
  // A page that did not come by https has no clipboard.
  const field = Object.assign(document.createElement('textarea'), { value: text });
  // Outside of an open sheet it would lose the focus at once, and the browser would say that it has copied.
  (dialogOnTop() ?? document.body).append(field);
  field.focus();
  field.select();
  const isCopied = document.activeElement === field && document.execCommand('copy');
  field.remove();
  if (!isCopied) throw new Error('链接复制失败');
}
