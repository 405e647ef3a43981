/** Signing in. */
import type { Fields } from '@/platform/http';
import type { Reply } from '@/utils/calls';
import { talme } from '@/utils/talme';

export const tlLogin = (fields: Fields, ok: Reply, fail: Reply) => talme.ajaxPost('/opp/login', fields, ok, fail);

export const wxLoginApi = (fields: Fields, ok: Reply, fail: Reply) =>
  talme.ajaxPost('/app/sys/wxLoginApi/redirect', fields, ok, fail, true);

export const appleLoginApi = (fields: Fields, ok: Reply, fail: Reply) =>
  talme.ajaxPost('/app/apple/login', fields, ok, fail, true);

export const getUserInfo = (userId: string, ok: Reply, fail: Reply) =>
  talme.ajaxPost('/app/sys/sysUser/getUserInfo', { id: userId }, ok, fail, true);

/** Announces the QR code of a web login; its query travels on unchanged. */
export const sendCodeInfo = (query: string, ok: Reply, fail: Reply) =>
  talme.ajaxPost(`/sys/scan/authentication?${query}`, {}, ok, fail);

/** Confirms a web login. */
export const scanCode = (key: string, uid: string, ok: Reply, fail: Reply) =>
  talme.ajaxPost('/sys/scan/confirmLogin', { key, uid }, ok, fail);
