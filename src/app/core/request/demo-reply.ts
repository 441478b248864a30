import type { RequestParams, RequestTableEntry } from './base-request';
import { demoAnswer } from './demo-answer';
import { shiftDemoDates } from './demo-dates';
import { demoUrl } from './demo-url';
import { RequestFactory } from './request-factory';
import { RpcReply } from './request-error';

interface DemoCall {
  methodKey: string;
  /** The answer's file, with a placeholder where the parameters choose one of several. */
  path: string;
  params: RequestParams;
  roles?: NonNullable<RequestTableEntry['demo']>['roles'];
  /** Who tries the demo. */
  role: string | null;
}

/** Answers a call from the demo school's files. Only the demo loads it. */
export async function demoReply(files: RequestFactory, call: DemoCall): Promise<RpcReply> {
  const { methodKey, path, params, roles, role } = call;
  return shiftDemoDates(demoAnswer(await files.get(demoUrl(methodKey, path, params, roles)), role, params));
}
