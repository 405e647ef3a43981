// @vitest-environment node
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { caller, digest, signIn } from './client';
import { targetOf } from './passOn';
import { createServer } from './server';

/**
 * Without `erpUrl` this runs the sample ERP. Tests that use it share its data and reach it by
 * `inject`, without a port.
 */
const server = createServer();
const call = caller(server);
afterAll(() => server.close());

test('signs in only with the right password and digest, and answers other calls only after that', async () => {
  // Name and password are right here, so the refusal can only come from the digest.
  const wrongDigest = { loginName: 'demo', loginPwd: 'demo', appSecret: digest('other') };
  expect(await call('/opp/login', wrongDigest)).toMatchObject({ code: 0 });
  expect(await signIn(server, 'demo', 'wrong')).toMatchObject({ code: 0, msg: '账号或密码错误' });
  const { token, userId } = await signIn(server);

  const type = 'settlement_mode';
  // The token has three parts joined by dots.
  const [id, expiry, signature] = token.split('.');
  // No token, one of the right shape with senseless parts, and a real one whose expiry was raised
  // by 1. The last shows that the signature covers the expiry, so a session cannot be prolonged by
  // editing it.
  for (const bad of ['', 'x.y.z', `${id}.${Number(expiry) + 1}.${signature}`]) {
    expect(await call('/app/dict/getDictList', { type, token: bad })).toMatchObject({ code: 0 });
  }
  // The same call with the untouched token succeeds, which proves that the refusals above were due
  // to the token.
  const { list } = await call('/app/dict/getDictList', { type, token });
  expect(list).toContainEqual(expect.objectContaining({ label: '月结', value: '3' }));
  expect((await call('/app/sys/sysUser/getUserInfo', { id: userId })).entity.loginName).toBe('demo');
});

test('whoever was sent goods or a quote learns nothing of customers, costs and suppliers', async () => {
  // These calls carry no token, yet are answered, so what they contain has to be limited.
  const replies = await Promise.all([
    call('/app/crm/crmQuote/getCrmQuote', { id: 'crmQuote1' }),
    call('/app/wms/wmsProduct/getProduct', { id: 'wmsProduct20' }),
    call('/app/wms/wmsProduct/getProduct', { id: 'wmsMaterial1', type: '2' }),
  ]);
  for (const reply of replies) {
    expect(reply).toMatchObject({ code: 1 });
    // Searches the whole reply as text and ignores case, so a key such as "customerName" or
    // "costPrice" is caught at any depth, and so is a value containing such a word.
    expect(JSON.stringify(reply)).not.toMatch(/customer|clue|cost|supplier|pricePurchase|minPrice/i);
  }
  // The full view of the same material stays closed without a token.
  expect(await call('/app/wms/wmsMaterial/view', { id: 'wmsMaterial1' })).toMatchObject({ code: 0 });
});

/**
 * Form with a single file, as the upload call expects it; text and raw bytes both work.
 */
function picture(name: string, content: string | Uint8Array<ArrayBuffer>) {
  const form = new FormData();
  form.append('file', new Blob([content]), name);
  return form;
}

