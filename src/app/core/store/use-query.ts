import { DestroyRef, inject } from '@angular/core';
import { ThunkAction, UnknownAction } from '@reduxjs/toolkit';
import { markTold } from '../faults/faults';
import { appStore } from './app-store';

type Thunk<Result> = ThunkAction<Result, any, any, UnknownAction>;

interface QueryEndpoint<Arg, Result> {
  initiate(
    arg: Arg,
    options?: { forceRefetch: boolean },
  ): Thunk<Promise<{ isError: boolean }> & { unsubscribe(): void; refetch(): unknown; unwrap(): Promise<Result> }>;
  select(arg: Arg): (state: any) => { data?: Result };
}

interface MutationEndpoint<Arg, Result> {
  initiate(arg: Arg, options: { track: boolean }): Thunk<{ unwrap(): Promise<Result> }>;
}

export interface Query<Result> {
  /** The last answer; it stays while the next one is on its way, and when that fails. */
  readonly data: Result | undefined;
  refetch(): void;
}

/**
 * Keeps a query of `baseApi` in use for as long as a component lives. `onFailure` follows a first load that failed,
 * which has been told.
 */
export function useQuery<Arg, Result>(
  endpoint: QueryEndpoint<Arg, Result>,
  arg: NoInfer<Arg>,
  onFailure: () => unknown,
  destroyRef = inject(DestroyRef),
): Query<Result> {
  const select = endpoint.select(arg);
  const subscription = appStore.dispatch(endpoint.initiate(arg));
  void subscription.then(({ isError }) => isError && !destroyRef.destroyed && onFailure());
  destroyRef.onDestroy(() => subscription.unsubscribe());
  return {
    get data() {
      return select(appStore.getState()).data;
    },
    refetch: () => void subscription.refetch(),
  };
}

/** Asks the school once, for a page that decides itself when to ask. A failure has been told when it rejects. */
export async function fetchQuery<Arg, Result>(
  endpoint: QueryEndpoint<Arg, Result>,
  arg: NoInfer<Arg>,
): Promise<Result> {
  const subscription = appStore.dispatch(endpoint.initiate(arg, { forceRefetch: true }));
  try {
    return await subscription.unwrap();
  } catch (failure) {
    throw markTold(failure);
  } finally {
    subscription.unsubscribe();
  }
}

/** Sends a mutation of `baseApi` and gives its result. A failure has been told when it rejects. */
export async function mutate<Arg, Result>(endpoint: MutationEndpoint<Arg, Result>, arg: NoInfer<Arg>): Promise<Result> {
  try {
    return await appStore.dispatch(endpoint.initiate(arg, { track: false })).unwrap();
  } catch (failure) {
    throw markTold(failure);
  }
}
