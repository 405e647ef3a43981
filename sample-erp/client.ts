/** Calls a server of this folder as the app does, for tests. */
import { createHash } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import { ACCOUNT_ID, CONTANTS_APP_KEY } from '../src/config';
import type { Fields, Row } from './calls';

/**
 * Binds a token once, so that tests name just path and fields; without one it makes calls that
 * need no login. `inject` hands the request to the server without opening a port.
 */
export function caller(server: FastifyInstance, token = '') {
  return async (path: string, fields: Fields = {}): Promise<Row> => {
    const reply = await server.inject({
      method: 'POST',
      url: `/ERP/kq${path}`,
      headers: { 'content-type': 'application/x-www-form-urlencoded' },
      payload: new URLSearchParams({ token, ...fields }).toString(),
    });
    return reply.json();
  };
}

/**
 * Login name, account id and key are joined in this order with nothing between; another order
 * gives another digest.
 */
export const digest = (loginName: string) =>
  createHash('md5').update(`${loginName}${ACCOUNT_ID}${CONTANTS_APP_KEY}`).digest('hex');

export const signIn = (server: FastifyInstance, loginName = 'demo', loginPwd = 'demo') =>
  caller(server)('/opp/login', { loginName, loginPwd, appSecret: digest(loginName) });
