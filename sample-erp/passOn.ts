/** Hands every call, uploads included, to a real ERP and its answer back, byte for byte. */
import { request as httpRequest } from 'node:http';
import { request as httpsRequest } from 'node:https';
import type { Readable } from 'node:stream';
import type { FastifyInstance } from 'fastify';

export async function passOn(app: FastifyInstance, { erpUrl }: { erpUrl: string }) {
  const server = erpUrl.replace(/\/+$/, '').replace(/\/ERP(\/kq)?$/, '');
  const send = server.startsWith('https:') ? httpsRequest : httpRequest;

  app.removeAllContentTypeParsers();
  app.addContentTypeParser('*', (_request, body, done) => done(null, body));
  app.all('/*', { compress: false }, (request, reply) => {
    const headers = { ...request.headers, host: new URL(server).host };
    const call = send(server + request.url, { method: request.method, headers }, answer => {
      reply
        .code(answer.statusCode ?? 502)
        .headers(answer.headers)
        .send(answer);
    });
    call.on('error', error => {
      console.error(`The ERP at ${server} does not answer: ${error.message}`);
      if (!reply.sent) reply.code(502).send({ code: 0, msg: '服务器无法连接' });
    });
    if (request.body) (request.body as Readable).pipe(call);
    else call.end();
    return reply;
  });
}
