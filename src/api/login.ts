/** Signing in. */
import type { Partly } from '@/records/fields';
import type { Login, OtherLogin, UserInfo } from '@/records/login';
import { ajaxPost, type Reply } from '@/utils/calls';
import { openPost, post } from './endpoint';

export const tlLogin = post<Login & { token: string }, 'talm-e-dataType' | 'loginName' | 'loginPwd' | 'appSecret'>(
  '/opp/login',
);

/** What the phone tells of its user. */
type LoginField = 'state' | 'code' | 'nickname' | 'identityToken' | 'authorizationCode' | 'firstName' | 'lastName';

export const wxLoginApi = openPost<Partly<OtherLogin>, LoginField>('/app/sys/wxLoginApi/redirect');
export const appleLoginApi = openPost<Partly<OtherLogin>, LoginField>('/app/apple/login');

const getUser = openPost<Partly<UserInfo>>('/app/sys/sysUser/getUserInfo');
export const getUserInfo = (userId: string, ok: Reply<Partly<UserInfo>>, fail: Reply) =>
  getUser({ id: userId }, ok, fail);

/** Announces the QR code of a web login; its query travels on unchanged. */
export const sendCodeInfo = (query: string, ok: Reply, fail: Reply) =>
  ajaxPost(`/sys/scan/authentication?${query}`, {}, ok, fail);

/** Confirms a web login. */
export const scanCode = (key: string, uid: string, ok: Reply, fail: Reply) =>
  ajaxPost('/sys/scan/confirmLogin', { key, uid }, ok, fail);
