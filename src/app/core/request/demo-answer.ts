import type { RequestParams } from './base-request';
import type { RpcReply } from './request-error';

/** A demo file may hold further answers, for another role or other parameters: the first that fits is taken. */
export function demoAnswer({ others, ...reply }: RpcReply, role: string | null, params: RequestParams): RpcReply {
  const fitting = others?.find(
    ({ as = role, when = {} }) =>
      as === role && Object.entries(when).every(([name, value]) => String(params[name]) === String(value)),
  );
  return fitting ? { ...reply, result: fitting.result } : reply;
}
