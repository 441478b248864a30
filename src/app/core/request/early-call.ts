import { LiveCall } from './live-call';

/** A call that was sent while the client's own script was still coming. */
interface EarlyCall {
  call: LiveCall;
  abort: AbortController;
  response: Promise<Response>;
}

declare global {
  interface Window {
    __APP_EARLY_CALL__?: EarlyCall;
  }
}

/** Sends a call ahead. It is kept on the window, as the early script is a bundle of its own. */
export function sendEarly(call: LiveCall): void {
  const abort = new AbortController();
  const response = fetch(call.url, {
    method: 'POST',
    body: JSON.stringify(call.body),
    headers: { 'Content-Type': 'application/json', ...call.headers },
    signal: abort.signal,
  });
  // Its failure is told to whoever takes it.
  response.catch(() => undefined);
  window.__APP_EARLY_CALL__ = { call, abort, response };
}

/** The call that was sent ahead, if it is the very same. It serves the client's first call only, and is never stale. */
export function takeEarlyCall(call: LiveCall): EarlyCall | undefined {
  const early = window.__APP_EARLY_CALL__;
  delete window.__APP_EARLY_CALL__;
  return early && contentOf(early.call) === contentOf(call) ? early : undefined;
}

/** All but the call's own number. */
function contentOf({ url, body, headers }: LiveCall): string {
  return JSON.stringify([url, body.params, headers]);
}
