import { PayloadAction, createSlice } from '@reduxjs/toolkit';

/** Whether the page is one on which the menu stands in the centre. */
export const menuSlice = createSlice({
  name: 'menu',
  initialState: { isMenuIn: false },
  reducers: {
    setIsMenuIn: (_state, { payload }: PayloadAction<boolean>) => ({ isMenuIn: payload }),
  },
});
