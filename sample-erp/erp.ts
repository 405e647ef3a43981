/** The sample ERP: answers the calls below "/ERP/kq" and serves stored pictures and files below "/ERP". */
import { fileURLToPath } from 'node:url';
import formbody from '@fastify/formbody';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { Refusal, type Calls, type Fields } from './calls';
import { categoryCalls } from './categories';
import { dictionaryCalls } from './dictionaries';
import { financeCalls } from './finance';
import { fileCalls, serveFiles } from './files';
import { loginCalls, openCalls, userOfToken } from './login';
import { partnerCalls } from './partners';
import { peopleCalls } from './people';
import { printCalls } from './print';
import { reportCalls } from './reports';
import { sampleCompany } from './data/company';

/**
 * Paths are kept without the "/kq" that the routes add. If two groups had the same path, the later
 * one would win.
 */
const calls: Calls = {
  ...loginCalls,
  ...dictionaryCalls,
  ...peopleCalls,
  ...categoryCalls,
  ...partnerCalls,
  ...financeCalls,
  ...printCalls,
  ...fileCalls,
  ...reportCalls,
};

/** Address and body together; a repeated field is a list. */
function readFields(request: FastifyRequest): Fields {
  // The body comes last, so it wins over the address where both name a field; a request without a
  // body counts as empty. Values all become text: 5 gives "5", and a list of "a" and "b" gives
  // "a,b".
  const sent = Object.entries({ ...(request.query as object), ...((request.body as object) ?? {}) });
  return Object.fromEntries(
    sent.map(([name, value]) => [name, Array.isArray(value) ? value.join(',') : String(value)]),
  );
}

/**
 * The company is made once here and shared by all calls, so what one call changes the next one
 * sees.
 */
export async function sampleErp(app: FastifyInstance, { rows = 0 }: { rows?: number }) {
  const company = sampleCompany(rows);
  // The token is an ordinary field, read from the address or the body.
  const userOf = (request: FastifyRequest) => userOfToken(company, readFields(request).token);

  app.addHook('onSend', async (_request, reply) => {
    // The app packed for a phone calls from an address of its own.
    reply.header('access-control-allow-origin', '*');
  });
  // A refusal is an expected answer: it goes out with the normal HTTP status and code 0, and its
  // message is meant for the user.
  app.setErrorHandler((error: Error & { statusCode?: number }, _request, reply) => {
    if (error instanceof Refusal) return reply.send({ code: 0, msg: error.message });
    const status = error.statusCode ?? 500;
    // Errors that carry another status are answered but not logged.
    if (status === 500) console.error(error);
    return reply.code(status).send({ code: 0, msg: status === 413 ? '文件或内容过大' : '服务器错误' });
  });

  // Without this parser, calls sent as forms would not reach `readFields`.
  await app.register(formbody);
  await app.register(fastifyStatic, {
    root: fileURLToPath(new URL('./static', import.meta.url)),
    prefix: '/static/',
    decorateReply: false,
  });
  // Uploads have routes of their own outside the loop below, so they are handed the sign-in test.
  await serveFiles(app, company, request => !!userOf(request));

  // Both methods lead to the same call.
  for (const [path, call] of Object.entries(calls)) {
    app.route({
      method: ['GET', 'POST'],
      url: `/kq${path}`,
      handler: async request => {
        // A call without a user goes on only if its path is among the open ones, and then gets an
        // empty user.
        const user = userOf(request);
        if (!user && !openCalls.includes(path)) throw new Refusal('登录已失效，请重新登录');
        const origin = `${request.protocol}://${request.host}`;
        // What the call returns comes last, so its own `msg` replaces the usual one.
        return { code: 1, msg: '操作成功', ...call(readFields(request), { company, user: user ?? {}, origin }) };
      },
    });
  }
}
