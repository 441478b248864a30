/*
 * Two actions each replace one half of the state and keep the other, and the selectors read the
 * halves back from under the `router` key.
 */
import { PayloadAction, createSlice } from '@reduxjs/toolkit';

export interface RouterSliceState {
  location: { pathname: string; search: string };
  params: Record<string, unknown>;
}

const initialState: RouterSliceState = { location: { pathname: '', search: '' }, params: {} };

/** The current address and the page's parameters. */
export const routerSlice = createSlice({
  name: 'router',
  initialState,
  reducers: {
    setLocation: (state, { payload }: PayloadAction<RouterSliceState['location']>) => ({ ...state, location: payload }),
    // Nothing is merged: { a: 1 } followed by { b: 2 } leaves { b: 2 }.
    setParams: (state, { payload }: PayloadAction<RouterSliceState['params']>) => ({ ...state, params: payload }),
  },
});

export const selectRouterLocation = ({ router }: { router: RouterSliceState }) => router.location;
export const selectRouterParams = ({ router }: { router: RouterSliceState }) => router.params;
