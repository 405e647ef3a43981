/** Every server call leaves the phone here; keeps the login records. */
import { ACCOUNT_ID, interfaceUrl } from '@/config';
import { toast as showToast } from '@/platform/feedback';
import { asRecorded } from '@/records/asRecorded';
import type { Partly } from '@/records/fields';
import type { Login, UserInfo } from '@/records/login';
import { sendHttp, type Fields } from '@/platform/http';
import { asUser, noLogin } from './asUser';
import { cache } from './cache';

const LOGIN_LIFE = 86400;
/** In place of a reply that doesn't come. */
const NOTHING = { status: 0, body: undefined };

/**
 * Nobody knows whether the server has done what it was asked. Its answer was lost, or came too late; or what came is not
 * the server's own, such as a gateway's page.
 */
export class NoAnswer extends Error {
  override name = 'NoAnswer';
  /** For the user, when it is the server that is in trouble and not his network. */
  msg?: string;

  constructor(status = 0) {
    super();
    if (![0, 200].includes(status)) this.msg = `服务器出错（${status}），请稍后再试`;
  }
}

/** These statuses say that a request was turned away before anything was done: too large, forbidden, unknown here. */
const isTurnedAway = (status: number) => status >= 400 && status < 500 && ![408, 429].includes(status);

export interface CallOptions {
  /** Ends a call that only reads. */
  signal?: AbortSignal;
  /** The call changes records. */
  isChange?: boolean;
  /** It is answered without a login, too. */
  isOpen?: boolean;
  /** The app asks by itself: its user is told nothing of what went wrong. */
  isQuiet?: boolean;
  /** Its user reads amounts as the server has written them, "12.50" with its zero. */
  asWritten?: boolean;
}

export const gateway = {
  /**
   * Sends a call with the login values added to its fields. Fulfils with what the server answers, be it a refusal;
   * rejects with `NoAnswer`, and with nothing else. Who gives a signal may end the call, and tells the user himself.
   */
  async request(
    path: string,
    method: 'get' | 'post',
    fields: Fields,
    { signal, isChange, isOpen, isQuiet, asWritten }: CallOptions = {},
  ): Promise<any> {
    const send = () => {
      const login = gateway.getUserLoginInfo();
      fields.accountId = login.accountId || ACCOUNT_ID;
      fields.dataType = 2;
      fields.token = gateway.getToken();
      fields.userId = login.userId || '';
      return sendHttp(interfaceUrl() + path, method, fields, signal).catch(() => NOTHING);
    };
    const { status, body } = await (isOpen ? send() : asUser(send));
    if (status === 200 && body?.code != null) return { ...asRecorded(body, '', asWritten), code: Number(body.code) };
    if (isTurnedAway(status)) {
      const refusal = status === 401 ? noLogin : { code: 0, msg: `服务器拒绝了请求（${status}）` };
      if (!isQuiet) gateway.toast(refusal.msg);
      return refusal;
    }
    const nothing = new NoAnswer(status);
    // A change may have been done all the same: nothing may call it a failure.
    const told = isChange ? '没有收到服务器的答复' : '发生未知错误，请求失败';
    if (!signal && !isQuiet) gateway.toast(nothing.msg ?? told);
    throw nothing;
  },

  toast(text?: string, success = false, duration = 2000) {
    showToast(text || '出错啦~', duration, success ? 'success' : undefined);
  },

  setToken: (token: string) => cache.put('token', token, LOGIN_LIFE),
  getToken: (): string => cache.get('token'),
  setUserLoginInfo: (record: object) => cache.put('userLoginInfo', record, LOGIN_LIFE),
  getUserLoginInfo: (): Partly<Login> => cache.get('userLoginInfo'),
  setUserInfo: (record: object) => cache.put('userinfo', record, LOGIN_LIFE),
  getUserInfo: (): Partly<UserInfo> => cache.get('userinfo'),
};
