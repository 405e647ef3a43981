/** Signing in. */
import type { Fields } from '@/platform/http';
import { ajaxPost, type Reply } from '@/utils/calls';
import { post } from './endpoint';

export const tlLogin = post('/opp/login');

export const wxLoginApi = (fields: Fields, ok: Reply, fail: Reply) =>
  ajaxPost('/app/sys/wxLoginApi/redirect', fields, ok, fail, true);

export const appleLoginApi = (fields: Fields, ok: Reply, fail: Reply) =>
  ajaxPost('/app/apple/login', fields, ok, fail, true);

export const getUserInfo = (userId: string, ok: Reply, fail: Reply) =>
  ajaxPost('/app/sys/sysUser/getUserInfo', { id: userId }, ok, fail, true);

/** Announces the QR code of a web login; its query travels on unchanged. */
export const sendCodeInfo = (query: string, ok: Reply, fail: Reply) =>
  ajaxPost(`/sys/scan/authentication?${query}`, {}, ok, fail);

/** Confirms a web login. */
export const scanCode = (key: string, uid: string, ok: Reply, fail: Reply) =>
  ajaxPost('/sys/scan/confirmLogin', { key, uid }, ok, fail);
