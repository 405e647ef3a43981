/**
 * Makes the functions of the server-call modules: one for each path, by the way in which it is called. Each names what
 * it answers and the fields that it is asked by, beside those that all calls share; where it doesn't, the types know only
 * what every reply says.
 */
import { ajaxData, ajaxGet, ajaxPost, cacheAjaxPost, cached, type Failure, type Reply, type Said } from '@/utils/calls';

/** One record, some of them, or a page of all. */
type Shared = 'id' | 'ids' | 'pageNo' | 'pageSize';
/** The document that rows are offered to: what it has taken itself may be taken again. */
export type TakenBy = 'rollBackBillId' | 'rollBackBillType';

type Asked<Names extends string> = { [Name in Names | Shared]?: unknown };
type Call<Answer, Names extends string> = (fields: Asked<Names>, ok?: Reply<Answer>, fail?: Reply<Failure>) => void;

/** A reply with one record. */
export interface One<Of> {
  data: Of;
}

/** A reply with a page of records. Some servers leave an empty list out: those of replies are optional. */
export interface Rows<Of> {
  data?: Of[];
  /** All that the query finds. */
  count: number;
  lastPage: boolean;
}

const endpoint =
  (send: typeof ajaxPost) =>
  <Answer = Said, Names extends string = never>(path: string): Call<Answer, Names> =>
  (fields, ok, fail) =>
    send(path, fields, ok, fail);

export const get = endpoint(ajaxGet);
/** Those that only read. */
export const post = endpoint(ajaxPost);
/**
 * Those of the login itself and of pages that customers open by a link: they never wait for a login. Staff whose login
 * has ended would be told as little as a customer, so their pages call the same address with `post`.
 */
export const openPost = endpoint((path, fields, ok, fail) => ajaxPost(path, fields, ok, fail, true));
/** Those that may be ended, to ask again. */
export const shortPost =
  <Answer = Said, Names extends string = never>(path: string) =>
  (fields: Asked<Names>, ok?: Reply<Answer>, fail?: Reply<Failure>, signal?: AbortSignal): void =>
    ajaxData(path, 'post', fields, ok, fail, false, { signal });
/** Those whose amounts show as the server has written them: papers, and the figures on home. */
export const written = (method: 'get' | 'post') =>
  endpoint((path, fields, ok, fail) => ajaxData(path, method, fields, ok, fail, false, { asWritten: true }));
/**
 * Those whose reply serves for ten minutes, unless this phone changes a record of its kind. Never what sets a price, nor
 * partners: whom a colleague has just entered would be entered again.
 */
export const cachedPost = endpoint(cacheAjaxPost);
/** The same for short lists that the app fetches by itself: who waits for one tells what went wrong. */
export const quietGet = endpoint(cached('get', { isQuiet: true }));
export const quietPost = endpoint(cached('post', { isQuiet: true }));

/** Those that change records: what keeps or follows them hears of it, also when the answer was lost. */
export const change = endpoint((path, fields, ok, fail) =>
  ajaxData(path, 'post', fields, ok, fail, false, { isChange: true }),
);

/** Saves a record, which travels as JSON text in one field. */
export const save =
  <Saved extends object = object, Answer = Said & { id: string }>(path: string, field: string) =>
  (record: Saved, ok?: Reply<Answer>, fail?: Reply<Failure>) =>
    change<Answer, string>(path)({ [field]: JSON.stringify(record) }, ok, fail);
