/** What to check when the ERP doesn't answer at all: a new installation finds its mistakes here. */
import { interfaceUrl } from '@/config';
import { isReached } from '@/platform/http';
import type { NoAnswer } from '@/utils/gateway';

export async function whyNoAnswer({ msg }: NoAnswer) {
  if (msg) return msg;
  const address = interfaceUrl();
  const isElsewhere = new URL(address, location.href).origin !== location.origin;
  if (isElsewhere && (await isReached(address)))
    return `没有收到ERP的答复，请管理员检查：地址 ${address} 是否正确，是否允许 ${location.origin} 访问`;
  return `连接不上ERP服务器 ${address}，请检查网络`;
}
