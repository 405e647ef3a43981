/** Server calls: they check the login, send, and hand the reply to the caller's functions. */
import { bus } from '@/platform/bus';
import { toast } from '@/platform/feedback';
import type { Fields } from '@/platform/http';
import { openPage, openPages, topPage } from '@/platform/pageStack';
import { pageTable } from '@/platform/pageTable';
import { asRecorded } from '@/records/asRecorded';
import { cache, genKey, removeTargetKeyItems } from './cache';
import { gateway, NoAnswer, type CallOptions } from './gateway';
import { hideLoading } from './pageFeedback';

export const code = { ok: 1, error: 0 };

/** Gets the reply's body. */
export type Reply<Of = any> = (reply: Of) => void;

/** What every reply says. */
export interface Said {
  code?: number | string;
  /** For the user. */
  msg?: string;
}

/** What a failure function gets: a refusal, or `NoAnswer`, which may be a success. */
export type Failure = Said;

const LOGIN_PATH = '/opp/login';
const REPLY_LIFE = 600;

let isGoingToLogin = false;
/** One that lies below the page on top has been left: a link was opened over it. */
const isLoginPageOpen = () => topPage.value?.path === pageTable.loginPage;

function isLoggedIn(path: string, noToken?: boolean) {
  if (gateway.getToken() || path === LOGIN_PATH || noToken) return true;
  // Nobody will answer what a page waits for, except a login that is under way.
  openPages.value.filter(({ path }) => path !== pageTable.loginPage).forEach(hideLoading);
  if (isGoingToLogin || isLoginPageOpen()) return false;
  toast('身份认证过期，请重新登录！');
  isGoingToLogin = true;
  setTimeout(() => {
    isGoingToLogin = false;
    // The user may have been faster.
    if (!isLoginPageOpen() && !gateway.getToken()) openPage(pageTable.loginPage);
  }, 1500);
  return false;
}

/** How often this phone asked for a change: a reply that was on its way then is out of date. */
let changes = 0;

/**
 * A change of a record drops the kept replies about its kind, which its path names. That of a category drops those about
 * the records in it, too: their kind has the same name without the ending. `updateList` tells all that shows records.
 */
function noteChange(path: string) {
  const kind = path.replace(/\/[^/]*$/, '');
  changes++;
  const records = kind.replace(/(Type|Category)$/, '');
  removeTargetKeyItems(`^${records}${records === kind ? '/' : ''}`);
  bus.emit('updateList', kind.split('/').pop());
}

async function send(
  path: string,
  method: 'get' | 'post',
  fields: Fields,
  ok?: Reply,
  fail?: Reply<Failure>,
  options: CallOptions = {},
) {
  const { userId: asker } = gateway.getUserLoginInfo();
  const reply = await gateway.request(path, method, fields, options).catch((nothing: NoAnswer) => nothing);
  if (options.isChange) {
    // Without an answer it may have been done all the same, and often it is refused because others were faster.
    noteChange(path);
    // Who has signed in meanwhile is told nothing of what somebody else has done.
    const { userId } = gateway.getUserLoginInfo();
    if (userId && userId !== asker) return;
  }
  if (reply.code == code.ok) ok?.(reply);
  else if (fail) fail(reply);
  else if (reply.msg && !(reply instanceof NoAnswer)) toast(reply.msg, 1200);
}

export function ajaxData(
  path: string,
  method: 'get' | 'post',
  fields?: Fields | null,
  ok?: Reply,
  fail?: Reply<Failure>,
  /** Also without a login. */
  noToken?: boolean,
  options?: CallOptions,
) {
  if (isLoggedIn(path, noToken)) void send(path, method, fields ?? {}, ok, fail, options);
}

export const ajaxGet = (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply<Failure>) =>
  ajaxData(path, 'get', fields, ok, fail);

export const ajaxPost = (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply<Failure>, noToken?: boolean) =>
  ajaxData(path, 'post', fields, ok, fail, noToken);

/** A reply younger than 600 s answers before the call returns. */
const cached =
  (method: 'get' | 'post') => (path: string, fields?: Fields | null, ok?: Reply, fail?: Reply<Failure>) => {
    const key = genKey(path, fields);
    const kept = cache.get(key);
    if (kept) {
      // An earlier version of the app may have kept it as it came.
      ok?.(asRecorded(kept));
      return;
    }
    const token = gateway.getToken();
    const asked = changes;
    const keep =
      ok &&
      ((reply: unknown) => {
        // The next user must not find what was still under way when this one signed out.
        if (token === gateway.getToken() && asked === changes) cache.put(key, reply, REPLY_LIFE);
        ok(reply);
      });
    ajaxData(path, method, fields, keep, fail);
  };

export const cacheAjaxGet = cached('get');
export const cacheAjaxPost = cached('post');
