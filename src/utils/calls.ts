/** Server calls: they check the login, send, and hand the reply to the caller's functions. */
import { toast } from '@/platform/feedback';
import type { Fields } from '@/platform/http';
import { openPage, topPage } from '@/platform/pageStack';
import { useStore } from '@/store';
import { cache, genKey } from './cache';
import { gateway } from './gateway';

export const code = { ok: 1, error: 0 };

/** Gets the reply's body; a failure function may get a raw response or a transport error instead. */
export type Reply = (reply: any) => void;

const LOGIN_PATH = '/opp/login';
const LOGIN_PAGE = '/pages/login/login';
const REPLY_LIFE = 600;

function isLoggedIn(path: string, noToken?: boolean) {
  if (gateway.getToken() || path === LOGIN_PATH || noToken) return true;
  const store = useStore();
  if (store.isToLoginPage) return false;
  toast('身份认证过期，请重新登录！');
  store.setIsToLoginPage(true);
  setTimeout(() => {
    // The user may have been faster.
    if (topPage.value?.path === LOGIN_PAGE) return;
    if (gateway.getToken()) store.setIsToLoginPage(false);
    else openPage(LOGIN_PAGE);
  }, 1500);
  return false;
}

async function send(path: string, method: 'get' | 'post', fields: Fields, ok?: Reply, fail?: Reply) {
  let reply: any;
  try {
    reply = await gateway.request(path, method, fields);
  } catch (error) {
    fail?.(error);
    return;
  }
  if (reply?.code == code.ok) ok?.(reply);
  else if (fail) fail(reply);
  else if (reply?.msg) toast(reply.msg, 1200);
}

export function ajaxData(
  path: string,
  method: 'get' | 'post',
  fields?: Fields | null,
  ok?: Reply,
  fail?: Reply,
  noToken?: boolean,
) {
  if (isLoggedIn(path, noToken)) void send(path, method, fields ?? {}, ok, fail);
}

export const ajaxGet = (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply) =>
  ajaxData(path, 'get', fields, ok, fail);

export const ajaxPost = (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply, noToken?: boolean) =>
  ajaxData(path, 'post', fields, ok, fail, noToken);

/** A reply younger than 600 s answers before the call returns. */
const cached = (method: 'get' | 'post') => (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply) => {
  const key = genKey(path, fields);
  const kept = cache.get(key);
  if (kept) {
    ok?.(kept);
    return;
  }
  const token = gateway.getToken();
  const keep =
    ok &&
    ((reply: unknown) => {
      // The next user must not find what was still under way when this one signed out.
      if (token === gateway.getToken()) cache.put(key, reply, REPLY_LIFE);
      ok(reply);
    });
  ajaxData(path, method, fields, keep, fail);
};

export const cacheAjaxGet = cached('get');
export const cacheAjaxPost = cached('post');
