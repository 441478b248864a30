import { UnknownAction, combineSlices, configureStore, createDynamicMiddleware } from '@reduxjs/toolkit';
import { connectStore } from './store-feed';
import { userSlice } from './user-slice';

/** A feature adds its slice when it loads: `rootReducer.inject(slice)`. */
export const rootReducer = combineSlices(userSlice);

/** A feature adds its middleware when it loads. */
export const storeMiddleware = createDynamicMiddleware();

export type RootState = ReturnType<typeof rootReducer>;

function resettableRootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  return rootReducer(action.type === 'reset' ? undefined : state, action);
}

/** What the store-fed screens and the services must both see. */
export const appStore = configureStore({
  reducer: resettableRootReducer,
  middleware: (getDefaultMiddleware) =>
    // The checks of a development build walk the whole school's lookups at each action.
    getDefaultMiddleware({ immutableCheck: false, serializableCheck: false }).concat(storeMiddleware.middleware),
});

connectStore((action) => appStore.dispatch(action));
