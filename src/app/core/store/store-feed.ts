import type { ChildRecord } from '../session/login-context';
import type { RouterSliceState } from './router-slice';
import type { UserSliceState } from './user-slice';

type StoreAction = { type: string; payload?: unknown };

/** What the services tell the store; the slices take it up by these types. */
export const setUser = (payload: UserSliceState): StoreAction => ({ type: 'user/setUser', payload });
export const setActiveChild = (payload: ChildRecord | null): StoreAction => ({ type: 'user/setActiveChild', payload });
export const setIsMenuIn = (payload: boolean): StoreAction => ({ type: 'menu/setIsMenuIn', payload });
export const setLocation = (payload: RouterSliceState['location']): StoreAction => ({
  type: 'router/setLocation',
  payload,
});
export const setParams = (payload: RouterSliceState['params']): StoreAction => ({ type: 'router/setParams', payload });

/** Empties every slice, also those that features have added. */
export const resetStoreAction = (): StoreAction => ({ type: 'reset' });

const waiting = new Map<string, StoreAction>();
let dispatch: ((action: StoreAction) => void) | null = null;

/** Tells the store, which loads with the first screen that reads it; until then the last news of each kind waits. */
export function tellStore(action: StoreAction): void {
  if (dispatch) {
    dispatch(action);
  } else if (action.type === 'reset') {
    waiting.clear();
  } else {
    waiting.delete(action.type);
    waiting.set(action.type, action);
  }
}

/** Called by the store when it has loaded. */
export function connectStore(dispatchToStore: (action: StoreAction) => void): void {
  dispatch = dispatchToStore;
  waiting.forEach(dispatchToStore);
  waiting.clear();
}
