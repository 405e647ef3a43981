/** Makes the functions of the server-call modules: one for each path, by the way in which it is called. */
import type { Fields } from '@/platform/http';
import { ajaxData, ajaxGet, ajaxPost, cacheAjaxGet, cacheAjaxPost, type Reply } from '@/utils/calls';

type Call<Answer> = (fields: Fields, ok?: Reply<Answer>, fail?: Reply) => void;

/** A reply with one record. */
export interface One<Record> {
  data: Record;
}

const endpoint =
  (send: typeof ajaxPost) =>
  <Answer = any>(path: string): Call<Answer> =>
  (fields, ok, fail) =>
    send(path, fields, ok, fail);

export const get = endpoint(ajaxGet);
export const post = endpoint(ajaxPost);
/** Those that are answered without a login, too. */
export const openPost = endpoint((path, fields, ok, fail) => ajaxPost(path, fields, ok, fail, true));
/** Those that only read and may be ended, to ask again. */
export const shortPost =
  (path: string) =>
  (fields: Fields, ok?: Reply, fail?: Reply, signal?: AbortSignal): void =>
    ajaxData(path, 'post', fields, ok, fail, false, signal);
/** Those whose reply serves for ten minutes. */
export const cachedGet = endpoint(cacheAjaxGet);
export const cachedPost = endpoint(cacheAjaxPost);

/** A call whose record travels as JSON text in one field. */
export const postJson = (path: string, field: string) => {
  const send = post(path);
  return (record: object, ok?: Reply, fail?: Reply) => send({ [field]: JSON.stringify(record) }, ok, fail);
};
