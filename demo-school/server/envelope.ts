import type { IncomingMessage } from 'node:http';
import type { Params } from '../answers/answer.ts';

export interface Envelope {
  jsonrpc: string;
  method: string;
  params: Params;
  uuid: string;
  id: string;
}

const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;

export function readEnvelope(body: string): Envelope | null {
  try {
    const envelope = JSON.parse(body) as Envelope;
    return typeof envelope.method === 'string' ? envelope : null;
  } catch {
    return null;
  }
}

/** What is wrong with a call's form, or null. */
export function envelopeFault(envelope: Envelope, request: IncomingMessage): string | null {
  const asked = new URL(request.url!, 'http://localhost').searchParams.get('method');
  const { jsonrpc, id, uuid, method, params } = envelope;
  const faults: [boolean, string][] = [
    [request.method !== 'POST', 'a call must be a POST'],
    [jsonrpc !== '2.0', 'jsonrpc must be "2.0"'],
    [id !== '1', 'id must be "1"'],
    [!UUID.test(uuid), 'uuid must be a UUID'],
    [method !== asked, `the address asks for "${asked}", the body for "${method}"`],
    [!params || typeof params !== 'object' || Array.isArray(params), 'params must be a record'],
  ];
  return faults.find(([isWrong]) => isWrong)?.[1] ?? null;
}

/** What is wrong with the headers of a call to the school, or null. */
export function headerFault({ method, params }: Envelope, { headers }: IncomingMessage): string | null {
  if (headers['x-api-method'] !== method) {
    return `X-API-Method must be "${method}"`;
  }
  if (!headers['x-user-language']) {
    return 'X-User-Language is missing';
  }
  return 'authtoken' in params ? 'the token belongs into the Authorization header' : null;
}

/** The provisioning service belongs to nobody's school, so nothing about the user may reach it. */
export function provisioningFault({ params }: Envelope, { headers }: IncomingMessage): string | null {
  const unwanted = ['authorization', 'x-api-method', 'x-user-language'].find((name) => name in headers);
  if (unwanted) {
    return `${unwanted} must not be sent here`;
  }
  return 'authtoken' in params ? 'a token must not be sent here' : null;
}
