import { uuid } from '../utilities/uuid';
import { RpcEnvelope } from './request-error';

/** A call as it travels to a server. */
export interface LiveCall {
  url: string;
  body: RpcEnvelope;
  headers: Record<string, string>;
}

/** The provisioning service is told neither who asks nor in which language, so its calls have no `caller`. */
export function liveCall(
  server: string,
  method: string,
  params: Record<string, unknown>,
  caller?: { language: string; token?: unknown },
): LiveCall {
  const headers: Record<string, string> = {};
  if (caller) {
    headers['X-API-Method'] = method;
    headers['X-User-Language'] = caller.language;
    if (caller.token) headers['Authorization'] = `Bearer ${String(caller.token)}`;
  }
  return {
    url: `${server}?method=${method}`,
    body: { jsonrpc: '2.0', method, params, uuid: uuid(), id: '1' },
    headers,
  };
}
