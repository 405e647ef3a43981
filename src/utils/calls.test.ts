/*
 * Runs server calls from the caller's side down to the stored cache entries, with a fake fetch,
 * clock, toast and page stack. A test typically gives `server` its replies, starts a call, lets
 * `settle` run what is due, and then checks the callbacks, the toasts, the requests or the
 * storage. `beforeEach` empties the storage and signs in with the token T1, so a test about a
 * missing login first removes it. Kept replies answer synchronously, and several tests tell them
 * from fresh ones by looking at the callback before they settle.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bus } from '@/platform/bus';
import type { ShallowRef } from 'vue';
import { openPage, openPages } from '@/platform/pageStack';
import { pageTable } from '@/platform/pageTable';
import { toast } from '@/platform/feedback';
import { forgetWaiting } from './asUser';
import { cache, genKey, removeTargetKeyItems } from './cache';
import { ajaxData, ajaxGet, ajaxPost, cacheAjaxPost } from './calls';
import { gateway, NoAnswer } from './gateway';
import { purgeReplies } from './purge';

vi.mock('@/platform/feedback', () => ({ toast: vi.fn(), hideToast: vi.fn() }));
// Vitest lifts `vi.mock` above the imports, so the factory has to load vue itself. The fake
// `openPage` replaces the whole stack by one page, which lets a test count open login pages by the
// length of `openPages`.
vi.mock('@/platform/pageStack', async () => {
  const openPages = (await import('vue')).shallowRef<object[]>([]);
  const openPage = vi.fn((path: string) => void (openPages.value = [{ path }]));
  return { openPages, openPage, topPage: { value: undefined } };
});
/** Its user leaves the login page, signed in or not. */
const closeLoginPage = async () => {
  // A shallowRef notifies its watchers only when the value is replaced, so the stack gets a new
  // array instead of being emptied in place.
  (openPages as ShallowRef<object[]>).value = [];
  await settle();
};

const server = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
/**
 * A response body can be read only once. Tests that send several requests therefore pass a
 * function that calls this anew for each, where `mockReturnValue` would hand out the same spent
 * response.
 */
