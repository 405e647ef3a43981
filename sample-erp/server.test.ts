// @vitest-environment node
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { CONTANTS_APP_KEY } from '../src/config';
import { createServer } from './server';

const server = createServer();
const digest = (loginName: string) => createHash('md5').update(`${loginName}1${CONTANTS_APP_KEY}`).digest('hex');

async function call(path: string, fields: Record<string, string>) {
  const reply = await server.inject({
    method: 'POST',
    url: `/ERP/kq${path}`,
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    payload: new URLSearchParams(fields).toString(),
  });
  return reply.json();
}

const signIn = (loginName = 'demo', loginPwd = 'demo', appSecret = digest(loginName)) =>
  call('/opp/login', { loginName, loginPwd, appSecret });

test('signs in only with the right password and digest, and answers other calls only after that', async () => {
  expect(await signIn('demo', 'demo', digest('other'))).toMatchObject({ code: 0 });
  expect(await signIn('demo', 'wrong')).toMatchObject({ code: 0, msg: '账号或密码错误' });
  const { token, userId } = await signIn();

  const type = 'settlement_mode';
  const [id, expiry, signature] = token.split('.');
  for (const bad of ['', 'x.y.z', `${id}.${Number(expiry) + 1}.${signature}`]) {
    expect(await call('/app/dict/getDictList', { type, token: bad })).toMatchObject({ code: 0 });
  }
  expect((await call('/app/dict/getDictList', { type, token })).list).toContainEqual(
    expect.objectContaining({ label: '月结', value: '3' }),
  );
  expect((await call('/app/sys/sysUser/getUserInfo', { id: userId })).entity.loginName).toBe('demo');
});

function upload(token: string, name: string, content: string) {
  const payload = new FormData();
  payload.append('file', new Blob([content]), name);
  return server.inject({ method: 'POST', url: `/ERP/kq/app/file/upload?token=${token}`, payload });
}

test('keeps an uploaded file until it is deleted, and never hands it out as a page', async () => {
  const { token } = await signIn();
  expect((await upload('', 'a.png', 'x')).statusCode).toBe(401);

  const path = (await upload(token, '图 1;#?.html', '<script>')).body.split('|')[1];
  expect(path).toMatch(/^\/upload\/[^;,#? ]+\.html$/);
  const served = await server.inject(`/ERP${encodeURI(path)}`);
  expect(served.body).toBe('<script>');
  expect(served.headers).toMatchObject({
    'content-type': 'application/octet-stream',
    'content-disposition': 'attachment',
    'x-content-type-options': 'nosniff',
  });

  expect(await call('/app/file/delFile', { path, token })).toMatchObject({ code: 1 });
  expect((await server.inject(`/ERP${encodeURI(path)}`)).statusCode).toBe(404);
});
