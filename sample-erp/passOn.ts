/** Hands every call, uploads included, to a real ERP and its answer back, byte for byte. */
import { request as httpRequest } from 'node:http';
import { request as httpsRequest } from 'node:https';
import type { Readable } from 'node:stream';
import type { FastifyInstance } from 'fastify';

/** Without it, what the ERP says of a page could lead to other programs on its server. */
const leadsUp = (path: string) => path.split(/[/\\]/).some(part => /^\.\.(;|$)/.test(part));

/** What follows the first folder of an address, which may be written in more than one way: "/k%71" is "/kq". */
const below = (path: string) => path.replace(/^\/[^/?]*/, '');

/**
 * Where a call goes: those below "/kq" to the ERP's address, pictures and files to the folder around it. None when it
 * would leave that folder.
 */
export function targetOf(erpUrl: string, path: string): string | undefined {
  const address = erpUrl.replace(/\/+$/, '');
  try {
    // Servers differ in how often they decode.
    const once = decodeURIComponent(path.split('?')[0]!);
    if (leadsUp(once) || leadsUp(decodeURIComponent(once))) return undefined;
    return /^\/kq(\/|$)/.test(once) ? address + below(path) : address.replace(/\/kq$/, '') + path;
  } catch {
    return undefined;
  }
}

export async function passOn(app: FastifyInstance, { erpUrl }: { erpUrl: string }) {
  const send = erpUrl.startsWith('https:') ? httpsRequest : httpRequest;

  app.removeAllContentTypeParsers();
  app.addContentTypeParser('*', (_request, body, done) => done(null, body));
  app.all('/*', { compress: false }, (request, reply) => {
    const target = targetOf(erpUrl, below(request.url));
    if (!target) return reply.code(404).send({ code: 0, msg: '地址不存在' });
    const headers = { ...request.headers, host: new URL(erpUrl).host };
    const call = send(target, { method: request.method, headers }, answer => {
      // A page that lies on the ERP would else run at the app's address, with its login.
      const policy = [answer.headers['content-security-policy'], 'sandbox'].filter(Boolean).join(', ');
      reply
        .code(answer.statusCode ?? 502)
        .headers({ ...answer.headers, 'content-security-policy': policy })
        .send(answer);
    });
    call.on('error', error => {
      console.error(`The ERP at ${erpUrl} does not answer: ${error.message}`);
      if (!reply.sent) reply.code(502).send({ code: 0, msg: '服务器无法连接' });
    });
    if (request.body) (request.body as Readable).pipe(call);
    else call.end();
    return reply;
  });
}
