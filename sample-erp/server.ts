/** One web server for the app and its ERP: the sample ERP or, by address, a real one. */
import fastifyStatic from '@fastify/static';
import fastify, { type FastifyInstance } from 'fastify';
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

export function createServer({ rows, appDir, erpUrl }: ServerOptions = {}): FastifyInstance {
  const app = fastify({ bodyLimit: 8 * 1024 * 1024 });
  if (appDir) app.register(fastifyStatic, { root: appDir });
  if (erpUrl) app.register(passOn, { prefix: '/ERP', erpUrl });
  else app.register(sampleErp, { prefix: '/ERP', rows });
  return app;
}
