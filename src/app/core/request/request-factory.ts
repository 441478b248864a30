import { Injectable } from '@angular/core';
import { filterSecrets } from '../utilities/filter-secrets';
import { takeEarlyCall } from './early-call';
import { errorText } from './error-texts';
import { RequestFailure, RpcEnvelope, RpcReply } from './request-error';

/** From this length on, a text is handed over as a file: while `fetch` takes in a string, the page waits. */
const LONG_TEXT = 100_000;

/** Milliseconds after which a page that is still there has not been left. */
const LEAVING = 3_000;

export interface RequestOptions {
  headers?: Record<string, string>;
  /** Milliseconds; none waits for as long as the browser does. */
  timeout?: number;
}

/** Sends requests, and turns everything but a good reply into a rejection with a `RequestFailure`. */
@Injectable({ providedIn: 'root' })
export class RequestFactory {
  private _leftAt = -Infinity;

  constructor() {
    const leave = () => (this._leftAt = Date.now());
    for (const event of ['beforeunload', 'pagehide']) window.addEventListener(event, leave);
  }

  get(url: string, options: RequestOptions = {}): Promise<RpcReply> {
    return this._send(url, { method: 'GET' }, options);
  }

  post(url: string, body: RpcEnvelope, options: RequestOptions = {}): Promise<RpcReply> {
    const text = JSON.stringify(body);
    const content = text.length < LONG_TEXT ? text : new Blob([text]);
    return this._send(url, { method: 'POST', body: content }, options, body);
  }

  /**
   * The browser breaks off the calls of a page that it leaves, and the page lives on for a moment. It must not end the
   * session then, with which the next page goes on.
   */
  private async _isPageStaying(): Promise<void> {
    if (Date.now() - this._leftAt < LEAVING) await new Promise((resolve) => setTimeout(resolve, LEAVING));
  }

  private async _send(url: string, init: RequestInit, options: RequestOptions, sent?: RpcEnvelope): Promise<RpcReply> {
    const early = sent && takeEarlyCall({ url, body: sent, headers: options.headers ?? {} });
    const abort = early?.abort ?? new AbortController();
    let isTimeUp = false;
    const timer = options.timeout
      ? setTimeout(() => {
          isTimeUp = true;
          abort.abort();
        }, options.timeout)
      : undefined;
    const fail = (status: number, xhrStatus: RequestFailure['xhrStatus'], message: string): RequestFailure => ({
      status,
      xhrStatus,
      message,
      request: filterSecrets(sent ?? {}),
    });

    let response: Response;
    let text: string;
    try {
      const headers = { ...(sent ? { 'Content-Type': 'application/json' } : {}), ...options.headers };
      response = await (early?.response ?? fetch(url, { ...init, headers, signal: abort.signal }));
      text = await response.text();
    } catch {
      await this._isPageStaying();
      throw fail(-1, isTimeUp ? 'timeout' : 'error', '');
    } finally {
      clearTimeout(timer);
    }

    const reply = parseReply(text);
    if (!response.ok) {
      throw fail(response.status, 'complete', errorText(response.status) || refusalOf(reply) || '');
    }
    // An error page, or half a reply, is no answer to the call.
    if (!reply) throw fail(response.status, 'complete', '');
    const refusal = refusalOf(reply);
    if (refusal !== null) throw { message: refusal, request: filterSecrets(reply) } satisfies RequestFailure;
    return reply;
  }
}

function parseReply(text: string): RpcReply | null {
  try {
    const reply: unknown = JSON.parse(text);
    // Some servers wrap the reply in a text of its own.
    const body: unknown = typeof reply === 'string' ? JSON.parse(reply) : reply;
    return typeof body === 'object' && body !== null ? (body as RpcReply) : null;
  } catch {
    return null;
  }
}

/** The server's reason for refusing the call; null when it did not. */
function refusalOf(reply: RpcReply | null): string | null {
  if (reply?.result && reply.result.success !== true) return reply.result.error ?? '';
  if (reply?.error) return reply.error.message ?? '';
  return null;
}
