import { createApi } from '@reduxjs/toolkit/query';
import { shiftDemoDates } from '../request/demo-dates';
import { RpcReply } from '../request/request-error';
import { filterSecrets } from '../utilities/filter-secrets';
import { uuid } from '../utilities/uuid';
import { rootReducer, storeMiddleware } from './app-store';
import { bridgeHidePreloader, bridgeNotifyError, bridgeShowPreloader } from './service-bridge';
import { readStoredAuthToken, readStoredDemoMode, readStoredLanguage, readStoredSchoolUrl } from './storage-readers';

export interface BaseQueryArgs {
  /** The session's school server when absent. */
  baseUrl?: string;
  /** With its namespace, such as "Quorvel.Homework". */
  methodName: string;
  data: Record<string, unknown>;
  demoUrl?: string;
  preloader?: boolean;
}

interface BaseQueryError {
  status?: number;
  data: string;
}

/** The server refused the call; `request` is its whole reply. */
export class RequestError extends Error {
  override readonly name = 'RequestError';

  constructor(
    message: string,
    readonly request: RpcReply,
  ) {
    super(message);
  }
}

/** The transport of the cached queries; it never throws, and tells the user of every failure. */
export function createBaseQuery() {
  return async (args: BaseQueryArgs): Promise<{ data: unknown } | { error: BaseQueryError }> => {
    let status: number | undefined;
    if (args.preloader) bridgeShowPreloader();
    try {
      const response = await (readStoredDemoMode() ? fetchDemo(args) : fetchLive(args));
      status = response.status;
      if (!response.ok) throw new Error(response.statusText || `HTTP ${status}`);
      const reply: RpcReply = shiftDemoDates(await response.json());
      if (reply.result?.success !== true) {
        throw new RequestError(reply.result?.error ?? reply.error?.message ?? 'Unknown error', reply);
      }
      return { data: reply.result };
    } catch (failure) {
      const message = failure instanceof Error ? failure.message : String(failure);
      const error = failure instanceof RequestError ? { request: filterSecrets(failure.request) } : undefined;
      bridgeNotifyError({ text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE', params: { ERROR_MESSAGE: message }, error });
      return { error: { status, data: message } };
    } finally {
      if (args.preloader) bridgeHidePreloader();
    }
  };
}

function fetchDemo({ methodName, demoUrl }: BaseQueryArgs): Promise<Response> {
  if (!demoUrl) throw new Error(`${methodName}: doesn't support Demo mode`);
  return fetch(demoUrl);
}

function fetchLive({ baseUrl, methodName, data }: BaseQueryArgs): Promise<Response> {
  return fetch(`${baseUrl ?? readStoredSchoolUrl()}?method=${methodName}`, {
    method: 'POST',
    headers: {
      Authorization: `Bearer ${readStoredAuthToken()}`,
      'Content-Type': 'application/json',
      'X-API-Method': methodName,
      'X-User-Language': readStoredLanguage(),
    },
    body: JSON.stringify({ uuid: uuid(), id: '1', jsonrpc: '2.0', method: methodName, params: { ...data } }),
  });
}

/** The cached queries of the store-fed screens; features add their endpoints, and load this with them. */
export const baseApi = createApi({
  reducerPath: 'api',
  baseQuery: createBaseQuery(),
  tagTypes: ['HOMEWORK'],
  keepUnusedDataFor: 0,
  endpoints: () => ({}),
});

rootReducer.inject(baseApi);
storeMiddleware.addMiddleware(baseApi.middleware);
