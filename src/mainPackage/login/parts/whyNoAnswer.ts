/** What to check when the ERP doesn't answer at all: a new installation finds its mistakes here. */
import { interfaceUrl } from '@/config';
import { isReached } from '@/platform/http';
import type { NoAnswer } from '@/utils/gateway';

export async function whyNoAnswer({ msg }: NoAnswer) {
  if (msg) return msg;
  const address = interfaceUrl();
  const isElsewhere = new URL(address).origin !== location.origin;
  if (isElsewhere && (await isReached(address)))
    return `ERP服务器没有允许本应用的地址 ${location.origin}，请联系管理员`;
  return `连接不上ERP服务器 ${address}，请检查网络`;
}
