import { createApi } from '@reduxjs/toolkit/query';
import { reportFault } from '../faults/faults';
import type { Once } from '../request/once';
import { RequestFailure } from '../request/request-error';
import { appStore, rootReducer, storeMiddleware } from './app-store';
import { serviceBridge } from './service-bridge';

export interface BaseQueryArgs {
  /** The session's school server when absent. */
  baseUrl?: string;
  /** With its namespace, such as "Quorvel.Homework". */
  methodName: string;
  data: Record<string, unknown>;
  demoUrl?: string;
  preloader?: boolean;
  /** For what adds something. */
  once?: Once;
}

interface BaseQueryError {
  status?: number;
  isUnsent?: boolean;
  data: string;
}

/** The transport of the cached queries: the road of `getData`, which tells every failure, but it never throws. */
function createBaseQuery() {
  return async (args: BaseQueryArgs): Promise<{ data: unknown } | { error: BaseQueryError }> => {
    try {
      return { data: await serviceBridge.query(args) };
    } catch (failure) {
      reportFault(failure);
      const { status, isUnsent, message } = failure as RequestFailure;
      return { error: { status, isUnsent, data: message } };
    }
  };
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
// A slice that is added has no state until the next action, and the first query reads it before it sends one.
appStore.dispatch(baseApi.util.resetApiState());
