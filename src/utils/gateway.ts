/** Every server call leaves the phone here; keeps the login records. */
import { ACCOUNT_ID, interfaceUrl } from '@/config';
import { toast as showToast } from '@/platform/feedback';
import { sendHttp, type Fields } from '@/platform/http';
import { cache } from './cache';

const LOGIN_LIFE = 86400;

export const gateway = {
  /** Whose pages are open: the user of the last call that was made with a login. */
  lastUserId: '',

  /**
   * Sends a call with the login values added to its fields. Fulfils with the reply's body, or with the raw response
   * when the status is not 200; rejects when no answer arrives.
   */
  async request(path: string, method: 'get' | 'post', fields: Fields): Promise<any> {
    const login = gateway.getUserLoginInfo();
    gateway.lastUserId = login.userId || gateway.lastUserId;
    fields.accountId = login.accountId || ACCOUNT_ID;
    fields.dataType = 2;
    fields.token = gateway.getToken();
    fields.userId = login.userId || '';
    try {
      const reply = await sendHttp(interfaceUrl() + path, method, fields);
      if (reply.status === 200) return reply.body;
      gateway.toast('网络连接超时，请稍后再试~');
      return reply;
    } catch (error) {
      gateway.toast('发生未知错误，请求失败');
      throw error;
    }
  },

  toast(text?: string, success = false, duration = 2000) {
    showToast(text || '出错啦~', duration, success ? 'success' : undefined);
  },

  setToken: (token: string) => cache.put('token', token, LOGIN_LIFE),
  getToken: (): string => cache.get('token'),
  setUserLoginInfo: (record: object) => cache.put('userLoginInfo', record, LOGIN_LIFE),
  getUserLoginInfo: () => cache.get('userLoginInfo'),
  setUserInfo: (record: object) => cache.put('userinfo', record, LOGIN_LIFE),
  getUserInfo: () => cache.get('userinfo'),
};
