import type { UserSliceState } from './user-slice';

type StoreAction = { type: string; payload?: unknown };

/** Tells the store who has signed in; the slice takes it up by this type. */
export const setUser = (payload: UserSliceState): StoreAction => ({ type: 'user/setUser', payload });

/** Empties every slice, also those that features have added. */
export const resetStoreAction = (): StoreAction => ({ type: 'reset' });

let waiting: StoreAction | null = null;
let dispatch: ((action: StoreAction) => void) | null = null;

/** Tells the store, which loads with the first screen that reads it; until then the last news waits. */
export function tellStore(action: StoreAction): void {
  if (dispatch) dispatch(action);
  else waiting = action;
}

/** Called by the store when it has loaded. */
export function connectStore(dispatchToStore: (action: StoreAction) => void): void {
  dispatch = dispatchToStore;
  if (waiting) dispatchToStore(waiting);
  waiting = null;
}