const answer = (body: unknown, status = 200) => Promise.resolve(new Response(JSON.stringify(body), { status }));
const sent = (call = 0) => new URLSearchParams(server.mock.calls[call]![1].body as string);
/**
 * Moving the clock by 0 ms runs the timers due now and the promise steps behind them, without
 * letting any time pass.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2027-03-03T08:00:00Z') });
  vi.stubGlobal('fetch', server);
  localStorage.clear();
  // This forgets the recorded calls but not the implementations, so a reply set with
  // `mockImplementation` stays on `server` until another one is set.
  vi.clearAllMocks();
  pageTable.loginPage = '/fixtures/login' as typeof pageTable.loginPage;
  // Has to come after the storage is cleared, because the token is written there.
  gateway.setToken('T1');
});
afterEach(() => void vi.useRealTimers());

test('the login values replace the fields of the same name', async () => {
  gateway.setUserLoginInfo({ accountId: '7', userId: 'u1' });
  server.mockReturnValue(answer({ code: 1 }));
  // Shows how fields are flattened: a list is joined by commas, a nested object gives dotted
  // names, and null becomes an empty text. The caller's own token loses to T1.
  ajaxPost('/app/x', { token: 'mine', ids: ['1', '2'], driver: { id: 5 }, none: null });
  await settle();
  expect(Object.fromEntries(sent())).toEqual({
    ids: '1,2',
    'driver.id': '5',
    none: '',
    accountId: '7',
    dataType: '2',
    token: 'T1',
    userId: 'u1',
  });
});

// Each row holds a reply, the one function that must hear of it, and the toasts shown. A status of
// 413 is a refusal, but 500 is no answer even though its body carries a code and a message. A
// plain refusal shows no toast here, since the caller has a failure function.
test.each([
  ['a success', () => answer({ code: 1 }), 'done', []],
  ['a success told as text', () => answer({ code: '1' }), 'done', []],
  ['a refusal', () => answer({ code: 0, msg: '已审核' }), 'refused: 已审核', []],
  [
    'a request that is too large',
    () => answer('', 413),
    'refused: 服务器拒绝了请求（413）',
    ['服务器拒绝了请求（413）'],
  ],
  [
    'a fault of the server',
    () => answer({ code: 0, msg: 'x' }, 500),
    'nobody knows',
    ['服务器出错（500），请稍后再试'],
  ],
  ['a gateway that gave up', () => answer('', 504), 'nobody knows', ['服务器出错（504），请稍后再试']],
  ['a lost connection', () => Promise.reject(new Error('offline')), 'nobody knows', ['发生未知错误，请求失败']],
  ['an abort', () => Promise.reject(new DOMException('', 'AbortError')), 'nobody knows', ['发生未知错误，请求失败']],
  [
    'a page in place of a reply',
    () => Promise.resolve(new Response('<html>')),
    'nobody knows',
    ['发生未知错误，请求失败'],
  ],
  ['a reply without a code', () => answer({ error: 'x' }), 'nobody knows', ['发生未知错误，请求失败']],
])('%s reaches one function of the caller', async (_, reply, end, messages) => {
  // The row's function runs only when the request is made, so a rejected promise doesn't exist
  // before there is someone to handle it.
  server.mockImplementation(reply);
  const heard: string[] = [];
  ajaxPost(
    '/app/x',
    {},
    () => heard.push('done'),
    reply => heard.push(reply instanceof NoAnswer ? 'nobody knows' : `refused: ${reply.msg}`),
  );
  await settle();
  expect(heard).toEqual([end]);
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(messages);
});

test('a change whose answer was lost is not called a failure', async () => {
  server.mockRejectedValue(new Error('offline'));
  // With `isChange` the same lost connection gives a message that doesn't say the request failed,
  // since the change may have been made.
  ajaxData('/app/x/save', 'post', {}, undefined, vi.fn(), false, { isChange: true });
  await settle();
  expect(toast).toHaveBeenCalledExactlyOnceWith('没有收到服务器的答复', 2000, undefined);
});

test('a call without an answer fails after 60000 ms', async () => {
  // This promise never settles, so only the time limit can end the call: nothing at 59999 ms, the
  // failure one millisecond later.
  server.mockReturnValue(new Promise(() => {}));
  const failed = vi.fn();
  ajaxPost('/app/x', {}, undefined, failed);
  await vi.advanceTimersByTimeAsync(59999);
  expect(failed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(failed).toHaveBeenCalledExactlyOnceWith(expect.any(NoAnswer));
  expect(toast).toHaveBeenCalledWith('发生未知错误，请求失败', 2000, undefined);
});

test('without a failure function the refusal is shown, and another status shows one message only', async () => {
  server.mockReturnValueOnce(answer({ code: 0, msg: '已审核' })).mockReturnValueOnce(answer({}, 502));
  ajaxGet('/app/x');
  ajaxGet('/app/x');
  await settle();
  // The list is in the order of showing: the 502 belongs to the second call, yet its toast comes
  // first. The refusal stays for 1200 ms, the other for 2000.
  expect(vi.mocked(toast).mock.calls.map(([text, ms]) => [text, ms])).toEqual([
    ['服务器出错（502），请稍后再试', 2000],
    ['已审核', 1200],
  ]);
});

test('ten calls without a login open one login page, say so once, and go on after it', async () => {
  cache.remove('token');
  const heard = vi.fn();
  for (let i = 0; i < 10; i++) ajaxPost('/app/x', {}, heard);
  await vi.advanceTimersByTimeAsync(5000);
  expect(vi.mocked(toast).mock.calls.map(([text]) => text)).toEqual(['身份认证过期，请重新登录！']);
  expect(openPage).toHaveBeenCalledExactlyOnceWith('/fixtures/login');
  expect(server).not.toHaveBeenCalled();

  server.mockImplementation(() => answer({ code: 1 }));
  // The login call itself and a call whose fifth argument is true go out without a token, while
  // the ten others keep waiting. Otherwise nobody could sign in.
  ajaxPost('/opp/login', {}, heard);
  ajaxPost('/app/open', {}, heard, undefined, true);
  await settle();
  expect(heard).toHaveBeenCalledTimes(2);

  gateway.setToken('T2');
  await closeLoginPage();
  expect(heard).toHaveBeenCalledTimes(12);
  // Requests 0 and 1 were the two that needed no login, so number 2 is the first of the ten. It
  // must carry the new token and not the state from when it was asked.
  expect(sent(2).get('token')).toBe('T2');
});

test('a user whom the server no longer knows signs in again, and his save goes on; a server that never knows him is told once', async () => {
  const heard = vi.fn();
  // The server knows only T2: the save sent with T1 gets a 401, waits for the login, and succeeds
  // when it is sent again.
  server.mockImplementation((_, { body }) => (String(body).includes('T2') ? answer({ code: 1 }) : answer('', 401)));
  ajaxData('/app/x/save', 'post', {}, heard, heard, false, { isChange: true });
  await vi.advanceTimersByTimeAsync(1500);
  expect([heard.mock.calls, openPages.value.length]).toEqual([[], 1]);
  gateway.setToken('T2');
  await closeLoginPage();
  expect(heard.mock.calls).toEqual([[{ code: 1 }]]);

  // Now T3 is refused as well. The call must end in its failure function after one new login,
  // instead of asking for logins without end.
  server.mockImplementation(() => answer('', 401));
  ajaxPost('/app/x', {}, heard, heard);
  await vi.advanceTimersByTimeAsync(1500);
  gateway.setToken('T3');
  await closeLoginPage();
  expect(heard.mock.lastCall).toEqual([{ code: 0, msg: '身份认证过期，请重新登录！' }]);
});

test('who leaves the login page is told so by what waited for it; nothing of his is sent in the name of the next user', async () => {
  const heard = vi.fn();
  // In the first round the user leaves without signing in, and the call is told of it. In the
  // second `forgetWaiting` drops the call before the next user's token is set, so neither function
  // hears anything and the total stays at one.
  for (const leave of [() => undefined, forgetWaiting]) {
    cache.remove('token');
    ajaxPost('/app/x', {}, heard, heard);
    await vi.advanceTimersByTimeAsync(1500);
    leave();
    if (leave === forgetWaiting) gateway.setToken('of the next user');
    await closeLoginPage();
  }
  expect(heard.mock.calls).toEqual([[{ code: 0, msg: '身份认证过期，请重新登录！' }]]);
  expect(server).not.toHaveBeenCalled();
});

test('who signs in before the login page opens is left alone', async () => {
  cache.remove('token');
  server.mockImplementation(() => answer({ code: 1 }));
  ajaxPost('/app/x');
  // The token arrives before the login page is due, so the waiting call is sent once and no page
  // opens.
  gateway.setToken('T2');
  await vi.advanceTimersByTimeAsync(1500);
  expect([vi.mocked(openPage).mock.calls.length, server.mock.calls.length]).toEqual([0, 1]);
});

test('a cached reply answers before the call returns, for 600 s', async () => {
  server.mockImplementation(() => answer({ code: 1, list: [1] }));
  const ok = vi.fn();
  cacheAjaxPost('/app/x', { type: 'a' }, ok);
  await settle();
  // Without a token a new request could not go out, so the second answer can only come from the
  // cache. It is checked without settling, which proves that it came before the call returned.
  cache.remove('token');
  cacheAjaxPost('/app/x', { type: 'a' }, ok);
  expect(ok.mock.calls).toEqual([[{ code: 1, list: [1] }], [{ code: 1, list: [1] }]]);

  gateway.setToken('T2');
  vi.advanceTimersByTime(600001);
  cacheAjaxPost('/app/x', { type: 'a' }, ok);
  // This call has no success function, and its reply is not kept. The three requests are the first
  // one, the one after 600 s and this one.
  cacheAjaxPost('/app/x', { type: 'b' });
  await settle();
  expect(server).toHaveBeenCalledTimes(3);
  expect(cache.get(genKey('/app/x', { type: 'b' }))).toBe('');
});

test('a cached reply that speaks of today does not answer tomorrow', async () => {
  vi.setSystemTime(new Date(2027, 2, 3, 23, 55));
  server.mockImplementation(() => answer({ code: 1, ToDayAmt: 100 }));
  // The calls fall at 23:55, 23:59 and 00:01. The second is answered from the cache; the third
  // asks again although only six minutes have passed, which makes two requests.
  for (const minutes of [4, 2, 0]) {
    cacheAjaxPost('/app/x', {}, vi.fn());
    await settle();
    vi.advanceTimersByTime(minutes * 60_000);
  }
  expect(server).toHaveBeenCalledTimes(2);
});

test('codes arrive as texts, however the server writes them, also from a reply that was kept as it came', async () => {
  const heard: unknown[] = [];
  const ask = () => cacheAjaxPost('/app/x', null, ({ data }) => heard.push(data.status));
  server.mockReturnValue(answer({ code: 1, data: { status: 0 } }));
  ask();
  await settle();
  // With null as fields the key is the bare path, so this overwrites the kept reply with one whose
  // status is still a number. It must be turned into text on reading too.
  cache.put('/app/x', { code: 1, data: { status: 1 } }, 600);
  ask();
  expect(heard).toEqual(['0', '1']);
});

test('a reply that arrives after signing out is not kept for the next user', async () => {
  server.mockImplementation(() => answer({ code: 1, list: ['of the first user'] }));
  const ok = vi.fn();
  cacheAjaxPost('/app/x', { type: 'a' }, ok);
  // The token goes while the request is under way: the caller still gets his reply, but it must
  // not reach the cache.
  cache.remove('token');
  await settle();
  gateway.setToken('T2');
  expect(ok).toHaveBeenCalledOnce();
  expect(cache.get(genKey('/app/x', { type: 'a' }))).toBe('');
});

const change = (path: string) => ajaxData(path, 'post', {}, undefined, undefined, false, { isChange: true });

test('how a save went is told to its user, also after a new login, and to nobody else', async () => {
  const told = vi.fn();
  for (const next of ['first', 'second']) {
    server.mockImplementation(() => answer({ code: 0, msg: '期间已结账' }));
    gateway.setUserLoginInfo({ userId: 'first' });
    ajaxData('/app/x/save', 'post', {}, undefined, () => told(next), false, { isChange: true });
    // The login is set again before the reply arrives. In the first round it is the same user, who
    // is told; in the second it is another one, so the failure function stays silent.
    gateway.setUserLoginInfo({ userId: next });
    await settle();
  }
  expect(told.mock.calls).toEqual([['first']]);
});

const ask = async (path: string) => {
  const ok = vi.fn();
  cacheAjaxPost(path, {}, ok);
  // Looked at before settling: a callback that has already run means a kept reply. Settling
  // afterwards lets a fresh reply be stored, so asking twice gives false and then true.
  const wasKept = ok.mock.calls.length > 0;
  await settle();
  return wasKept;
};

test.each([
  ['/app/wms/wmsSupplier/save', ['wmsSupplier']],
  ['/app/wms/wmsSupplierType/delete', ['wmsSupplier', 'wmsSupplierType']],
])('after a change by %s, pickers ask again for %j', async (path, changed) => {
  server.mockImplementation(() => answer({ code: 1 }));
  const kinds = ['wmsSupplier', 'wmsSupplierType', 'wmsProduct'];
  // Fills the cache for all three kinds; after the change, those that have to ask the server again
  // are collected.
  for (const kind of kinds) await ask(`/app/wms/${kind}/getList`);
  change(path);
  await settle();
  const asked: string[] = [];
  for (const kind of kinds) if (!(await ask(`/app/wms/${kind}/getList`))) asked.push(kind);
  expect(asked).toEqual(changed);
});

test('others may have been faster than a refused save, and one without an answer may be done', async () => {
  server.mockImplementation(() => answer({ code: 1 }));
  const heard = vi.fn();
  const stop = bus.on('updateList', heard);
  for (const reply of [() => answer({ code: 0 }), () => answer('', 502)]) {
    await ask('/app/wms/wmsSupplier/getList');
    // Set only after the first `ask`, which might otherwise use up this reply in place of the
    // save.
    server.mockImplementationOnce(reply);
    change('/app/wms/wmsSupplier/save');
    await settle();
    expect(await ask('/app/wms/wmsSupplier/getList')).toBe(false);
  }
  stop();
  expect(heard.mock.calls).toEqual([['wmsSupplier'], ['wmsSupplier']]);
});

test('a reply asked for before a save is not kept', async () => {
  server.mockImplementation(() => answer({ code: 1 }));
  let reply = () => {};
  // The first request hangs until `reply` is called by hand, after the save has gone through. Its
  // content may date from before the save, so keeping it would undo the clearing.
  server.mockImplementationOnce(() => new Promise(resolve => (reply = () => resolve(answer({ code: 1 })))));
  cacheAjaxPost('/app/wms/wmsSupplier/getDetail', {}, vi.fn());
  change('/app/wms/wmsSupplier/save');
  await settle();
  reply();
  await settle();
  expect(await ask('/app/wms/wmsSupplier/getDetail')).toBe(false);
});

// Only the outermost braces are dropped, so those of a nested object stay. Colons inside values
// change as well: 12:30 becomes 12=30.
test.each([
  ['/app/a', undefined, '/app/a'],
  ['/app/a', {}, '/app/a?'],
  ['/app/a?t=5', { pageNo: 1, at: '12:30' }, '/app/a?t=5&pageNo=1&at=12=30'],
  ['/app/a', { q: { b: [1] } }, '/app/a?q={b=[1]}'],
])('the key of %s with %j is %s', (path, fields, key) => {
  expect(genKey(path, fields)).toBe(key);
});

test('an entry expires just after its life, and an empty value changes nothing', () => {
  // 'abc' is no number, so the entry lives for 86400 s. At exactly that age it is still valid; one
  // millisecond later reading it also takes it off the registry.
  cache.put('a', 'x', 'abc');
  cache.put('a', '');
  cache.put('empty', []);
  vi.advanceTimersByTime(86400000);
  expect([cache.get('a'), cache.get('empty')]).toEqual(['x', []]);
  vi.advanceTimersByTime(1);
  expect(cache.get('a')).toBe('');
  expect(cache.getAllKeys()).not.toContain('a');
});

test('coming back after ten minutes removes the kept replies and nothing else', () => {
  purgeReplies();
  cache.put('/app/x?', { code: 1 }, 86400);
  cache.put('settlement_mode', [1]);
  vi.advanceTimersByTime(300000);
  purgeReplies();
  expect(cache.get('/app/x?')).not.toBe('');
  // This purge comes eleven minutes after the first but only six after the second, so a purge that
  // removes nothing must not restart the count. The reply's own life of a day is far from over.
  vi.advanceTimersByTime(360000);
  purgeReplies();
  expect([cache.get('/app/x?'), cache.get('settlement_mode')]).toEqual(['', [1]]);
});

test('a reply that was kept before the clock was set back is old, and coming back removes it', async () => {
  purgeReplies();
  server.mockImplementation(() => answer({ code: 1 }));
  await ask('/app/x');
  await ask('/app/y');
  // Five hours back, the kept replies have more than five hours left, longer than any 600 s life
  // allows, and so count as old.
  vi.setSystemTime(Date.now() - 5 * 3600_000);
  expect(await ask('/app/x')).toBe(false);
  expect(await ask('/app/x')).toBe(true);
  purgeReplies();
  expect(localStorage.getItem(genKey('/app/y', {}))).toBeNull();
  expect(gateway.getToken()).toBe('T1');
});

test('where the storage is full, kept replies make room', () => {
  cache.put('/app/x?', { code: 1 });
  // Written past the cache and so not in its registry: making room must not touch it, although its
  // key also begins with a slash.
  localStorage.setItem('/neighbour', 'x');
  const write = localStorage.setItem.bind(localStorage);
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation((key, text) => {
    // Writing fails for as long as the reply is stored, so the token gets through only if the
    // reply is removed and the write tried again.
    if (localStorage.getItem('/app/x?')) throw new DOMException('full', 'QuotaExceededError');
    write(key, text);
  });
  gateway.setToken('T3');
  full.mockRestore();
  expect(localStorage.getItem('token')).toContain('T3');
  expect(localStorage.getItem('/neighbour')).toBe('x');
});

test('damaged text reads as absent, and a full storage keeps the value until the app closes', async () => {
  localStorage.setItem('userinfo', '{"cacheTime":');
  localStorage.setItem('allKeys', '"x"');
  expect(gateway.getUserInfo()).toBe('');
  const logged = vi.spyOn(console, 'warn').mockReturnValue();
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  gateway.setToken('secret');
  expect(gateway.getToken()).toBe('secret');
  // A call puts the login into its fields, and their texts into the key of its reply.
  server.mockImplementation(() => answer({ code: 1 }));
  // Both calls share one object, so whatever the first puts into it goes into the key of the
  // second. The log may name the path but not the token.
  const fields = {};
  for (let call = 0; call < 2; call++) {
    cacheAjaxPost('/app/x', fields, () => undefined);
    await settle();
  }
  expect(logged.mock.calls.flat()).toContainEqual(expect.stringContaining('/app/x'));
  expect(JSON.stringify(logged.mock.calls)).not.toContain('secret');
  full.mockRestore();
  // Removal goes by the registry, whose own write failed too, so the value held in memory must be
  // found and dropped as well.
  removeTargetKeyItems('token');
  expect(gateway.getToken()).toBe('');
});
