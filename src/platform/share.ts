/** Sharing to WeChat: through the phone shell or, in a browser that has one, through the system's own share sheet. */
import { notAvailable, phoneServices, type ShareRequest } from './phoneServices';

const hasShareSheet = () => 'share' in navigator;

/** The chat apps that can be shared to; none where the phone can't share. */
export const getShareProviders = async (): Promise<ShareRequest['provider'][]> =>
  phoneServices().wechat || hasShareSheet() ? ['weixin'] : [];

/** Fulfils when the user has shared or thought better of it. */
export async function share(request: ShareRequest) {
  const { wechat } = phoneServices();
  if (wechat) await wechat.share(request);
  else if (hasShareSheet()) await openShareSheet(request);
  else notAvailable('sharing');
}

async function openShareSheet({ type, imageUrl, title, miniProgram }: ShareRequest) {
  try {
    await navigator.share(type === 5 ? { title, url: miniProgram?.webUrl } : { files: [await readPicture(imageUrl)] });
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
}

async function readPicture(url: string) {
  const picture = await (await fetch(url)).blob();
  return new File([picture], `share.${picture.type.split('/')[1]}`, { type: picture.type });
}