test('keeps an uploaded file until it is deleted, and never hands it out as a page', async () => {
  const { token } = await signIn(server);
  // The file name holds a space and characters with a meaning of their own in URLs, to see what
  // becomes of them in the stored path.
  const upload = (sender: string) =>
    server.inject({
      method: 'POST',
      url: `/ERP/kq/app/file/upload?token=${sender}`,
      payload: picture('图 1;#?.html', '<script>'),
    });
  // Uploads refuse by HTTP status, unlike the other calls here, which answer with code 0 in the
  // body.
  expect((await upload('')).statusCode).toBe(401);

  // The reply is text parted by "|", with the path in second place.
  const path = (await upload(token)).body.split('|')[1]!;
  // The extension survives, but none of the special characters may: `encodeURI` leaves ";", ","
  // "#" and "?" as they are, so a path with "#" or "?" would be cut off when requested.
  expect(path).toMatch(/^\/upload\/[^;,#? ]+\.html$/);
  const served = await server.inject(`/ERP${encodeURI(path)}`);
  // The content comes back unchanged; it is the headers below that keep a browser from showing it
  // as a page.
  expect(served.body).toBe('<script>');
  expect(served.headers).toMatchObject({
    'content-type': 'application/octet-stream',
    'content-disposition': 'attachment',
    'x-content-type-options': 'nosniff',
  });

  // Only after deletion does the same address answer 404, so the earlier success was not by
  // chance.
  expect(await call('/app/file/delFile', { path, token })).toMatchObject({ code: 1 });
  expect((await server.inject(`/ERP${encodeURI(path)}`)).statusCode).toBe(404);
});

// Both files have the same name and are sent the same way, so the charset can only come from the
// bytes. The second pair is not valid UTF-8: 0xd0 opens a two-byte sequence, which 0xdc cannot
// continue.
test.each([
  ['utf-8', Uint8Array.of(0xe7, 0x86, 0x8a)],
  ['gbk', Uint8Array.of(0xd0, 0xdc)],
])('serves a text that is written in %s as such', async (charset, content) => {
  const { token } = await signIn(server);
  const url = `/ERP/kq/app/file/upload?token=${token}`;
  const sent = await server.inject({ method: 'POST', url, payload: picture('a.txt', content) });
  const served = await server.inject(`/ERP${sent.body.split('|')[1]}`);
  expect(served.headers['content-type']).toBe(`text/plain; charset=${charset}`);
});

// The leading "/kq" gives way to the path of the ERP's address, while "/upload" belongs beside a
// final "kq", not below it. Two dots within a name or a query are harmless, and "%71" counts as
// the letter it encodes. Paths that climb with ".." are refused, whether written plainly, encoded
// once or twice, or with ";" or a backslash, and so is a broken percent sign.
test.each([
  ['http://host/ERP/kq', '/kq/opp/login?a=../b', 'http://host/ERP/kq/opp/login?a=../b'],
  ['http://host/ERP/kq/', '/upload/a..b.png', 'http://host/ERP/upload/a..b.png'],
  ['http://host/kq', '/kq/opp/login', 'http://host/kq/opp/login'],
  ['http://host/kq', '/upload/a.png', 'http://host/upload/a.png'],
  ['http://host:81/other', '/kq/opp/login', 'http://host:81/other/opp/login'],
  ['http://host:81', '/k%71/opp/login', 'http://host:81/opp/login'],
  ['http://host/ERP/kq', '/kq/../../admin', undefined],
  ['http://host/ERP/kq', '/%2e%2e/admin', undefined],
  ['http://host/ERP/kq', '/kq/..%2f..%2fadmin', undefined],
  ['http://host/ERP/kq', '/%252e%252e/admin', undefined],
  ['http://host/ERP/kq', '/..;/admin', undefined],
  ['http://host/ERP/kq', '/..%5cadmin', undefined],
  ['http://host/ERP/kq', '/%', undefined],
])('with the ERP at %s, %s goes to %s', (erpUrl, path, target) => {
  expect(targetOf(erpUrl, path)).toBe(target);
});

test('passes calls and uploads on to another ERP, and says so when it is gone', async () => {
  // Both servers really listen here, since the front one reaches the ERP over the network. Port 0
  // lets the system pick a free port, which is read back afterwards.
  const erp = createServer();
  await erp.listen({ port: 0 });
  const { port } = erp.server.address() as AddressInfo;
  const front = createServer({ erpUrl: `http://localhost:${port}/ERP/kq` });
  await front.listen({ port: 0 });
  const address = `http://localhost:${(front.server.address() as AddressInfo).port}/ERP`;

  // Signing in through the front yields a token of the ERP behind it, which is why the upload
  // below is accepted.
  const { token } = await signIn(front);
  const sent = { method: 'POST', body: picture('a.png', 'pixels') };
  const reply = await fetch(`${address}/kq/app/file/upload?token=${token}`, sent);
  const stored = await fetch(address + (await reply.text()).split('|')[1]);
  expect(stored.headers.get('content-type')).toBe('image/png');
  expect(await stored.text()).toBe('pixels');
  // Whatever lies there, none of it runs as the app.
  expect(stored.headers.get('content-security-policy')).toBe('sandbox');
  // "%50" is an encoded "P": a prefix written that way has to lead to the same place.
  expect((await fetch(`${address.replace('ERP', 'ER%50')}/kq/opp/login`)).status).toBe(200);

  // The ERP stops first while the front keeps running, so the 502 is the front's own answer.
  await erp.close();
  expect((await fetch(`${address}/kq/opp/login`)).status).toBe(502);
  await front.close();
});
