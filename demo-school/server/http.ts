import type { IncomingMessage, ServerResponse } from 'node:http';

export function sendText(response: ServerResponse, status: number, text: string, type = 'text/plain'): void {
  response.writeHead(status, { 'Content-Type': `${type}; charset=utf-8`, 'Cache-Control': 'no-store' }).end(text);
}

export function sendJson(response: ServerResponse, status: number, body: object): void {
  sendText(response, status, JSON.stringify(body), 'application/json');
}

export async function readBody(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  for await (const part of request) {
    parts.push(part as Buffer);
  }
  return Buffer.concat(parts).toString('utf8');
}

/** The address by which the client reached this server, when it is one of this machine's. */
export function ownAddress(request: IncomingMessage): string | null {
  return localOrigin(`http://${request.headers.host}`);
}

/** The origin of an address on this machine, where clients under development run; names in "test" lead here too. */
export function localOrigin(address: string | undefined): string | null {
  const url = address && URL.canParse(address) ? new URL(address) : null;
  const isLocal = url && /^(localhost|127\.0\.0\.1|\[::1\]|.+\.test)$/.test(url.hostname);
  return isLocal ? url.origin : null;
}

/** Lets a client that another local server delivers call this one. */
export function setCrossOriginHeaders(request: IncomingMessage, response: ServerResponse): void {
  const origin = localOrigin(request.headers.origin);
  if (origin) {
    response.setHeader('Access-Control-Allow-Origin', origin);
    response.setHeader('Access-Control-Allow-Headers', 'Content-Type, Authorization, X-API-Method, X-User-Language');
    response.setHeader('Access-Control-Max-Age', '600');
    response.setHeader('Vary', 'Origin');
  }
}
