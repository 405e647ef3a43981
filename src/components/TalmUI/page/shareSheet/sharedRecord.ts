/** A record that is sent to people outside the company, and where they can see it. */
import { APP_ADDRESS, OGAPPID, PICSERVER_ADDRESS } from '@/config';
import { ownPicture } from '@/platform/address';
import type { ShareRequest } from '@/platform/phoneServices';
import { fileAddress } from '@/utils/files';

export interface SharedRecord {
  title: string;
  /** Stored path of its picture, if it has one. */
  picture?: string;
  /** Its page for them. */
  page: string;
  /** What a scanned code calls that page. */
  code: string;
}

/** A picture that is gone, or that its server lets nobody read. */
export class PictureError extends Error {}

/** The text of the code on a poster. The chat app hands the whole link to the page that it stands for. */
export const codeLink = ({ code }: SharedRecord) => `${PICSERVER_ADDRESS}/static/miniProgramQR/${code}`;

/** The picture of its card. */
export const cardPicture = ({ picture }: Pick<SharedRecord, 'picture'>) =>
  picture ? fileAddress(picture) : ownPicture('/static/images/public/pic_null.png');

/** One place to share to: a chat or the timeline, with a picture (2) or a card (5). */
export interface ShareChannel {
  name: string;
  provider: string;
  src: string;
  type: ShareRequest['scene'];
  shareType: ShareRequest['type'];
}

export function shareRequest({ title, page }: SharedRecord, channel: ShareChannel, imageUrl: string): ShareRequest {
  const { provider, type: scene, shareType: type } = channel;
  const path = page.replace(/^\//, '');
  const miniProgram = { id: OGAPPID, path, webUrl: `${APP_ADDRESS}/#/${path}`, type: 0 as const };
  return { provider, scene, type, imageUrl, ...(type === 5 && { title, miniProgram }) };
}
