/** One web server for the app and its ERP: the sample ERP or, by address, a real one. */
import compress from '@fastify/compress';
import fastifyStatic from '@fastify/static';
import fastify, { type FastifyInstance, type FastifyReply } from 'fastify';
import { sampleErp } from './erp';
import { passOn } from './passOn';

export interface ServerOptions {
  /** Fills the lists of the sample ERP to this many records, for measuring. */
  rows?: number;
  /** Folder of the built app, served at "/". */
  appDir?: string;
  /** Address of a real ERP that answers the calls instead of the sample. */
  erpUrl?: string;
}

/** A built file is named after its content: a browser that has it never asks again. */
function setHeaders(reply: FastifyReply, path: string) {
  if (/[\\/]assets[\\/]/.test(path)) reply.header('cache-control', 'public, max-age=31536000, immutable');
}

export function createServer({ rows, appDir, erpUrl }: ServerOptions = {}): FastifyInstance {
  const app = fastify({ bodyLimit: 8 * 1024 * 1024 });
  app.register(compress);
  if (appDir) app.register(fastifyStatic, { root: appDir, setHeaders });
  if (erpUrl) app.register(passOn, { prefix: '/ERP', erpUrl });
  else app.register(sampleErp, { prefix: '/ERP', rows });
  return app;
}
