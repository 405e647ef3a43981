/** Signing in. */
import { ajaxPost, type Reply } from '@/utils/calls';
import { openPost, post } from './endpoint';

export const tlLogin = post('/opp/login');

export const wxLoginApi = openPost('/app/sys/wxLoginApi/redirect');
export const appleLoginApi = openPost('/app/apple/login');

const getUser = openPost('/app/sys/sysUser/getUserInfo');
export const getUserInfo = (userId: string, ok: Reply, fail: Reply) => getUser({ id: userId }, ok, fail);

/** Announces the QR code of a web login; its query travels on unchanged. */
export const sendCodeInfo = (query: string, ok: Reply, fail: Reply) =>
  ajaxPost(`/sys/scan/authentication?${query}`, {}, ok, fail);

/** Confirms a web login. */
export const scanCode = (key: string, uid: string, ok: Reply, fail: Reply) =>
  ajaxPost('/sys/scan/confirmLogin', { key, uid }, ok, fail);
