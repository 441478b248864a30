import { vi } from 'vitest';
import { Action } from '../app/core/flow/action';

type Answer = (params: Record<string, any>, call: FakeCall) => unknown;

export interface FakeCall {
  url: string;
  method: string;
  params: Record<string, any>;
  headers: Record<string, string>;
}

/**
 * Stands in for the school server: answers by method name, and keeps what was asked. Most methods are called only by
 * somebody who is signed in: `TestBed.inject(RequestService).authtoken = 'token'`.
 */
export class FakeServer {
  readonly calls: FakeCall[] = [];
  private readonly _answers = new Map<string, Answer>();

  constructor() {
    // Test files share their modules, and what one has left without an answer holds up nothing in the next.
    Action['_running'].clear();
    vi.stubGlobal('fetch', (url: string, init?: RequestInit) => this._fetch(String(url), init));
  }

  /** A record is the successful result; a `Response` or a promise is given as it is. */
  on(method: string, answer: Answer | object): this {
    this._answers.set(method, typeof answer === 'function' ? (answer as Answer) : () => answer);
    return this;
  }

  refuse(method: string, error: string): this {
    return this.on(method, () => json({ result: { success: false, error, method } }));
  }

  callsOf(method: string): FakeCall[] {
    return this.calls.filter((call) => call.method === method);
  }

  private async _fetch(url: string, init: RequestInit = {}): Promise<Response> {
    const body = init.body ? JSON.parse(init.body as string) : {};
    const call = {
      url,
      method: body.method ?? url,
      params: body.params ?? {},
      headers: init.headers as FakeCall['headers'],
    };
    this.calls.push(call);
    const answer = this._answers.get(call.method);
    if (!answer) throw new TypeError(`Nobody answers ${call.method}`);
    const aborted = new Promise<never>((_resolve, reject) => {
      init.signal?.addEventListener('abort', () => reject(new DOMException('Aborted', 'AbortError')));
    });
    const given = await Promise.race([answer(call.params, call), aborted]);
    return given instanceof Response
      ? given
      : json({ result: { success: true, method: call.method, ...(given as object) } });
  }
}

export function json(body: unknown, status = 200): Response {
  return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });
}
