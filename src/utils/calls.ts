/** Server calls: they are sent in the name of the user, and hand the reply to the caller's functions. */
import { bus } from '@/platform/bus';
import { toast } from '@/platform/feedback';
import type { Fields } from '@/platform/http';
import { asRecorded } from '@/records/asRecorded';
import { noLogin } from './asUser';
import { cache, genKey, removeTargetKeyItems } from './cache';
import { gateway, NoAnswer, type CallOptions } from './gateway';

export const code = { ok: 1, error: 0 };

/** Gets the reply's body. */
export type Reply<Of = Said> = (reply: Of) => void;

/** What every reply says. */
export interface Said {
  code?: number;
  /** For the user. */
  msg?: string;
}

/** What a failure function gets: a refusal, or `NoAnswer`, which may be a success. */
export type Failure = Said;

const LOGIN_PATH = '/opp/login';
const REPLY_LIFE = 600;
/** What a reply says of today is wrong after midnight. */
const lifeToday = () => Math.min(REPLY_LIFE, (new Date().setHours(24, 0, 0, 0) - Date.now()) / 1000);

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
  ok?: Reply<any>,
  fail?: Reply<Failure>,
  options: CallOptions = {},
) {
  const reply = await gateway.request(path, method, fields, options).catch((nothing: NoAnswer) => nothing);
  if (options.isChange && reply !== noLogin) {
    // Without an answer it may have been done all the same, and often it is refused because others were faster.
    noteChange(path);
    // Who has signed in meanwhile is told nothing of what somebody else has done.
    const { userId } = gateway.getUserLoginInfo();
    if (userId && userId !== fields.userId) return;
  }
  if (reply.code === code.ok) ok?.(reply);
  else if (fail) fail(reply);
  else if (reply.msg && !(reply instanceof NoAnswer)) toast(reply.msg, 1200);
}

export function ajaxData(
  path: string,
  method: 'get' | 'post',
  fields?: Fields | null,
  ok?: Reply<any>,
  fail?: Reply<Failure>,
  /** Also without a login. */
  noToken?: boolean,
  options?: CallOptions,
) {
  const isOpen = noToken || path === LOGIN_PATH;
  void send(path, method, fields ?? {}, ok, fail, { ...options, isOpen });
}

export const ajaxGet = (path: string, fields?: Fields | null, ok?: Reply<any>, fail?: Reply<Failure>) =>
  ajaxData(path, 'get', fields, ok, fail);

export const ajaxPost = (
  path: string,
  fields?: Fields | null,
  ok?: Reply<any>,
  fail?: Reply<Failure>,
  noToken?: boolean,
) => ajaxData(path, 'post', fields, ok, fail, noToken);

/** A reply of the same day that is younger than 600 s answers before the call returns. */
export const cached =
  (method: 'get' | 'post', options?: CallOptions) =>
  (path: string, fields?: Fields | null, ok?: Reply<any>, fail?: Reply<Failure>) => {
    const key = genKey(path, fields);
    const kept = cache.get(key, REPLY_LIFE);
    if (kept) {
      // An earlier version of the app may have kept it as it came.
      ok?.(asRecorded(kept));
      return;
    }
    const token = gateway.getToken();
    const asked = changes;
    const life = lifeToday();
    const keep =
      ok &&
      ((reply: unknown) => {
        // The next user must not find what was still under way when this one signed out.
        if (token === gateway.getToken() && asked === changes) cache.put(key, reply, life);
        ok(reply);
      });
    ajaxData(path, method, fields, keep, fail, false, options);
  };

export const cacheAjaxGet = cached('get');
export const cacheAjaxPost = cached('post');
