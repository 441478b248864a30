import type { IncomingMessage } from 'node:http';
import type { Envelope } from './envelope.ts';

export interface Call {
  method: string;
  params: Record<string, unknown>;
  /** Without the token: "Bearer" tells that one was sent. */
  headers: { authorization?: string; 'x-api-method'?: string; 'x-user-language'?: string };
  time: Date;
}

const SECRET = /password$|token|^reference$/i;
const HIDDEN = '(hidden)';

export function recordCall({ method, params }: Envelope, { headers }: IncomingMessage, time: Date): Call {
  return {
    method,
    params: withoutSecrets(params) as Record<string, unknown>,
    headers: {
      ...(headers.authorization !== undefined && { authorization: headers.authorization.split(' ')[0] }),
      ...pick(headers, 'x-api-method'),
      ...pick(headers, 'x-user-language'),
    },
    time,
  };
}

function pick(headers: IncomingMessage['headers'], name: 'x-api-method' | 'x-user-language'): object {
  return headers[name] === undefined ? {} : { [name]: String(headers[name]) };
}

function withoutSecrets(value: unknown): unknown {
  if (Array.isArray(value)) {
    return value.map(withoutSecrets);
  }
  if (value === null || typeof value !== 'object') {
    return value;
  }
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [key, SECRET.test(key) ? HIDDEN : withoutSecrets(inner)]),
  );
}
